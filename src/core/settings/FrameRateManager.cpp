/*
 * Builds the list of frame rates on offer for this platform and display, and sets the chosen one
 * on the display. The list is made on the first request and kept until RefreshCurOptions is
 * called, so an index has meaning only within the current list. Applying an option sets the target
 * rate and then looks for a whole number of refreshes per picture; LateStep repeats that second
 * part when the display's refresh rate changes.
 */
#include "core/settings/FrameRateManager.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/window/Window.h"

namespace Plotwright {
namespace {

engine::Display& Screen() { return engine::Game::Current().window->display; }

const FrameRateManager::FrameRateOption uncappedOption{.uncapped = true};

}  // namespace

ENGINE_FIELDS(FrameRateManager, ignoreUnsupportedDisplayRestriction, enforceVSyncFramerateCap,
              platformSettings)
ENGINE_FIELDS(FrameRateManager::PlatformSettings, settingsName, isDefault, targetPlatforms,
              preferredFrameRate, preferUncapped, options)
ENGINE_FIELDS(FrameRateManager::FrameRateOption, uncapped, frameRate,
              excludeIfUnsupportedConnectedDisplay)

// --- The choices

const std::vector<FrameRateManager::FrameRateOption>& FrameRateManager::curOptions() {
    // A refresh leaves at least one option, so index 0 is valid in what is returned.
    if (m_curOptions.empty()) RefreshCurOptions();
    return m_curOptions;
}

void FrameRateManager::RefreshCurOptions() {
    // A 60 stays on a display that tells 59.
    int limit = GetHighestSupportedRefreshRate() + 1;
    m_curOptions = GetCurPlatformSettings().options;
    if (!ignoreUnsupportedDisplayRestriction)
        std::erase_if(m_curOptions, [limit](const FrameRateOption& option) {
            // With a highest rate of 60 the limit is 61: a flagged 120 goes, while a flagged 60
            // and an unflagged 120 stay.
            return option.excludeIfUnsupportedConnectedDisplay && option.frameRate > limit;
        });
    if (!m_curOptions.empty()) return;
    engine::LogError(
        "FrameRateManager.RefreshCurOptions: No FrameRateOptions available for the current "
        "platform! Adding a default uncapped option.",
        this);
    m_curOptions.push_back(uncappedOption);
}

int FrameRateManager::GetHighestSupportedRefreshRate() const {
    // The floor, which also holds when the display lists no modes.
    int highest = 30;
    for (const engine::Display::Mode& mode : Screen().Modes())
        highest = std::max(highest, mode.refreshRate);
    return highest;
}

const FrameRateManager::PlatformSettings& FrameRateManager::GetCurPlatformSettings() {
    const PlatformSettings* found = nullptr;
    for (const PlatformSettings& settings : platformSettings) {
        // A default is only remembered while the search goes on, so settings that name the
        // platform win wherever they stand. Of several defaults the last one counts.
        if (settings.isDefault)
            found = &settings;
        else if (std::ranges::count(settings.targetPlatforms,
                                    engine::Game::Current().options.platform))
            return settings;
    }
    if (found) return *found;
    engine::LogError(
        "FrameRateManager.GetCurPlatformSettings: No PlatformSettings defined for the current "
        "platform, and no default settings have been defined! Adding a default PlatformSetting "
        "with an uncapped FrameRateOption.",
        this);
    // Stored among the settings, so the next call finds it as the default and logs no second
    // error.
    PlatformSettings& settings = platformSettings.emplace_back();
    settings.isDefault = true;
    settings.options = {uncappedOption};
    return settings;
}

int FrameRateManager::GetCurOptionsDefaultIndex() {
    const PlatformSettings& settings = GetCurPlatformSettings();
    int best = 0, bestRate = 0;
    for (int i = 0; const FrameRateOption& option : curOptions()) {
        if (settings.preferUncapped && option.uncapped) return i;
        // With 30, 60 and 120 on offer and 60 preferred, 30 is taken first, then 60, and 120 is
        // too high: the result is index 1. If nothing fits, it stays 0.
        if (option.frameRate <= settings.preferredFrameRate && option.frameRate >= bestRate) {
            best = i;
            bestRate = option.frameRate;
        }
        ++i;
    }
    return best;
}

// --- The chosen one

void FrameRateManager::ApplyFrameRateOption(int& curOptionIndex) {
    if (curOptionIndex < 0 || curOptionIndex >= static_cast<int>(curOptions().size()))
        curOptionIndex = GetCurOptionsDefaultIndex();
    const FrameRateOption& option = curOptions()[static_cast<size_t>(curOptionIndex)];
    Screen().targetFrameRate = option.uncapped ? -1 : option.frameRate;
    TrySatisfyTargetFrameRateThroughVsync();
}

void FrameRateManager::TrySatisfyTargetFrameRateThroughVsync() {
    engine::Display& screen = Screen();
    if (screen.vSyncCount < 1) return;
    // Starts again from 1, so that a count found for an earlier target or refresh rate doesn't
    // linger.
    screen.vSyncCount = 1;
    screen.holdsTargetInVSync = enforceVSyncFramerateCap;
    if (screen.targetFrameRate < 1 || !enforceVSyncFramerateCap) return;
    constexpr float tolerance = 0.05f;
    float ratio =
        static_cast<float>(screen.RefreshRate()) / static_cast<float>(screen.targetFrameRate);
    float count = std::nearbyint(ratio);  // of two equally near ones the even one
    // At 120 Hz a target of 60 gives 2, so each picture stays for two refreshes. At 144 Hz it
    // gives 2.4, which is 0.4 off, and the display holds the target by waiting. At 59 Hz it gives
    // about 0.98, near enough to 1.
    if (std::abs(ratio - count) > tolerance) return;
    screen.vSyncCount = static_cast<int>(count);
    screen.holdsTargetInVSync = false;
}

void FrameRateManager::LateStep() {
    int refreshRate = Screen().RefreshRate();
    int before = std::exchange(_prevScreenRefreshRate, refreshRate);
    // The first look only records the rate. Later, a change from 60 to 120 Hz with a target of 60
    // raises the count from 1 to 2.
    if (before && before != refreshRate) TrySatisfyTargetFrameRateThroughVsync();
}

}  // namespace Plotwright
