#pragma once

#include <map>
#include <string>
#include <vector>

#include "services/localization/LocalizedString.h"

namespace Plotwright {

// Collects the localized texts of all authored files. What is loaded already isn't read again, so
// it begins before the first scene does.
class AuthoredTexts {
public:
    AuthoredTexts();
    ~AuthoredTexts();
    AuthoredTexts(const AuthoredTexts&) = delete;
    AuthoredTexts& operator=(const AuthoredTexts&) = delete;

    // Reads every scene, template and record. A text without a key, or with that of another text,
    // is an error.
    void ReadAll();
    const std::vector<LocalizedString>& texts() const { return m_texts; }  // one for each key
    const std::string& PlaceOf(const std::string& key) const { return m_known.at(key).place; }
    // Whether somebody says it in the message window, which knows more tags than a label.
    bool IsSaid(const std::string& key) const { return m_known.at(key).isSaid; }

    // Whoever reads a text from a file tells it here.
    static void Note(const LocalizedString& text, const engine::Json& from);
    static void NoteSaid(const LocalizedString& text);

private:
    void Add(const LocalizedString& text, const engine::Json& from);

    struct Known {
        size_t index;  // among the texts
        std::string place;
        bool isSaid = false;
    };
    std::vector<LocalizedString> m_texts;
    std::map<std::string, Known> m_known;  // by key
};

// Carries new and changed texts into the game's localization table; the translations of those that
// changed are cleared. Begins in a game without a scene. False when something is wrong, and the
// table is then as it was.
bool UpdateLocalizationTable();

}  // namespace Plotwright
