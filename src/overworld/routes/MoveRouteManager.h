#pragma once

#include <memory>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "overworld/routes/MoveRouteState.h"

namespace Plotwright {

// Runs all move routes: those of commands, and those by which events move by themselves. Everybody
// follows one at most. They stand still in battles and while a screen is open.
class MoveRouteManager : public GameManagementBehaviour<MoveRouteManager> {
    ENGINE_CLASS(MoveRouteManager, engine::Component)

public:
    // Gives the route's id. `startedTileEvent` is "Self", `activatedPage` that of its pages to which
    // the route belongs.
    int StartMoveRoute(const MoveRoute& moveRoute, TileEventBehaviour* startedTileEvent,
                       int activatedPage);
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
    void Begin(std::unique_ptr<MoveRouteState> route, bool startedFromLoad);
    MoveRouteState* Find(int routeId) const;

    int m_nextMoveRouteId = 0;
    std::vector<std::unique_ptr<MoveRouteState>> m_activeMoveRoutes;  // finished ones go in a frame
};

}  // namespace Plotwright
