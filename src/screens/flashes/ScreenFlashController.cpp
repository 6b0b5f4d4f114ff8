/*
 * Chooses between two flash elements, asking anew on each call whether a battle is going on.
 */
#include "screens/flashes/ScreenFlashController.h"

#include "battlers/InBattle.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(ScreenFlashController, mapFlash, battleFlash)

SpriteImageFlash* ScreenFlashController::GetCurrentFlashElement() const {
    return BattleSystem::InBattle() ? battleFlash : mapFlash;
}

}  // namespace Plotwright
