// The part of the TileEventBehaviour that keeps its running cutscene: over a save, and over a
// change of the map.

#include <algorithm>

#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/characters/CharacterAnimator.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/events/MapEventData.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/maps/MapLoadingManager.h"
#include "ui/ScreenFade.h"

namespace Plotwright {

// --- With the player

void TileEventBehaviour::AnswerPlayer() {
    TurnToPlayer();
    GetCurrentCutsceneTrigger()->TriggerCutscene();
    if (cutsceneParser->parsingMode() == ParsingMode::Inactive) TurnBackFromPlayer();
}

void TileEventBehaviour::TurnToPlayer() {
    const RPGDir4 facing = eventStateData().spriteInfo.rpgDir4();
    if (characterAnimator &&
        characterAnimator->SetDirection(characterController->GetDirectionToPlayer()) >= 0)
        m_facingBeforeAnswer = facing;
}

// Whoever has walked or turned meanwhile stays as they are.
void TileEventBehaviour::TurnBackFromPlayer() {
    const std::optional<RPGDir4> before = std::exchange(m_facingBeforeAnswer, std::nullopt);
    if (!before || !characterAnimator) return;  // the map may be gone
    if (eventStateData().spriteInfo.rpgDir4() == characterController->GetDirectionToPlayer())
        characterAnimator->SetDirection(*before);
}

// --- Where it is

void TileEventBehaviour::ListenToParser(bool listen) {
    if (!cutsceneParser) return;
    cutsceneParser->parsingModeChanged.Unsubscribe(this);
    if (!listen) return;
    cutsceneParser->parsingModeChanged.Subscribe(this, [this](ParsingMode mode) {
        SetEventPropertyValue(EventVariableType::ParsingMode, mode, false);
        if (mode == ParsingMode::Inactive) TurnBackFromPlayer();
    });
}

void TileEventBehaviour::OnParserReplaced(CutsceneParser* parser) {
    ListenToParser(false);
    cutsceneParser = parser;
    SetEventPropertyValue(EventVariableType::ParsingMode, parser->parsingMode(), false);
    ListenToParser(true);
}

// --- Savegame

// Saved in place of a command's place: whoever was erased stays so, and does nothing a second time.
// Where their commands go on stands behind it.
constexpr int erasedIndex = -2;

namespace {

// Where the run goes on in a loaded game: the command of the event's own page, that of the page it
// has called, and so on inwards. Empty when there is nothing left to do.
std::vector<Command*> CommandsToResumeAt(const CutsceneParser& parser) {
    if (!parser.curCutsceneContext) return {};
    std::vector<Command*> commands = parser.curCutsceneContext->callers;
    Command* next = parser.commandPointer;
    if (next && next->IsOverWhenLoaded()) next = next->nextCommand;
    for (; !next && !commands.empty(); commands.pop_back()) next = commands.back()->nextCommand;
    if (next) commands.push_back(next);
    return commands;
}

bool HasPictureOf(const EventPageData& page, const EventBehaviourStateData& state) {
    return state.spriteInfo.graphicIndexedStringKey() ==
               page.spriteInfo.graphicIndexedStringKey() &&
           state.spriteInfo.explicitTileId == page.spriteInfo.explicitTileId;
}

bool IsAsOn(const EventPageData& page, const EventBehaviourStateData& state) {
    return HasPictureOf(page, state) && state.spriteInfo.rpgDir4() == page.spriteInfo.rpgDir4() &&
           state.stepAnimation == page.stepAnimation && state.through == page.through;
}

}  // namespace

void TileEventBehaviour::PrepareEventStateData() {
    EventBehaviour::PrepareEventStateData();
    EventBehaviourStateData state = eventStateData();
    std::vector<int> places;
    for (const Command* command : CommandsToResumeAt(*cutsceneParser))
        places.push_back(command->cutsceneScheme->IndexOf(command));
    if (places.empty()) state.parsingMode = ParsingMode::Inactive;
    if (!IsEnabled())
        places.insert(places.begin(), erasedIndex);
    else if (places.empty())
        places = {-1};
    state.parsingCommandIndex = places.front();
    state.parsingCommandIndexesInCalls.assign(places.begin() + 1, places.end());
    const EventPageData* page = curPageData();
    state.hasOwnLook = page ? !IsAsOn(*page, state) || state.directionFix != page->directionFix
                            : !state.spriteInfo.IsEmptySprite();
    state.hasOwnPlace = state.mapPosition != m_placeOnMap;
    SetEventStateData(state, {});
}

// An older version may have had another page for the same switches. What was saved then just as
// that page says is now as the active one says. Who has gone since may have turned before. And a
// thing, painted or not, stands where the map has it today.
void TileEventBehaviour::TakeSavedState(const EventBehaviourStateData& saved) {
    EventBehaviourStateData state = saved;
    const EventPageData* active = curPageData();
    const bool hasGone =
        !saved.spriteInfo.IsEmptySprite() && (!active || active->spriteInfo.IsEmptySprite());
    auto wasAsOn = [&](const EventPageData& page) {
        return hasGone ? HasPictureOf(page, saved) : IsAsOn(page, saved);
    };
    if (m_data && !saved.hasOwnLook) {
        if (active && IsAsOn(*active, saved))
            state.directionFix = active->directionFix;
        else if (std::ranges::any_of(m_data->pages, wasAsOn))
            state.SetDataFromEventPageData(active);
    }
    auto isThing = [](const EventPageData& page) {
        return page.spriteInfo.IsEmptySprite() || page.directionFix;
    };
    if (m_data && !saved.hasOwnPlace && std::ranges::all_of(m_data->pages, isThing))
        state.mapPosition = m_placeOnMap;
    SetEventStateData(state, RefreshStateCallbackOptions(true));
}

void TileEventBehaviour::RefreshParsingToEventStateData() {
    const EventBehaviourStateData& state = eventStateData();
    const bool isErased = state.parsingCommandIndex == erasedIndex;
    std::vector<int> places = state.parsingCommandIndexesInCalls;
    if (!isErased) places.insert(places.begin(), state.parsingCommandIndex);
    if (state.parsingMode != ParsingMode::Inactive && !places.empty()) ResumeCutsceneAt(places);
    if (isErased) EraseEvent();
}

void TileEventBehaviour::ResumeCutsceneAt(const std::vector<int>& places) {
    if (!cutsceneGraph) return;
    const std::vector<Command*>& commands = cutsceneGraph->cutsceneScheme->Commands();
    const int index = places.front();
    if (index < 0 || index >= static_cast<int>(commands.size()))
        return engine::LogError(
            "Set EventStateData for TileEvent; trying to resume parsing at parsingCommandIndex " +
                std::to_string(index) +
                "; index out of range. cutsceneGraph.cutsceneScheme.Commands.Count: " +
                std::to_string(commands.size()),
            this);
    CutsceneTrigger* trigger = singleCutsceneTrigger;
    if (triggerSwitcher) {
        triggerSwitcher->RefreshActiveTrigger(true);
        const auto page = static_cast<size_t>(commands[static_cast<size_t>(index)]->page);
        if (page < triggerSwitcher->conditions.size())
            trigger = triggerSwitcher->conditions[page].trigger;
    }
    if (trigger)
        trigger->TriggerCutsceneAtExplicitCommand(index, {places.begin() + 1, places.end()});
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
    for (engine::Component* component : Owner()->Components())
        if (auto* trigger = engine::As<CutsceneTrigger>(component)) trigger->SetEnabled(false);
    SetEnabled(false);
}

void TileEventBehaviour::SetPersistentUntilParsingEnds(TransferPlayerData::FadeType fade) {
    m_persistentUntilParsingEnds = true;
    engine::DestroyAtOnce(triggerSwitcher);
    for (engine::Component* component : std::vector(Owner()->Components()))
        if (auto* trigger = engine::As<CutsceneTrigger>(component)) engine::DestroyAtOnce(trigger);
    if (gameVariableSet) {
        // The map may make the event anew while this one goes on.
        GameVariablesManager::Instance()->RemoveSetInstance(gameVariableSet);
        gameVariableSet->SetUpdated.Subscribe(
            this, [this](GameVariableSet&, GameVariable& changed) { HandOverSelfSwitch(changed); });
    }
    StartRoutine(VanishOnceScreenIsDark(fade));
    Owner()->SetParent(nullptr);
    engine::Scenes::KeepAcrossLoads(Owner());
    MapLoadingManager::Instance()->RegisterCrossSceneAdjacentMaps(adjacentMapIds, true);
    MapLoadingManager::AllMapScenesUnloaded->Subscribe(this, &TileEventBehaviour::EndDetached);
    StartRoutine(EndWithCutscene(MapLoadingManager::Instance()->curMapId()));
}

void TileEventBehaviour::HandOverSelfSwitch(const GameVariable& selfSwitch) {
    GameVariablesManager* manager = GameVariablesManager::Instance();
    manager->PushGameVariableData(*gameVariableSet, true);
    GameVariableSet* anew = manager->TryFindGameVariableSet(gameVariableSet->id());
    if (GameVariable* same = anew ? anew->FindVariable(selfSwitch.id()) : nullptr)
        same->SetBoolValue(selfSwitch.boolValue(), true);
}

engine::Routine TileEventBehaviour::VanishOnceScreenIsDark(TransferPlayerData::FadeType fade) {
    if (fade != TransferPlayerData::FadeType::None) {
        co_await engine::NextFrame();
        while (ScreenFade::transitionActive()) co_await engine::NextFrame();
    }
    if (!characterAnimator) co_return;
    engine::DestroyAtOnce(characterAnimator->spriteRenderer());
    engine::DestroyAtOnce(characterAnimator);
}

engine::Routine TileEventBehaviour::EndWithCutscene(int mapId) {
    while (MapLoadingManager::Instance()->curMapId() == mapId) co_await engine::NextFrame();
    if (characterAnimator) {
        characterAnimator->SetEnabled(false);
        characterAnimator->spriteRenderer()->SetEnabled(false);
    }
    while (cutsceneParser && cutsceneParser->isRunning()) co_await engine::NextFrame();
    EndDetached();
}

void TileEventBehaviour::EndDetached() {
    MapLoadingManager::Instance()->RegisterCrossSceneAdjacentMaps(adjacentMapIds, false);
    engine::Destroy(Owner());
}

}  // namespace Plotwright
