/*
 * Owns the running move routes and updates them once a frame. StartMoveRoute and
 * StartAutonomousMoveRoute wrap a route in a state with a new id and pass it to Begin, which
 * stores it, tells the character and starts it. Callers keep nothing but the id and ask or stop by
 * it. Stopping merely marks a route as finished; FrameStep is the one place where routes are
 * removed. Loading a savegame goes through Begin too, with the saved ids.
 */
#include "overworld/routes/MoveRouteManager.h"

#include <algorithm>

#include "battle/BattleController.h"
#include "battle/BattleEventTrigger.h"
#include "engine/data/Fields.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

ENGINE_FIELDS(MoveRouteManager)

void MoveRouteManager::EnableStep() {
    // The subscription is filed under this object, and DisableStep has to end it under the same
    // key, or the event would go on calling a manager that is switched off.
    MapLoadingManager::MainMapChanged->Subscribe(
        this, [this](int, int, const RPGSceneTransitionParameters*) { MapChanged(); });
}
void MoveRouteManager::DisableStep() { MapLoadingManager::MainMapChanged->Unsubscribe(this); }

void MoveRouteManager::FrameStep() {
    const bool inBattle = BattleSystem::BattleController::Instance()->InBattleSequence();
    // The index runs down from the size at the start, so a route that is begun during an Update
    // lands behind and has its first one in the next frame. An iterator could become invalid when
    // the vector grows.
    for (size_t i = m_activeMoveRoutes.size(); i-- > 0;)
        if (!inBattle || m_activeMoveRoutes[i]->kickedOffByBattleEvent)
            m_activeMoveRoutes[i]->Update();
    // Removal waits until the loop is over, because a route may finish within its own Update and
    // must not be destroyed there.
    std::erase_if(m_activeMoveRoutes, [](const auto& route) { return route->IsFinished(); });
}

// The player takes their route along.
void MoveRouteManager::MapChanged() {
    for (const auto& route : m_activeMoveRoutes)
        if (route->moveRoute.targetEventType != MoveRoute::TargetEventType::Player) route->Finish();
}

// --- Routes

MoveRouteState* MoveRouteManager::Find(int routeId) const {
    // Finished routes stay in the list until the next FrameStep, but count as gone here. This also
    // keeps a stopped route from being found in place of a loaded one with the same id.
    auto found = std::ranges::find_if(m_activeMoveRoutes, [routeId](const auto& route) {
        return route->routeId == routeId && !route->IsFinished();
    });
    return found == m_activeMoveRoutes.end() ? nullptr : found->get();
}

int MoveRouteManager::StartMoveRoute(const MoveRoute& moveRoute,
                                     const CutsceneParser* cutsceneParser,
                                     TileEventBehaviour* startedTileEvent) {
    auto route = std::make_unique<MoveRouteState>(m_nextMoveRouteId++, moveRoute, startedTileEvent);
    const auto* battleEvents = BattleSystem::BattleController::Instance()->battleEventTrigger.Get();
    // Routes of the battle's own parser get the mark that lets FrameStep update them during a
    // battle.
    route->kickedOffByBattleEvent = battleEvents && battleEvents->parser == cutsceneParser;
    return Begin(std::move(route), false);
}

int MoveRouteManager::StartAutonomousMoveRoute(const MoveRoute& moveRoute,
                                               TileEventBehaviour& event, int page) {
    auto route = std::make_unique<MoveRouteState>(m_nextMoveRouteId++, moveRoute, &event);
    route->activatedPage = page;
    return Begin(std::move(route), false);
}

int MoveRouteManager::Begin(std::unique_ptr<MoveRouteState> route, bool startedFromLoad) {
    // The id is copied first, since the pointer is empty once the route has moved into the list.
    const int id = route->routeId;
    // An empty route is dropped, yet its id is given back. As Find doesn't know it, IsFinished
    // says true at once and nobody waits for it.
    if (!route->HasCommand()) return id;
    // Stored before the character hears of the id, so that Find already knows it. The reference
    // survives growth of the vector, which moves the pointers and not the states.
    MoveRouteState& begun = *m_activeMoveRoutes.emplace_back(std::move(route));
    if (CharacterController* target = begun.GetCharacterController())
        target->SetActiveMoveRouteController(id, startedFromLoad);
    begun.Start();
    return id;
}

// An id that was never given out or whose route was removed long ago also counts as finished.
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
    // The counter is saved along with the routes, so that new routes after loading don't take the
    // id of a restored one. A route without a starting event is saved with -1.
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
    ForceStopRunningAll();  // those with which the map began: their ids mean the saved ones now
    m_nextMoveRouteId = data.nextMoveRouteId;
    const MapHandler* map = MapHandler::Instance();
    for (const MoveRouteManagerStateData& saved : data.moveRouteControllerStateData) {
        auto route = std::make_unique<MoveRouteState>(
            saved.moveRouteId, saved.moveRoute,
            map ? map->GetTileEventById(saved.startedEventId) : nullptr);
        // Must be set before Begin, which starts the route at once; it goes on with the saved
        // command instead of the first.
        route->currentRouteIndex = saved.currentCommandIndex;
        route->activatedPage = saved.activatedPage;
        Begin(std::move(route), true);
    }
}

}  // namespace Plotwright
