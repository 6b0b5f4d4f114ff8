#pragma once

#include "engine/data/Enum.h"

namespace engine {

// What the game may run on, or be told that it runs on. Authored files have the names, and some the
// numbers.
enum class RuntimePlatform {
    OSXPlayer = 1,
    WindowsPlayer = 2,
    Android = 11,
    LinuxPlayer = 13,
    PS4 = 25,
    XboxOne = 27,
    GameCoreXboxSeries = 36,
    GameCoreXboxOne = 37,
    PS5 = 38,
    Switch = 100,
    IPhone = 101,
};
ENUM_NAMES(RuntimePlatform, OSXPlayer, WindowsPlayer, Android, LinuxPlayer, PS4, XboxOne,
           GameCoreXboxSeries, GameCoreXboxOne, PS5, Switch, IPhone)

}  // namespace engine
