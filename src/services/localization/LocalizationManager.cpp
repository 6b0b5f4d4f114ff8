/*
 * Keeps the current language and the loaded texts, and tells listeners when either changes. An
 * import fills locCSV from the collections, and lookups read it by language and key. Both a new
 * language and a new import end in OnRefresh, which moves refreshCounter on, the number that a
 * LocalizedString compares with its own, and then raises the event. The device's language is
 * turned into one for the game through the fallbacks.
 */
#include "services/localization/LocalizationManager.h"

#include <unicode/uloc.h>

#include "core/containers/SDictionaryType.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

using Language = ExtendedSystemLanguage;

ENGINE_FIELDS(LocalizationManager::LanguageData, displayName, cultureInfoString)
ENGINE_FIELDS(LocalizationManager, localizationEnabled, missingTranslationsDisplayMode,
              useStreamingAssets, reloadFromStreamingAssetsInputAction, supportedLanguages,
              fallbackLanguages, eastAsianLanguagesFilter, indoEuropeanLanguagesFilter,
              locCollections)

namespace {

// The device's language: the one that the game was given, by its name or as "fr_FR", or else the
// environment's.
Language SystemLanguage() {
    std::string given = engine::Game::Current().options.language;
    if (auto named = engine::EnumFromName<Language>(given)) return *named;
    if (given.empty()) given = uloc_getDefault();
    given = given.substr(0, given.find('.'));  // "fr_FR.UTF-8"
    UErrorCode error = U_ZERO_ERROR;
    char locale[ULOC_FULLNAME_CAPACITY], script[ULOC_SCRIPT_CAPACITY] = "";
    UChar english[ULOC_FULLNAME_CAPACITY];
    // Likely subtags bring in the script, which "zh_TW" leaves out: it becomes "zh_Hant_TW", so
    // that traditional Chinese can be told apart below. ICU functions do nothing once error holds
    // a failure, so one check after the last call is enough.
    uloc_addLikelySubtags(given.c_str(), locale, sizeof locale, &error);
    uloc_getScript(locale, script, sizeof script, &error);
    int length = uloc_getDisplayLanguage(locale, "en", english, std::size(english), &error);
    if (U_FAILURE(error)) return Language::Unknown;
    // Each UTF-16 unit is narrowed to one char, which is right only for ASCII letters.
    std::string name(english, english + length);
    name = name.substr(0, name.find(' '));  // "Norwegian Bokmål"
    if (name == "Chinese" && script == std::string("Hant")) return Language::ChineseTraditional;
    return engine::EnumFromName<Language>(name).value_or(Language::Unknown);
}

}  // namespace

// --- Languages

void LocalizationManager::SetCurrentLanguage(Language language) {
    if (language == curLanguage) return;
    curLanguage = language;
    OnRefresh();
}

void LocalizationManager::OnRefresh() {
    // Wraps to 1 before the int can overflow. 0 is left out because a LocalizedString that was
    // never refreshed has it.
    constexpr int last = 2147483645;
    refreshCounter = refreshCounter == last ? 1 : refreshCounter + 1;
    // The counter has to change first, so that listeners who read a text now get it looked up
    // again.
    RefreshAction.Raise();
}

Language LocalizationManager::GetDefaultSupportedSystemLanguage() const {
    const Language language = SystemLanguage();
    // Chinese without the traditional script counts as simplified: "zh_CN" comes as Chinese and is
    // looked for as ChineseSimplified.
    return GetSupportedLanguage(language == Language::Chinese ? Language::ChineseSimplified
                                                              : language);
}

Language LocalizationManager::GetSupportedLanguage(Language language) const {
    if (supportedLanguages.ContainsKey(language)) return language;
    bool success;
    int index;
    return GetFallbackLanguage(language, success, index);
}

Language LocalizationManager::GetFallbackLanguage(Language language, bool& success,
                                                  int& indexOfFallbackLanguage) const {
    const Language* fallback = fallbackLanguages.TryGetValue(language);
    // Tells whether an entry was found, not whether the result is among the supported languages.
    success = fallback;
    Language result = fallback ? *fallback : Language::English;
    indexOfFallbackLanguage = GetIndexofSupportedLanguage(result);
    return result;
}

std::vector<std::string> LocalizationManager::GetSupportedLanguageDisplayNames() const {
    std::vector<std::string> names;
    for (const LanguageData& data : supportedLanguages.Values()) names.push_back(data.displayName);
    return names;
}

std::string LocalizationManager::GetCurrentCultureInfoString() const {
    return supportedLanguages[curLanguage].cultureInfoString;
}

std::string LocalizationManager::GetCurrentCultureInfo() const {
    constexpr std::pair<std::string_view, const char*> cultures[] = {
        {"zh-cn", "zh-CN"}, {"zh-tw", "zh-TW"}, {"fr-fr", "fr-FR"},  {"ko", "ko-KR"},
        {"pt-br", "pt-BR"}, {"pyc", "ru-RU"},   {"spa-m9", "es-MX"}, {"ja", "ja-JP"},
        {"it-it", "it-IT"}, {"de-de", "de-DE"}, {"en-us", "en-US"},  {"spa", "es-ES"}};
    std::string token = GetCurrentCultureInfoString();
    // Whole tokens are compared, case included, so "spa-m9" gives "es-MX" and isn't taken for
    // "spa". A token that isn't listed gives "en-US".
    for (auto& [known, culture] : cultures)
        if (known == token) return culture;
    return "en-US";
}

// --- Texts

std::optional<std::string> LocalizationManager::GetLocalizedString(const std::string& id) {
    return GetStringByLanguage(id, Instance()->curLanguage);
}

std::optional<std::string> LocalizationManager::GetStringByLanguage(const std::string& id,
                                                                    Language language) {
    const LocCSVContainer* texts = Instance()->locCSV.get();
    if (!texts) {
        engine::LogError("No CSV container found.\nThe tables haven't been read");
        return {};
    }
    // No other language is tried here; LocalizedString::Refresh decides what shows instead.
    if (const std::string* text = texts->Find(language, id)) return *text;
    engine::LogError("CSVContainer key not found: " + id + ", " + engine::EnumName(language) +
                     "\nNo table has it in that language; tools/update-texts brings new texts "
                     "there");
    return {};
}

void LocalizationManager::RefreshLocalizationImport() {
    auto before = std::exchange(locCSV, std::make_unique<LocCSVContainer>());
    // The &= below doesn't stop at the first failure, so the remaining tables are still read.
    bool isWhole = true;
    for (LocalizationTextAssetCollection* collection : locCollections)
        for (int i = 0; collection && i < static_cast<int>(collection->locTextAssets.size()); ++i)
            isWhole &= locCSV->AddContainer(collection->GetTextAsset(i, useStreamingAssets));
    // The new texts are added to the old ones, so that those of an unread table keep their former
    // wording. On the first import there is nothing to go back to, and what could be read stays.
    if (!isWhole && before) {
        before->AddContainer(*locCSV);
        locCSV = std::move(before);
    }
    OnRefresh();
}

void LocalizationManager::FrameStep() {
    const engine::InputAction* reload = reloadFromStreamingAssetsInputAction;
    if (useStreamingAssets && reload && reload->WasPressedThisFrame()) RefreshLocalizationImport();
}

LocCSVContainer* LocalizationManager::InitializeCSV(
    const engine::TextAsset*, LocCSVContainer::ExistingTranslationsUpdateMode) {
    engine::LogError("Attempted to initialize a CSV from a build.");
    // locCSV stays as it was, which is why IDArray checks it again after its call.
    return nullptr;
}

void LocalizationManager::GenerateCSV() {
    engine::LogError("Attempted to generate a CSV from a build.");
}

}  // namespace Plotwright
