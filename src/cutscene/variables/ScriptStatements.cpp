// What the game remembers, in play scripts; docs/play-scripts.md explains the word.

#include <stdexcept>

#include "cutscene/variables/GameVariableReference.h"
#include "engine/kernel/PlayScript.h"

namespace Plotwright {
namespace {

using engine::PlayScript;

// set Switches.firstLampBurns true
PlayScript::Progress Set(const PlayScript::Line& line) {
    std::string error;
    GameVariable* variable = GameVariableReference::FromName(line[1], error).gameVariable();
    if (!variable) throw std::runtime_error("there is no variable \"" + line[1] + "\"");
    if (variable->GetComparisonType() == ComparisonType::Number)
        variable->SetNumValue(line.Number(2), true);
    else if (variable->GetComparisonType() == ComparisonType::Bool)
        variable->SetBoolValue(line[2] == "true", true);
    else
        throw std::runtime_error(line[1] + " is neither a number nor true or false");
    return PlayScript::Progress::Done;
}

[[maybe_unused]] const bool added = PlayScript::AddStatement("set", Set);

}  // namespace
}  // namespace Plotwright
