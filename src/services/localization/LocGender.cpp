/*
 * Chooses the form of a text that fits someone's grammatical gender. The gender comes from a
 * default that single languages can override, and the parser takes it as an argument and rewrites
 * the text tag by tag. The two halves share no state, so a caller passes the result of one to the
 * other.
 */
#include "services/localization/LocGender.h"

#include "core/containers/SDictionaryType.h"
#include "engine/data/Fields.h"
#include "engine/data/Text.h"
#include "engine/kernel/Log.h"
#include "services/localization/LocalizationManager.h"

namespace Plotwright {

ENGINE_FIELDS(LocGender, defaultGender, languageOverrideGenders)

LocGender::LocGender(Gender gender, const std::vector<std::pair<Language, Gender>>& genderOverrides)
    : defaultGender(gender) {
    for (auto& [language, override] : genderOverrides)
        languageOverrideGenders.Add(language, override);
}

LocGender::Gender LocGender::GetCurGender() const {
    return GetGender(LocalizationManager::Instance()->curLanguage);
}

LocGender::Gender LocGender::GetGender(Language language) const {
    const Gender* override = languageOverrideGenders.TryGetValue(language);
    return override ? *override : defaultGender;
}

std::string LocGender::ParseStringForGenderTags(const std::string& text, Gender gender) {
    constexpr int mostTags = 1001;  // a variant may hold a tag again
    std::string current = text;
    auto fail = [&](const std::string& problem) {
        engine::LogError("ParseStringForGenderTags: " + problem + "inputString:\n" + text +
                         "\nReturning current result:\n" + current);
        return current;
    };
    // Each round resolves the first tag left and then searches from the start again. With She,
    // "draws <$gend><his><her><its> sword" has its tag at 6 and its variants at 13, 18 and 23, so
    // the 22 characters from 6 on become "her".
    for (int i = 0; i < mostTags; ++i) {
        size_t begin = current.find(GENDER_TAG);
        if (begin == current.npos) break;
        size_t at = begin + GENDER_TAG.size();
        std::string chosen;
        // All three entries have to be there, whichever is chosen, since the end of the last one
        // marks how much is replaced.
        for (int variant = 0; variant < 3; ++variant) {
            std::string index = std::to_string(variant);
            if (at >= current.size() || current[at] != '<')
                return fail(
                    "Found a gender tag, but expected an entry in the form of <[string]> for "
                    "gender index " +
                    index + " at char index " +
                    std::to_string(engine::CountUnits(current.substr(0, at))) + "; ");
            size_t end = current.find('>', at);
            if (end == current.npos)
                return fail("Gender tag entry at gender index " + index +
                            " missing a terminating '>' char. ");
            if (variant == static_cast<int>(gender)) chosen = current.substr(at + 1, end - at - 1);
            at = end + 1;
        }
        current.replace(begin, at - begin, chosen);
    }
    return current;
}

}  // namespace Plotwright
