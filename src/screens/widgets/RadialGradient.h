#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "engine/ui/CanvasGroup.h"

namespace Plotwright {

// Darkness that closes in from the sides of the picture, for dreams and bad places.
class RadialGradient : public GameManagementBehaviour<RadialGradient> {
    ENGINE_CLASS(RadialGradient, engine::Component)

public:
    engine::Ref<engine::CanvasGroup> canvasGroup;
    void SetRadialGradientVisible(bool visible) { canvasGroup->alpha = visible ? 1 : 0; }

protected:
    void FrameStep() override;  // the title is free of it
};

}  // namespace Plotwright
