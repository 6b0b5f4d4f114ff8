/*
 * Brings the player onto a map and keeps the scenes around it in memory. LoadMainMap loads the
 * scene, EnterMap makes the map in it and places the player or restores the save, and
 * LoadMainMapDependencies then fetches the neighbours and drops what is no longer needed. A map
 * that is the game's first scene comes in through OnMapSceneControllerAwake instead and joins at
 * the dependencies. A main load holds m_inLoadingProcess until the dependencies are done or the
 * load has failed, and the next one waits for that.
 */
#include "overworld/maps/MapLoadingManager.h"

#include <algorithm>

#include "battlers/ActorManager.h"
#include "battlers/InventoryManager.h"
#include "core/utilities/SceneObjects.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Asset.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/maps/MapSceneController.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

using engine::Scenes;

ENGINE_FIELDS(MapLoadingManager, useAdditiveMapLoading, m_curMapId)

void MapLoadingManager::OnAwake() {
    // The first slot stays null, because map id 0 stands for no map.
    m_mapLoadJobs.resize(1);
    for (const std::string& name : Scenes::Names()) {
        // A scene that is no map counts as 0 and adds nothing. Gaps between ids are filled as
        // well: with maps 1 and 4, slots 2 and 3 also get jobs, so having a job does not prove
        // that the map exists.
        const int id =
            RURUrezaUtils::IsMapSceneName(name) ? RURUrezaUtils::GetMapIdFromName(name) : 0;
        while (static_cast<int>(m_mapLoadJobs.size()) <= id)
            m_mapLoadJobs.push_back(
                std::make_unique<MapLoadJob>(static_cast<int>(m_mapLoadJobs.size())));
    }
}

bool MapLoadingManager::MapExists(int mapId) {
    return std::ranges::count(Scenes::Names(), RURUrezaUtils::GetFormattedSceneName(mapId)) > 0;
}
void MapLoadingManager::ReportMissingMaps(const engine::Json& mapIds) {
    for (const engine::Json mapId : mapIds)
        if (int id = 0; mapId.ReadNumber(id) && !MapExists(id))
            mapId.Report("there is no map " + std::to_string(id));
}

MapLoadJob* MapLoadingManager::JobOf(int mapId) const {
    // A negative id turns into a huge index, so this one comparison turns it away along with ids
    // that are too large.
    auto index = static_cast<size_t>(mapId);
    return index < m_mapLoadJobs.size() ? m_mapLoadJobs[index].get() : nullptr;
}
std::string MapLoadingManager::JobsLength() const {
    return "mapLoadJobs.Length: " + std::to_string(m_mapLoadJobs.size());
}

bool MapLoadingManager::MapIsFullyLoaded(int mapId) const {
    const MapLoadJob* job = JobOf(mapId);
    return job && job->IsFullyLoaded();
}

// Only notes the change. Listeners hear of it when AnnounceMainMap runs, by which time the map has
// been made.
void MapLoadingManager::SetMainMap(int mapId) {
    m_prevMapId = std::exchange(m_curMapId, mapId);
    m_needNotifyMapChanged = true;
}

void MapLoadingManager::AnnounceMainMap() {
    // Taking the flag down here lets both OnMapSceneControllerAwake and EnterMap call this, while
    // the event is raised once for a change.
    if (std::exchange(m_needNotifyMapChanged, false))
        MainMapChanged->Raise(m_prevMapId, m_curMapId, m_curLoadParams.get());
}

// --- Going there

engine::Routine MapLoadingManager::LoadMainMap(int mapId, bool waitForAllAdjacentMaps,
                                               bool unloadPrevScene, LoadParams loadParams) {
    while (m_inLoadingProcess) co_await engine::NextFrame();
    if (!loadParams) {
        engine::LogError("LoadMainMap; loadParams are null!", this);
        co_return;
    }
    MapLoadJob* job = JobOf(mapId);
    if (!job) {
        engine::LogError("LoadMainMap. mapId for main map is out of range. mapId: " +
                         std::to_string(mapId) + "; " + JobsLength());
        co_return;
    }
    // From here on, each way out has to release this flag: the failure branch below, or the end of
    // LoadMainMapDependencies.
    m_inLoadingProcess = true;
    // SetMainMap overwrites the previous id, which the failure branch needs back.
    const int mapBefore = m_prevMapId;
    // Has to come before the load: the new scene's controller wakes during it and compares its own
    // id with m_curMapId.
    SetMainMap(mapId);
    m_curLoadParams = loadParams;
    const bool isAdded = useAdditiveMapLoading && !unloadPrevScene;
    // A neighbour that is already in memory is entered without loading.
    if (!job->IsFullyLoaded())
        co_await job->LoadMap(isAdded ? Scenes::Mode::Added : Scenes::Mode::Alone);
    // LoadMap returns no result, so success is read from the scene itself. The order matters, as
    // FindActiveMapSceneController uses the scene without testing it.
    if (!job->SceneIsLoaded() || !FindActiveMapSceneController(mapId)) {
        engine::LogError("Unable to change main map to mapId " + std::to_string(mapId));
        // Going from 3 to 7 with 2 before that, the ids are 3 and 7 during the load; a failure
        // makes them 2 and 3 again.
        m_curMapId = std::exchange(m_prevMapId, mapBefore);
        m_needNotifyMapChanged = m_inLoadingProcess = false;
        co_return;
    }
    EnterMap(*loadParams);
    const engine::Routine dependencies = LoadMainMapDependencies(mapId, waitForAllAdjacentMaps);
    StartRoutine(dependencies);
    // Without this wait the routine ends while the neighbours are still loading, and
    // m_inLoadingProcess stays set until they are done.
    if (waitForAllAdjacentMaps) co_await dependencies;
}

bool MapLoadingManager::FindActiveMapSceneController(int mapId) {
    engine::Scene* scene = Scenes::Find(JobOf(mapId)->mapName);
    Scenes::SetActive(scene);
    // A controller that registered itself on waking needs no search.
    if (m_activeMapSceneController && m_activeMapSceneController->MapId() == mapId) return true;
    auto* controller =
        UtilityFunctions::GetComponentOfTypeInGameObjectArray<MapSceneController>(scene->Roots());
    if (!controller || !controller->authoredMap) {
        engine::LogError(
            "LoadMainMap failed: the loaded map asset does not have a " +
                std::string(controller ? "MapHandler assigned to the MapSceneController"
                                       : "MapSceneController") +
                "! mapId: " + std::to_string(mapId),
            this);
        return false;
    }
    m_activeMapSceneController = controller;
    return true;
}

// A map that was just loaded has told of the change already, before the player is placed on it.
void MapLoadingManager::EnterMap(const RPGSceneTransitionParameters& loadParams) {
    MapSceneController& scene = *m_activeMapSceneController;
    // Of another game nothing stays, also when it was on the same map.
    if (loadParams.pullFromSaveData && scene.mapIsEnabled()) scene.DisableMapScene();
    // The map has to be made before the player's transform is tied to it, since mapHandler is null
    // while the player is elsewhere.
    scene.MakeMap();
    PlayerEventBehaviour::Instance()->mapTransform->SetMap(scene.mapHandler);
    // From a save, the position comes with PullMapEventSaveData instead.
    if (!loadParams.pullFromSaveData)
        PlayerController::Instance()->TransferPlayerOnLoad(loadParams.transferPlayerData);
    // The controller of the map left behind hears this and disables itself, so it is gone before
    // the new map is enabled.
    AnnounceMainMap();
    if (!scene.mapIsEnabled()) scene.EnableMapScene();
    if (!loadParams.pullFromSaveData) return;
    scene.mapHandler->RunStart();  // gives the events their pages, which the save may have changed
    // What was running goes on before anything begins.
    scene.mapHandler->PullMapEventSaveData();
    scene.mapHandler->StartCutscenes();
}

void MapLoadingManager::OnMapSceneControllerAwake(MapSceneController& controller) {
    const int mapId = controller.MapId();
    // No main map yet means that the game began in this scene, without LoadMainMap. So the party,
    // the bag, the player's position and the job's status have to be set up here.
    const bool isFirstScene = m_curMapId == 0;
    if (isFirstScene) {
        SetMainMap(mapId);
        // Has to come before the party is reset, or the gear put into the bag would be lost again.
        InventoryManager::Instance()->ResetInventory();
        ActorManager::Instance()->ResetPartyMembers();  // whose gear goes into the bag
        PlayerEventBehaviour::Instance()->LoadCharacterGraphicDataFromActorDatabase();
        // No LoadMap ran for this scene. Left at NotLoaded, the job would be passed over by
        // MarkAllMapsToUnload once the player has gone on.
        if (MapLoadJob* job = JobOf(mapId)) job->mapLoadStatus = MapLoadStatus::Loaded;
    }
    // Neighbours wake here too, and get no map of their own until the player comes.
    if (mapId != m_curMapId) return;
    if (isFirstScene || !m_activeMapSceneController) m_activeMapSceneController = &controller;
    controller.MakeMap();
    AnnounceMainMap();
    // After an ordinary load, EnterMap does the rest.
    if (!isFirstScene) return;
    PlayerController::Instance()->TeleportToPosition(
        MapHandler::StartCell(*controller.mapHandler->map));
    controller.EnableMapScene();
    StartRoutine(LoadMainMapDependencies(mapId, false));
}

// --- The other maps

engine::Routine MapLoadingManager::LoadMainMapDependencies(int mapId, bool waitForAllAdjacentMaps) {
    if (useAdditiveMapLoading) {
        if (!waitForAllAdjacentMaps) co_await engine::NextFrame();
        // Marks first and takes back what is still wanted. Going from 3, beside 2 and 4, to 4,
        // beside 3 and 5, marks 2 and 3, clears 3, loads 5 and unloads 2, if no cutscene holds
        // them.
        MarkAllMapsToUnload(mapId);
        const MapSceneController* scene = m_activeMapSceneController;
        for (int id : scene->mapHandler->GetCurAdjacentMapIds(true)) {
            MapLoadJob* job = JobOf(id);
            if (!job) {
                engine::LogWarning(
                    "adjacentMap found that is out of range of mapLoadJobs. Adjacent map could not "
                    "be loaded. adjacent map id: " +
                    std::to_string(id) + "; " + JobsLength());
                continue;
            }
            job->needsUnload = false;
            if (!job->IsFullyLoaded()) co_await job->LoadMap(Scenes::Mode::Added);
        }
        // Registering a map only counts it, so maps still held after all scenes were left are
        // loaded here, once until OnAllMapScenesUnloaded resets the flag.
        if (!std::exchange(m_persistentMapsLoaded, true))
            for (const auto& job : m_mapLoadJobs)
                if (job && job->persistent() && !job->IsFullyLoaded())
                    co_await job->LoadMap(Scenes::Mode::Added);
        for (const auto& job : m_mapLoadJobs)
            if (job && job->needsUnload) co_await job->UnloadMap();
    }
    // Also reached with additive loading off, or the next LoadMainMap would wait forever.
    m_inLoadingProcess = false;
}

void MapLoadingManager::MarkAllMapsToUnload(int skipId) {
    for (const auto& job : m_mapLoadJobs)
        if (job && job->mapId != skipId && !job->persistent() &&
            (job->mapLoadStatus == MapLoadStatus::Loaded ||
             job->mapLoadStatus == MapLoadStatus::Loading))
            job->needsUnload = true;
}

bool MapLoadingManager::IsNeeded(const MapLoadJob& job) const {
    const MapSceneController* scene = m_activeMapSceneController;
    // The map may not have been made yet, in which case no neighbours can be asked for.
    return job.mapId == m_curMapId || job.persistent() ||
           (scene && scene->mapHandler &&
            std::ranges::count(scene->mapHandler->GetCurAdjacentMapIds(true), job.mapId) > 0);
}

void MapLoadingManager::AdjacentMapVariableChanged(int oldMapId, int newMapId) {
    auto jobOf = [this](int mapId, const std::string& which, const std::string& whatFails) {
        MapLoadJob* job = JobOf(mapId);
        if (!job)
            engine::LogError("AdjacentMapVariableChanged. " + which + "MapId is out of range. " +
                             whatFails + " map. " + which + "MapId: " + std::to_string(mapId) +
                             "; " + JobsLength());
        return job;
    };
    // IsNeeded looks at the present neighbours, so an old map that is still beside the main one,
    // or held by a cutscene, stays.
    if (MapLoadJob* job = jobOf(oldMapId, "old", "Cannot unload old"); job && !IsNeeded(*job))
        StartRoutine(job->UnloadMap());
    if (MapLoadJob* job = jobOf(newMapId, "new", "Cannot load new"))
        StartRoutine(job->LoadMap(Scenes::Mode::Added));
}

void MapLoadingManager::RegisterCrossSceneAdjacentMaps(const std::vector<int>& mapIds,
                                                       bool doRegister) {
    for (size_t i = 0; i < mapIds.size(); ++i) {
        MapLoadJob* job = JobOf(mapIds[i]);
        if (!job) {
            engine::LogError("mapId " + std::to_string(mapIds[i]) +
                                 " out of range (i=" + std::to_string(i) + "). " + JobsLength(),
                             this);
            continue;
        }
        // Two cutscenes that hold the same map make the count 2, and it is free only after both
        // have let go. Calls have to come in pairs: a release too many leaves -1, and the next
        // registration would then not hold the map.
        job->persistentReferenceCount += doRegister ? 1 : -1;
        if (!doRegister && !IsNeeded(*job)) StartRoutine(job->UnloadMap());
    }
}

// --- Leaving the maps

engine::Routine MapLoadingManager::OnAllMapScenesUnloaded() {
    m_inLoadingProcess = true;
    for (const auto& job : m_mapLoadJobs)
        if (job) {
            job->needsUnload = false;
            // Set by hand, as UnloadMap is not what removed these scenes. The reference counts are
            // left alone.
            job->mapLoadStatus = MapLoadStatus::NotLoaded;
        }
    // The player is kept across scene loads, so he has to be destroyed explicitly. Clearing the
    // instances lets EnsurePlayer make a new one later.
    if (PlayerController* player = PlayerController::Instance()) engine::Destroy(player->Owner());
    PlayerController::SetInstance(nullptr);
    PlayerEventBehaviour::SetInstance(nullptr);
    m_curLoadParams = nullptr;
    // With 0 here, the next map scene that wakes without LoadMainMap counts as a first scene
    // again.
    m_prevMapId = m_curMapId = 0;
    m_activeMapSceneController = nullptr;
    m_persistentMapsLoaded = false;
    AllMapScenesUnloaded->Raise();
    engine::Asset::UnloadUnused();
    while (engine::Game::Current().assets->unloadsUnused) co_await engine::NextFrame();
    m_inLoadingProcess = false;
}

}  // namespace Plotwright
