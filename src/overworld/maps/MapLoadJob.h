#pragma once

#include <string>

#include "engine/kernel/Routine.h"
#include "engine/kernel/Scene.h"

namespace Plotwright {

enum class MapLoadStatus { NotLoaded, Loaded, Loading, Unloading };

// One map's scene, as it comes and goes.
class MapLoadJob {
public:
    explicit MapLoadJob(int mapId);

    const int mapId;
    const std::string mapName;  // its scene's
    MapLoadStatus mapLoadStatus = MapLoadStatus::NotLoaded;
    bool needsUnload = false;          // once the maps beside the player's are loaded
    int persistentReferenceCount = 0;  // cutscenes that go on across maps and need this one

    bool persistent() const { return persistentReferenceCount > 0; }
    bool InProcess() const {
        return mapLoadStatus == MapLoadStatus::Loading || mapLoadStatus == MapLoadStatus::Unloading;
    }
    bool SceneIsLoaded() const { return engine::Scenes::Find(mapName); }
    bool IsFullyLoaded() const { return SceneIsLoaded() && !InProcess(); }

    // Each waits for the one before it.
    engine::Routine LoadMap(engine::Scenes::Mode mode);
    engine::Routine UnloadMap();
};

}  // namespace Plotwright
