/*
 * Converts between directions, steps on the grid and movement flags. Directions are numbered like
 * the keys of a number pad, with 2 for down and 8 for up, and the four-way and eight-way types
 * share these numbers, so a cast leads from one to the other. Most functions rest on one table of
 * steps in which y grows downwards; the four-way stage functions turn y round. Values that are no
 * direction give a zero step or Undefined.
 */
#include "database/records/RPGDir.h"

#include <array>

namespace Plotwright {

using engine::Vector2Int;

namespace {

// The step on the map's grid for each number of the pad.
constexpr std::array<Vector2Int, 10> steps = {
    {{0, 0}, {-1, 1}, {0, 1}, {1, 1}, {-1, 0}, {0, 0}, {1, 0}, {-1, -1}, {0, -1}, {1, -1}}};

Vector2Int Step(RPGDir8 direction) {
    // A negative number becomes a huge one here, so the one comparison below catches it as well.
    auto number = static_cast<size_t>(direction);
    return number < steps.size() ? steps[number] : Vector2Int();
}

int Sign(int number) { return (number > 0) - (number < 0); }

}  // namespace

Vector2Int RPGDirExtensions::Translate(RPGDir4 direction, Vector2Int position, bool invertY) {
    // With invertY, down adds 1 to y; without it, down takes 1 away.
    Vector2Int step = invertY ? ToVector2Int(direction) : ToStageVector2Int(direction);
    return {position.x + step.x, position.y + step.y};
}
Vector2Int RPGDirExtensions::Translate(RPGDir8 direction, Vector2Int cell) {
    Vector2Int step = Step(direction);
    return {cell.x + step.x, cell.y + step.y};
}

const std::vector<RPGDir8ToRPGDir4Data>& RPGDirExtensions::ToRPGDir4(RPGDir8 direction) {
    using enum RPGDir4;
    // By number of the pad. A diagonal has two ways of two straight steps, differing in which
    // comes first, so that a caller can try the other; a straight direction has one way of one
    // step.
    static const std::array<std::vector<RPGDir8ToRPGDir4Data>, 10> ways = {{
        {},
        {{{Down, Left}}, {{Left, Down}}},
        {{{Down}}},
        {{{Down, Right}}, {{Right, Down}}},
        {{{Left}}},
        {},
        {{{Right}}},
        {{{Up, Left}}, {{Left, Up}}},
        {{{Up}}},
        {{{Up, Right}}, {{Right, Up}}},
    }};
    auto number = static_cast<size_t>(direction);
    // Numbers outside the table share the empty entry 0. The reference stays valid, as the table
    // is static.
    return ways[number < ways.size() ? number : 0];
}

RPGDir8 RPGDirExtensions::ToRPGDir8(RPGDir4 direction) {
    // A diagonal number cast into the four-way type has no step either, so it ends as Undefined.
    bool isOne = ToVector2Int(direction) != Vector2Int();
    return isOne ? static_cast<RPGDir8>(direction) : RPGDir8::Undefined;
}

bool RPGDirExtensions::IsMultiMoveDirection(RPGDir8 direction) {
    Vector2Int step = Step(direction);
    return step.x != 0 && step.y != 0;
}

RPGDir4 RPGDirExtensions::ReverseDirection(RPGDir4 direction) {
    return static_cast<RPGDir4>(ReverseDirection(ToRPGDir8(direction)));
}
RPGDir8 RPGDirExtensions::ReverseDirection(RPGDir8 direction) {
    bool isOne = Step(direction) != Vector2Int();
    // Opposite keys of the pad add up to 10: 2 and 8, 1 and 9, 4 and 6. The check keeps 0 from
    // becoming 10 and the middle key from being its own opposite.
    return isOne ? static_cast<RPGDir8>(10 - static_cast<int>(direction)) : RPGDir8::Undefined;
}

Vector2Int RPGDirExtensions::ToVector2Int(RPGDir4 direction) {
    auto asDir8 = static_cast<RPGDir8>(direction);
    // The four-way type has no diagonals, so their numbers give no step.
    return IsMultiMoveDirection(asDir8) ? Vector2Int() : Step(asDir8);
}
Vector2Int RPGDirExtensions::ToStageVector2Int(RPGDir4 direction) {
    Vector2Int step = ToVector2Int(direction);
    return {step.x, -step.y};
}
Vector2Int RPGDirExtensions::ToStageVector2Int(RPGDir8 direction) { return Step(direction); }

RPGDir4 RPGDirExtensions::Vector2IntToRPGDir4(Vector2Int offset) {
    // The vertical part wins, however small: (3, -1) is Up.
    if (offset.y != 0) return offset.y > 0 ? RPGDir4::Down : RPGDir4::Up;
    if (offset.x != 0) return offset.x > 0 ? RPGDir4::Right : RPGDir4::Left;
    return RPGDir4::Undefined;
}
RPGDir4 RPGDirExtensions::StageVector2IntToRPGDir4(Vector2Int offset) {
    // Only the sign of y matters there, and negating the sign can't overflow as negating the
    // lowest integer would.
    return Vector2IntToRPGDir4({offset.x, -Sign(offset.y)});
}
RPGDir8 RPGDirExtensions::Vector2IntToRPGDir8(Vector2Int offset) {
    Vector2Int step{Sign(offset.x), Sign(offset.y)};
    if (step == Vector2Int()) return RPGDir8::Undefined;
    // From the middle key, 5, a step right adds 1 and a step down takes 3 away. (4, -2) becomes
    // the step (1, -1) and 5 + 1 + 3 = 9, up and right.
    return static_cast<RPGDir8>(5 + step.x - 3 * step.y);
}

// One bit per direction, so several fit into one number: down and right make 5. Anything else is 0
// and sets no bit.
int RPGDirExtensions::GetTilesetFlag(RPGDir4 direction) {
    switch (direction) {
        case RPGDir4::Down:
            return 1;
        case RPGDir4::Left:
            return 2;
        case RPGDir4::Right:
            return 4;
        case RPGDir4::Up:
            return 8;
        default:
            return 0;
    }
}

}  // namespace Plotwright
