#pragma once

#include <memory>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "overworld/routes/MoveRouteState.h"

namespace Plotwright {

// Runs all move routes: those of commands, and those by which events move by themselves. Everybody
// follows one at most. They stand still while a screen is open, and in battles, but for those that
// the battle's own events have started.
class MoveRouteManager : public GameManagementBehaviour<MoveRouteManager> {
    ENGINE_CLASS(MoveRouteManager, engine::Component)

public:
    // Gives the route's id. The event is "Self".
    int StartMoveRoute(const MoveRoute& moveRoute, const CutsceneParser* cutsceneParser,
                       TileEventBehaviour* startedTileEvent);
    // By which an event moves while that page is active.
    int StartAutonomousMoveRoute(const MoveRoute& moveRoute, TileEventBehaviour& event, int page);
    bool IsFinished(int routeId) const;
    void ForceStopRunning(int routeId);
    void ForceStopRunningAll();
    // The player's step has ended.
    void ReleasePlayerFromMoveRouteIfCompleted();

    // --- Savegame
    MoveRouteStateData GetMoveRouteStateData() const;
    void SetMoveRouteStateData(const MoveRouteStateData& data);

private:
    void EnableStep() override;
    void DisableStep() override;
    void FrameStep() override;
    void MapChanged();
    int Begin(std::unique_ptr<MoveRouteState> route, bool startedFromLoad);
    MoveRouteState* Find(int routeId) const;

    int m_nextMoveRouteId = 0;
    std::vector<std::unique_ptr<MoveRouteState>> m_activeMoveRoutes;  // finished ones go in a frame
};

}  // namespace Plotwright
