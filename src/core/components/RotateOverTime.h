#pragma once

#include "engine/kernel/Component.h"
#include "engine/math/Vector.h"

namespace Plotwright {

// Spins its object about its own axes.
class RotateOverTime : public engine::Component {
    ENGINE_CLASS(RotateOverTime, engine::Component)

public:
    engine::Vector3 rotSpeed;  // degrees per second
    bool useUnscaledTime = false;

protected:
    void FrameStep() override;
};

}  // namespace Plotwright
