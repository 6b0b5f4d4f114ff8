// The part of the MapHandler that carries the map into the savegame and back.

#include <algorithm>

#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/kernel/Log.h"
#include "overworld/camera/CameraController.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/routes/MoveRouteManager.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "screens/pictures/PictureUI.h"
#include "screens/pictures/ScreenTintController.h"

namespace Plotwright {
namespace {

// In an older version the player may have saved where something stands now, and nobody could walk
// away from there. The nearest open cell is beside it.
engine::Vector2Int OpenCellNear(engine::Vector2Int saved, const MapHandler& map) {
    // The row is turned over before asking: in a map 10 cells high, cell y 0 is asked about as row
    // 9. One passable direction of the four is enough for a cell to count as open.
    auto isOpen = [&map](engine::Vector2Int cell) {
        constexpr RPGDir4 ways[] = {RPGDir4::Down, RPGDir4::Left, RPGDir4::Right, RPGDir4::Up};
        return std::ranges::any_of(ways, [&](RPGDir4 way) {
            return PlayerController::Instance()->CanMoveThroughTile(
                {cell.x, map.height() - 1 - cell.y}, way);
        });
    };
    // A saved cell that is open is kept without asking whether an event blocks it; only the
    // substitutes below are tested for that.
    if (isOpen(saved)) return saved;
    // Goes outwards in rings of equal step count, so the first hit is a nearest one. In ring 2, x
    // -2 gives y 0 twice and x -1 gives y 1 and -1. Two cells of the map lie at most width +
    // height - 2 steps apart, so the limit reaches all of it from a cell inside.
    for (int far = 1; far < map.width() + map.height(); ++far)
        for (int x = -far; x <= far; ++x)
            for (int y : {far - std::abs(x), std::abs(x) - far})
                if (const engine::Vector2Int cell{saved.x + x, saved.y + y};
                    map.IsValidPosition(cell) && isOpen(cell) && !map.IsEventBlocking(true, cell))
                    return cell;
    return saved;
}

}  // namespace

// The flag makes PushMapEventSaveData write the data. PullMapEventSaveData comes through here too,
// so a restored override is saved again next time.
void MapHandler::SetOverrideParallaxData(const ParallaxBackgroundData& data) {
    parallaxData = data;
    m_hasOverrideParallaxData = true;
    if (CameraController* camera = CameraController::Instance())
        camera->SetupParallaxTextureAndBounds(parallaxData);
}

void MapHandler::PushMapEventSaveData() {
    RPGSavegameData& save = RPGSavegameDataManager::Instance()->curRPGSavegameData();
    // All slots are emptied first, so an id without an event does not keep the state of an earlier
    // save. The length follows m_tileEvents, which PullMapEventSaveData compares.
    save.tileEventBehaviourStateData.assign(m_tileEvents.size(), {});
    if (PlayerEventBehaviour* player = PlayerEventBehaviour::Instance()) {
        player->PrepareEventStateData();
        save.playerEventBehaviourStateData = player->eventStateData();
    }
    save.moveRouteStateData = MoveRouteManager::Instance()->GetMoveRouteStateData();
    for (size_t id = 1; id < m_tileEvents.size(); ++id)
        if (TileEventBehaviour* event = m_tileEvents[id]) {
            event->PrepareEventStateData();
            save.tileEventBehaviourStateData[id] = event->eventStateData();
        }
    save.hasOverrideParallaxData = m_hasOverrideParallaxData;
    // Without an override the old data stays in the savegame, so a reader has to look at the flag
    // first.
    if (m_hasOverrideParallaxData) save.overrideParallaxData = parallaxData;
    if (const CameraController* camera = CameraController::Instance())
        save.cameraSaveData = camera->GetCameraSaveData();
    save.pictureUISaveData.pictureElementsSaveData = PictureUI::Instance()->ShownPicturesSaveData();
}

void MapHandler::PullMapEventSaveData() {
    const RPGSavegameData& save = RPGSavegameDataManager::Instance()->curRPGSavegameData();
    // On a mismatch nothing is restored: the return also skips the camera, move routes, pictures
    // and tint.
    if (save.mapId != mapId)
        return engine::LogWarning(
            "PullMapEventSaveData: The save data mapid (" + std::to_string(save.mapId) +
            ") doesn't match the current map Scene's mapId (" + std::to_string(mapId) +
            "). EventBehaviourStateData won't be loaded for the player and "
            "tile events");
    const auto& saved = save.tileEventBehaviourStateData;
    // An autorun that has just begun would keep the saved cutscene from going on.
    if (!saved.empty()) CutsceneParsingManager::Instance()->ForceStopAllRunningCutsceneParsers();
    // A copy, since the position may have to change while the savegame stays as it is.
    EventBehaviourStateData player = save.playerEventBehaviourStateData;
    // A player with through set keeps his cell, open or not.
    if (!player.through) player.mapPosition = OpenCellNear(player.mapPosition, *this);
    PlayerEventBehaviour::Instance()->SetEventStateData(player, RefreshStateCallbackOptions(true));
    if (saved.empty()) return;  // a new game
    // Different lengths only bring a warning. With 5 slots saved and 7 in the map, ids 1 to 4 take
    // their state, and 5 and 6 are reported below if they have events; surplus saved slots are
    // ignored.
    if (saved.size() != m_tileEvents.size())
        engine::LogWarning(
            "PullMapEventSaveData for mapId " + std::to_string(mapId) +
                ": The array length of tileEvents in the map (tileEvents.Length=" +
                std::to_string(m_tileEvents.size()) +
                ") does not match the array length of tile events in the save data "
                "(curSavegameData.tileEventBehaviourSaveData.Length=" +
                std::to_string(saved.size()) +
                "). This could be a result of changes to the number of events in the map, or a "
                "bug with the saved map events not matching up to the current map.",
            this);
    for (size_t id = 1; id < m_tileEvents.size(); ++id) {
        TileEventBehaviour* event = m_tileEvents[id];
        if (!event) continue;
        if (id < saved.size())
            event->TakeSavedState(saved[id]);
        else
            engine::LogWarning(
                "        Could not pull save data for tileEvent " + std::to_string(id), event);
    }
    if (save.hasOverrideParallaxData) SetOverrideParallaxData(save.overrideParallaxData);
    if (CameraController* camera = CameraController::Instance())
        camera->InitializeFromSaveData(save.cameraSaveData);
    MoveRouteManager::Instance()->SetMoveRouteStateData(save.moveRouteStateData);
    PictureUI::Instance()->ShowPicturesFromSaveData(save.pictureUISaveData.pictureElementsSaveData);
    // A tint still in progress is stopped first, or it could go on over the restored one.
    ScreenTintController::Instance()->HaltCurrentTintRoutine();
    ScreenTintController::Instance()->SetTintImmediate(save.screenTintInfo);
}

}  // namespace Plotwright
