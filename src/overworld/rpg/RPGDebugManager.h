#pragma once

#include "core/debug/DebugManager.h"

namespace engine {
class RectTransform;
}

namespace Plotwright {

// Adds the switches for testing this game. Each has an action and a button in the bar, and
// whatever it changes reads it here. All are off outside the full debugging mode.
class RPGDebugManager : public DerivedManager<RPGDebugManager, DebugManager> {
    ENGINE_CLASS(RPGDebugManager, DebugManager)

public:
    // --- Time. Fast forward wins over slow motion, and lets messages go on by themselves.
    bool fastForwardOn = false, sloMoOn = false;
    float fastForwardTimeScale = 5, sloMoTimeScale = 0.5f;
    engine::Ref<engine::InputAction> fastForwardAction, sloMoAction;
    bool badFrameRateOn = false;  // a low one, which each change of the settings draws anew
    engine::Ref<engine::InputAction> badFrameRateAction;

    // --- Battles
    bool skipBattlesOn = false;         // all enemies fall at once
    bool invincibleOn = false;          // nothing that enemies do hits the party
    bool allSkillsAvailableOn = false;  // learned or not
    engine::Ref<engine::InputAction> skipBattlesAction, invincibleAction, allSkillsAvailableAction;

    engine::Ref<engine::InputAction> manualSaveAction;  // into the first slot, from any map
    engine::Ref<engine::InputAction> toggleDifficultyModeAction;  // the next one

    // What the game's picture is fitted into, and the pixels that it leaves free at each side.
    engine::Ref<engine::RectTransform> aspectRatioFitter;
    float GetGUIUnrenderedSideWidth() const;

    void RefreshSettings() override;
    void DisableAllDebugControls() override;

protected:
    void FrameStep() override;
    void GatherDebugButtons() override;

private:
    static void StepDifficultyMode();
};

}  // namespace Plotwright
