#pragma once

#include "engine/kernel/Component.h"

namespace engine {
class Image;
}

namespace Plotwright {

// A bar that shows how much there is of something. A second picture can go along with it.
class GradientFillbar : public engine::Component {
    ENGINE_CLASS(GradientFillbar, engine::Component)

public:
    engine::Ref<engine::Image> targetImage;  // none: the first one here or below
    engine::Ref<engine::Image> subFillbar;   // may be none

    void SetFillAmount(float fillAmount);  // 0 to 1

protected:
    void FirstFrameStep() override;
};

}  // namespace Plotwright
