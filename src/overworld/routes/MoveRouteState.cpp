/*
 * Leads one character through the commands of a move route, a bit in each frame. Start and Update
 * reach ProcessCommandsLoop, which has MoveRouteRunner carry out the command at currentRouteIndex
 * and passes the result to Take. Take moves the index on, or sets m_step to a wait or a custom
 * action that RunStep sees through in later frames before ContinueProcessing goes back to the
 * loop. Autonomous routes can also be halted, and may pause before a command. Calls made on the
 * way can end the route, so m_isFinished is looked at again after them.
 */
#include "overworld/routes/MoveRouteState.h"

#include <cstdlib>

#include "battle/screen/BattleUIState.h"
#include "core/ui_states/UIStateController.h"
#include "core/utilities/ReportOnce.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "overworld/camera/CameraController.h"
#include "overworld/characters/CharacterAnimator.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/routes/MoveRouteRunner.h"

namespace Plotwright {

using enum MoveRouteStatus;

// Counts the frame of its creation as done, so an Update in that same frame does nothing; Start is
// what acts at once.
MoveRouteState::MoveRouteState(int routeId, MoveRoute route, TileEventBehaviour* startedTileEvent)
    : routeId(routeId),
      moveRoute(std::move(route)),
      startedTileEvent(startedTileEvent),
      m_lastFrameUpdated(engine::Time::FrameCount()) {}

void MoveRouteState::Finish() {
    if (m_isFinished) return;
    m_isFinished = true;
    CharacterController* target = GetCharacterController();
    // The character may follow a newer route by now, and that one must stay.
    if (target && target->activeMoveRouteId == routeId) target->ClearActiveMoveRoute();
}

CharacterController* MoveRouteState::GetCharacterController() {
    // Looked up anew each time, while the controllers of events are kept in m_characterController
    // once found.
    if (moveRoute.targetEventType == MoveRoute::TargetEventType::Player)
        return PlayerController::Instance();
    if (m_characterController) return m_characterController;
    // Whoever has left their map with the player finds nobody of it any more, and walks nowhere.
    if (startedTileEvent && startedTileEvent->IsPersistentUntilParsingEnds()) return nullptr;
    if (moveRoute.targetEventType == MoveRoute::TargetEventType::Self)
        return m_characterController =
                   startedTileEvent ? startedTileEvent->characterController : nullptr;
    const MapHandler* map = MapHandler::Instance();
    const TileEventBehaviour* event = map ? map->GetTileEventById(moveRoute.targetEvent) : nullptr;
    if (event) return m_characterController = event->characterController;
    ReportOnce(
        "Unable to find event: " + std::to_string(moveRoute.targetEvent) + " for MoveRouteCommand",
        startedTileEvent);
    return nullptr;
}

// --- Who moves by themselves

MoveRouteState::ShouldHalt MoveRouteState::HaltAutonomousMovement() {
    const CharacterController* target = GetCharacterController();
    if (!target) return ShouldHalt::ForeverHalt;  // they are gone with their map
    // NearCamera comes first because it also ends the route where there is no camera or map,
    // whatever ignoreOffscreenHalt says.
    if (!NearCamera() && !target->ignoreOffscreenHalt) return ShouldHalt::TempHalt;
    const TileEventBehaviour* event = startedTileEvent;
    if (!event) return ShouldHalt::DontHalt;
    if (event->cutsceneParser && event->cutsceneParser->isRunning()) return ShouldHalt::TempHalt;
    // An event without a triggerSwitcher has no pages to change, so its route goes on.
    const bool hasItsPage = !event->triggerSwitcher || event->GetActivePage() == activatedPage;
    return hasItsPage ? ShouldHalt::DontHalt : ShouldHalt::ForeverHalt;
}

bool MoveRouteState::NearCamera() {
    // In cells to each side, the limit included: with the camera at x 20, a character at x 32
    // still walks and one at x 33 waits.
    constexpr engine::Vector2Int MAX_AUTONOMOUS_CAM_DISTANCE{12, 8};
    const CameraController* camera = CameraController::Instance();
    const MapHandler* map = MapHandler::Instance();
    if (!camera || !map) {
        engine::LogError(
            "MoveRouteManager: Attempting to process autonomous movement in a non-map scene! "
            "Halting route id " +
            std::to_string(routeId) + ".");
        Finish();
        return false;
    }
    const CharacterController* target = GetCharacterController();
    if (!target) return false;
    const engine::Vector2Int middle =
        map->TranslateStageToRURUrezaPosition(engine::Vector2(camera->Owner()->Position()));
    const engine::Vector2Int cell = target->eventBehaviour()->mapTransform->mapPosition();
    return std::abs(cell.x - middle.x) <= MAX_AUTONOMOUS_CAM_DISTANCE.x &&
           std::abs(cell.y - middle.y) <= MAX_AUTONOMOUS_CAM_DISTANCE.y;
}

float MoveRouteState::GetAutonomousWaitTime() {
    const CharacterController* target = isAutonomous() ? GetCharacterController() : nullptr;
    if (!target) return 0;
    // Frequency 1 gives (5 - 1) * 0.5 = 2 seconds, 3 gives 1 second, and 5 gives 0, which
    // NeedsAutonomousWait takes as no pause.
    return static_cast<float>(5 - static_cast<int>(target->eventStateData().moveFrequency)) * 0.5f;
}

// --- Commands

void MoveRouteState::Start() {
    // A route that is halted now isn't lost: it stays at its first command, and Update looks
    // again.
    if (!isAutonomous() || HaltAutonomousMovement() == ShouldHalt::DontHalt) ProcessCommands();
}

void MoveRouteState::ProcessCommands() {
    if (NeedsAutonomousWait())
        InitWait(Step::WaitForAutonomousMovement, GetAutonomousWaitTime());
    else
        ProcessCommandsLoop();
}

// Each command at most once, so that a route of those that take no time doesn't hold the frame.
void MoveRouteState::ProcessCommandsLoop() {
    // A repeating route of three instant commands that starts at 1 runs 1, 2 and 0, then stops on
    // reaching 1 again. The step is still ProcessCommands, so the next Update goes on from there.
    const int startIndex = currentRouteIndex;
    MoveRouteRunner::WrapperCommands wrapperCommands;
    do {
        // The step stays at ProcessCommands, so the pause itself begins with the next Update, by
        // way of ProcessCommands.
        if (NeedsAutonomousWait()) return;
        CharacterController* target = GetCharacterController();
        if (!target) {
            engine::Log(
                "CharacterController was found to be null. This could be because a TransferPlayer "
                "command was used. Or something way worse.");
            return Finish();
        }
        // The index must name a command here. IncrementCurrentMoveRoute keeps to that by wrapping
        // or finishing, but an empty route must not get this far.
        MoveRouteData& command = moveRoute.moveRouteData[static_cast<size_t>(currentRouteIndex)];
        MoveRouteResult result =
            MoveRouteRunner::Execute(command, *target, moveRoute.targetEventType, wrapperCommands);
        // What a Script command has set lasts only up to the next command of another kind.
        if (command.commandType != MoveRouteCommandType::Script) wrapperCommands.clear();
        if (m_isFinished) return;
        // The index stays, so the same step is tried again in a later frame, even if the route
        // skips what it can't do.
        if (result.moveRouteStatus == BlockedByPlayer && FiresTouchTrigger(*target)) return;
        Take(std::move(result), *target);
    } while (!m_isFinished && m_step == Step::ProcessCommands && currentRouteIndex != startIndex);
}

void MoveRouteState::Take(MoveRouteResult result, CharacterController& target) {
    switch (result.moveRouteStatus) {
        case Blocked:
            // Only the player sets off the events that stand in the way; other characters just
            // skip or retry.
            if (auto* player = engine::As<PlayerController>(&target))
                player->CheckForBlockingTouchTriggerEvents(
                    player->eventBehaviour()->mapTransform->mapPosition(),
                    player->eventStateData().spriteInfo.rpgDir4(), false);
            return SkipOrRetry();
        case BlockedByPlayer:
            return SkipOrRetry();
        // The index moves on when the wait is over, not here. Clearing the flag makes an
        // autonomous route pause again before its next command.
        case SuccessNeedWait:
            m_fulfilledAutonomousWait = false;
            return InitWait(Step::WaitForMoveRoute, result.executionWaitTime);
        case SuccessSingleFrameWait:
            return InitWait(Step::WaitForMoveRoute, 0);
        case SuccessNoWait:
            return IncrementCurrentMoveRoute();
        case SuccessAutonomousWaitOnly:
            m_fulfilledAutonomousWait = false;
            return IncrementCurrentMoveRoute();
        // The action gets its first Update in a later frame, and the index stays on this command
        // until the action is finished.
        case ExecuteCustomAction:
            m_customAction = std::move(result.customAction);
            m_step = Step::ExecuteCustomAction;
            return;
        // Tried again even with skipIfCannotMove, unlike a step that is blocked.
        case CommandIgnored:
            return InitWait(Step::WaitBeforeRetryingCommand, 0);
    }
}

void MoveRouteState::SkipOrRetry() {
    if (m_isFinished) return;  // what was touched has moved the character elsewhere
    if (moveRoute.skipIfCannotMove)
        IncrementCurrentMoveRoute();
    else
        InitWait(Step::WaitBeforeRetryingCommand, 0);
}

bool MoveRouteState::FiresTouchTrigger(const CharacterController& target) const {
    const TileEventBehaviour* event = target.tileEventBehaviour();
    RPGCutsceneTrigger* trigger = event ? event->GetCurrentCutsceneTrigger() : nullptr;
    if (!trigger || trigger->triggerType != RPGCutsceneTriggerType::EventTouch) return false;
    trigger->TriggerCutscene();
    return true;
}

// Past the last command, a repeating route starts over at 0 and any other one finishes.
void MoveRouteState::IncrementCurrentMoveRoute() {
    ++currentRouteIndex;
    if (HasCommand()) return;
    if (!moveRoute.repeatAction) return Finish();
    currentRouteIndex = 0;
}

// --- Frame by frame

void MoveRouteState::Update() {
    if (m_isFinished || m_lastFrameUpdated == engine::Time::FrameCount()) return;
    if (isAutonomous()) {
        const ShouldHalt halt = HaltAutonomousMovement();
        if (halt == ShouldHalt::ForeverHalt) return Finish();
        // Returns before the timers run, so a wait stands still during a halt and then goes on
        // with what was left of it.
        if (halt == ShouldHalt::TempHalt) return;
    }
    // On the map no screen is open, and a battle's events go on with that of the battle.
    const engine::Component* screen = UIStateController::Instance()->curUIStateBehaviour;
    if (screen && !(kickedOffByBattleEvent && screen == BattleSystem::BattleUIState::Instance()))
        return;
    // Set only when a step really runs; a second call in the same frame then does nothing.
    m_lastFrameUpdated = engine::Time::FrameCount();
    RunStep();
}

void MoveRouteState::InitWait(Step step, float seconds) {
    m_step = step;
    m_waitTimer = 0;
    m_timeToWait = seconds;
}

void MoveRouteState::RunStep() {
    if (m_step == Step::ProcessCommands) return ProcessCommands();
    if (m_step == Step::ExecuteCustomAction) {
        m_customAction->Update();
        if (m_customAction->IsFinished()) ContinueProcessing(true);
        return;
    }
    m_waitTimer += engine::Time::Delta();
    if (m_step == Step::WaitForAutonomousMovement) {
        if (m_waitTimer <= m_timeToWait) return;
        // Keeps the loop from asking for the same pause again. The command hasn't run yet, so the
        // index must not move.
        m_fulfilledAutonomousWait = true;
        ContinueProcessing(false);
    } else if (m_waitTimer >= m_timeToWait) {
        // A wait of 0 seconds is over at the next step. After a command that succeeded the next
        // one follows; after a failed one the same is tried again.
        ContinueProcessing(m_step == Step::WaitForMoveRoute);
    }
}

void MoveRouteState::ContinueProcessing(bool withNextCommand) {
    m_step = Step::ProcessCommands;
    if (withNextCommand) IncrementCurrentMoveRoute();
    if (!m_isFinished) ProcessCommandsLoop();
}

// Acts only during the wait after the last command of a route that doesn't repeat, such as index 3
// of 4. Moving the index on then finishes the route.
void MoveRouteState::ReleaseIfCompleted() {
    const bool isOnLastCommand =
        !moveRoute.repeatAction &&
        currentRouteIndex + 1 == static_cast<int>(moveRoute.moveRouteData.size());
    if (m_step == Step::WaitForMoveRoute && isOnLastCommand) ContinueProcessing(true);
}

}  // namespace Plotwright
