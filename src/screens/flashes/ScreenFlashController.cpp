#include "screens/flashes/ScreenFlashController.h"

#include "battle/BattleController.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(ScreenFlashController, mapFlash, battleFlash)

SpriteImageFlash* ScreenFlashController::GetCurrentFlashElement() const {
    return BattleSystem::BattleController::Instance()->InBattleSequence() ? battleFlash : mapFlash;
}

}  // namespace Plotwright
