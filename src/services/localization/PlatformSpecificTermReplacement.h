#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Describe.h"
#include "engine/kernel/Platform.h"

namespace Plotwright {

class LocalizedString;

// A phrase that differs by platform. In a text, on one line:
// "<$plat><DEFAULT:Tap><Switch|PS5:Press><$end_plat> to begin".
class PlatformSpecificTermReplacement {
    ENGINE_RECORD(PlatformSpecificTermReplacement)

    static constexpr std::string_view OpenTag = "<$plat>", CloseTag = "<$end_plat>";

    struct PlatformSpecificTerm {
        ENGINE_RECORD(PlatformSpecificTerm)
        std::vector<engine::RuntimePlatform> platforms;
        std::string replacement;
    };
    std::string baseTerm;  // for all other platforms
    std::vector<PlatformSpecificTerm> replacementTerms;

    // What stands between the two tags, and back with them.
    static PlatformSpecificTermReplacement FromTextTag(std::string_view fullTextTag);
    std::string ToTextTag() const;
    const std::string& TermForPlatform(engine::RuntimePlatform platform) const;
};

struct PlatformSpecificTermReplacementTagParser {
    // The text in the current language, with the phrases of the platform that the game runs on.
    static std::string ParseForSubstitutions(const LocalizedString& text, bool forceUseBaseTerms);
};

}  // namespace Plotwright
