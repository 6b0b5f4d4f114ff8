#pragma once

#include <string>
#include <vector>

#include "engine/data/Describe.h"
#include "engine/kernel/Platform.h"
#include "services/localization/LocalizedString.h"

namespace Plotwright {

// Other words for a record's text on some platforms, where a button has another name:
//     {"Switch, PS4": ["Press the button.", "item.bell.console"]}
class PlatformStringOverrides {
    ENGINE_RECORD(PlatformStringOverrides)

    struct Entry {
        ENGINE_RECORD(Entry)
        std::vector<engine::RuntimePlatform> targetPlatforms;
        LocalizedString overrideString;
    };

    std::vector<Entry> entries;

    // The text of the first entry for the platform that the game runs on, or else the given one.
    std::string TryOverrideString(const std::string& text) const;
    PlatformStringOverrides Clone() const { return *this; }
    // Gives each entry a key made of this one and its platforms' names.
    void RefreshLocIds(const std::string& locIdBaseDescriptor);

    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
