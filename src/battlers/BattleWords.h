#pragma once

#include <string>

#include "database/text/TermsDatabase.h"

namespace BattleSystem {

using namespace Plotwright;

// A message about a battle in the current language, with its %1, %2 and %3.
std::string BattleMessage(TermsDatabase::MessageTerm term, const std::string& first = "",
                          const std::string& second = "", const std::string& third = "");

// What shows over someone's head. The values are the texts' ids among the custom strings.
enum class BattleWord { Miss = 1, Evade, Weakpoint, Immune, Absorbed, Resistant };
std::string Text(BattleWord word);

}  // namespace BattleSystem
