/*
 * Holds the light bar clips of a battle and plays them through the LightbarManager. Start is
 * static and takes the clip from its caller; one that is already playing begins again.
 */
#include "battle/screen/BattleLightbar.h"

#include "engine/data/Fields.h"
#include "services/feedback/LightbarManager.h"

namespace BattleSystem {

ENGINE_FIELDS(BattleLightbar, battleStartLightbarClip, blackLightbarClip, blackFadeOutLightbarClip,
              enemyHitLightbarClip, enemyCriticalHitLightbarClip, enemyDeathLightbarClip,
              actorHitLightbarClip, actorKOLightbarClip, actorRecoverHPLightbarClip,
              actorRecoverMPLightbarClip, actorRecoverTPLightbarClip, missLightbarClip)

void BattleLightbar::Start(LightbarClip* clip) {
    LightbarManager::Instance()->StartClip(
        clip, LightbarManager::DuplicateClipMode::RestartIfAlreadyPlaying);
}

}  // namespace BattleSystem
