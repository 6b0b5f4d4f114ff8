/*
 * Keeps localized texts by language and key, merges tables and decides what becomes of
 * translations when their English source changes. The texts stand in m_data, and m_places gives
 * the index of each, so a new entry has to go through Set, which keeps the two in step.
 * CreateEnglishEntry clears translations at once, leaves them alone, or notes the change in
 * m_englishChangedSet; in that last case the clearing waits until ProcessEnglishChangedSet is
 * called.
 */
#include "services/localization/LocCSVContainer.h"

#include <algorithm>

#include "core/utilities/Text.h"
#include "engine/data/Text.h"
#include "engine/kernel/Log.h"
#include "services/localization/LocCSVParser.h"
#include "services/localization/LocalizationManager.h"

namespace Plotwright {
namespace {

using Language = ExtendedSystemLanguage;

std::vector<Language> TranslatedLanguages() {
    std::vector<Language> languages = LocalizationManager::Instance()->GetSupportedLanguagesESL();
    std::erase(languages, Language::English);
    return languages;
}

std::string FindNote(const std::map<std::string, std::string>& notes, const std::string& key) {
    auto found = notes.find(key);
    return found == notes.end() ? "" : found->second;
}

std::string Quoted(const std::string& text) { return "\"" + text + "\""; }

}  // namespace

// --- Texts

const std::string* LocCSVContainer::Find(Language language, std::string_view key) const {
    // The pointer leads into m_data, so it holds only until a new entry makes that vector grow.
    auto found = m_places.find(View(language, key));
    return found == m_places.end() ? nullptr : &m_data[found->second].second;
}

bool LocCSVContainer::ContainsValue(std::string_view text) const {
    return std::ranges::any_of(m_data, [text](auto& entry) { return entry.second == text; });
}

LocCSVContainer::CSVLocID LocCSVContainer::GetKeyForValue(std::string_view text) const {
    for (auto& [id, value] : m_data)
        if (value == text) return id;
    return {};
}

void LocCSVContainer::Set(Language language, const std::string& key, std::string text) {
    // m_data.size() is the index that a new entry is about to get: the third text is noted at 2,
    // then appended there. For a known id try_emplace leaves the index alone, and just the text is
    // replaced.
    auto [place, isNew] = m_places.try_emplace({language, key}, m_data.size());
    if (isNew)
        m_data.emplace_back(CSVLocID{language, key}, std::move(text));
    else
        m_data[place->second].second = std::move(text);
}

void LocCSVContainer::Add(Language language, const std::string& key, std::string_view text) {
    Set(language, key, UtilityFunctions::NormalizeLineEndings(text));
}

int LocCSVContainer::langCount() const {
    return LocalizationManager::Instance()->supportedLanguages.Count();
}

// Right when each key has an entry in every offered language: 12 entries in 4 languages make 3
// keys. The division rounds down.
int LocCSVContainer::stringIDsCount() const {
    int languages = langCount();
    return languages == 0 ? 0 : static_cast<int>(m_data.size()) / languages;
}

// --- Notes for translators

void LocCSVContainer::SetSpeakerContextForKey(const std::string& key, std::string context) {
    m_speakerContexts[key] = std::move(context);
}
void LocCSVContainer::SetSceneContextForKey(const std::string& key, std::string context) {
    m_sceneContexts[key] = std::move(context);
}
std::string LocCSVContainer::SpeakerContextForKey(const std::string& key) const {
    return FindNote(m_speakerContexts, key);
}
std::string LocCSVContainer::SceneContextForKey(const std::string& key) const {
    return FindNote(m_sceneContexts, key);
}

// --- Taking over another table

bool LocCSVContainer::AddContainer(const engine::TextAsset* table) {
    const auto read = table ? LocCSVParser::ToContainer(*table) : nullptr;
    if (read) AddContainer(*read);
    return read != nullptr;
}

void LocCSVContainer::AddContainer(const LocCSVContainer& other) {
    for (auto& [id, text] : other.m_data) Add(id.lang, id.locKey, text);
    // Unlike texts, empty notes don't overwrite: the parser stores one for each blank context
    // cell, and those would wipe out the notes known here.
    for (auto& [key, note] : other.m_speakerContexts)
        if (!note.empty()) m_speakerContexts[key] = note;
    for (auto& [key, note] : other.m_sceneContexts)
        if (!note.empty()) m_sceneContexts[key] = note;
}

int LocCSVContainer::MergeAllTranslationsForKey(const LocCSVContainer& other,
                                                const std::string& key, bool includeEnglish) {
    int count = 0;
    for (Language language : LocalizationManager::Instance()->GetSupportedLanguagesESL()) {
        const std::string* text = other.Find(language, key);
        // A missing or blank text is passed over, so it neither overwrites the one here nor
        // counts.
        if (!text || text->empty() || (language == Language::English && !includeEnglish)) continue;
        Set(language, key, *text);
        ++count;
    }
    return count;
}

// --- Authoring

void LocCSVContainer::CreateEnglishEntry(const std::string& key, std::string_view text,
                                         bool suppressConflictWarnings,
                                         const std::string* speakerContext,
                                         const std::string* sceneContext) {
    // Raised before anything is stored, so a listener that looks up the key still finds the old
    // text. It's raised even when the text turns out to be the same.
    OnUpdateEnglishEntryForKey.Raise(key);
    if (speakerContext) SetSpeakerContextForKey(key, *speakerContext);
    if (sceneContext) SetSceneContextForKey(key, *sceneContext);
    const std::string* known = Find(Language::English, key);
    if (!known) return Add(Language::English, key, text);
    // A copy is needed, since Set is about to overwrite the string that the pointer leads to. Line
    // endings are made uniform before the comparison, so CRLF in place of a stored LF doesn't
    // count as a change.
    std::string before = *known, now = UtilityFunctions::NormalizeLineEndings(text);
    Set(Language::English, key, now);
    bool isChanged = now != before;

    if (m_existingTranslationsUpdateMode == ExistingTranslationsUpdateMode::ClearIfEnglishChanged) {
        if (!isChanged) return;
        // Only the text before the first change is kept. "Hi" to "Hello" notes "Hi", on to "Hey"
        // leaves that, and back to "Hi" drops the key, so its translations survive.
        auto [first, isNew] = m_englishChangedSet.try_emplace(key, before);
        if (!isNew && first->second == now) m_englishChangedSet.erase(first);  // it went back
        return;
    }
    // With UnconditionalClear even an unchanged English text empties the translations; with
    // DontClear the clearing isn't reached.
    bool isCleared =
        m_existingTranslationsUpdateMode == ExistingTranslationsUpdateMode::UnconditionalClear &&
        ClearNonEnglishTranslationsForEntry(key);
    if (!suppressConflictWarnings && (isChanged || isCleared))
        ReportConflict(key, before, now, isCleared);
}

void LocCSVContainer::ReportConflict(const std::string& key, const std::string& before,
                                     const std::string& now, bool isCleared) {
    std::string message = "LocCSVContainer.CreateEnglishEntry (Key: " + Quoted(key) + "):";
    if (now == before)
        message +=
            " Non-English translations have been cleared out for the following English string.\n" +
            now;
    else
        message += std::string(
                       " Conflict between existing English string and updated English "
                       "string. Non-English translations ") +
                   (isCleared ? "have been cleared out" : "may be out of date") +
                   " for this entry.\nNew: " + Quoted(now) + "\nOld:  " + Quoted(before) +
                   "\nNew Length: " + std::to_string(engine::CountUnits(now)) +
                   "; Old Length: " + std::to_string(engine::CountUnits(before));
    engine::LogWarning(message);
}

bool LocCSVContainer::ClearNonEnglishTranslationsForEntry(const std::string& key) {
    bool isCleared = false;
    // Only the offered languages are gone through; texts in others stay.
    for (Language language : TranslatedLanguages()) {
        const std::string* text = Find(language, key);
        if (!text || text->empty()) continue;
        Set(language, key, "");
        isCleared = true;
    }
    return isCleared;
}

void LocCSVContainer::ProcessEnglishChangedSet() {
    // The set is emptied before the loop, so a second call finds nothing unless English texts
    // changed in between.
    for (auto& [key, before] : std::exchange(m_englishChangedSet, {})) {
        engine::LogWarning("LocCSVContainer (Key: " + Quoted(key) +
                           "):\nChange in the English value of entry detected! Non-English "
                           "translations have been cleared out for this entry.");
        engine::LogWarning("Old English value: " + Quoted(before));
        // Find can't give null here: a key is noted only once it has an English text, and entries
        // aren't removed.
        engine::LogWarning("New English value: " + Quoted(*Find(Language::English, key)));
        // The old translations have to be logged before the clearing, which overwrites them.
        for (Language language : TranslatedLanguages())
            if (const std::string* text = Find(language, key); text && !text->empty())
                engine::LogWarning("Old " + engine::EnumName(language) +
                                   " value: " + Quoted(*text));
        ClearNonEnglishTranslationsForEntry(key);
    }
}

void LocCSVContainer::ClearAllTranslationsForLanguages(const std::vector<Language>& languages) {
    // Texts are emptied, not erased, since erasing would shift the indices that m_places holds.
    for (auto& [id, text] : m_data)
        if (std::ranges::count(languages, id.lang)) text.clear();
}

void LocCSVContainer::ClearAllTranslationsExceptFor(const std::vector<Language>& languages) {
    // English counts like any other language here and keeps its texts only when it's listed.
    for (auto& [id, text] : m_data)
        if (!std::ranges::count(languages, id.lang)) text.clear();
}

}  // namespace Plotwright
