// What the game remembers, in play scripts; docs/play-scripts.md explains the words.

#include <stdexcept>

#include "cutscene/variables/ConditionalData.h"
#include "cutscene/variables/GameVariableReference.h"
#include "engine/data/Fields.h"
#include "engine/data/Json.h"
#include "engine/kernel/PlayScript.h"

namespace Plotwright {
namespace {

using engine::PlayScript;

// set Switches.firstLampBurns true
PlayScript::Progress Set(const PlayScript::Line& line) {
    // The reason that FromName puts here isn't passed on; a missing variable is answered with the
    // script's own message below.
    std::string error;
    GameVariable* variable = GameVariableReference::FromName(line[1], error).gameVariable();
    if (!variable) throw std::runtime_error("there is no variable \"" + line[1] + "\"");
    // The variable's type decides how the third word is read: as a number, or by comparison with
    // "true". Other types end in an exception.
    if (variable->GetComparisonType() == ComparisonType::Number)
        variable->SetNumValue(line.Number(2), true);
    else if (variable->GetComparisonType() == ComparisonType::Bool)
        variable->SetBoolValue(line[2] == "true", true);
    else
        throw std::runtime_error(line[1] + " is neither a number nor true or false");
    return PlayScript::Progress::Done;
}

// check "[Global.gold] == 33 && [ActorIsInParty(Rush)]"
PlayScript::Progress Check(const PlayScript::Line& line) {
    // The quotes turn the condition into a JSON text, so that the reader for conditions in data
    // files can take it from there.
    const engine::JsonDocument document('"' + line[1] + '"', "Play script");
    engine::References references;
    ConditionalData condition;
    ConditionalData::ClassInfo().Read(document.root(), &condition, references);
    // A condition that couldn't be read, or that came out with no elements, has to fail; otherwise
    // a check that tests nothing might pass. Evaluate isn't called then.
    const bool isRead = !document.HasMistakes() && !condition.elements.empty();
    if (!isRead || !condition.Evaluate({})) throw std::runtime_error("that isn't so");
    return PlayScript::Progress::Done;
}

// Starting this constant is what registers both words, before any script can use them; its value
// isn't needed. "check" is added only if adding "set" returned true.
[[maybe_unused]] const bool added =
    PlayScript::AddStatement("set", Set) && PlayScript::AddStatement("check", Check);

}  // namespace
}  // namespace Plotwright
