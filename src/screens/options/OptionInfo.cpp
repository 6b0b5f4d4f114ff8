/*
 * Builds the description of an option from one or two terms, taking the entry for the platform the
 * game runs on before the default one.
 */
#include "screens/options/OptionInfo.h"

#include "core/containers/SDictionaryType.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"

namespace Plotwright {

ENGINE_FIELDS(OptionInfo, defaultDescription, platformDescriptionOverrides)
ENGINE_FIELDS(OptionInfo::DescriptionInfo, line1TermReference, line2TermReference)

std::string OptionInfo::GetDescriptionText() const {
    const DescriptionInfo* description =
        platformDescriptionOverrides.TryGetValue(engine::Game::Current().options.platform);
    // An override replaces the default as a whole: if it has no second line, the default's second
    // line is not used either.
    if (!description) description = &defaultDescription;
    const TermsDatabase& terms = *TermsDatabase::Instance();
    std::string text = terms.GetString(description->line1TermReference);
    if (description->line2TermReference.termType != TermType::None)
        text += "\n" + terms.GetString(description->line2TermReference);
    return text;
}

}  // namespace Plotwright
