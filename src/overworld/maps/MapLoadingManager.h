#pragma once

#include <memory>

#include "core/managers/GameManagementBehaviour.h"
#include "engine/kernel/Event.h"
#include "engine/kernel/PerGame.h"

namespace Plotwright {

struct RPGSceneTransitionParameters;

// Knows which maps are in the game, and on which of them the player walks.
class MapLoadingManager : public GameManagementBehaviour<MapLoadingManager> {
    ENGINE_CLASS(MapLoadingManager, engine::Component)

public:
    // Brings the player to the map. If that fails, the main map stays the one it was.
    engine::Routine LoadMainMap(int mapId, bool waitForAllAdjacentMaps, bool unloadPrevScene,
                                std::shared_ptr<RPGSceneTransitionParameters> loadParams);
    bool MapIsFullyLoaded(int mapId) const;
    // The game leaves the maps for another scene.
    engine::Routine OnAllMapScenesUnloaded();
    inline static engine::PerGame<engine::Event<>> AllMapScenesUnloaded;

    int curMapId() const { return m_curMapId; }  // 0: none
    bool InMapScene() const { return m_curMapId != 0; }
    void SetMainMap(int mapId) { m_curMapId = mapId; }

    bool inLoadingProcess() const { return m_inLoadingProcess; }

private:
    int m_curMapId = 0;
    bool m_inLoadingProcess = false;
};

}  // namespace Plotwright
