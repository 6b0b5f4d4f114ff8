/*
 * Small float types for places, sizes and rotations. The vector operators work part by part, *
 * between two vectors included, so a dot or cross product has to be written out. The in-place
 * operators go through the plain ones, so a change to + or - reaches them, too. Quaternion's
 * operators take its length to be 1, as it is by default and from Euler, and don't restore it.
 */
#pragma once

#include <cmath>

namespace engine {

struct Vector2 {
    float x = 0, y = 0;

    constexpr bool operator==(const Vector2&) const = default;
    constexpr Vector2 operator+(Vector2 o) const { return {x + o.x, y + o.y}; }
    constexpr Vector2 operator-(Vector2 o) const { return {x - o.x, y - o.y}; }
    constexpr Vector2 operator*(Vector2 o) const { return {x * o.x, y * o.y}; }
    constexpr Vector2 operator*(float f) const { return {x * f, y * f}; }
    // Dividing by 0 isn't caught: it gives infinities or NaN.
    constexpr Vector2 operator/(float f) const { return {x / f, y / f}; }
    constexpr Vector2 operator-() const { return {-x, -y}; }
    constexpr Vector2& operator+=(Vector2 o) { return *this = *this + o; }
    constexpr Vector2& operator-=(Vector2 o) { return *this = *this - o; }
    // Enough to compare lengths without taking a root: (3, 4) gives 25, where Length() gives 5.
    constexpr float SquaredLength() const { return x * x + y * y; }
    float Length() const { return std::sqrt(SquaredLength()); }
};

struct Vector2Int {
    int x = 0, y = 0;

    constexpr bool operator==(const Vector2Int&) const = default;
};

struct Vector3 {
    float x = 0, y = 0, z = 0;

    constexpr Vector3() = default;
    // With z left out, a pair in braces is a vector at depth 0.
    constexpr Vector3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    constexpr explicit Vector3(Vector2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
    constexpr explicit operator Vector2() const { return {x, y}; }

    constexpr bool operator==(const Vector3&) const = default;
    constexpr Vector3 operator+(Vector3 o) const { return {x + o.x, y + o.y, z + o.z}; }
    constexpr Vector3 operator-(Vector3 o) const { return {x - o.x, y - o.y, z - o.z}; }
    constexpr Vector3 operator*(Vector3 o) const { return {x * o.x, y * o.y, z * o.z}; }
    constexpr Vector3 operator*(float f) const { return {x * f, y * f, z * f}; }
    constexpr Vector3 operator/(float f) const { return {x / f, y / f, z / f}; }
    constexpr Vector3 operator-() const { return {-x, -y, -z}; }
    constexpr Vector3& operator+=(Vector3 o) { return *this = *this + o; }
    constexpr Vector3& operator-=(Vector3 o) { return *this = *this - o; }
    constexpr float SquaredLength() const { return x * x + y * y + z * z; }
    float Length() const { return std::sqrt(SquaredLength()); }
};

// A rotation. Mostly a turn about z, since the game is flat; a spinning coin turns about y.
struct Quaternion {
    float x = 0, y = 0, z = 0, w = 1;

    // Degrees about z, then x, then y.
    static Quaternion Euler(Vector3 degrees);
    Vector3 ToEuler() const;

    // Compares the numbers, not the turn: a quaternion and its negative rotate alike but differ
    // here.
    constexpr bool operator==(const Quaternion&) const = default;
    // First `o`, then this: a child's rotation within its parent's.
    Quaternion operator*(Quaternion o) const;
    Vector3 operator*(Vector3 v) const;
    // Right for length 1; at another length it would also have to be divided by the squared
    // length.
    constexpr Quaternion Inverse() const { return {-x, -y, -z, w}; }
};

}  // namespace engine
