/*
 * Turns the codes of a message into plain text and tags for the typer, in one pass from left to
 * right. ParseRPGTextTags finds a code with CodeAt, reads its number if it takes one, and then
 * either appends what GetTagInsertionString gives or notes an action with its place in the text.
 * Names, variables and the text size are fetched during the call, so the result has to be made
 * again when they change. A code that fails is logged and the rest of the message still appears.
 */
#include "database/text/RPGTextTag.h"

#include <algorithm>
#include <optional>

#include "battlers/ActorManager.h"
#include "core/saving/GameVariablesData.h"
#include "core/utilities/FromText.h"
#include "cutscene/variables/GameVariableSet.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "database/records/ActorsDatabase.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Text.h"
#include "engine/kernel/Log.h"
#include "engine/math/Truncate.h"
#include "engine/text/TagReader.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "screens/messages/RPGDialogueBoxManager.h"

namespace Plotwright {

using enum RPGTextTag::TagType;
using TagType = RPGTextTag::TagType;

namespace {

// The place of a sign is the value of its TagType, so the string and the enumeration must change
// together: V at 0 is Variable, $ at 8 is OpenGoldWindow and ^ at 14 is NoInputWait.
constexpr std::string_view codes = "VNPGCI{}$.|!><^";  // by TagType
constexpr size_t codeLength = 3;

std::optional<TagType> CodeAt(std::string_view text) {
    // The literal stands for two backslashes, so a code takes three characters with its sign. The
    // check of the length also keeps text[2] within the text.
    if (text.size() < codeLength || !text.starts_with("\\\\")) return {};
    char code = text[2];
    // Small letters count as capitals, so \\v[5] works like \\V[5].
    if (code >= 'a' && code <= 'z') code = static_cast<char>(code - 'a' + 'A');
    const size_t found = codes.find(code);
    if (found == codes.npos) return {};
    return static_cast<TagType>(found);
}

bool HasParameter(TagType type) {
    // The comparison covers Variable, ActorName and PartyMemberName, the first three values. A new
    // type put among them would be taken to have a number too.
    return type <= PartyMemberName || type == TextColor || type == Icon;
}

bool IsAction(TagType type) { return type == OpenGoldWindow || type == NoInputWait; }

// Returns empty text so that a caller can log and return in one statement; the message then goes
// on without that part.
std::string Failed(TagType type, const std::string& message) {
    engine::LogError("RPGTextTag (" + std::string(engine::EnumName(type)) + ")" + message);
    return "";
}

// What a code brings in is seen as it is: no part of it is a code or a tag.
std::string Literal(const std::string& value) {
    std::string literal = engine::WithoutTags(value);
    // Doubles each backslash, so a name such as a\b becomes a\\b. The step of two passes both the
    // new one and the old one; with a step of one the loop would find the old one again and never
    // end.
    for (size_t at = 0; (at = literal.find('\\', at)) != literal.npos; at += 2)
        literal.insert(at, 1, '\\');
    return literal;
}

std::string VariableText(int index) {
    const int id = RURUrezaUtils::INT_VARIABLES_GVSETID;
    GameVariableSet* set = GameVariablesManager::Instance()->TryFindGameVariableSet(id);
    if (!set)
        return Failed(Variable,
                      ": Could not find int GameVariableSet (id=" + std::to_string(id) + ")");
    const GameVariable* variable = set->data().GetGameVariableAtIndex(index);
    if (!variable)
        return Failed(Variable, ": variable parameter (" + std::to_string(index) +
                                    ") out of range. intGVSet.data.gameVariables.Count: " +
                                    std::to_string(set->data().gameVariables().size()));
    // Needs no Literal, unlike the names, since a number holds neither a backslash nor a tag.
    return std::to_string(engine::Truncate(variable->numValue()));
}

std::string NameOfActor(int id) {
    const ActorData* actor = ActorManager::Instance()->GetActor(id);
    // The actor in play is asked first, as its name may differ from the one in its record. The
    // record serves only when the manager has no such actor.
    if (actor) return actor->characterName();
    if (const ActorBaseData* record = ActorsDatabase::Instance()->GetElement(id))
        return record->characterName;
    return Failed(ActorName, ": actor parameter (" + std::to_string(id) +
                                 ") out of range. There is no such actor");
}

std::string NameInPartySlot(int slot) {
    const auto& members = ActorManager::Instance()->equippedPartyMembers;
    // The test for a negative slot has to come before the cast to size_t, which would make a huge
    // index of -1. A slot within range that holds nobody is no error and gives empty text.
    if (slot < 0 || slot >= static_cast<int>(members.size()))
        return Failed(PartyMemberName, ": parameter is out of range");
    const ActorData* member = members[static_cast<size_t>(slot)];
    return member ? member->characterName() : "";
}

// The number in brackets behind a code, and where the brackets end.
struct Parameter {
    int number;
    // Counted from the first backslash of the code, so the parser can add it to its position: 7
    // for \\N[12].
    size_t end;
};
std::optional<Parameter> ReadParameter(TagType type, std::string_view text) {
    const std::string name = engine::EnumName(type);
    const size_t end = text.find(']');
    const size_t bracket = text.find('[');
    if (end == text.npos) {
        engine::LogError("ParseStringForTextTags; incomplete tag (" + name +
                         ") found. Expected a parameter in brackets, but did not find a closing "
                         "bracket!");
        return {};
    }
    const size_t begin = bracket == text.npos ? 0 : bracket + 1;
    // Catches a closing bracket that comes before the opening one, as in \\V]5[, where end - begin
    // would wrap below zero.
    if (begin > end) {
        engine::LogError("ParseStringForTextTags: invalid tag (" + name +
                         ") found. bracketStartIndex (" + std::to_string(bracket) +
                         ") occurs later than bracketEndIndex (" + std::to_string(end) + ")");
        return {};
    }
    // In \\V[5] the brackets are at 3 and 5, so begin is 4 and one character, "5", is left to
    // convert.
    const std::string_view digits = text.substr(begin, end - begin);
    if (auto number = IntFromText(digits)) return Parameter{*number, end + 1};
    engine::LogError("ParseStringForTextTags: unable to parse int parameter for tag (" + name +
                     "). parameterString: \n" + std::string(digits) + "\"");
    return {};
}

}  // namespace

std::string RPGTextTag::ToString() const {
    return "{ TagType." + std::string(engine::EnumName(tagType)) +
           "; parameter: " + std::to_string(parameter) +
           "; charIndex: " + std::to_string(charIndex) + " }";
}

std::string RPGTextTagParser::ParseRPGTextTags(std::string_view inputString,
                                               std::vector<RPGTextTag>& actionTags) {
    constexpr int sizeStep = 5;
    // The caller may pass the same vector for each message; only the actions of this text remain
    // in it.
    actionTags.clear();
    std::string text;
    int larger = 0;
    for (size_t at = 0; at < inputString.size();) {
        const std::string_view rest = inputString.substr(at);
        const std::optional<TagType> type = CodeAt(rest);
        if (!type) {
            // Copies byte by byte, which keeps characters of several bytes whole because their
            // bytes follow in order.
            text += inputString[at++];
            continue;
        }
        Parameter parameter{0, codeLength};
        if (HasParameter(*type)) {
            if (auto read = ReadParameter(*type, rest)) {
                parameter = *read;
            } else {
                // Without a readable number the code itself stays in the text, and reading goes on
                // right behind its sign, so whatever follows is shown or parsed as usual.
                text += rest.substr(0, codeLength);
                at += codeLength;
                continue;
            }
        }
        at += parameter.end;
        // The parameter becomes the whole change so far, not one step: \\{\\{ gives 5 and then 10,
        // and a \\} after them 5 again. The sum starts at 0 with each message and may fall below
        // it.
        if (*type == IncreaseTextSize) parameter.number = larger += sizeStep;
        if (*type == DecreaseTextSize) parameter.number = larger -= sizeStep;
        // An action adds no text, only its place, counted in the text made so far and not in the
        // input: in Hi\\$! it is 2. Codes before it therefore count as what they have become.
        if (IsAction(*type))
            actionTags.push_back({*type, 0, engine::CountCharacters(text)});
        else
            text += GetTagInsertionString(*type, parameter.number);
    }
    return text;
}

std::string RPGTextTagParser::GetTagInsertionString(TagType tagType, int tagParameter) {
    switch (tagType) {
        case Variable:
            return VariableText(tagParameter);
        case ActorName:
            return Literal(NameOfActor(tagParameter));
        case PartyMemberName:
            return Literal(NameInPartySlot(tagParameter));
        case Currency:
            return Literal(TermsDatabase::Instance()->GetCurrencyUnitString());
        case IncreaseTextSize:
        case DecreaseTextSize:
            // The tag needs a full size, so the change summed up by the parser is added to the
            // current size of the message window.
            return "<size=" +
                   std::to_string(RPGDialogueBoxManager::Instance()->curTextSize() + tagParameter) +
                   ">";
        case WaitQuarterSecond:
            return "<delay=0.25>";
        case WaitOneSecond:
            return "<delay=1>";
        case WaitForButtonInput:
            return "<inputWait>";
        case DisplayRemaining:
            return "<speed=-1>";
        case CancelDisplayRemaining:
            return "</speed>";
        // Colors and icons end here: their brackets have been taken out of the text, an error is
        // logged and nothing is put in.
        default:
            return Failed(tagType, " not currently supported!");
    }
}

}  // namespace Plotwright
