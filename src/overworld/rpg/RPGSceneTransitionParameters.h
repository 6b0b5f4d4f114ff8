#pragma once

#include "core/scenes/SceneTransitionParameters.h"
#include "database/events/TransferPlayerData.h"

namespace Plotwright {

// How a scene change goes that may lead onto a map.
struct RPGSceneTransitionParameters : SceneTransitionParameters {
    bool isMapScene = false;
    // The map and the player come from the current savegame record; else the player is placed.
    bool pullFromSaveData = false;
    TransferPlayerData transferPlayerData;

    // What falls silent once the screen is dark.
    bool stopBGM = false, stopBGS = false, stopSE = false, stopME = false;
    bool stopAllAudio() const { return stopBGM && stopBGS && stopSE && stopME; }
    void SetStopAllAudio(bool stop) { stopBGM = stopBGS = stopSE = stopME = stop; }
};

}  // namespace Plotwright
