#pragma once

#include "engine/kernel/Component.h"

namespace engine {
class Image;
}

namespace Plotwright {

// Lets the image beside it grow to a full ring and shrink again, on and on.
class RadialLoadingCircleAnimation : public engine::Component {
    ENGINE_CLASS(RadialLoadingCircleAnimation, engine::Component)

public:
    engine::Ref<engine::Image> image;
    float speed = 1;  // rings per second; below 0: the other way round
    float intervalDelayNoFill = 0.2f, intervalDelayFullFill = 0.2f;  // seconds of rest
    float intervalDelayTimer = 0;

protected:
    void WakeStep() override;
    void EnableStep() override;
    void FrameStep() override;
};

}  // namespace Plotwright
