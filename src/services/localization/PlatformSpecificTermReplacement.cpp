/*
 * Replaces tagged phrases in a text by the wording for the platform that the game runs on.
 * ParseForSubstitutions finds the tags from left to right, FromTextTag reads the parts inside one,
 * and TermForPlatform picks the phrase. ToTextTag goes the other way and writes the phrases as a
 * tag.
 */
#include "services/localization/PlatformSpecificTermReplacement.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "services/localization/LocalizedString.h"

namespace Plotwright {

using engine::RuntimePlatform;
using Replacement = PlatformSpecificTermReplacement;

ENGINE_FIELDS(Replacement, baseTerm, replacementTerms)
ENGINE_FIELDS(Replacement::PlatformSpecificTerm, platforms, replacement)

namespace {

constexpr std::string_view defaultName = "DEFAULT";

// "Switch|PS5" as the platforms; what names none is passed over.
std::vector<RuntimePlatform> ReadPlatforms(std::string_view names) {
    std::vector<RuntimePlatform> platforms;
    // With <= an empty name at the end still gets its turn, and end + 1 then passes the size and
    // ends the loop. "Switch|PS5" is read from 0 to 6 and from 7 to 10.
    for (size_t begin = 0; begin <= names.size();) {
        size_t end = std::min(names.find('|', begin), names.size());
        if (auto named = engine::EnumFromName<RuntimePlatform>(names.substr(begin, end - begin)))
            platforms.push_back(*named);
        begin = end + 1;
    }
    return platforms;
}

}  // namespace

Replacement Replacement::FromTextTag(std::string_view fullTextTag) {
    Replacement read;
    bool hasBaseTerm = false;
    // Each part is "<names:phrase>".
    for (size_t at = 0; (at = fullTextTag.find('<', at)) != fullTextTag.npos;) {
        // The first colon parts the names from the phrase, so "DEFAULT:Ratio 1:2" keeps "Ratio
        // 1:2". Without a colon, or a ">" after it, reading stops and the parts so far are kept.
        size_t colon = fullTextTag.find(':', ++at);
        size_t end = fullTextTag.find('>', std::min(colon, fullTextTag.size()));
        if (end == fullTextTag.npos) break;
        std::string_view names = fullTextTag.substr(at, colon - at);
        std::string phrase(fullTextTag.substr(colon + 1, end - colon - 1));
        // Only the first DEFAULT part counts, and names that merely begin with that word are
        // dropped with their phrase.
        if (!names.starts_with(defaultName))
            read.replacementTerms.push_back({ReadPlatforms(names), std::move(phrase)});
        else if (names == defaultName && !std::exchange(hasBaseTerm, true))
            read.baseTerm = std::move(phrase);
        at = end + 1;
    }
    return read;
}

std::string Replacement::ToTextTag() const {
    std::string tag = std::string(OpenTag) + "<DEFAULT:" + baseTerm + ">";
    for (const PlatformSpecificTerm& term : replacementTerms) {
        std::string names;
        for (RuntimePlatform platform : term.platforms)
            names += (names.empty() ? "" : "|") + engine::EnumName(platform);
        tag += "<" + names + ":" + term.replacement + ">";
    }
    return tag.append(CloseTag);
}

// The first term that lists the platform wins. The reference points into this object, which has to
// outlive it.
const std::string& Replacement::TermForPlatform(RuntimePlatform platform) const {
    for (const PlatformSpecificTerm& term : replacementTerms)
        if (std::ranges::count(term.platforms, platform)) return term.replacement;
    return baseTerm;
}

std::string PlatformSpecificTermReplacementTagParser::ParseForSubstitutions(
    const LocalizedString& text, bool forceUseBaseTerms) {
    std::string current = text;
    for (size_t open = 0; (open = current.find(Replacement::OpenTag, open)) != current.npos;) {
        size_t body = open + Replacement::OpenTag.size();
        size_t close = current.find(Replacement::CloseTag, body);
        // No later opening can have a closing tag either, so the rest stays as it is.
        if (close == current.npos) break;
        std::string tag = current.substr(body, close - body);
        if (size_t lineBreak = tag.find('\n'); lineBreak != tag.npos) {
            open = body + lineBreak;  // a tag has to end on its line
            continue;
        }
        Replacement replacement = Replacement::FromTextTag(tag);
        const std::string& phrase =
            forceUseBaseTerms
                ? replacement.baseTerm
                : replacement.TermForPlatform(engine::Game::Current().options.platform);
        current.replace(open, close + Replacement::CloseTag.size() - open, phrase);
        // Goes on behind the phrase, so that what was put in isn't searched again. On PS5 the
        // example in the header becomes "Press to begin", and the search continues at 5.
        open += phrase.size();
    }
    return current;
}

}  // namespace Plotwright
