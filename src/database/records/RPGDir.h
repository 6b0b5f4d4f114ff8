#pragma once

#include <vector>

#include "engine/data/Enum.h"
#include "engine/math/Vector.h"

namespace Plotwright {

// Directions are numbered as on a number pad. Whoever stands on the map faces one of four and can
// step into eight.
enum class RPGDir4 { Undefined = 0, Down = 2, Left = 4, Right = 6, Up = 8 };
ENUM_NAMES(RPGDir4, Undefined, Down, Left, Right, Up)

enum class RPGDir8 {
    Undefined = 0,
    LowerLeft,
    Down,
    LowerRight,
    Left,
    Right = 6,
    UpperLeft,
    Up,
    UpperRight
};
ENUM_NAMES(RPGDir8, Undefined, LowerLeft, Down, LowerRight, Left, Right, UpperLeft, Up, UpperRight)

// A way to go into one of the eight directions by straight steps.
struct RPGDir8ToRPGDir4Data {
    std::vector<RPGDir4> directions;
};

// On the map's grid y grows downward, in the engine's world upward; a function that gives or takes
// world steps has "Stage" in its name, but for the last one of them. Of an oblique way the vertical
// part decides which of the four directions it is.
struct RPGDirExtensions {
    static engine::Vector2Int Translate(RPGDir4 direction, engine::Vector2Int position,
                                        bool invertY);  // true: on the grid
    static engine::Vector2Int Translate(RPGDir8 direction, engine::Vector2Int cell);

    static const std::vector<RPGDir8ToRPGDir4Data>& ToRPGDir4(RPGDir8 direction);  // all ways
    static RPGDir8 ToRPGDir8(RPGDir4 direction);
    static bool IsMultiMoveDirection(RPGDir8 direction);  // an oblique one
    static RPGDir4 ReverseDirection(RPGDir4 direction);
    static RPGDir8 ReverseDirection(RPGDir8 direction);

    static engine::Vector2Int ToVector2Int(RPGDir4 direction);
    static engine::Vector2Int ToStageVector2Int(RPGDir4 direction);
    static engine::Vector2Int ToStageVector2Int(RPGDir8 direction);  // on the grid, too
    static RPGDir4 Vector2IntToRPGDir4(engine::Vector2Int offset);
    static RPGDir4 StageVector2IntToRPGDir4(engine::Vector2Int offset);
    static RPGDir8 Vector2IntToRPGDir8(engine::Vector2Int offset);

    // The bit of a tile's flags that forbids to leave it in this direction.
    static int GetTilesetFlag(RPGDir4 direction);
};

}  // namespace Plotwright
