/*
 * Turns Euler angles in degrees into quaternions and back, and turns vectors by them. Euler and
 * ToEuler agree on one order of axes, z first, then x, then y, so a change to either needs the
 * same change in the other.
 */
#include "engine/math/Vector.h"

#include <algorithm>
#include <numbers>

namespace engine {
namespace {

constexpr float radians = std::numbers::pi_v<float> / 180;

Quaternion About(Vector3 axis, float degrees) {
    float half = degrees * radians / 2;
    float s = std::sin(half);
    return {axis.x * s, axis.y * s, axis.z * s, std::cos(half)};
}

}  // namespace

Quaternion Quaternion::Euler(Vector3 degrees) {
    return About({0, 1, 0}, degrees.y) * About({1, 0, 0}, degrees.x) * About({0, 0, 1}, degrees.z);
}

Vector3 Quaternion::ToEuler() const {
    // Rounding can push this sine a little past 1, where asin would give NaN.
    float sinX = std::clamp(2 * (w * x - y * z), -1.0f, 1.0f);
    return Vector3(std::asin(sinX), std::atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)),
                   std::atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z))) /
           radians;
}

// In a flat game most things don't turn.
Quaternion Quaternion::operator*(Quaternion o) const {
    // The neutral rotation leaves the other as it is, so the sixteen products can be spared.
    if (*this == Quaternion()) return o;
    return {w * o.x + x * o.w + y * o.z - z * o.y, w * o.y - x * o.z + y * o.w + z * o.x,
            w * o.z + x * o.y - y * o.x + z * o.w, w * o.w - x * o.x - y * o.y - z * o.z};
}

Vector3 Quaternion::operator*(Vector3 v) const {
    if (*this == Quaternion()) return v;
    Vector3 axis{x, y, z};
    auto cross = [](Vector3 a, Vector3 b) {
        return Vector3(a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x);
    };
    // A shorter form of q * v * q^-1, which holds for a quaternion of length 1.
    Vector3 t = cross(axis, v) * 2;
    return v + t * w + cross(axis, t);
}

}  // namespace engine
