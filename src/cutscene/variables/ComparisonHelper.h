#pragma once

#include <array>
#include <string>

#include "engine/data/Enum.h"
#include "engine/math/Vector.h"

namespace Plotwright {

// The operators for each kind of value. One number means the same operator in all of them; an
// Empty one isn't an operator.
enum class IntComparisonType {
    EqualTo,
    GreaterThan,
    LessThan,
    GreaterThanOrEqualTo,
    LessThanOrEqualTo
};
ENUM_NAMES(IntComparisonType, EqualTo, GreaterThan, LessThan, GreaterThanOrEqualTo,
           LessThanOrEqualTo)

enum class FloatComparisonType {
    EqualTo,
    GreaterThan,
    LessThan,
    GreaterThanOrEqualTo,
    LessThanOrEqualTo,
    ApproxEqualTo
};
ENUM_NAMES(FloatComparisonType, EqualTo, GreaterThan, LessThan, GreaterThanOrEqualTo,
           LessThanOrEqualTo, ApproxEqualTo)

enum class StringComparisonType {
    EqualTo,
    Empty1,
    Empty2,
    Empty3,
    Empty4,
    Empty5,
    Contains,
    StartsWith,
    EndsWith
};
ENUM_NAMES(StringComparisonType, EqualTo, Empty1, Empty2, Empty3, Empty4, Empty5, Contains,
           StartsWith, EndsWith)

enum class VectorComparisonType { EqualTo, Empty1, Empty2, Empty3, Empty4, ApproxEqualTo };
ENUM_NAMES(VectorComparisonType, EqualTo, Empty1, Empty2, Empty3, Empty4, ApproxEqualTo)

// An operator that the kind of value doesn't have is an error and gives false.
struct ComparisonHelper {
    // What each operator is called, by its number.
    static constexpr std::array intComparisonOptions = {"==", ">", "<", ">=", "<="};
    static constexpr std::array floatComparisonOptions = {"==", ">", "<", ">=", "<=", "≈"};
    static constexpr std::array stringComparisonOptions = {
        "==", "", "", "", "", "", "contains", "starts with", "ends with"};
    static constexpr std::array vectorComparisonOptions = {"==", "", "", "", "", "≈"};

    static bool CompareInt(int value1, int value2, IntComparisonType type);
    // Values up to the distance apart are approximately equal.
    static bool CompareFloat(float value1, float value2, FloatComparisonType type,
                             float approxDist);
    static bool CompareString(const std::string& value1, const std::string& value2,
                              StringComparisonType type);
    static bool CompareVector2(engine::Vector2 value1, engine::Vector2 value2,
                               VectorComparisonType type, float approxDistX, float approxDistY);
    static bool CompareVector3(engine::Vector3 value1, engine::Vector3 value2,
                               VectorComparisonType type, float approxDistX, float approxDistY,
                               float approxDistZ);
    static bool ApproximateVector2(engine::Vector2 value1, engine::Vector2 value2,
                                   float closeEnoughValue);
};

}  // namespace Plotwright
