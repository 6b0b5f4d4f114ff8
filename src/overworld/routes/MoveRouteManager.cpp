#include "overworld/routes/MoveRouteManager.h"

#include <algorithm>

#include "battle/BattleController.h"
#include "engine/data/Fields.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

ENGINE_FIELDS(MoveRouteManager)

void MoveRouteManager::EnableStep() {
    MapLoadingManager::MainMapChanged->Subscribe(
        this, [this](int, int, const RPGSceneTransitionParameters*) { MapChanged(); });
}
void MoveRouteManager::DisableStep() { MapLoadingManager::MainMapChanged->Unsubscribe(this); }

void MoveRouteManager::FrameStep() {
    if (BattleSystem::BattleController::Instance()->InBattleSequence()) return;
    for (size_t i = m_activeMoveRoutes.size(); i-- > 0;) m_activeMoveRoutes[i]->Update();
    std::erase_if(m_activeMoveRoutes, [](const auto& route) { return route->IsFinished(); });
}

// The player takes their route along.
void MoveRouteManager::MapChanged() {
    for (const auto& route : m_activeMoveRoutes)
        if (route->moveRoute.targetEventType != MoveRoute::TargetEventType::Player) route->Finish();
}

// --- Routes

MoveRouteState* MoveRouteManager::Find(int routeId) const {
    auto found = std::ranges::find_if(m_activeMoveRoutes, [routeId](const auto& route) {
        return route->routeId == routeId && !route->IsFinished();
    });
    return found == m_activeMoveRoutes.end() ? nullptr : found->get();
}

int MoveRouteManager::StartMoveRoute(const MoveRoute& moveRoute,
                                     TileEventBehaviour* startedTileEvent, int activatedPage) {
    const int id = m_nextMoveRouteId++;
    if (moveRoute.moveRouteData.empty()) return id;
    auto route = std::make_unique<MoveRouteState>(id, moveRoute, startedTileEvent, 0);
    route->activatedPage = activatedPage;
    Begin(std::move(route), false);
    return id;
}

void MoveRouteManager::Begin(std::unique_ptr<MoveRouteState> route, bool startedFromLoad) {
    MoveRouteState& begun = *m_activeMoveRoutes.emplace_back(std::move(route));
    if (CharacterController* target = begun.GetCharacterController())
        target->SetActiveMoveRouteController(begun.routeId, startedFromLoad);
    begun.Start();
}

bool MoveRouteManager::IsFinished(int routeId) const { return !Find(routeId); }

void MoveRouteManager::ForceStopRunning(int routeId) {
    if (MoveRouteState* route = Find(routeId)) route->Finish();
}

void MoveRouteManager::ForceStopRunningAll() {
    for (const auto& route : m_activeMoveRoutes) route->Finish();
}

void MoveRouteManager::ReleasePlayerFromMoveRouteIfCompleted() {
    const std::optional<int> id = PlayerController::Instance()->activeMoveRouteId;
    if (MoveRouteState* route = id ? Find(*id) : nullptr) route->ReleaseIfCompleted();
}

// --- Savegame

MoveRouteStateData MoveRouteManager::GetMoveRouteStateData() const {
    MoveRouteStateData data;
    data.nextMoveRouteId = m_nextMoveRouteId;
    for (const auto& route : m_activeMoveRoutes)
        if (!route->IsFinished())
            data.moveRouteControllerStateData.push_back(
                {.moveRoute = route->moveRoute,
                 .moveRouteId = route->routeId,
                 .currentCommandIndex = route->currentRouteIndex,
                 .activatedPage = route->activatedPage,
                 .startedEventId =
                     route->startedTileEvent ? route->startedTileEvent->eventId : -1});
    return data;
}

void MoveRouteManager::SetMoveRouteStateData(const MoveRouteStateData& data) {
    m_nextMoveRouteId = data.nextMoveRouteId;
    const MapHandler* map = MapHandler::Instance();
    for (const MoveRouteManagerStateData& saved : data.moveRouteControllerStateData) {
        const int count = static_cast<int>(saved.moveRoute.moveRouteData.size());
        if (saved.currentCommandIndex < 0 || saved.currentCommandIndex >= count) continue;
        auto route = std::make_unique<MoveRouteState>(
            saved.moveRouteId, saved.moveRoute,
            map ? map->GetTileEventById(saved.startedEventId) : nullptr, saved.currentCommandIndex);
        route->activatedPage = saved.activatedPage;
        Begin(std::move(route), true);
    }
}

}  // namespace Plotwright
