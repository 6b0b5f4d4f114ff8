/*
 * Finds out what a touch button can do right now. GetCurAction goes through the actions in their
 * stored order and asks each one's IsPossible, which checks screen, battle, map, cutscene,
 * variables and items. Nothing is remembered between calls, so the answer follows the game's state
 * whenever it is asked for.
 */
#include "screens/touch/OnScreenButtonConditionalActionCollection.h"

#include <algorithm>

#include "battlers/InBattle.h"
#include "battlers/InventoryManager.h"
#include "core/ui_states/UIStateController.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/data/Fields.h"
#include "overworld/maps/MapLoadingManager.h"
#include "screens/music/MusicPlayerUIState.h"

namespace Plotwright {

ENGINE_FIELDS(OnScreenButtonConditionalActionCollection, conditionalActions)
ENGINE_FIELDS(OnScreenButtonConditionalActionCollection::ConditionalAction, inputWrapperAction,
              icon, isHoldButton, trueBoolConditions, falseBoolConditions, requiredItems,
              disallowedMapIds, restrictToMapScenes, allowDuringCutscenes, allowInUI,
              allowInBattles, restrictToMusicPlayer, musicPlayerLoopState)

namespace {

// Whether all the variables that exist have this value.
bool All(const std::vector<GameVariableReference>& references, bool value) {
    // An empty list passes, and so does a reference without a variable.
    return std::ranges::all_of(references, [value](const GameVariableReference& reference) {
        const GameVariable* variable = reference.gameVariable();
        return !variable || variable->boolValue() == value;
    });
}

}  // namespace

const OnScreenButtonConditionalActionCollection::ConditionalAction*
OnScreenButtonConditionalActionCollection::GetCurAction() const {
    // Order is priority: if the second and the fourth action are possible, the second wins. The
    // pointer leads into the vector, so it holds only until conditionalActions is changed.
    const auto action = std::ranges::find_if(conditionalActions, &ConditionalAction::IsPossible);
    return action == conditionalActions.end() ? nullptr : &*action;
}

bool OnScreenButtonConditionalActionCollection::ConditionalAction::IsPossible() const {
    const MapLoadingManager& maps = *MapLoadingManager::Instance();
    if (!allowInUI && UIStateController::Instance()->curUIStateBehaviour) return false;
    if (!allowInBattles && BattleSystem::InBattle()) return false;
    if (restrictToMapScenes && !maps.InMapScene()) return false;
    if (!allowDuringCutscenes && CutsceneParsingManager::Instance()->inCutscene()) return false;
    if (std::ranges::count(disallowedMapIds, maps.curMapId())) return false;
    // The restriction to the music player counts only together with allowInUI. An action that
    // isn't allowed in the UI has already been turned down above if a screen is open.
    if (allowInUI && restrictToMusicPlayer && !SuitsMusicPlayer()) return false;
    return All(trueBoolConditions, true) && All(falseBoolConditions, false) &&
           std::ranges::all_of(requiredItems, [](int item) {
               return InventoryManager::Instance()->GetItemCountInInventory(item) > 0;
           });
}

bool OnScreenButtonConditionalActionCollection::ConditionalAction::SuitsMusicPlayer() const {
    const MusicPlayerUIState& player = *MusicPlayerUIState::Instance();
    if (!UIStateController::Instance()->IsState(&player)) return false;
    // Either needs no look at the playback, but the music player must still be the current state,
    // as checked before.
    if (musicPlayerLoopState == MusicPlayerLoopState::Either) return true;
    // Both sides are booleans: NotLooping makes the right one false, so it suits a player that
    // isn't looping.
    return player.IsLoopingTrackPlayback() ==
           (musicPlayerLoopState == MusicPlayerLoopState::Looping);
}

}  // namespace Plotwright
