#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/containers/SDictionary.h"
#include "core/settings/ExtendedSystemLanguage.h"
#include "engine/data/Describe.h"

namespace Plotwright {

// The grammatical gender of someone in the texts about them. A text that depends on it has a tag
// with a variant for each: "draws <$gend><his><her><its> sword".
class LocGender {
    ENGINE_RECORD(LocGender)

    enum class Gender { He, She, It };
    MEMBER_ENUM_NAMES(Gender, He, She, It)
    using Language = ExtendedSystemLanguage;

    static constexpr std::string_view GENDER_TAG = "<$gend>";

    explicit LocGender(Gender gender = Gender::He,
                       const std::vector<std::pair<Language, Gender>>& genderOverrides = {});

    Gender defaultGender;
    SDictionary<Language, Gender> languageOverrideGenders;  // where a language has it otherwise

    Gender GetCurGender() const;  // in the current language
    Gender GetGender(Language language) const;

    // Picks each tag's variant. A tag that isn't whole is an error, and the text stays as it is
    // from there on.
    static std::string ParseStringForGenderTags(const std::string& text, Gender gender);
};

}  // namespace Plotwright
