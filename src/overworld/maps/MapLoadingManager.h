#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "engine/kernel/Event.h"
#include "engine/kernel/PerGame.h"

namespace Plotwright {

// Knows which maps are in the game.
class MapLoadingManager : public GameManagementBehaviour<MapLoadingManager> {
    ENGINE_CLASS(MapLoadingManager, engine::Component)

public:
    // The game leaves the maps for another scene.
    engine::Routine OnAllMapScenesUnloaded();
    inline static engine::PerGame<engine::Event<>> AllMapScenesUnloaded;

    bool inLoadingProcess() const { return m_inLoadingProcess; }

private:
    bool m_inLoadingProcess = false;
};

}  // namespace Plotwright
