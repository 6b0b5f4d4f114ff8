/*
 * Turns the words for buttons into actions, in upper or lower case alike, and tells which actions
 * are directions and which way each of them points.
 */
#include "overworld/input/InputWrapperAction.h"

#include <algorithm>
#include <cctype>
#include <string>

namespace Plotwright {
namespace {

using enum InputWrapperAction;

constexpr struct {
    std::string_view text;
    InputWrapperAction action;
} scriptNames[] = {{"up", UP},         {"down", DOWN},     {"left", LEFT},     {"right", RIGHT},
                   {"accept", ACCEPT}, {"back", BACK},     {"pause", PAUSE},   {"a", RUR_UREZA_A},
                   {"b", RUR_UREZA_B}, {"c", RUR_UREZA_C}, {"x", RUR_UREZA_X}, {"y", RUR_UREZA_Y},
                   {"z", RUR_UREZA_Z}, {"l", RUR_UREZA_L}, {"r", RUR_UREZA_R}};

}  // namespace

InputWrapperAction InputWrapperActionExtensions::FromString(std::string_view text) {
    std::string lower(text);
    for (char& letter : lower) letter = static_cast<char>(std::tolower(letter));
    for (const auto& name : scriptNames)
        if (name.text == lower) return name.action;
    // Empty and unknown words both end here, since only a whole word matches: "Up" gives UP,
    // "upward" gives INVALID.
    return INVALID;
}

bool InputWrapperActionExtensions::IsDirection(InputWrapperAction action) {
    // A direction is whatever has a vector other than (0, 0), so a new case in ImpliedAxesValue
    // counts as one here without further change.
    return ImpliedAxesValue(action) != engine::Vector2();
}

engine::Vector2 InputWrapperActionExtensions::ImpliedAxesValue(InputWrapperAction action) {
    switch (action) {
        case UP:
            return {0, 1};
        case DOWN:
            return {0, -1};
        case LEFT:
            return {-1, 0};
        case RIGHT:
            return {1, 0};
        default:
            return {};
    }
}

}  // namespace Plotwright
