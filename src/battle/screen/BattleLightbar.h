#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "services/feedback/LightbarClip.h"

namespace BattleSystem {

using namespace Plotwright;

// What the gamepad's light bar shows of a battle.
class BattleLightbar : public GameManagementBehaviour<BattleLightbar> {
    ENGINE_CLASS(BattleLightbar, engine::Component)

public:
    using Clip = engine::Ref<LightbarClip>;
    Clip battleStartLightbarClip;
    Clip blackLightbarClip, blackFadeOutLightbarClip;  // while no enemy is left, and out of that
    Clip enemyHitLightbarClip, enemyCriticalHitLightbarClip, enemyDeathLightbarClip;
    Clip actorHitLightbarClip, actorKOLightbarClip;
    Clip actorRecoverHPLightbarClip, actorRecoverMPLightbarClip, actorRecoverTPLightbarClip;
    Clip missLightbarClip;

    static void Start(LightbarClip* clip);  // from its beginning, also where it shines already
};

}  // namespace BattleSystem
