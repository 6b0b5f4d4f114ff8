#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "screens/flashes/SpriteImageFlash.h"

namespace Plotwright {

// Lets the whole screen flash: over the map, or over a battle while there is one.
class ScreenFlashController : public GameManagementBehaviour<ScreenFlashController> {
    ENGINE_CLASS(ScreenFlashController, engine::Component)

public:
    engine::Ref<SpriteImageFlash> mapFlash, battleFlash;
    SpriteImageFlash* GetCurrentFlashElement() const;
};

}  // namespace Plotwright
