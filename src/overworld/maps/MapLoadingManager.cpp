#include "overworld/maps/MapLoadingManager.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Asset.h"
#include "engine/kernel/Scene.h"
#include "overworld/rpg/RPGSceneTransitionParameters.h"

namespace Plotwright {

ENGINE_FIELDS(MapLoadingManager)

engine::Routine MapLoadingManager::LoadMainMap(
    int mapId, bool, bool, std::shared_ptr<RPGSceneTransitionParameters> loadParams) {
    if (auto loading = engine::Scenes::Load(loadParams->newSceneName)) {
        co_await *loading;
        SetMainMap(mapId);
    }
}

bool MapLoadingManager::MapIsFullyLoaded(int mapId) const { return mapId == m_curMapId; }

engine::Routine MapLoadingManager::OnAllMapScenesUnloaded() {
    m_inLoadingProcess = true;
    m_curMapId = 0;
    AllMapScenesUnloaded->Raise();
    engine::Asset::UnloadUnused();
    m_inLoadingProcess = false;
    co_return;
}

}  // namespace Plotwright
