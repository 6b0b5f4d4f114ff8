#pragma once

#include <string_view>

#include "engine/data/Enum.h"
#include "engine/math/Vector.h"
#include "engine/ui/Handlers.h"

namespace Plotwright {

// What the game asks its input for. Saved and authored by number: add new ones at the end.
enum class InputWrapperAction {
    INVALID,
    AXES,  // the four directions as a vector; all others are buttons
    UP,
    DOWN,
    LEFT,
    RIGHT,
    ACCEPT,
    BACK,
    PAUSE,
    RUR_UREZA_A,
    RUR_UREZA_B,
    RUR_UREZA_C,
    RUR_UREZA_X,
    RUR_UREZA_Y,
    RUR_UREZA_Z,
    RUR_UREZA_L,
    RUR_UREZA_R,
    DEBUG_DOWN,
    DEBUG_UP,
    DEBUG_LEFT,
    DEBUG_RIGHT,
    DEBUG_TOGGLE,
    TOGGLE_LOGGING,
    FAST_FORWARD,
    SKIP_BATTLES,
    COMBO_UP,
    COMBO_DOWN,
    COMBO_LEFT,
    COMBO_RIGHT,
    PREVIOUS_MEMBER,
    NEXT_MEMBER,
    LEFT_TRIGGER_PS5,
    RIGHT_TRIGGER_PS5,
    MUSIC_PLAYER_LOOP,
    MUSIC_PLAYER_SPEED_UP,
    MUSIC_PLAYER_SPEED_DOWN
};
ENUM_NAMES(InputWrapperAction, INVALID, AXES, UP, DOWN, LEFT, RIGHT, ACCEPT, BACK, PAUSE,
           RUR_UREZA_A, RUR_UREZA_B, RUR_UREZA_C, RUR_UREZA_X, RUR_UREZA_Y, RUR_UREZA_Z,
           RUR_UREZA_L, RUR_UREZA_R, DEBUG_DOWN, DEBUG_UP, DEBUG_LEFT, DEBUG_RIGHT, DEBUG_TOGGLE,
           TOGGLE_LOGGING, FAST_FORWARD, SKIP_BATTLES, COMBO_UP, COMBO_DOWN, COMBO_LEFT,
           COMBO_RIGHT, PREVIOUS_MEMBER, NEXT_MEMBER, LEFT_TRIGGER_PS5, RIGHT_TRIGGER_PS5,
           MUSIC_PLAYER_LOOP, MUSIC_PLAYER_SPEED_UP, MUSIC_PLAYER_SPEED_DOWN)

struct InputWrapperActionExtensions {
    // The action that scripts call "up", "accept" or "a", in any case; INVALID for other names.
    static InputWrapperAction FromString(std::string_view text);
    static bool IsDirection(InputWrapperAction action);  // up, down, left or right
    // Where a direction points, y up; (0, 0) for any other action.
    static engine::Vector2 ImpliedAxesValue(InputWrapperAction action);
    // The same for the interface.
    static engine::MoveDirection ImpliedMoveDirection(InputWrapperAction action);
};

}  // namespace Plotwright
