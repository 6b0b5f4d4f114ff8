#include "overworld/maps/MapSceneController.h"

#include "engine/data/Fields.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

ENGINE_FIELDS(MapSceneController, mapId)

void MapSceneController::WakeStep() { MapLoadingManager::Instance()->SetMainMap(mapId); }

}  // namespace Plotwright
