#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/data/ForEach.h"

// Gives an enumeration's values their names, in declaration order. Stands right behind the
// enumeration, in its namespace:
//     enum class Direction { Down, Left };
//     ENUM_NAMES(Direction, Down, Left)
#define ENUM_NAMES(Enum, ...)                                    \
    inline std::span<const engine::EnumValue> EnumValues(Enum) { \
        using Values = Enum;                                     \
        static constexpr engine::EnumValue values[] = {          \
            ENGINE_FOR_EACH(ENGINE_ENUM_VALUE, __VA_ARGS__)};    \
        return values;                                           \
    }
// The same for an enumeration inside a class.
#define MEMBER_ENUM_NAMES(Enum, ...) friend ENUM_NAMES(Enum, __VA_ARGS__)
#define ENGINE_ENUM_VALUE(name) {#name, static_cast<int>(Values::name)},

namespace engine {

struct EnumValue {
    std::string_view name;
    int value;
};

template <class E>
concept NamedEnum = requires(E e) {
    EnumValues(e);
};

// A number that names no value gives its digits.
std::string EnumName(std::span<const EnumValue> values, int value);
template <NamedEnum E>
std::string EnumName(E value) {
    return EnumName(EnumValues(value), static_cast<int>(value));
}

template <NamedEnum E>
std::optional<E> EnumFromName(std::string_view name) {
    for (const EnumValue& value : EnumValues(E()))
        if (value.name == name) return static_cast<E>(value.value);
    return {};
}

}  // namespace engine
