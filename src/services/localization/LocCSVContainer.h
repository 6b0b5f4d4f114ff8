#pragma once

#include <map>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/settings/ExtendedSystemLanguage.h"
#include "engine/kernel/Event.h"

namespace engine {
class TextAsset;
}

namespace Plotwright {

// Texts by language and key, as the localization tables hold them; LocCSVParser reads and writes
// those. Nothing is ever removed, and everything keeps the order in which it came.
class LocCSVContainer {
public:
    struct CSVLocID {
        ExtendedSystemLanguage lang{};
        std::string locKey;
        bool operator==(const CSVLocID&) const = default;
    };
    // What happens to a key's translations when its English text is set again.
    enum class ExistingTranslationsUpdateMode {
        UnconditionalClear,
        ClearIfEnglishChanged,
        DontClear
    };

    explicit LocCSVContainer(
        ExistingTranslationsUpdateMode mode = ExistingTranslationsUpdateMode::DontClear)
        : m_existingTranslationsUpdateMode(mode) {}

    // --- Texts
    const std::vector<std::pair<CSVLocID, std::string>>& Data() const { return m_data; }
    // Null when the key isn't there in that language; empty when it was left untranslated.
    const std::string* Find(ExtendedSystemLanguage language, std::string_view key) const;
    bool ContainsKey(ExtendedSystemLanguage language, std::string_view key) const {
        return Find(language, key);
    }
    bool ContainsValue(std::string_view text) const;
    CSVLocID GetKeyForValue(std::string_view text) const;  // the first, or an empty one
    void Set(ExtendedSystemLanguage language, const std::string& key, std::string text);
    // Takes the text with every line break as a line feed.
    void Add(ExtendedSystemLanguage language, const std::string& key, std::string_view text);
    int langCount() const;  // of the languages that the game offers
    int stringIDsCount() const;

    // --- Notes for translators, by key; empty where there is none.
    void SetSpeakerContextForKey(const std::string& key, std::string context);
    void SetSceneContextForKey(const std::string& key, std::string context);
    std::string SpeakerContextForKey(const std::string& key) const;
    std::string SceneContextForKey(const std::string& key) const;
    bool ContainsSpeakerContexts() const { return !m_speakerContexts.empty(); }
    bool ContainsSceneContexts() const { return !m_sceneContexts.empty(); }

    // --- Taking over another table, whose texts win, empty ones too.
    bool AddContainer(const engine::TextAsset* table);  // false when it can't be read
    void AddContainer(const LocCSVContainer& other);
    // Only what is translated; gives the number of texts.
    int MergeAllTranslationsForKey(const LocCSVContainer& other, const std::string& key,
                                   bool includeEnglish);

    // --- Authoring
    // Notes that are absent stay as they are.
    void CreateEnglishEntry(const std::string& key, std::string_view text,
                            bool suppressConflictWarnings,
                            const std::string* speakerContext = nullptr,
                            const std::string* sceneContext = nullptr);
    bool ClearNonEnglishTranslationsForEntry(const std::string& key);  // false: there were none
    // With ClearIfEnglishChanged: clears the translations of all texts that changed so far.
    void ProcessEnglishChangedSet();
    void ClearAllTranslationsForLanguages(const std::vector<ExtendedSystemLanguage>& languages);
    void ClearAllTranslationsExceptFor(const std::vector<ExtendedSystemLanguage>& languages);
    engine::Event<const std::string&> OnUpdateEnglishEntryForKey;

private:
    static void ReportConflict(const std::string& key, const std::string& before,
                               const std::string& now, bool isCleared);
    // An id that needs no text of its own.
    struct View {
        ExtendedSystemLanguage lang;
        std::string_view locKey;
        View(ExtendedSystemLanguage lang, std::string_view locKey) : lang(lang), locKey(locKey) {}
        View(const CSVLocID& id) : lang(id.lang), locKey(id.locKey) {}
        bool operator==(const View&) const = default;
    };
    struct Hash {
        using is_transparent = void;
        size_t operator()(const View& id) const {
            return std::hash<std::string_view>()(id.locKey) * 64 + static_cast<size_t>(id.lang);
        }
    };
    struct Equal {
        using is_transparent = void;
        bool operator()(const View& a, const View& b) const { return a == b; }
    };

    std::vector<std::pair<CSVLocID, std::string>> m_data;
    std::unordered_map<CSVLocID, size_t, Hash, Equal> m_places;
    std::map<std::string, std::string> m_speakerContexts, m_sceneContexts;
    ExistingTranslationsUpdateMode m_existingTranslationsUpdateMode;
    std::map<std::string, std::string> m_englishChangedSet;  // what the text was, by key
};

}  // namespace Plotwright
