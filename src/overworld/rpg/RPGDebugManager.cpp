/*
 * Runs the debug keys: each frame FrameStep turns key presses into switches, and RefreshSettings
 * carries the ones for speed and frame rate over to the game. The other switches are only kept
 * here for other code to read. The same switches are offered as buttons in the debug menu, and a
 * further key steps through the difficulty modes.
 */
#include "overworld/rpg/RPGDebugManager.h"

#include <algorithm>

#include "core/managers/GameManager.h"
#include "core/saving/SavegameDataManager.h"
#include "core/saving/UserSettingsDataManager.h"
#include "core/settings/FrameRateManager.h"
#include "database/records/SystemDatabase.h"
#include "engine/data/Fields.h"
#include "engine/input/InputAction.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/Random.h"
#include "engine/ui/Canvas.h"
#include "engine/window/Window.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

ENGINE_FIELDS(RPGDebugManager, fastForwardAction, fastForwardOn, fastForwardTimeScale, sloMoAction,
              sloMoOn, sloMoTimeScale, skipBattlesAction, skipBattlesOn, manualSaveAction,
              invincibleAction, invincibleOn, badFrameRateAction, badFrameRateOn,
              allSkillsAvailableAction, allSkillsAvailableOn, aspectRatioFitter,
              toggleDifficultyModeAction)

namespace {

using DifficultyMode = SystemDatabase::DifficultyModeDisplayData;

// The switches that the mode has: none, one or two.
std::vector<GameVariable*> SwitchesOf(const DifficultyMode& mode) {
    // Either reference may give null, and those are dropped, so callers can use what is left
    // without a test.
    std::vector<GameVariable*> switches{mode.modeGVRef.gameVariable(),
                                        mode.secondaryBoolGVRef.gameVariable()};
    std::erase(switches, nullptr);
    return switches;
}

void Turn(const DifficultyMode& mode, bool on) {
    for (GameVariable* part : SwitchesOf(mode)) part->SetBoolValue(on, true);
}

}  // namespace

void RPGDebugManager::RefreshSettings() {
    DebugManager::RefreshSettings();
    // Fast forward wins when both are on. With neither, the multiplier goes back to 1, so this
    // also undoes an earlier setting.
    GameManager::Instance()->SetTimeScaleMultiplier(fastForwardOn ? fastForwardTimeScale
                                                    : sloMoOn     ? sloMoTimeScale
                                                                  : 1);
    FrameRateManager& frameRate = *FrameRateManager::Instance();
    if (badFrameRateOn) {
        // The rate is drawn once per call and then holds. Another switch flipped meanwhile draws a
        // new one, as flip calls this too.
        engine::Game::Current().window->display.targetFrameRate = engine::Random::Range(20, 40);
        frameRate.TrySatisfyTargetFrameRateThroughVsync();
    } else {
        // Puts back the user's own choice, which the branch above has overridden.
        frameRate.ApplyFrameRateOption(
            UserSettingsDataManager::Instance()->userSettingsData().frameRateIndex);
    }
}

void RPGDebugManager::DisableAllDebugControls() {
    DebugManager::DisableAllDebugControls();
    // A switch missing from this list would stay on when the others go off.
    fastForwardOn = sloMoOn = skipBattlesOn = invincibleOn = badFrameRateOn = allSkillsAvailableOn =
        false;
}

void RPGDebugManager::FrameStep() {
    DebugManager::FrameStep();
    if (!debugControlsActive()) return;
    // Takes the switch by reference, so it changes the member itself, and refreshes only on a
    // press, not every frame.
    auto flip = [this](const engine::InputAction* action, bool& isOn) {
        if (!ActionPressed(action)) return;
        isOn = !isOn;
        RefreshSettings();
    };
    flip(fastForwardAction, fastForwardOn);
    flip(sloMoAction, sloMoOn);
    flip(skipBattlesAction, skipBattlesOn);
    // The title has nothing to save.
    if (ActionPressed(manualSaveAction) && MapLoadingManager::Instance()->InMapScene())
        SavegameDataManager::Instance()->SaveData(0);
    flip(invincibleAction, invincibleOn);
    flip(badFrameRateAction, badFrameRateOn);
    flip(allSkillsAvailableAction, allSkillsAvailableOn);
    if (ActionPressed(toggleDifficultyModeAction)) {
        StepDifficultyMode();
        RefreshSettings();
    }
}

// The first mode is what holds when no other one is on, and stays on.
void RPGDebugManager::StepDifficultyMode() {
    const auto& modes = SystemDatabase::Instance()->difficultyModeDisplayData;
    if (modes.empty()) return;
    // Searches from the last mode down and stops at 0 without testing it. A mode without switches
    // counts as on, since all_of is true for an empty list.
    size_t current = modes.size() - 1;
    while (current > 0 &&
           !std::ranges::all_of(SwitchesOf(modes[current]), &GameVariable::boolValue))
        --current;
    // Off comes before on, so a switch that both modes share ends up on. With three modes, 1 leads
    // to 2, and 2 leads to (2 + 1) % 3 = 0; mode 0 is not turned off when leaving it.
    if (current > 0) Turn(modes[current], false);
    Turn(modes[(current + 1) % modes.size()], true);
}

void RPGDebugManager::GatherDebugButtons() {
    DebugManager::GatherDebugButtons();
    auto add = [this](int order, const std::string& label, bool& isOn, const std::string& input) {
        // The inner isOn refers to the member and not to a copy, so the button must not be used
        // after this manager is gone.
        AddDebugDrawMenuButton({order, label, isOn, [&isOn](bool on) { isOn = on; }, input});
    };
    add(1, "Fast Forward", fastForwardOn, "1/R");
    add(2, "Skip Battles", skipBattlesOn, "2/RT");
    // Only tells of the key.
    AddDebugDrawMenuButton({3, "Manual Save", false, [](bool) {}, "3/+"});
    add(4, "Invincible", invincibleOn, "4/L");
    add(5, "Simulate Bad Framerate (20-40fps)", badFrameRateOn, "5");
    add(6, "All Skills Available in Battle", allSkillsAvailableOn, "6");
    add(7, "Slo-Mo", sloMoOn, "7");
}

float RPGDebugManager::GetGUIUnrenderedSideWidth() const {
    const auto* canvas = aspectRatioFitter->Owner()->GetComponentInParents<engine::Canvas>();
    const float canvasWidth = engine::Need<engine::RectTransform>(*canvas->Owner()).Size().x;
    // Both widths are in canvas units, so their ratio holds for the window's pixels as well. A
    // fitter of 1440 on a canvas of 1920 has a share of 0.75; in a window 1280 wide that leaves
    // 1280 * 0.25 / 2 = 160 on each side.
    const float share = aspectRatioFitter->Size().x / canvasWidth;
    return engine::Game::Current().window->Size().x * (1 - share) / 2;
}

}  // namespace Plotwright
