#pragma once

#include <memory>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "engine/kernel/Event.h"
#include "engine/kernel/PerGame.h"
#include "overworld/maps/MapLoadJob.h"
#include "overworld/rpg/RPGSceneTransitionParameters.h"

namespace Plotwright {

class MapSceneController;

// Knows which maps are in memory: the main one, on which the player walks, those beside it, so that
// he can go there without waiting, and those that a cutscene still needs.
class MapLoadingManager : public GameManagementBehaviour<MapLoadingManager> {
    ENGINE_CLASS(MapLoadingManager, engine::Component)

public:
    using LoadParams = std::shared_ptr<RPGSceneTransitionParameters>;

    bool useAdditiveMapLoading = true;  // false: never more than the main map

    static bool MapExists(int mapId);
    // Reports each that there isn't in a file's list of ids.
    static void ReportMissingMaps(const engine::Json& mapIds);

    // --- The main map; 0: none
    int curMapId() const { return m_curMapId; }
    int prevMapId() const { return m_prevMapId; }
    bool InMapScene() const { return m_curMapId != 0; }
    void SetMainMap(int mapId);
    MapSceneController* activeMapSceneController() const { return m_activeMapSceneController; }
    // The one before, the one from now on, and how it came; none for the latter where a map is the
    // first scene.
    inline static engine::PerGame<engine::Event<int, int, const RPGSceneTransitionParameters*>>
        MainMapChanged;

    // --- Going there. A second load waits for the first.
    engine::Routine LoadMainMap(int mapId, bool waitForAllAdjacentMaps, bool unloadPrevScene,
                                LoadParams loadParams);
    bool inLoadingProcess() const { return m_inLoadingProcess; }
    bool MapIsFullyLoaded(int mapId) const;
    void OnMapSceneControllerAwake(MapSceneController& controller);

    // --- The other maps
    // A game variable names another map beside the main one.
    void AdjacentMapVariableChanged(int oldMapId, int newMapId);
    // A cutscene that goes on across maps keeps these, until it is over.
    void RegisterCrossSceneAdjacentMaps(const std::vector<int>& mapIds, bool doRegister);

    // --- Leaving the maps for another scene
    engine::Routine OnAllMapScenesUnloaded();
    inline static engine::PerGame<engine::Event<>> AllMapScenesUnloaded;

    void OnAwake() override;  // finds out which maps there are

private:
    MapLoadJob* JobOf(int mapId) const;  // none when no map has such an id
    std::string JobsLength() const;
    bool IsNeeded(const MapLoadJob& job) const;
    engine::Routine LoadMainMapDependencies(int mapId, bool waitForAllAdjacentMaps);
    void MarkAllMapsToUnload(int skipId);
    void EnterMap(const RPGSceneTransitionParameters& loadParams);
    bool FindActiveMapSceneController(int mapId);
    void AnnounceMainMap();

    std::vector<std::unique_ptr<MapLoadJob>> m_mapLoadJobs;  // by map id; none in the first slot
    int m_prevMapId = 0, m_curMapId = 0;
    LoadParams m_curLoadParams;
    bool m_needNotifyMapChanged = false;
    engine::Ref<MapSceneController> m_activeMapSceneController;
    bool m_inLoadingProcess = false;
    bool m_persistentMapsLoaded = false;
};

}  // namespace Plotwright
