/*
 * Swaps a text for another one on chosen platforms. Reading turns each key of a JSON object into
 * an entry with its platforms and its text, in the order of the file. At run time that order
 * decides, since the search stops at the first entry that lists the running platform.
 */
#include "database/text/PlatformStringOverrides.h"

#include <algorithm>

#include "core/utilities/FromText.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"

namespace Plotwright {

ENGINE_FIELDS(PlatformStringOverrides, entries)
ENGINE_FIELDS(PlatformStringOverrides::Entry, targetPlatforms, overrideString)

std::string PlatformStringOverrides::TryOverrideString(const std::string& text) const {
    engine::RuntimePlatform platform = engine::Game::Current().options.platform;
    for (const Entry& entry : entries)
        if (std::ranges::count(entry.targetPlatforms, platform) > 0) return entry.overrideString;
    return text;
}

void PlatformStringOverrides::RefreshLocIds(const std::string& locIdBaseDescriptor) {
    for (Entry& entry : entries) {
        // Each entry starts again from the base, so the names of one don't run into the next:
        // "item.bell" with Switch and PS4 becomes "item.bell_Switch_PS4_PLATFORM_OVERRIDE".
        std::string id = locIdBaseDescriptor;
        for (engine::RuntimePlatform platform : entry.targetPlatforms)
            id += "_" + engine::EnumName(platform);
        entry.overrideString.SetID(id + "_PLATFORM_OVERRIDE");
    }
}

void PlatformStringOverrides::ReadFrom(const engine::Json& from, engine::References& references) {
    if (!from.IsObject())
        return from.ReportExpected(
            "texts by platform, {\"Switch, PS4\": [\"Hi!\", \"hi.console\"]}");
    for (engine::Json text : from) {
        Entry& entry = entries.emplace_back();
        // "Switch, PS4" is cut at the comma, and Trim takes the space off the second name. An
        // unknown name is reported and left out while the entry stays; an entry left without
        // platforms never matches.
        for (std::string_view name : Split(text.key(), ',')) {
            auto platform = engine::EnumFromName<engine::RuntimePlatform>(Trim(name));
            if (platform)
                entry.targetPlatforms.push_back(*platform);
            else
                text.Name().ReportExpected("names of platforms, such as Android or PS4");
        }
        engine::TypeOf<LocalizedString>().Read(text, &entry.overrideString, references);
    }
}

}  // namespace Plotwright
