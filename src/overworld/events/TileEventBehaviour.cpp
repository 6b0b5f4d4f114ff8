/*
 * Runs a map event by its active page. A switcher, where there is one, picks the page and reports
 * changes, upon which the event takes on that page's look, display priority and route; without a
 * switcher the event stays on page 0. SetUp has to come first, then RunStart to settle the first
 * page, and after that RunUpdate in each turn. Two states set while a cutscene runs reach in here:
 * the facing from before an answer, and the mark of an event that has left with the player, which
 * gets no more routes of its own.
 */
#include "overworld/events/TileEventBehaviour.h"

#include <cmath>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/characters/CharacterAnimator.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/events/MapEventData.h"
#include "overworld/routes/MoveRouteManager.h"
#include "overworld/rpg/RPGDebugManager.h"

namespace Plotwright {

using RefreshOption = RefreshStateCallbackOptions::RefreshOption;

ENGINE_FIELDS(TileEventBehaviour, eventId, eventOrder, displayPriority, cullUpdatesByPlayerPos,
              adjacentMapIds)

void TileEventBehaviour::EnableStep() {
    m_persistentUntilParsingEnds = false;
    ListenToParser(true);
    if (!triggerSwitcher) return;
    triggerSwitcher->ActiveTriggerChanged.Subscribe(this, &TileEventBehaviour::ChangeActivePage);
    triggerSwitcher->ParserReplaced.Subscribe(this, &TileEventBehaviour::OnParserReplaced);
}

void TileEventBehaviour::DisableStep() {
    ListenToParser(false);
    if (!triggerSwitcher) return;
    triggerSwitcher->ActiveTriggerChanged.Unsubscribe(this);
    triggerSwitcher->ParserReplaced.Unsubscribe(this);
}

// --- Pages

int TileEventBehaviour::GetActivePage() const {
    return triggerSwitcher ? triggerSwitcher->activeTriggerIndex() : 0;
}

const EventPageData* TileEventBehaviour::curPageData() const {
    // An index of -1, no page, turns into the largest size_t. It fails the range check below and
    // so gives null without a test of its own.
    const auto page = static_cast<size_t>(GetActivePage());
    return m_data && page < m_data->pages.size() ? &m_data->pages[page] : nullptr;
}

RPGCutsceneTrigger* TileEventBehaviour::GetCurrentCutsceneTrigger() const {
    if (!triggerSwitcher) return singleCutsceneTrigger;
    CutsceneTrigger* trigger = triggerSwitcher->GetActiveTrigger();
    return trigger ? engine::As<RPGCutsceneTrigger>(trigger) : nullptr;
}

void TileEventBehaviour::ChangeActivePage(int pageIndex) {
    // pageIndex only tells whether there is a page; the data come from curPageData(). The switcher
    // must therefore hold its new index by the time it reports the change.
    const EventPageData* page = pageIndex >= 0 ? curPageData() : nullptr;
    if (pageIndex >= 0 && !page)
        return engine::LogError(
            "Failed to update graphic. Invalid pageIndex: " + std::to_string(pageIndex), this);
    EventBehaviourStateData state = eventStateData();
    state.SetDataFromEventPageData(page);
    // The state is changed as a copy and written back once. Parsing is left out of the options, as
    // it would make OnStateDataRefreshed resume a cutscene from the stored command index.
    SetEventStateData(state, {RefreshOption::CharacterGraphicSpriteInfo, RefreshOption::Other});
    if (page) {
        if (page->spriteInfo.SpriteIsMissingError())
            engine::LogError(
                "There is no picture \"" + page->spriteInfo.graphicIndexedStringKey().key() + "\"",
                this);
        // Has to precede EnsureCharacterAnimator, which chooses the sorting layer by it. The
        // refresh above may have made the animator while the old page's priority still stood, so
        // an animator that exists is sorted again even if the new page has no picture.
        displayPriority = page->displayPriority;
        if (characterAnimator || !page->spriteInfo.IsEmptySprite()) EnsureCharacterAnimator();
    }
    // The new page has just overwritten the direction while the event was facing the player.
    // Turning again also stores the new page's facing as the one to go back to.
    if (m_facingBeforeAnswer) TurnToPlayer();
    characterController->HaltActiveMoveRoute();
    // Cleared before the next call, or a custom route of the new page would count as already
    // begun.
    m_autoMoveKickedOff = false;
    TryStartingAutoMoveRoute();
}

// A route of the page's own begins once, the others again whenever a command's route has ended.
// Whoever was erased or has left with the player goes nowhere.
void TileEventBehaviour::TryStartingAutoMoveRoute() {
    if (!IsEnabled() || m_persistentUntilParsingEnds) return;
    const EventPageData* page = curPageData();
    if (!page || page->moveType == AutonomousMovementType::Fixed) return;
    if (page->moveType == AutonomousMovementType::Custom && m_autoMoveKickedOff) return;
    const int number = GetActivePage();
    // The number is in range, since curPageData() found a page with the same index.
    MoveRouteManager::Instance()->StartAutonomousMoveRoute(
        m_data->pages[static_cast<size_t>(number)].moveRoute, *this, number);
    m_autoMoveKickedOff = true;
}

void TileEventBehaviour::EnsureCharacterAnimator() {
    EventBehaviour::EnsureCharacterAnimator();
    engine::SpriteRenderer* renderer = characterAnimator->spriteRenderer();
    auto layer = engine::EnumFromName<engine::SortingLayer>(DisplayPriortiyExtensions::GetLayerName(
        displayPriority, eventStateData().spriteInfo.isExplicitTilesetGraphic()));
    // A name that matches no sorting layer leaves the renderer on the one it has.
    if (renderer && layer) renderer->sortingLayer = *layer;
}

void TileEventBehaviour::OnStateDataRefreshed(const RefreshStateCallbackOptions& options) {
    if (options.refreshCharacterGraphicSpriteInfo && !characterAnimator &&
        eventStateData().spriteInfo.GetSprite(false))
        EnsureCharacterAnimator();
    // This lets a state that was loaded take effect: the cutscene goes on at the stored command,
    // or the event is erased again.
    if (options.refreshParsing) RefreshParsingToEventStateData();
}

// What has changed while it is seen from afar has to go on.
bool TileEventBehaviour::SetEventPropertyValue(EventVariableType type, const std::any& value,
                                               bool runRefreshCallbacks) {
    if (!cullUpdatesByPlayerPos)
        return EventBehaviour::SetEventPropertyValue(type, value, runRefreshCallbacks);
    if (characterAnimator) characterAnimator->SetRests(false);
    // Through and the sprite are noted before the write, because only a real difference ends the
    // culling. Setting through to true where it was true already leaves the event culled. Once
    // ended, culling isn't switched on again here.
    const bool wasThrough = eventStateData().through;
    const engine::Sprite* sprite = eventStateData().spriteInfo.GetSprite(false);
    const bool isSet = EventBehaviour::SetEventPropertyValue(type, value, runRefreshCallbacks);
    const bool changesGraphic = type == EventVariableType::Graphic ||
                                type == EventVariableType::CharacterGraphicIndexedStringKey ||
                                type == EventVariableType::CharacterGraphicFrame;
    if (eventStateData().through != wasThrough ||
        (changesGraphic && eventStateData().spriteInfo.GetSprite(false) != sprite))
        cullUpdatesByPlayerPos = false;
    return isSet;
}

// --- Turns

void TileEventBehaviour::RunStart() {
    // The variables start first because the conditions of the pages may ask them. The page is then
    // taken on by hand, which also serves an event without a switcher, as nothing reports a page
    // to it.
    if (gameVariableSet && !gameVariableSet->startHasRun()) gameVariableSet->RunStart();
    if (triggerSwitcher) triggerSwitcher->RefreshActiveTrigger(false);
    ChangeActivePage(GetActivePage());
}

void TileEventBehaviour::StartCutscene() {
    if (RPGCutsceneTrigger* trigger = GetCurrentCutsceneTrigger()) trigger->RunStart();
}

bool TileEventBehaviour::IsNear(engine::Vector2 event, engine::Vector2 player) {
    constexpr float PLAYER_CULL_DIST = 5;
    // The area is a square with its edges included. With the player at (0, 0), an event at (5, -5)
    // is near and one at (5.5, 0) isn't.
    return std::abs(event.x - player.x) <= PLAYER_CULL_DIST &&
           std::abs(event.y - player.y) <= PLAYER_CULL_DIST;
}

bool TileEventBehaviour::CanRunUpdate() const {
    const PlayerController* player = PlayerController::Instance();
    return !cullUpdatesByPlayerPos || !player ||
           IsNear(engine::Vector2(Owner()->Position()),
                  engine::Vector2(player->Owner()->Position()));
}

bool TileEventBehaviour::TakesTurn() {
    const bool runs = CanRunUpdate();
    // In a settled state m_rests is the opposite of runs, so equal values mean that a change is
    // due. If the player walks off, runs is false while m_rests is still false, and the animator
    // is asked to rest. Should it refuse, m_rests stays as it is and the next turn asks again.
    if (runs == m_rests && (!characterAnimator || characterAnimator->SetRests(!runs)))
        m_rests = !runs;
    return runs;
}

void TileEventBehaviour::RunUpdate(RPGCutsceneTrigger::RPGTriggerCategory category,
                                   bool refreshesPage) {
    // The page is settled before the trigger is fetched, so that a page whose conditions have just
    // come true acts in this same turn.
    if (triggerSwitcher && refreshesPage) triggerSwitcher->RefreshActiveTrigger(true);
    RPGCutsceneTrigger* trigger = GetCurrentCutsceneTrigger();
    if (trigger && trigger->Owner()->IsActive()) trigger->RunUpdateByCategory(category);
    if (!characterController->HasActiveMoveRouteController()) TryStartingAutoMoveRoute();
}

bool TileEventBehaviour::CanPassThroughEvent(bool isPlayerMovement) const {
    // Asked first, so that it blocks even an event whose through is set. Below, a display priority
    // off the characters' level helps only the player; others need through.
    if (DebugImpassable()) return false;
    const bool isOnTheirLevel = displayPriority == DisplayPriority::SameAsCharacters;
    return (isPlayerMovement && !isOnTheirLevel) || eventStateData().through;
}

bool TileEventBehaviour::DebugImpassable() const {
    const RPGCutsceneTrigger* trigger = GetCurrentCutsceneTrigger();
    return trigger && trigger->debugImpassableIfInvincible &&
           RPGDebugManager::Instance()->invincibleOn;
}

// --- Switches of its own

int TileEventBehaviour::GetGameVariableSetDiscreteId(int mapId, int eventId) {
    // Map 12 and event 7 give 100120007. Both numbers have to stay below 10000: event 10000 of map
    // 1 would get the id of event 0 of map 2.
    return 100'000'000 + mapId * 10'000 + eventId;  // 1, the map and the event, four digits each
}

GameVariable* TileEventBehaviour::GetSelfSwitchGameVariable(int selfSwitchIndex) const {
    // The index is also the variable's id, as AddSelfSwitches hands them out. An event without a
    // set gives null without a message here; SetSelfSwitchValue logs it.
    if (selfSwitchIndex >= 1 && selfSwitchIndex <= 4)
        return gameVariableSet ? gameVariableSet->FindVariable(selfSwitchIndex) : nullptr;
    engine::LogError(
        "selfSwitchIndex out of range. Must be 1-4 to correspond to A, B, C, D. selfSwitchIndex: " +
        std::to_string(selfSwitchIndex));
    return nullptr;
}

bool TileEventBehaviour::SetSelfSwitchValue(EventVariableType selfSwitch, bool value) {
    // The enumerator's own number serves as the index, so the self switches must be numbered 1 to
    // 4 in EventVariableType. Another type ends in the error below and gives false.
    GameVariable* variable = GetSelfSwitchGameVariable(static_cast<int>(selfSwitch));
    if (variable)
        variable->SetBoolValue(value, true);
    else
        engine::LogError("Failed to set SelfSwitchValue (EventVariableType." +
                             engine::EnumName(selfSwitch) +
                             "). A corresponding GameVariable could not be found in an attached "
                             "GameVariablesSet",
                         this);
    return variable;
}

}  // namespace Plotwright
