/*
 * Turns an authored text and its key into what players see. Reads go through value(), which looks
 * the key up only when the manager's refreshCounter differs from the text's own. Refresh does the
 * lookup and chooses a placeholder where a translation is lacking. Texts come from files through
 * ReadFrom, and IDArray gives a whole list new keys.
 */
#include "services/localization/LocalizedString.h"

#include "core/utilities/FromText.h"
#include "core/utilities/TextForm.h"
#include "engine/data/Fields.h"
#include "services/localization/AuthoredTexts.h"
#include "services/localization/LocalizationManager.h"

namespace Plotwright {

ENGINE_FIELDS(LocalizedString, p_string, p_stringID, p_speakerContext, p_sceneContext)

namespace {

using DisplayMode = LocalizationManager::MissingTranslationsDisplayMode;

// What the game shows in place of a text that isn't there.
std::string Placeholder(const char* note, const std::string& id) {
    switch (LocalizationManager::Instance()->missingTranslationsDisplayMode) {
        case DisplayMode::MissingText:
            return note;
        case DisplayMode::LocID:
            return id.empty() ? note : "[" + id + "]";
        default:
            return "";
    }
}

}  // namespace

std::string LocalizedString::value() const {
    if (p_lockRefresh || !LocalizationManager::HasInstance()) return p_string;
    const LocalizationManager& manager = *LocalizationManager::Instance();
    if (!manager.localizationEnabled || p_refreshCounter == manager.refreshCounter) return p_string;
    // Being const, it refreshes a copy, so each read looks the text up again until Refresh is
    // called on the text itself.
    LocalizedString current = *this;
    current.Refresh();
    return current.p_string;
}

void LocalizedString::Refresh() {
    // Set before anything else, so that every way out counts as refreshed.
    p_refreshCounter = LocalizationManager::Instance()->refreshCounter;
    if (!hasId()) {
        if (hasValue()) p_string = Placeholder(UNDEFINED_ID, "");
        return;
    }
    std::optional<std::string> text = LocalizationManager::GetLocalizedString(p_stringID);
    auto english =
        LocalizationManager::GetStringByLanguage(p_stringID, ExtendedSystemLanguage::English);
    p_string = text.value_or("");
    // Where English has no words either, emptiness is no gap. If English has "Come in!" and the
    // current language only blanks, the note is EMPTY, and without an entry it is MISSING; in the
    // LocID mode both show as "[inn.welcome]".
    bool isMeantToBeEmpty = !english || Trim(*english).empty();
    if (isMeantToBeEmpty || !Trim(p_string).empty()) return;
    p_string = Placeholder(text ? EMPTY : MISSING, p_stringID);
}

void LocalizedString::ReadFrom(const engine::Json& from, engine::References& references) {
    if (from.IsText() && from.Text().empty()) return;  // none
    if (!from.IsList() && !from.IsObject())
        return from.ReportExpected("a text with its key, as [\"Come in!\", \"inn.welcome\"]");
    ClassInfo().ReadFields(from, this, references);
    AuthoredTexts::Note(*this, from);
}

std::vector<std::string> ToStringArray(const std::vector<LocalizedString>& texts) {
    // Each element is converted through value(), so it is looked up if it is out of date.
    return {texts.begin(), texts.end()};
}

std::vector<LocalizedString> IDArray(const std::vector<LocalizedString>& texts,
                                     const std::string& idName, bool generateCSV) {
    LocalizationManager* manager = generateCSV ? LocalizationManager::Instance() : nullptr;
    if (manager && !manager->locCSV)
        manager->InitializeCSV(nullptr, LocCSVContainer::ExistingTranslationsUpdateMode::DontClear);
    std::vector<LocalizedString> named;
    for (const LocalizedString& text : texts) {
        std::string id = idName + "_" + std::to_string(named.size());
        // The text is taken as it reads now. The notes on speaker and scene and p_lockRefresh
        // don't come along.
        named.emplace_back(text.value(), id);
        if (manager && manager->locCSV)
            manager->locCSV->CreateEnglishEntry(id, named.back().p_string, false);
    }
    return named;
}

}  // namespace Plotwright
