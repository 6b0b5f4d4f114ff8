/*
 * Carries points, areas and whole placements into and out of another placement.
 */
#include "engine/math/Placement.h"

namespace engine {
namespace {

// A flattened object (scale 0) has no way back; whatever is within stays at its origin.
float Divide(float a, float b) { return b == 0 ? 0 : a / b; }
Vector3 Divide(Vector3 a, Vector3 b) {
    return {Divide(a.x, b.x), Divide(a.y, b.y), Divide(a.z, b.z)};
}

}  // namespace

Vector3 Placement::ToInner(Vector3 outer) const {
    // Undoes the point's ToOuter in reverse: position, then rotation, then scale.
    return Divide(rotation.Inverse() * (outer - position), scale);
}

std::array<Vector2, 4> Placement::CornersOf(const Rect& inner) const {
    Vector2 low(ToOuter({inner.x, inner.y}));
    // The edges are directions, so they are scaled and turned but not moved; only the low corner
    // carries the position.
    Vector2 right(rotation * Vector3(scale.x * inner.width, 0));
    Vector2 up(rotation * Vector3(0, scale.y * inner.height));
    return {low, low + right, low + right + up, low + up};
}

Placement Placement::ToOuter(const Placement& inner) const {
    // The inner rotation acts first and so stands on the right.
    return {ToOuter(inner.position), rotation * inner.rotation, scale * inner.scale};
}

Placement Placement::ToInner(const Placement& outer) const {
    return {ToInner(outer.position), rotation.Inverse() * outer.rotation,
            Divide(outer.scale, scale)};
}

}  // namespace engine
