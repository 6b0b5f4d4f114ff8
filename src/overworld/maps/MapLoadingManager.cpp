#include "overworld/maps/MapLoadingManager.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

ENGINE_FIELDS(MapLoadingManager)

engine::Routine MapLoadingManager::OnAllMapScenesUnloaded() {
    m_inLoadingProcess = true;
    m_curMapId = 0;
    AllMapScenesUnloaded->Raise();
    engine::Asset::UnloadUnused();
    m_inLoadingProcess = false;
    co_return;
}

}  // namespace Plotwright
