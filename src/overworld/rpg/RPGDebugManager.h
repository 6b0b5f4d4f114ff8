#pragma once

#include "core/debug/DebugManager.h"

namespace Plotwright {

// Adds the switches for testing this game. All are off outside the full debugging mode.
class RPGDebugManager : public DerivedManager<RPGDebugManager, DebugManager> {
    ENGINE_CLASS(RPGDebugManager, DebugManager)

public:
    // Time. Fast forward wins over slow motion.
    bool fastForwardOn = false, sloMoOn = false;
    float fastForwardTimeScale = 5, sloMoTimeScale = 0.5f;
    engine::Ref<engine::InputAction> fastForwardAction, sloMoAction;

    bool badFrameRateOn = false;  // a low one, which each change of the settings draws anew
    engine::Ref<engine::InputAction> badFrameRateAction;

    // Battles
    bool skipBattlesOn = false;         // all enemies fall at once
    bool invincibleOn = false;          // nothing that enemies do hits the party
    bool allSkillsAvailableOn = false;  // learned or not
    engine::Ref<engine::InputAction> skipBattlesAction, invincibleAction, allSkillsAvailableAction;

    void RefreshSettings() override;
    void DisableAllDebugControls() override;

protected:
    void FrameStep() override;
    void GatherDebugButtons() override;
};

}  // namespace Plotwright
