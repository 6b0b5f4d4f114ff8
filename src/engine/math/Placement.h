#pragma once

#include "engine/math/Vector.h"

namespace engine {

// Where something stands: its position, rotation and scale within what holds it.
struct Placement {
    Vector3 position;
    Quaternion rotation;
    Vector3 scale{1, 1, 1};

    // A point within this, seen from outside; and back.
    Vector3 ToOuter(Vector3 inner) const { return position + rotation * (scale * inner); }
    Vector3 ToInner(Vector3 outer) const;
    // A placement within this one, seen from outside; and back.
    Placement ToOuter(const Placement& inner) const;
    Placement ToInner(const Placement& outer) const;
};

}  // namespace engine
