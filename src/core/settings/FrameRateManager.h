#pragma once

#include <string>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "engine/kernel/Platform.h"

namespace Plotwright {

// Knows which frame rates the player may choose here, and has the display hold the chosen one: by
// showing each picture for one or more of its refreshes where that fits, else by waiting.
class FrameRateManager : public GameManagementBehaviour<FrameRateManager> {
    ENGINE_CLASS(FrameRateManager, engine::Component)

public:
    struct FrameRateOption {
        ENGINE_RECORD(FrameRateOption)

        bool uncapped = false;
        int frameRate = 0;
        bool excludeIfUnsupportedConnectedDisplay = false;
    };
    struct PlatformSettings {
        ENGINE_RECORD(PlatformSettings)

        std::string settingsName;  // for authors
        bool isDefault = false;    // for all platforms that no other settings name
        std::vector<engine::RuntimePlatform> targetPlatforms;
        int preferredFrameRate = 0;   // the default is the highest one up to this ...
        bool preferUncapped = false;  // ... or the one without a cap
        std::vector<FrameRateOption> options;
    };

    std::vector<PlatformSettings> platformSettings;
    bool ignoreUnsupportedDisplayRestriction = false;
    bool enforceVSyncFramerateCap = true;  // false: a cap works only without vsync

    // --- The choices on this platform and display
    const std::vector<FrameRateOption>& curOptions();
    void RefreshCurOptions();
    int GetCurOptionsDefaultIndex();
    int GetHighestSupportedRefreshRate() const;
    const PlatformSettings& GetCurPlatformSettings();

    // --- The chosen one. An index that isn't among the choices becomes the default's.
    void ApplyFrameRateOption(int& curOptionIndex);
    void TrySatisfyTargetFrameRateThroughVsync();

protected:
    void LateStep() override;

private:
    std::vector<FrameRateOption> m_curOptions;  // empty until someone asks
    int _prevScreenRefreshRate = 0;             // 0: not looked at yet
};

}  // namespace Plotwright
