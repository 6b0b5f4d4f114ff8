#pragma once

namespace BattleSystem {

// Whether a battle goes on: from before it opens until the map is back.
bool InBattle();

}  // namespace BattleSystem
