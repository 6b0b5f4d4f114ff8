#pragma once

#include "engine/data/Enum.h"

namespace Plotwright {

// Whom a skill or an item is for, seen from its user.
enum class UseScope {
    None,
    OneEnemy,
    AllEnemies,
    OneRandomEnemy,
    TwoRandomEnemies,
    ThreeRandomEnemies,
    FourRandomEnemies,
    OneAlly,
    AllAllies,
    OneAlly_Dead,
    AllAllies_Dead,
    TheUser
};
ENUM_NAMES(UseScope, None, OneEnemy, AllEnemies, OneRandomEnemy, TwoRandomEnemies,
           ThreeRandomEnemies, FourRandomEnemies, OneAlly, AllAllies, OneAlly_Dead, AllAllies_Dead,
           TheUser)

struct UseScopeExt {
    static bool ForOpponents(UseScope scope);
    static bool ForFriends(UseScope scope);
    static bool ForDeadFriends(UseScope scope);
    static bool ForRandomTarget(UseScope scope);
    static bool ForOneTarget(UseScope scope);
    static bool ForAll(UseScope scope);
    static int NumberOfTargets(UseScope scope);  // -1: the whole side
};

}  // namespace Plotwright
