// The part of the TileEventBehaviour that follows its running cutscene: with the player, and over a
// change of the map.

#include "cutscene/parsing/CutsceneParser.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/characters/CharacterAnimator.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapLoadingManager.h"
#include "ui/ScreenFade.h"

namespace Plotwright {

// --- With the player

void TileEventBehaviour::AnswerPlayer() {
    // Turning comes before the trigger, so that the old facing is stored by the time the cutscene
    // ends, even if it ends within the call.
    TurnToPlayer();
    GetCurrentCutsceneTrigger()->TriggerCutscene();
    // Covers a cutscene that didn't start or is over already. If the parser's callback has turned
    // the event back by then, the stored facing is gone and this does nothing.
    if (cutsceneParser->parsingMode() == ParsingMode::Inactive) TurnBackFromPlayer();
}

void TileEventBehaviour::TurnToPlayer() {
    // Read before SetDirection, which may change it. A negative result counts as no turn, and then
    // there is nothing to go back to.
    const RPGDir4 facing = eventStateData().spriteInfo.rpgDir4();
    if (characterAnimator &&
        characterAnimator->SetDirection(characterController->GetDirectionToPlayer()) >= 0)
        m_facingBeforeAnswer = facing;
}

// Whoever has walked or turned meanwhile stays as they are.
void TileEventBehaviour::TurnBackFromPlayer() {
    const std::optional<RPGDir4> before = std::exchange(m_facingBeforeAnswer, std::nullopt);
    if (!before || !characterAnimator) return;  // the map may be gone
    // Facing the player still is taken as the sign that nothing else has turned it. An event that
    // looked left and turned up to the player goes back to left; if a route has since turned it
    // right, it stays so.
    if (eventStateData().spriteInfo.rpgDir4() == characterController->GetDirectionToPlayer())
        characterAnimator->SetDirection(*before);
}

// --- Where it is

void TileEventBehaviour::ListenToParser(bool listen) {
    if (!cutsceneParser) return;
    // Dropping the old subscription first keeps a repeated call from subscribing twice.
    cutsceneParser->parsingModeChanged.Unsubscribe(this);
    if (!listen) return;
    cutsceneParser->parsingModeChanged.Subscribe(this, [this](ParsingMode mode) {
        // The mode kept here is the one that PrepareEventStateData later puts into the savegame,
        // unless no command is left to resume.
        SetEventPropertyValue(EventVariableType::ParsingMode, mode, false);
        if (mode == ParsingMode::Inactive) TurnBackFromPlayer();
    });
}

void TileEventBehaviour::OnParserReplaced(CutsceneParser* parser) {
    // Must happen while cutsceneParser still points to the old parser, or that one would keep
    // reporting to this event.
    ListenToParser(false);
    cutsceneParser = parser;
    // Copied by hand, since a change the new parser made before the subscription below isn't
    // reported.
    SetEventPropertyValue(EventVariableType::ParsingMode, parser->parsingMode(), false);
    ListenToParser(true);
}

// --- Leaving

void TileEventBehaviour::EraseEvent() {
    if (characterAnimator) {
        characterAnimator->SetEnabled(false);
        characterAnimator->spriteRenderer()->SetEnabled(false);
    }
    if (triggerSwitcher) triggerSwitcher->SetEnabled(false);
    characterController->HaltActiveMoveRoute();
    characterController->SetEnabled(false);
    // Goes through the triggers of every page, not just the active one's. The parser isn't
    // touched, so a cutscene that erases its own event can go on.
    for (engine::Component* component : Owner()->Components())
        if (auto* trigger = engine::As<CutsceneTrigger>(component)) trigger->SetEnabled(false);
    // The savegame goes by this: PrepareEventStateData writes -2 for a disabled event, and loading
    // that calls EraseEvent again.
    SetEnabled(false);
}

void TileEventBehaviour::SetPersistentUntilParsingEnds(TransferPlayerData::FadeType fade) {
    m_persistentUntilParsingEnds = true;
    // Without switcher and triggers, neither a change of page nor a new start can disturb the
    // cutscene that is still running.
    engine::DestroyAtOnce(triggerSwitcher);
    // Loops over a copy, because destroying a component at once changes the owner's own list.
    for (engine::Component* component : std::vector(Owner()->Components()))
        if (auto* trigger = engine::As<CutsceneTrigger>(component)) engine::DestroyAtOnce(trigger);
    if (gameVariableSet) {
        // The map may make the event anew while this one goes on.
        GameVariablesManager::Instance()->RemoveSetInstance(gameVariableSet);
        gameVariableSet->SetUpdated.Subscribe(
            this, [this](GameVariableSet&, GameVariable& changed) { HandOverSelfSwitch(changed); });
    }
    StartRoutine(VanishOnceScreenIsDark(fade));
    // Taken out of the map's objects first, so that the map's unloading doesn't take the event
    // with it.
    Owner()->SetParent(nullptr);
    engine::Scenes::KeepAcrossLoads(Owner());
    MapLoadingManager::Instance()->RegisterCrossSceneAdjacentMaps(adjacentMapIds, true);
    MapLoadingManager::AllMapScenesUnloaded->Subscribe(this, &TileEventBehaviour::EndDetached);
    // The id is read now, while the old map is current; the routine waits for it to differ.
    StartRoutine(EndWithCutscene(MapLoadingManager::Instance()->curMapId()));
}

void TileEventBehaviour::HandOverSelfSwitch(const GameVariable& selfSwitch) {
    GameVariablesManager* manager = GameVariablesManager::Instance();
    // The event's own set is no longer registered, so the change is pushed to the manager's data.
    // If the map has made the event anew, its set has the same id and gets the value as well.
    manager->PushGameVariableData(*gameVariableSet, true);
    GameVariableSet* anew = manager->TryFindGameVariableSet(gameVariableSet->id());
    if (GameVariable* same = anew ? anew->FindVariable(selfSwitch.id()) : nullptr)
        same->SetBoolValue(selfSwitch.boolValue(), true);
}

engine::Routine TileEventBehaviour::VanishOnceScreenIsDark(TransferPlayerData::FadeType fade) {
    if (fade != TransferPlayerData::FadeType::None) {
        // One frame is let pass before asking, so that the fade has time to begin; otherwise the
        // loop could end before the screen turns dark.
        co_await engine::NextFrame();
        while (ScreenFade::transitionActive()) co_await engine::NextFrame();
    }
    if (!characterAnimator) co_return;
    // The renderer goes first, as it is reached through the animator.
    engine::DestroyAtOnce(characterAnimator->spriteRenderer());
    engine::DestroyAtOnce(characterAnimator);
}

engine::Routine TileEventBehaviour::EndWithCutscene(int mapId) {
    while (MapLoadingManager::Instance()->curMapId() == mapId) co_await engine::NextFrame();
    // Hides the event on the new map if the fade's routine hasn't removed its animator yet.
    if (characterAnimator) {
        characterAnimator->SetEnabled(false);
        characterAnimator->spriteRenderer()->SetEnabled(false);
    }
    while (cutsceneParser && cutsceneParser->isRunning()) co_await engine::NextFrame();
    EndDetached();
}

void TileEventBehaviour::EndDetached() {
    // Takes back the registration made in SetPersistentUntilParsingEnds. This is reached when the
    // cutscene has ended, or sooner if all map scenes are unloaded.
    MapLoadingManager::Instance()->RegisterCrossSceneAdjacentMaps(adjacentMapIds, false);
    engine::Destroy(Owner());
}

}  // namespace Plotwright
