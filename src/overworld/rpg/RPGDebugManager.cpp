#include "overworld/rpg/RPGDebugManager.h"

#include "core/managers/GameManager.h"
#include "core/saving/UserSettingsDataManager.h"
#include "core/settings/FrameRateManager.h"
#include "engine/data/Fields.h"
#include "engine/input/InputAction.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Random.h"
#include "engine/window/Window.h"

namespace Plotwright {

ENGINE_FIELDS(RPGDebugManager, fastForwardAction, fastForwardOn, fastForwardTimeScale, sloMoAction,
              sloMoOn, sloMoTimeScale, skipBattlesAction, skipBattlesOn, invincibleAction,
              invincibleOn, badFrameRateAction, badFrameRateOn, allSkillsAvailableAction,
              allSkillsAvailableOn)

void RPGDebugManager::RefreshSettings() {
    DebugManager::RefreshSettings();
    GameManager::Instance()->SetTimeScaleMultiplier(fastForwardOn ? fastForwardTimeScale
                                                    : sloMoOn     ? sloMoTimeScale
                                                                  : 1);
    FrameRateManager& frameRate = *FrameRateManager::Instance();
    if (badFrameRateOn) {
        engine::Game::Current().window->display.targetFrameRate = engine::Random::Range(20, 40);
        frameRate.TrySatisfyTargetFrameRateThroughVsync();
    } else {
        frameRate.ApplyFrameRateOption(
            UserSettingsDataManager::Instance()->userSettingsData().frameRateIndex);
    }
}

void RPGDebugManager::DisableAllDebugControls() {
    DebugManager::DisableAllDebugControls();
    fastForwardOn = sloMoOn = badFrameRateOn = false;
    skipBattlesOn = invincibleOn = allSkillsAvailableOn = false;
}

void RPGDebugManager::FrameStep() {
    DebugManager::FrameStep();
    if (!debugControlsActive()) return;
    auto flip = [this](const engine::InputAction* action, bool& isOn) {
        if (!ActionPressed(action)) return;
        isOn = !isOn;
        RefreshSettings();
    };
    flip(fastForwardAction, fastForwardOn);
    flip(sloMoAction, sloMoOn);
    flip(skipBattlesAction, skipBattlesOn);
    flip(invincibleAction, invincibleOn);
    flip(badFrameRateAction, badFrameRateOn);
    flip(allSkillsAvailableAction, allSkillsAvailableOn);
}

void RPGDebugManager::GatherDebugButtons() {
    DebugManager::GatherDebugButtons();
    auto add = [this](int order, const std::string& label, bool& isOn, const std::string& input) {
        AddDebugDrawMenuButton({order, label, isOn, [&isOn](bool on) { isOn = on; }, input});
    };
    add(1, "Fast Forward", fastForwardOn, "1/R");
    add(2, "Skip Battles", skipBattlesOn, "2/RT");
    add(4, "Invincible", invincibleOn, "4/L");
    add(5, "Simulate Bad Framerate (20-40fps)", badFrameRateOn, "5");
    add(6, "All Skills Available in Battle", allSkillsAvailableOn, "6");
    add(7, "Slo-Mo", sloMoOn, "7");
}

}  // namespace Plotwright
