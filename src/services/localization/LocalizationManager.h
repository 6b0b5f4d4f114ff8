#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/containers/SDictionary.h"
#include "core/managers/GameManagementBehaviour.h"
#include "core/settings/ExtendedSystemLanguage.h"
#include "engine/input/InputAction.h"
#include "engine/kernel/Event.h"
#include "services/localization/LocCSVContainer.h"
#include "services/localization/LocalizationTextAssetCollection.h"

namespace Plotwright {

// Knows the current language, the languages that the game offers, and their texts.
class LocalizationManager : public GameManagementBehaviour<LocalizationManager> {
    ENGINE_CLASS(LocalizationManager, engine::Component)

public:
    using Language = ExtendedSystemLanguage;

    // What shows where a translation is missing: a note, the text's key, or nothing.
    enum class MissingTranslationsDisplayMode { MissingText, LocID, EmptyString };
    MEMBER_ENUM_NAMES(MissingTranslationsDisplayMode, MissingText, LocID, EmptyString)

    bool localizationEnabled = false;  // otherwise texts show as they are authored
    MissingTranslationsDisplayMode missingTranslationsDisplayMode{};

    // --- Languages
    struct LanguageData {
        ENGINE_RECORD(LanguageData)
        std::string displayName;  // "Français"
        std::string cultureInfoString;
    };
    SDictionary<Language, LanguageData> supportedLanguages =
        SDictionary<Language, LanguageData>::OfEnum({}, InspectorKeyMode::ReadOnly);
    // What a player gets whose own language the game doesn't offer.
    SDictionary<Language, Language> fallbackLanguages;
    // What builds for a part of the world offer.
    std::vector<Language> eastAsianLanguagesFilter = {
        Language::English, Language::Japanese,          Language::Korean,
        Language::Chinese, Language::ChineseSimplified, Language::ChineseTraditional};
    std::vector<Language> indoEuropeanLanguagesFilter = {
        Language::English, Language::Spanish, Language::SpanishLatinAmerica, Language::French,
        Language::German,  Language::Italian, Language::Portuguese,          Language::Russian};

    Language curLanguage = Language::English;
    void SetCurrentLanguage(Language language);

    Language GetDefaultSupportedSystemLanguage() const;  // for a new player
    Language GetSupportedLanguage(
        Language language) const;  // the language itself, or else its fallback
    // English, and no success, when the language has none.
    Language GetFallbackLanguage(Language language, bool& success,
                                 int& indexOfFallbackLanguage) const;
    std::vector<Language> GetSupportedLanguagesESL() const { return supportedLanguages.Keys(); }
    std::vector<std::string> GetSupportedLanguageDisplayNames() const;
    int GetIndexofSupportedLanguage(Language language) const {
        return supportedLanguages.IndexOf(language);
    }
    std::string GetCurrentCultureInfoString() const;
    // The name of the locale that writes numbers and dates in the current language: "fr-FR".
    std::string GetCurrentCultureInfo() const;

    // --- Texts
    std::vector<engine::Ref<LocalizationTextAssetCollection>> locCollections;  // later ones win
    std::unique_ptr<LocCSVContainer> locCSV;                                   // all of them
    // None, with an error, when the table hasn't that text.
    static std::optional<std::string> GetLocalizedString(const std::string& id);
    static std::optional<std::string> GetStringByLanguage(const std::string& id, Language language);

    // Reads all tables again. The texts of one that can't be read stay as they were.
    void RefreshLocalizationImport();
    // Read the tables from their files instead of those built in, and again at the press of a
    // button, so that translators see their work.
    bool useStreamingAssets = false;
    engine::Ref<engine::InputAction> reloadFromStreamingAssetsInputAction;

    // --- Whoever shows a text draws it again now.
    engine::Event<> RefreshAction;
    void OnRefresh();
    int refreshCounter = 0;  // another number each time, and never 0 again

    // --- Tables are made by tools/update-texts: these two only say so.
    LocCSVContainer* InitializeCSV(const engine::TextAsset* existingTextAsset,
                                   LocCSVContainer::ExistingTranslationsUpdateMode mode);
    void GenerateCSV();

private:
    void OnAwake() override { RefreshLocalizationImport(); }
    void FrameStep() override;
};

}  // namespace Plotwright
