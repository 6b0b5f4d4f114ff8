/*
 * Sorts the scopes of skills and items into groups and counts their targets. The range tests and
 * the table of numbers rely on the order of the enum, so a change there must be matched here.
 */
#include "database/records/UseScope.h"

#include <array>

namespace Plotwright {

using enum UseScope;

bool UseScopeExt::ForOpponents(UseScope scope) {
    return scope >= OneEnemy && scope <= FourRandomEnemies;
}
// The range also takes in both scopes for the dead.
bool UseScopeExt::ForFriends(UseScope scope) { return scope >= OneAlly && scope <= TheUser; }
bool UseScopeExt::ForDeadFriends(UseScope scope) {
    return scope == OneAlly_Dead || scope == AllAllies_Dead;
}
bool UseScopeExt::ForRandomTarget(UseScope scope) {
    return scope >= OneRandomEnemy && scope <= FourRandomEnemies;
}
bool UseScopeExt::ForOneTarget(UseScope scope) {
    return scope == OneEnemy || scope == OneRandomEnemy || scope == OneAlly ||
           scope == OneAlly_Dead || scope == TheUser;
}
bool UseScopeExt::ForAll(UseScope scope) {
    return scope == AllEnemies || scope == AllAllies || scope == AllAllies_Dead;
}

int UseScopeExt::NumberOfTargets(UseScope scope) {
    constexpr std::array numbers = {0, 1, -1, 1, 2, 3, 4, 1, -1, 1, -1, 1};
    // FourRandomEnemies is 6 and finds 4; a value beyond the table gives -1.
    auto index = static_cast<size_t>(scope);
    return index < numbers.size() ? numbers[index] : -1;
}

}  // namespace Plotwright
