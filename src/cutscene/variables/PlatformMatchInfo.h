#pragma once

#include <string_view>
#include <vector>

#include "engine/data/Describe.h"
#include "engine/kernel/Platform.h"

namespace Plotwright {

// One platform or group of platforms, or everything outside it.
struct PlatformMatchInfoEntry {
    ENGINE_RECORD(PlatformMatchInfoEntry)

    enum class MatchType { RuntimePlatform, PlayStation, Xbox, Standalone, Console };
    MEMBER_ENUM_NAMES(MatchType, RuntimePlatform, PlayStation, Xbox, Standalone, Console)

    bool isNotPlatform = false;
    MatchType matchType = MatchType::RuntimePlatform;
    engine::RuntimePlatform runtimePlatform{};  // for RuntimePlatform

    bool Matches(engine::RuntimePlatform platform) const;
};

// A list of platforms. A file writes "Android, PS5", "!Xbox".
class PlatformMatchInfo {
    ENGINE_RECORD(PlatformMatchInfo)

    PlatformMatchInfo() = default;
    PlatformMatchInfo(std::string_view platforms, char separationCharacter);

    std::vector<PlatformMatchInfoEntry> entries;

    // One entry is enough.
    bool IsRuntimePlatformMatch() const;  // for the platform that the game runs on
    bool IsRuntimePlatformMatch(engine::RuntimePlatform platform) const;

    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
