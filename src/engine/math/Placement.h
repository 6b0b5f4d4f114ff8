#pragma once

#include <array>

#include "engine/math/Rect.h"

namespace engine {

// Where something stands: its position, rotation and scale within what holds it.
struct Placement {
    Vector3 position;
    Quaternion rotation;
    Vector3 scale{1, 1, 1};

    // A point within this, seen from outside; and back.
    Vector3 ToOuter(Vector3 inner) const { return position + rotation * (scale * inner); }
    Vector3 ToInner(Vector3 outer) const;
    // The corners of a flat area within this, seen from outside: counter-clockwise from the lower
    // left.
    std::array<Vector2, 4> CornersOf(const Rect& inner) const;
    // A placement within this one, seen from outside; and back.
    Placement ToOuter(const Placement& inner) const;
    Placement ToInner(const Placement& outer) const;
};

}  // namespace engine
