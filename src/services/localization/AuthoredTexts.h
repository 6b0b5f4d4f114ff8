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

    // Whoever reads a text from a file tells it here.
    static void Note(const LocalizedString& text, const engine::Json& from);

private:
    void Add(const LocalizedString& text, const engine::Json& from);

    std::vector<LocalizedString> m_texts;
    // By key: which text, and where it stands.
    std::map<std::string, std::pair<size_t, std::string>> m_known;
};

// Carries new and changed texts into the game's localization table; the translations of those that
// changed are cleared. Begins in a game without a scene. False when something is wrong, and the
// table is then as it was.
bool UpdateLocalizationTable();

}  // namespace Plotwright
