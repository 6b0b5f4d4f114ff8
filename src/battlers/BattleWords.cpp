/*
 * Fetches battle texts from the TermsDatabase, either messages with up to three inserted terms or
 * fixed words by number.
 */
#include "battlers/BattleWords.h"

namespace BattleSystem {

std::string BattleMessage(TermsDatabase::MessageTerm term, const std::string& first,
                          const std::string& second, const std::string& third) {
    return TermsDatabase::Instance()->GetString(
        {TermType::Message, static_cast<int>(term)},
        {TermReference(first), TermReference(second), TermReference(third)});
}

std::string Text(BattleWord word) {
    // The enum's value is the id, so a word put in between would shift all later ones.
    return TermsDatabase::Instance()->GetString({TermType::Custom, static_cast<int>(word)});
}

}  // namespace BattleSystem
