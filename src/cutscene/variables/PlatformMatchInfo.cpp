/*
 * Turns a list of platform names into entries and tells whether a platform fits at least one of
 * them. The text goes through quote removal, splitting and ReadEntry, token by token; a token that
 * can't be read is logged and left out while the others still count. Data may also give the
 * entries field by field, in which case no text is parsed. Matching only reads the entries, so it
 * can be repeated for different platforms.
 */
#include "cutscene/variables/PlatformMatchInfo.h"

#include <algorithm>

#include "core/utilities/FromText.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

using engine::RuntimePlatform;
using MatchType = PlatformMatchInfoEntry::MatchType;

ENGINE_FIELDS(PlatformMatchInfoEntry, isNotPlatform, matchType, runtimePlatform)
ENGINE_FIELDS(PlatformMatchInfo, entries)

namespace {

std::string WithoutQuotes(std::string_view text) {
    // Drops each quote and a backslash that stands right before one, so \"PS5\" becomes PS5. Other
    // backslashes stay.
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i)
        if (text[i] != '"' && text.substr(i, 2) != "\\\"") plain += text[i];
    return plain;
}

std::optional<PlatformMatchInfoEntry> ReadEntry(std::string_view token) {
    PlatformMatchInfoEntry entry;
    entry.isNotPlatform = token.starts_with('!');
    // All leading '!' go, but they negate just once: "!!Xbox" is the same as "!Xbox". A token of
    // nothing else makes the search return npos, and min keeps remove_prefix within the text.
    token.remove_prefix(std::min(token.find_first_not_of('!'), token.size()));
    auto group = engine::EnumFromName<MatchType>(token);
    // The word "RuntimePlatform" is a MatchType name too but stands for no group, so it goes on to
    // be tried as a platform.
    if (group && *group != MatchType::RuntimePlatform) {
        entry.matchType = *group;
        return entry;
    }
    auto platform = engine::EnumFromName<RuntimePlatform>(token);
    // A number wins over a name and is taken as the enum's value without a look at whether that
    // value has a name.
    if (auto number = IntFromText(token)) platform = static_cast<RuntimePlatform>(*number);
    if (!platform) return {};
    entry.runtimePlatform = *platform;
    return entry;
}

}  // namespace

PlatformMatchInfo::PlatformMatchInfo(std::string_view platforms, char separationCharacter) {
    if (Trim(platforms).empty()) {
        engine::LogError("PlatformMatchInfo(): null, empty, or white space stringParameter");
        return;
    }
    std::string plain = WithoutQuotes(platforms);
    // With "PS4,PS5" the tokens begin at 0 and 4, and begin then becomes 8, past the size of 7.
    // The <= matters for "PS4,": begin is 4, equal to the size, and one more, empty token is read.
    for (size_t begin = 0; begin <= plain.size();) {
        size_t end = std::min(plain.find(separationCharacter, begin), plain.size());
        std::string_view token = Trim(std::string_view(plain).substr(begin, end - begin));
        begin = end + 1;
        if (auto entry = ReadEntry(token))
            entries.push_back(*entry);
        else
            engine::LogError("PlatformMatchInfo(): Unrecognized platform token: \"" +
                             std::string(token) + "\"");
    }
}

void PlatformMatchInfo::ReadFrom(const engine::Json& from, engine::References& references) {
    // A text replaces the whole object, so entries from before don't survive it.
    if (from.IsText())
        *this = PlatformMatchInfo(from.Text(), ',');
    else
        ClassInfo().ReadFields(from, this, references);
}

bool PlatformMatchInfo::IsRuntimePlatformMatch() const {
    return IsRuntimePlatformMatch(engine::Game::Current().options.platform);
}

bool PlatformMatchInfo::IsRuntimePlatformMatch(RuntimePlatform platform) const {
    // An empty list fits no platform. Since one entry is enough, negated entries don't narrow each
    // other: "!PS4, !PS5" fits PS4 through its second entry and PS5 through its first.
    return std::ranges::any_of(entries, [=](auto& entry) { return entry.Matches(platform); });
}

bool PlatformMatchInfoEntry::Matches(RuntimePlatform platform) const {
    auto isOneOf = [platform](std::initializer_list<RuntimePlatform> group) {
        return std::ranges::find(group, platform) != group.end();
    };
    using enum RuntimePlatform;
    switch (matchType) {
        case MatchType::RuntimePlatform:
            // Comparing with isNotPlatform by != flips the answer for a negated entry. "!Xbox" on
            // PS5 gives false != true, which is true.
            return (platform == runtimePlatform) != isNotPlatform;
        case MatchType::PlayStation:
            return isOneOf({PS4, PS5}) != isNotPlatform;
        case MatchType::Xbox:
            return isOneOf({XboxOne, GameCoreXboxSeries, GameCoreXboxOne}) != isNotPlatform;
        case MatchType::Standalone:
            return isOneOf({OSXPlayer, WindowsPlayer, LinuxPlayer}) != isNotPlatform;
        default:
            engine::LogError("PlatformMatchInfo.IsRuntimePlatformMatch: unrecognized matchType: " +
                             engine::EnumName(matchType));
            return isNotPlatform;
    }
}

}  // namespace Plotwright
