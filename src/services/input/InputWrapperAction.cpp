/*
 * Translates actions into other forms: from the names that scripts use, and into a vector or a
 * move of the interface. Two constant tables hold the pairs, and nothing here keeps state. The
 * three questions about directions share one lookup, whose fallback row serves all other actions.
 */
#include "services/input/InputWrapperAction.h"

#include <algorithm>
#include <cctype>
#include <string>

namespace Plotwright {
namespace {

using enum InputWrapperAction;

// The texts must be in lower case, because FromString compares them with a lowered copy. An action
// without a row, such as FAST_FORWARD, can't be reached by name.
constexpr struct {
    std::string_view text;
    InputWrapperAction action;
} scriptNames[] = {{"up", UP},         {"down", DOWN},     {"left", LEFT},     {"right", RIGHT},
                   {"accept", ACCEPT}, {"back", BACK},     {"pause", PAUSE},   {"a", RUR_UREZA_A},
                   {"b", RUR_UREZA_B}, {"c", RUR_UREZA_C}, {"x", RUR_UREZA_X}, {"y", RUR_UREZA_Y},
                   {"z", RUR_UREZA_Z}, {"l", RUR_UREZA_L}, {"r", RUR_UREZA_R}};

struct Direction {
    InputWrapperAction action;
    engine::Vector2 axes;
    engine::MoveDirection move;
};
// One row holds both forms of a direction, so they are changed together.
constexpr Direction directions[] = {{UP, {0, 1}, engine::MoveDirection::Up},
                                    {DOWN, {0, -1}, engine::MoveDirection::Down},
                                    {LEFT, {-1, 0}, engine::MoveDirection::Left},
                                    {RIGHT, {1, 0}, engine::MoveDirection::Right}};

Direction DirectionOf(InputWrapperAction action) {
    auto direction = std::ranges::find(directions, action, &Direction::action);
    if (direction != std::end(directions)) return *direction;
    // Stands for all that isn't a direction. The callers each read one field of it and so need no
    // case of their own.
    return {INVALID, {}, engine::MoveDirection::None};
}

}  // namespace

InputWrapperAction InputWrapperActionExtensions::FromString(std::string_view text) {
    std::string lower(text);
    for (char& letter : lower) letter = static_cast<char>(std::tolower(letter));
    for (const auto& name : scriptNames)
        if (name.text == lower) return name.action;
    return INVALID;
}

bool InputWrapperActionExtensions::IsDirection(InputWrapperAction action) {
    // INVALID has no row in the table, so it isn't taken for a direction itself.
    return DirectionOf(action).action != INVALID;
}

engine::Vector2 InputWrapperActionExtensions::ImpliedAxesValue(InputWrapperAction action) {
    return DirectionOf(action).axes;
}

engine::MoveDirection InputWrapperActionExtensions::ImpliedMoveDirection(
    InputWrapperAction action) {
    return DirectionOf(action).move;
}

}  // namespace Plotwright
