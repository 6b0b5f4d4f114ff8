#pragma once

#include "engine/kernel/SceneObject.h"

namespace engine {
class CanvasGroup;
class Image;
}  // namespace engine

namespace Plotwright {

// The sign that a message waits for the player.
class TextTyperArrow : public engine::Component {
    ENGINE_CLASS(TextTyperArrow, engine::Component)

public:
    bool visible = false;
    float fadeInTime = 0, fadeOutTime = 0;  // seconds
    engine::Ref<engine::CanvasGroup> canvasGroup;
    engine::Ref<engine::Image> image;

    virtual void SetVisible(bool setVisible, bool useFade);

protected:
    void WakeStep() override;
    void FirstFrameStep() override { SetVisible(false, true); }
    void FrameStep() override;
};

}  // namespace Plotwright
