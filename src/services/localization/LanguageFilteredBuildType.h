#pragma once

#include <string>
#include <vector>

#include "core/settings/ExtendedSystemLanguage.h"

namespace Plotwright {

// The part of the world that a build of the game is made for.
enum class LanguageFilteredBuildType {
    AllLanguages,
    IndoEuropeanExclusive,
    EastAsianExclusive,
    EnglishOnly,
    EnglishAndJapaneseOnly
};
ENUM_NAMES(LanguageFilteredBuildType, AllLanguages, IndoEuropeanExclusive, EastAsianExclusive,
           EnglishOnly, EnglishAndJapaneseOnly)

// What a build needs to know of its part of the world.
struct RegionSpecificBuildTypeExtensions {
    static std::string AssociatedScriptingDefineSymbol(LanguageFilteredBuildType type);
    static std::vector<ExtendedSystemLanguage> LanguageFilterSet(LanguageFilteredBuildType type);
};

}  // namespace Plotwright
