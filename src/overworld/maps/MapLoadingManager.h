#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "engine/kernel/Event.h"
#include "engine/kernel/PerGame.h"

namespace Plotwright {

// Knows which maps are in the game, and on which of them the player walks.
class MapLoadingManager : public GameManagementBehaviour<MapLoadingManager> {
    ENGINE_CLASS(MapLoadingManager, engine::Component)

public:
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
