/*
 * Decides whether one operator holds between two values, with one function for each kind of value.
 * Each Compare function picks its operator in a switch and returns the answer from there. A type
 * without an operator for that kind ends in Invalid, which logs both values and the number and
 * gives false. The approximate cases share IsNear. Nothing is kept between calls.
 */
#include "cutscene/variables/ComparisonHelper.h"

#include <cmath>

#include "core/utilities/TextForm.h"
#include "engine/kernel/Log.h"

namespace Plotwright {
namespace {

// Gives false so that a caller can log and answer in one return. The type is logged as a number
// because a cast value may have no enumerator.
bool Invalid(const std::string& typeName, const auto& value1, const auto& value2, auto type) {
    engine::LogError("Invalid " + typeName + "; value1: " + TextForm(value1) + "; value2: " +
                     TextForm(value2) + "; (int)type: " + std::to_string(static_cast<int>(type)));
    return false;
}

// The limit itself counts as near: 1.0 and 1.5 are near at a distance of 0.5. At a distance of 0
// only equal values are, and NaN is near nothing.
bool IsNear(float value1, float value2, float distance) {
    return std::abs(value1 - value2) <= distance;
}

}  // namespace

bool ComparisonHelper::CompareInt(int value1, int value2, IntComparisonType type) {
    switch (type) {
        case IntComparisonType::EqualTo:
            return value1 == value2;
        case IntComparisonType::GreaterThan:
            return value1 > value2;
        case IntComparisonType::LessThan:
            return value1 < value2;
        case IntComparisonType::GreaterThanOrEqualTo:
            return value1 >= value2;
        case IntComparisonType::LessThanOrEqualTo:
            return value1 <= value2;
    }
    // Reached only by a number outside the enum, since every enumerator returns above.
    return Invalid("IntComparisonType", value1, value2, type);
}

bool ComparisonHelper::CompareFloat(float value1, float value2, FloatComparisonType type,
                                    float approxDist) {
    switch (type) {
        case FloatComparisonType::EqualTo:
            return value1 == value2;
        case FloatComparisonType::GreaterThan:
            return value1 > value2;
        case FloatComparisonType::LessThan:
            return value1 < value2;
        case FloatComparisonType::GreaterThanOrEqualTo:
            return value1 >= value2;
        case FloatComparisonType::LessThanOrEqualTo:
            return value1 <= value2;
        case FloatComparisonType::ApproxEqualTo:
            // The only operator that uses approxDist; EqualTo above is exact.
            return IsNear(value1, value2, approxDist);
    }
    return Invalid("FloatComparisonType", value1, value2, type);
}

bool ComparisonHelper::CompareString(const std::string& value1, const std::string& value2,
                                     StringComparisonType type) {
    switch (type) {
        case StringComparisonType::EqualTo:
            return value1 == value2;
        case StringComparisonType::Contains:
            // An empty value2 is found in every text, and likewise begins and ends every text.
            return value1.find(value2) != value1.npos;
        case StringComparisonType::StartsWith:
            return value1.starts_with(value2);
        case StringComparisonType::EndsWith:
            return value1.ends_with(value2);
        // Takes the Empty enumerators as well as numbers outside the enum.
        default:
            return Invalid("StringComparisonType", value1, value2, type);
    }
}

bool ComparisonHelper::CompareVector2(engine::Vector2 value1, engine::Vector2 value2,
                                      VectorComparisonType type, float approxDistX,
                                      float approxDistY) {
    switch (type) {
        case VectorComparisonType::EqualTo:
            return value1 == value2;
        case VectorComparisonType::ApproxEqualTo:
            // Each axis has its own limit, so the area is a box: with limits of 1 and 1, a
            // difference of (1, 1) still passes.
            return IsNear(value1.x, value2.x, approxDistX) &&
                   IsNear(value1.y, value2.y, approxDistY);
        default:
            return Invalid("VectorComparisonType", value1, value2, type);
    }
}

bool ComparisonHelper::CompareVector3(engine::Vector3 value1, engine::Vector3 value2,
                                      VectorComparisonType type, float approxDistX,
                                      float approxDistY, float approxDistZ) {
    switch (type) {
        case VectorComparisonType::EqualTo:
            return value1 == value2;
        case VectorComparisonType::ApproxEqualTo:
            return IsNear(value1.x, value2.x, approxDistX) &&
                   IsNear(value1.y, value2.y, approxDistY) &&
                   IsNear(value1.z, value2.z, approxDistZ);
        default:
            return Invalid("VectorComparisonType", value1, value2, type);
    }
}

bool ComparisonHelper::ApproximateVector2(engine::Vector2 value1, engine::Vector2 value2,
                                          float closeEnoughValue) {
    // The limit is excluded here, unlike in IsNear: a difference of 0.5 fails at 0.5, and at 0
    // even equal vectors fail.
    return std::abs(value1.x - value2.x) < closeEnoughValue &&
           std::abs(value1.y - value2.y) < closeEnoughValue;
}

}  // namespace Plotwright
