#pragma once

#include "engine/kernel/Component.h"

namespace Plotwright {

// Stands at the root of a map's scene and makes it the map that the player walks on.
class MapSceneController : public engine::Component {
    ENGINE_CLASS(MapSceneController, engine::Component)

public:
    int mapId = 0;

private:
    void WakeStep() override;
};

}  // namespace Plotwright
