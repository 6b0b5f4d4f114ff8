/*
 * Counts down a random number of the player's steps, then draws one of the encounters that are
 * possible right there and fights it in a routine. The count starts anew on enabling and each time
 * it has run out, whether or not a battle came of it. The routine's handle is also the mark that a
 * battle is on, so it has to be cleared at the end.
 */
#include "overworld/maps/MapEncountersHandler.h"

#include <algorithm>

#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "core/managers/GameManager.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "database/records/TroopsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Random.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/maps/EasyModeFeatures.h"
#include "overworld/maps/MapHandler.h"

namespace Plotwright {

ENGINE_FIELDS(MapEncountersHandler, encounters, stepsAverage)
ENGINE_FIELDS(MapEncountersHandler::EncounterData, regionSet, troopId, weight)

using engine::Random;
using Ability = TraitData::PartyAbility;

namespace {

// Something that one of those who fight wears or knows keeps enemies away.
bool PartyHas(Ability ability) {
    return std::ranges::any_of(
        ActorManager::Instance()->equippedPartyMembers,
        [&](const ActorData* actor) { return actor && actor->PartyAbility(ability); });
}

}  // namespace

void MapEncountersHandler::EnableStep() {
    if (auto* player = PlayerController::Instance())
        player->OnPlayerStep.Subscribe(this, &MapEncountersHandler::OnPlayerStep);
    RestartStepCounter();
}
void MapEncountersHandler::DisableStep() {
    if (auto* player = PlayerController::Instance()) player->OnPlayerStep.Unsubscribe(this);
}

// --- Counting

void MapEncountersHandler::RestartStepCounter() {
    if (stepsAverage <= 0) return;
    // Two draws make middling numbers likelier than very small or large ones. Range leaves out its
    // upper end, so an average of 30 gives 1 to 59 steps.
    stepCounter = Random::Range(0, stepsAverage) + Random::Range(0, stepsAverage) + 1;
    const EasyModeFeatures& easyMode = *EasyModeFeatures::Instance();
    // A factor of 2 turns 31 steps into 15. A count of 0 acts like 1, since OnPlayerStep counts
    // down before it compares.
    if (easyMode.EasyModeActive())
        stepCounter = static_cast<int>(static_cast<float>(stepCounter) /
                                       easyMode.randomEncounterFrequencyModifier);
    if (PartyHas(Ability::EncounterHalf)) stepCounter *= 2;
}

void MapEncountersHandler::OnPlayerStep() {
    if (stepsAverage <= 0 || --stepCounter > 0) return;
    // The count starts again even if enemies are kept away; otherwise it would stay used up, and
    // the first step without that ability would bring a fight.
    if (!PartyHas(Ability::EncounterNone)) TryStartEncounter();
    RestartStepCounter();
}

// --- Choosing

bool MapEncountersHandler::TryStartEncounter() {
    std::vector<const EncounterData*> eligible;
    int weights = 0;
    for (const EncounterData& encounter : encounters) {
        if (!CanStartEncounter(encounter)) continue;
        eligible.push_back(&encounter);
        weights += encounter.weight;
    }
    if (eligible.empty()) return false;
    // Weights of 3 and 1 give a draw from 0 to 3: 0, 1 and 2 fall to the first encounter, 3 to the
    // second. As CanStartEncounter lets only positive weights through, one is always found.
    int drawn = Random::Range(0, weights);
    StartEncounter(**std::ranges::find_if(eligible, [&](const EncounterData* encounter) {
        return (drawn -= encounter->weight) < 0;
    }));
    return true;
}

bool MapEncountersHandler::CanStartEncounter(const EncounterData& encounter) const {
    // Whoever steps on a threshold is gone already.
    if (encounter.weight <= 0 || GameManager::Instance()->inSceneLoadProcess()) return false;
    if (encounter.regionSet.empty()) return true;  // even in a cutscene
    if (CutsceneParsingManager::Instance()->inCutscene()) return false;
    const engine::Vector2Int cell = PlayerEventBehaviour::Instance()->mapTransform->mapPosition();
    const int region = MapHandler::Instance()->GetRegionInfo(cell);
    return std::ranges::count(encounter.regionSet, region) > 0;
}

// --- Fighting

void MapEncountersHandler::StartEncounter(const EncounterData& encounter) {
    TroopData* troop = TroopsDatabase::Instance()->GetElement(encounter.troopId);
    if (!troop)
        return engine::Log("MapEncountersHandler.StartEncounter: invalid troopId of " +
                           std::to_string(encounter.troopId));
    if (encounterBattleRoutine)
        return engine::LogError(
            "MapEncountersHandler: Tried to start an encounter battle while already in an "
            "encounter battle!",
            this);
    // Kept before it is started, so that inEncounterBattle() is already true while the routine
    // waits for its battle to be allowed.
    encounterBattleRoutine = EncounterBattle(*troop);
    StartRoutine(encounterBattleRoutine);
}

engine::Routine MapEncountersHandler::EncounterBattle(TroopData& troop) {
    auto* battle = BattleSystem::BattleController::Instance();
    while (!battle->CanStartBattle()) co_await engine::NextFrame();
    battle->StartBattle(&troop, true, false);
    while (battle->InBattleSequence()) co_await engine::NextFrame();
    // Up to here StartEncounter turns down any other encounter with an error.
    encounterBattleRoutine = nullptr;
}

}  // namespace Plotwright
