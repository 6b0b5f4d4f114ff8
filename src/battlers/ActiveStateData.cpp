/*
 * Counts down how long a state lasts, in turns and in steps, and tells whether it ends now; taking
 * it off the battler is left to the caller.
 */
#include "battlers/ActiveStateData.h"

#include <algorithm>

#include "database/records/StatesDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Random.h"

namespace BattleSystem {

ENGINE_FIELDS(ActiveStateData, stateDataIndex, stepsLeftToRemoval, turnsLeftToRemoval)

StateData* ActiveStateData::stateData() const {
    return StatesDatabase::Instance()->GetElement(stateDataIndex);
}

void ActiveStateData::Initialize(int stateId) {
    stateDataIndex = stateId;
    ResetRemovalCounts();
}

void ActiveStateData::ResetRemovalCounts() {
    const StateData* state = stateData();
    if (!state) return;
    turnsLeftToRemoval = engine::Random::Range(state->minTurnDuration, state->maxTurnDuration + 1);
    if (state->removeByWalking) stepsLeftToRemoval = state->stepsToRemove;
}

void ActiveStateData::UpdateStateTurns() {
    // Raised to 1 before the subtraction, so that 0 stays 0 instead of going below.
    turnsLeftToRemoval = std::max(turnsLeftToRemoval, 1) - 1;
}

// Only asks; the count falls in UpdateStateTurns, which has to run first for the turn just passed.
bool ActiveStateData::TestRemoveFromTurn() const {
    const StateData* state = stateData();
    return state && state->autoRemovalTiming != StateData::AutoRemovalTiming::None &&
           turnsLeftToRemoval <= 0;
}

bool ActiveStateData::TestRemoveFromDamage() const {
    const StateData* state = stateData();
    return state && state->removeByDamage && state->chanceByDamage >= engine::Random::Range(0, 100);
}

// Asking uses up a step, so it belongs once to each step: with 2 left, the first call gives false
// and the second true.
bool ActiveStateData::TestRemoveFromPlayerStep() {
    const StateData* state = stateData();
    if (!state || !state->removeByWalking) return false;
    stepsLeftToRemoval = std::max(stepsLeftToRemoval, 1) - 1;
    return stepsLeftToRemoval == 0;
}

}  // namespace BattleSystem
