/*
 * Adds a small turn to the object's local rotation each frame, scaled by the frame's time, and
 * brings the quaternion back to length 1.
 */
#include "core/components/RotateOverTime.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"

namespace Plotwright {

ENGINE_FIELDS(RotateOverTime, rotSpeed, useUnscaledTime)

void RotateOverTime::FrameStep() {
    const float time = useUnscaledTime ? engine::Time::UnscaledDelta() : engine::Time::Delta();
    engine::Quaternion& rotation = Owner()->local.rotation;
    // At 90 degrees per second, a frame of 0.02 seconds turns it by 1.8 degrees.
    const auto [x, y, z, w] = rotation * engine::Quaternion::Euler(rotSpeed * time);
    // Rounding would make the object grow or shrink within some hours.
    const float length = std::sqrt(x * x + y * y + z * z + w * w);
    rotation = {x / length, y / length, z / length, w / length};
}

}  // namespace Plotwright
