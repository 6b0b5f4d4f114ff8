#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "core/utilities/Screen.h"
#include "engine/math/Vector.h"

namespace engine {
class Canvas;
class RectTransform;
}  // namespace engine

namespace Plotwright {

// Fits the interface of the game onto the same part of the screen as the map's picture. It stands
// beside the canvas.
class ScaledCanvasLetterboxer : public GameManagementBehaviour<ScaledCanvasLetterboxer> {
    ENGINE_CLASS(ScaledCanvasLetterboxer, engine::Component)

public:
    engine::Vector2 contentReferenceResolution{544, 416};  // in the game's pixels
    engine::Ref<engine::RectTransform> contentView;        // what is fitted

    void LetterboxCanvas(ScreenScalingMode scalingMode);

    void OnAwake() override;

protected:
    void LateStep() override;

private:
    engine::Ref<engine::Canvas> _canvas;
    ScreenScalingMode _screenScalingModeApplied = ScreenScalingMode::FitToScreen;
    engine::Vector2 _lastLetterboxedScreenResolution;
};

}  // namespace Plotwright
