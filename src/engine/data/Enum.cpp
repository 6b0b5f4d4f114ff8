/*
 * Finds the name of an enumeration's value; of two names for one number, the first listed wins.
 */
#include "engine/data/Enum.h"

namespace engine {

std::string EnumName(std::span<const EnumValue> values, int value) {
    for (const EnumValue& each : values)
        if (each.value == value) return std::string(each.name);
    return std::to_string(value);
}

}  // namespace engine
