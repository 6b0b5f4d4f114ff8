#pragma once

#include <optional>

#include "engine/kernel/Template.h"
#include "overworld/camera/CameraController.h"
#include "overworld/maps/MapHandler.h"

namespace Plotwright {

// Stands at the root of a map's scene. The map in the scene file is only a pattern: whenever the
// player comes, a new one is made from it, and it goes when the player leaves. So a map is always
// found as it was authored; what is to last is in game variables.
class MapSceneController : public engine::Component {
    ENGINE_CLASS(MapSceneController, engine::Component)

public:
    // That of the map that the player is on; none outside of maps.
    static MapSceneController* Instance();

    int MapId() const;  // by the scene's name

    engine::Ref<MapHandler> authoredMap;   // in the scene file; inactive
    engine::Ref<engine::Template> player;  // is made where no player comes from another map
    engine::Ref<CameraController> cameraController;

    engine::Ref<MapHandler> mapHandler;  // none while the player is elsewhere
    void MakeMap();

    // The player comes, and goes.
    void EnableMapScene();
    void DisableMapScene();
    bool mapIsEnabled() const { return m_mapIsEnabled; }

private:
    void WakeStep() override;
    void EnableStep() override;
    void DisableStep() override;
    bool CheckReferences() const;
    void EnsurePlayer() const;

    bool m_mapIsEnabled = false;
};

}  // namespace Plotwright
