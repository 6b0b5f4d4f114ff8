/*
 * Gives the define symbol and the language list that belong to a build type, each from a switch of
 * its own. The two regional lists are read from the LocalizationManager at the time of the call,
 * so its instance has to be there by then.
 */
#include "services/localization/LanguageFilteredBuildType.h"

#include "services/localization/LocalizationManager.h"

namespace Plotwright {

using BuildType = LanguageFilteredBuildType;

// A new build type needs a case in both switches, or the default takes it without complaint.
std::string RegionSpecificBuildTypeExtensions::AssociatedScriptingDefineSymbol(BuildType type) {
    switch (type) {
        case BuildType::IndoEuropeanExclusive:
            return "INDO_EUROPEAN_LANGUAGE_EXCLUSIVE";
        case BuildType::EastAsianExclusive:
            return "EAST_ASIAN_LANGUAGE_EXCLUSIVE";
        case BuildType::EnglishOnly:
            return "ENGLISH_LANGUAGE_EXCLUSIVE";
        case BuildType::EnglishAndJapaneseOnly:
            return "ENGLISH_JAPANESE_LANGUAGE_EXCLUSIVE";
        default:
            return "";
    }
}

std::vector<ExtendedSystemLanguage> RegionSpecificBuildTypeExtensions::LanguageFilterSet(
    BuildType type) {
    using enum ExtendedSystemLanguage;
    switch (type) {
        case BuildType::IndoEuropeanExclusive:
            return LocalizationManager::Instance()->indoEuropeanLanguagesFilter;
        case BuildType::EastAsianExclusive:
            return LocalizationManager::Instance()->eastAsianLanguagesFilter;
        case BuildType::EnglishOnly:
            return {English};
        case BuildType::EnglishAndJapaneseOnly:
            return {English, Japanese};
        // AllLanguages comes here and gets an empty list, not one that names every language.
        default:
            return {};
    }
}

}  // namespace Plotwright
