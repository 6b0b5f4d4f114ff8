#pragma once

#include <optional>

#include "database/events/MoveRoute.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/routes/MoveRouteResult.h"

namespace Plotwright {

// A move route that somebody follows. A command that can't be carried out yet is tried again in
// every frame.
class MoveRouteState {
public:
    MoveRouteState(int routeId, MoveRoute route, TileEventBehaviour* startedTileEvent);

    const int routeId;
    MoveRoute moveRoute;
    int currentRouteIndex = 0;  // of the command
    bool HasCommand() const {   // at that index
        return static_cast<size_t>(currentRouteIndex) < moveRoute.moveRouteData.size();
    }
    int activatedPage = -1;  // of the event whose page started it, if one did
    engine::Ref<TileEventBehaviour> startedTileEvent;  // "Self"
    bool kickedOffByBattleEvent = false;

    bool IsFinished() const { return m_isFinished; }
    void Finish();
    CharacterController* GetCharacterController();  // who follows it; none: they are gone

    void Start();   // its first commands, up to one that takes time
    void Update();  // once a frame
    // The player's last step is over: the route ends with it, not after its wait.
    void ReleaseIfCompleted();

private:
    bool isAutonomous() const {
        return moveRoute.moveRouteType == MoveRoute::MoveRouteType::Autonomous;
    }

    // Those who move by themselves do so only near the camera, while nobody talks to them, and as
    // long as their page is active.
    enum class ShouldHalt { DontHalt, TempHalt, ForeverHalt };
    ShouldHalt HaltAutonomousMovement();
    bool NearCamera();
    float GetAutonomousWaitTime();  // the pause before each of their commands
    bool NeedsAutonomousWait() { return !m_fulfilledAutonomousWait && GetAutonomousWaitTime() > 0; }

    void ProcessCommands();
    void ProcessCommandsLoop();
    void Take(MoveRouteResult result, CharacterController& target);
    void SkipOrRetry();
    bool FiresTouchTrigger(const CharacterController& target) const;
    void IncrementCurrentMoveRoute();

    enum class Step {
        ProcessCommands,
        WaitForMoveRoute,
        WaitBeforeRetryingCommand,
        WaitForAutonomousMovement,
        ExecuteCustomAction
    };
    void InitWait(Step step, float seconds);
    void RunStep();
    void ContinueProcessing(bool withNextCommand);

    Step m_step = Step::ProcessCommands;
    bool m_isFinished = false;
    bool m_fulfilledAutonomousWait = false;
    float m_waitTimer = 0, m_timeToWait = 0;
    std::unique_ptr<CustomMoveRouteAction> m_customAction;
    engine::Ref<CharacterController> m_characterController;
    int64_t m_lastFrameUpdated;
};

}  // namespace Plotwright
