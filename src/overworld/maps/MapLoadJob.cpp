/*
 * Loads and unloads one map's scene, with mapLoadStatus as the lock: a call that comes during
 * Loading or Unloading waits frame by frame and then looks at the scene afresh.
 */
#include "overworld/maps/MapLoadJob.h"

#include "engine/kernel/Log.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

using engine::Scenes;

MapLoadJob::MapLoadJob(int mapId)
    : mapId(mapId), mapName(RURUrezaUtils::GetFormattedSceneName(mapId)) {}

engine::Routine MapLoadJob::LoadMap(Scenes::Mode mode) {
    while (InProcess()) co_await engine::NextFrame();
    // A job marked needsUnload is not loaded, so LoadMainMapDependencies clears the mark before it
    // calls this.
    if (SceneIsLoaded() || needsUnload) co_return;
    auto loading = Scenes::Load(mapName, mode);
    if (!loading) {
        engine::LogError("Could not load map \"" + mapName +
                         "\". The scene does not exist or is not in the build's list of scenes");
        co_return;
    }
    mapLoadStatus = MapLoadStatus::Loading;
    co_await *loading;
    mapLoadStatus = MapLoadStatus::Loaded;
}

engine::Routine MapLoadJob::UnloadMap() {
    while (InProcess()) co_await engine::NextFrame();
    // Without a scene only the status and the mark are put back.
    if (SceneIsLoaded()) {
        mapLoadStatus = MapLoadStatus::Unloading;
        co_await *Scenes::Unload(mapName);
    }
    mapLoadStatus = MapLoadStatus::NotLoaded;
    needsUnload = false;
}

}  // namespace Plotwright
