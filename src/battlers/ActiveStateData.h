#pragma once

#include "database/records/RecordId.h"
#include "engine/data/Describe.h"

namespace Plotwright {
class StateData;
}

namespace BattleSystem {

using namespace Plotwright;  // Battles are about the game's records.

// A state that a battler is in, and how long it still lasts.
class ActiveStateData {
    ENGINE_RECORD(ActiveStateData)

    int stateDataIndex = 0;
    int stepsLeftToRemoval = 0;  // on the map
    int turnsLeftToRemoval = 0;

    StateData* stateData() const;  // none when there is no such record

    void Initialize(int stateId);
    void ResetRemovalCounts();
    void UpdateStateTurns();  // one has passed

    // --- Whether it ends now
    bool TestRemoveFromTurn() const;
    bool TestRemoveFromDamage() const;
    bool TestRemoveFromPlayerStep();  // counts the step
};

}  // namespace BattleSystem
