/*
 * Turns input into steps of the player and starts the events that the player touches or addresses.
 * Each frame the base class moves first, then CanAcceptInput decides whether a press may act, may
 * wait for the end of the step or is dropped. Button presses come before movement, and a step that
 * is refused can still set off what stands in the way. All ways of starting an event meet in
 * TriggerCutscenesForMapPosition, where Answers decides which of the events on a cell respond.
 */
#include "overworld/characters/PlayerController.h"

#include <algorithm>

#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "core/debug/DebugManager.h"
#include "core/ui_states/UIStateController.h"
#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "database/events/CommonEventsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/characters/CharacterAnimator.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/effects/RPGEffectsManager.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/maps/MapSceneController.h"
#include "overworld/routes/MoveRouteManager.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "screens/pause/PauseMenuUIState.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {

using engine::Vector2;
using engine::Vector2Int;
using Action = InputWrapperAction;

ENGINE_FIELDS(PlayerController, overrideAcceptInputWrapperAction)

void PlayerController::EnableStep() {
    CharacterController::EnableStep();
    OnPlayerStep.Subscribe(RURUrezaSaveHelper::Instance(), &RURUrezaSaveHelper::IncrementStepCount);
    OnPlayerStep.Subscribe(ActorManager::Instance(), &ActorManager::OnPlayerStep);
    MapLoadingManager::MainMapChanged->Subscribe(
        this,
        [this](int, int, const RPGSceneTransitionParameters*) { m_mapChangedThisFrame = true; });
    CutsceneParser::FinishedCutsceneChangedGameVars->Subscribe(
        this, &PlayerController::OnFinishedCutsceneChangedGameVars);
}

void PlayerController::DisableStep() {
    // Either singleton may be gone before the player is, so each is asked for before it is used.
    if (RURUrezaSaveHelper::HasInstance()) OnPlayerStep.Unsubscribe(RURUrezaSaveHelper::Instance());
    if (ActorManager::HasInstance()) OnPlayerStep.Unsubscribe(ActorManager::Instance());
    MapLoadingManager::MainMapChanged->Unsubscribe(this);
    CutsceneParser::FinishedCutsceneChangedGameVars->Unsubscribe(this);
    CharacterController::DisableStep();
}

// --- What the player may do

PlayerController::Acceptance PlayerController::CanAcceptInput() const {
    const MapSceneController* scene = MapSceneController::Instance();
    const auto* battle = BattleSystem::BattleController::Instance();
    // Any one of these denies both answers, which also makes FrameStep forget a press that was
    // waiting.
    if (CutsceneParsingManager::Instance()->inCutscene() || battle->InBattleSequence() ||
        battle->tileEventTriggerLock || UIStateController::Instance()->stateInterface() ||
        HasActiveMoveRouteController() || RPGDialogueBoxManager::Instance()->showingAnyUI() ||
        PauseMenuUIState::Instance()->pendingShowRequest || !scene || !scene->mapIsEnabled() ||
        m_possibleAutorunTriggerActivationThisFrame || m_mapChangedThisFrame)
        return {false, false};
    // Standing still, the player may act; walking, a press may only be queued; during a jump
    // neither is allowed.
    return {IsStandingStill(), IsWalking()};
}

// Without a variable that forbids it, dashing is allowed, so an unset reference doesn't block it.
bool PlayerController::DashingAllowed() const {
    const GameVariable* isForbidden =
        RURUrezaSaveHelper::Instance()->disablePlayerDashingGVRef.gameVariable();
    return map() && !map()->disableDashing && !HasActiveMoveRouteController() &&
           !CutsceneParsingManager::Instance()->inCutscene() &&
           !(isForbidden && isForbidden->boolValue());
}

bool PlayerController::IsDashing() const {
    return IsWalking() && DashingAllowed() &&
           InputWrapper::IsActionPressed(Action::RUR_UREZA_A, false);
}

bool PlayerController::HasAcceptInput() const {
    return InputWrapper::IsActionPressed(overrideAcceptInputWrapperAction.value_or(Action::ACCEPT),
                                         true);
}

bool PlayerController::IsLocked(RPGDir4 direction) const {
    return (direction == RPGDir4::Down && lockDownInput) ||
           (direction == RPGDir4::Left && lockLeftInput) ||
           (direction == RPGDir4::Right && lockRightInput) ||
           (direction == RPGDir4::Up && lockUpInput);
}

// An autorun that a cutscene has just enabled begins before the player can act.
void PlayerController::OnFinishedCutsceneChangedGameVars(
    const std::vector<GameVariableReference>& changed) {
    // True as soon as one changed variable is the same data path as one of the conditions.
    auto concerns = [&](const std::vector<GameVariableReference>& conditions) {
        return std::ranges::any_of(changed, [&](const GameVariableReference& one) {
            return std::ranges::any_of(
                conditions, [&](const auto& condition) { return condition.EqualDataPath(one); });
        });
    };
    // Both the map's own events and the common events can hold autoruns. The flag is only ever
    // added to here, so a second cutscene that changes nothing relevant doesn't undo what the
    // first one found.
    if (const MapHandler* on = map())
        m_possibleAutorunTriggerActivationThisFrame |=
            concerns(on->CachedAutorunConditionRelevantGvRefSet) ||
            concerns(CommonEventsDatabase::Instance()->CachedAutorunConditionRelevantGvRefSet);
}

// --- Frame by frame

void PlayerController::FrameStep() {
    // Without a map not even the base step runs, and the code below can use map() unchecked.
    if (!map()) return;
    if (DebugManager::Instance()->debugControlsActive()) MoveByDebugControls();
    // Has to come before the base step: AtEndPosition sets it anew when a walk ends, and
    // MoveByInput uses it later in the same frame.
    m_walkEndPositionOverstep = 0;
    m_possibleAutorunTriggerActivationThisFrame = m_mapChangedThisFrame = false;
    CharacterController::FrameStep();

    const auto [canAccept, canQueueActionButton] = CanAcceptInput();
    if (!canAccept) {
        // A press during a walk is remembered until the player stands still, so tapping the button
        // just before the end of a step still works. If the input is denied for another reason,
        // canQueueActionButton is false and the press is lost.
        m_pendingActionButtonTriggerCheck =
            canQueueActionButton && (m_pendingActionButtonTriggerCheck || HasAcceptInput());
        return;
    }
    // The exchange uses up the waiting press, so it counts once. If the press starts something, no
    // step begins in this frame; if it finds nothing, movement goes on as usual.
    if (std::exchange(m_pendingActionButtonTriggerCheck, false) || HasAcceptInput())
        if (PressActionButton()) return;
    MoveByInput();
}

void PlayerController::MoveByDebugControls() {
    // World y grows upward, unlike the y of cells, so up is +1 here. The first pressed control in
    // this order wins, and the owner is moved directly, with no check of what is in the way.
    constexpr std::pair<Action, Vector2> controls[] = {{Action::DEBUG_UP, {0, 1}},
                                                       {Action::DEBUG_DOWN, {0, -1}},
                                                       {Action::DEBUG_LEFT, {-1, 0}},
                                                       {Action::DEBUG_RIGHT, {1, 0}}};
    for (auto [action, way] : controls)
        if (InputWrapper::IsActionPressed(action, true))
            return Owner()->SetPosition(Owner()->Position() + engine::Vector3(way));
}

void PlayerController::MoveByInput() {
    const RPGDir4 direction =
        RPGDirExtensions::StageVector2IntToRPGDir4(InputWrapper::GetMovementVectorInt());
    if (direction == RPGDir4::Undefined || IsLocked(direction)) return;
    const float result = SetMovement(RPGDirExtensions::ToVector2Int(direction), ValidateMovement);
    // Being blocked by an event and being blocked by the map are told apart, because
    // CheckForBlockingTouchTriggerEvents treats them differently for up and down. The other
    // refusals, such as a step already under way, don't turn the player or touch anything.
    const bool blockedByEvent = result == InvalidSetMovementByEvent;
    if ((blockedByEvent || result == InvalidSetMovement) && IsStandingStill()) {
        SetFacingDirection(direction);
        CheckForBlockingTouchTriggerEvents(eventBehaviour()->mapTransform->mapPosition(), direction,
                                           blockedByEvent);
    }
    // What the last step covered beyond its end isn't lost to who goes on in the same direction.
    const float overstep = m_walkEndPositionOverstep;
    // Only the x axis is carried over, and only if the new step goes the same way. Ending 0.1 too
    // far right puts a following step to the right 0.1 ahead, while a step to the left gets
    // nothing.
    if (IsWalking() && ((overstep > 0 && direction == RPGDir4::Right) ||
                        (overstep < 0 && direction == RPGDir4::Left)))
        Owner()->SetPosition(Owner()->Position() + engine::Vector3{overstep, 0});
}

// The overstep is measured before the base class is called, while movementState still tells
// whether this was a walk; after a jump it stays 0. The clamp keeps a long frame from carrying
// over more than half a unit.
void PlayerController::AtEndPosition() {
    if (IsWalking())
        m_walkEndPositionOverstep =
            std::clamp(Owner()->Position().x - stageEndPosition.x, -0.5f, 0.5f);
    CharacterController::AtEndPosition();
    RPGEffectsManager::Instance()->PlayFootstepEffect(
        eventBehaviour()->mapTransform->mapPosition());
    // Comes before the touch check, because Answers turns down events that can be passed through
    // for as long as a move route drives the player.
    MoveRouteManager::Instance()->ReleasePlayerFromMoveRouteIfCompleted();
    // In a cutscene the step starts no touch events, but it still counts for the listeners of
    // OnPlayerStep.
    if (!CutsceneParsingManager::Instance()->inCutscene()) CheckForOverlappingTouchTriggerEvents();
    OnPlayerStep.Raise();
}

// --- The camera

void PlayerController::JumpStraightLinePositionUpdated(Vector2 position, bool endOfJump) {
    // During a jump the camera follows the straight line, so that it doesn't rise and fall with
    // the arc. The end of the jump removes the override and CameraFollowPosition returns to the
    // owner's position.
    m_cameraFollowPositionOverride = endOfJump ? std::nullopt : std::optional(position);
}

Vector2 PlayerController::CameraFollowPosition() const {
    return m_cameraFollowPositionOverride.value_or(Vector2(Owner()->Position()));
}

// --- Starting events

bool PlayerController::PressActionButton() {
    const Vector2Int cell = eventBehaviour()->mapTransform->mapPosition();
    const RPGDir4 facing = eventStateData().spriteInfo.rpgDir4();
    // The player's own cell goes first; the cell ahead is asked only if nothing there responded.
    return CheckForActionButtonTriggerEvents(cell, false) ||
           CheckForActionButtonTriggerEvents(RPGDirExtensions::Translate(facing, cell, true), true);
}

bool PlayerController::CheckForActionButtonTriggerEvents(Vector2Int cell, bool isAdjacentTile) {
    // Pressing the button toward a touch event ahead starts it too. On the player's own cell the
    // button leaves touch events out, as AtEndPosition checks those on arrival.
    return TriggerCutscenesForMapPosition(cell, isAdjacentTile,
                                          isAdjacentTile ? ActionButton | Touch : ActionButton);
}

bool PlayerController::CheckForBlockingTouchTriggerEvents(Vector2Int cell, RPGDir4 moveDirection,
                                                          bool blockedByEvent) {
    const bool isVertical = moveDirection == RPGDir4::Up || moveDirection == RPGDir4::Down;
    // Walking up or down against impassable tiles touches nothing; an event itself has to be in
    // the way. To the left and right the cell ahead is checked in both cases.
    if (isVertical && !blockedByEvent) return false;
    return TriggerCutscenesForMapPosition(RPGDirExtensions::Translate(moveDirection, cell, true),
                                          true, Touch);
}

bool PlayerController::CheckForOverlappingTouchTriggerEvents() {
    return TriggerCutscenesForMapPosition(eventBehaviour()->mapTransform->mapPosition(), false,
                                          Touch);
}

bool PlayerController::TriggerCutscenesForMapPosition(Vector2Int cell, bool isAdjacentTile,
                                                      int allowed) {
    MapHandler::EventsHolder events;
    const int count = map()->GetAllTileEvents(cell, events);
    // A completely filled holder can't show whether there were more events than it has room for.
    if (count == static_cast<int>(events.size()))
        engine::LogWarning("There are " + std::to_string(count) +
                           " tile events at a single tile position, which is the same amount as "
                           "the allocated array. Think about increasing the size as this might "
                           "cause a bug.");
    bool hasFired = false;
    // Every event that answers is started, not just the first one.
    for (int i = 0; i < count; ++i) {
        TileEventBehaviour& event = *events[static_cast<size_t>(i)];
        if (!Answers(event, isAdjacentTile, allowed)) continue;
        // Answers has already made sure that there is a current trigger, so the other branch can
        // use it without a check.
        if (isAdjacentTile)
            event.AnswerPlayer();
        else
            event.GetCurrentCutsceneTrigger()->TriggerCutscene();
        hasFired = true;
    }
    return hasFired;
}

bool PlayerController::Answers(const TileEventBehaviour& event, bool isAdjacentTile,
                               int allowed) const {
    const RPGCutsceneTrigger* trigger = event.GetCurrentCutsceneTrigger();
    if (!trigger || !trigger->HasCommandsToExecute()) return false;
    const bool isForButton = trigger->triggerType == RPGCutsceneTriggerType::ActionButton;
    const bool isForTouch = trigger->triggerType == RPGCutsceneTriggerType::PlayerTouch ||
                            trigger->triggerType == RPGCutsceneTriggerType::EventTouch;
    // Triggers that are neither for the button nor for touch, such as autoruns, fail both halves
    // and never start from here.
    if (!(isForButton && allowed & ActionButton) && !(isForTouch && allowed & Touch)) return false;
    const bool isOnLevel = event.displayPriority == DisplayPriority::SameAsCharacters;
    // From the next cell only events on the level of the characters can be reached, not those
    // drawn below or above them.
    if (isAdjacentTile) return isOnLevel;
    // From here on the player is on the event's cell. A button event, or one that can't be passed
    // through, needs no further check.
    if (!event.CanPassThroughEvent(true) || isForButton) return true;
    const EventBehaviourStateData& state = event.eventStateData();
    // What remains are touch events that can be passed through. A visible figure on the player's
    // level with through set doesn't respond to being walked over, but one with an empty sprite
    // does, like an invisible trigger on the floor.
    const bool isSomebodyToWalkThrough =
        isOnLevel && state.through && !state.spriteInfo.IsEmptySprite();
    return !HasActiveMoveRouteController() && !isSomebodyToWalkThrough;
}

// --- Entering a map

void PlayerController::TransferPlayerOnLoad(const TransferPlayerData& transfer) {
    // A jump cut short by the transfer would otherwise leave the camera at a spot of that jump.
    m_cameraFollowPositionOverride.reset();
    TeleportToPosition(transfer.locationData.pos);
    SetTransferFaceDirection(transfer.direction);
    // Comes after the turn, so that the refresh finds the new direction.
    if (CharacterAnimator* animator = eventBehaviour()->characterAnimator)
        animator->RefreshSpriteAnimation(false);
}

void PlayerController::SetTransferFaceDirection(TransferPlayerData::DirectionType direction) {
    const auto facing = static_cast<RPGDir4>(direction);
    // A direction without an index among the four leaves the player facing as before.
    if (RURUrezaUtils::RPGDir4ToDirIndexer(facing) >= 0) SetFacingDirection(facing);
}

}  // namespace Plotwright
