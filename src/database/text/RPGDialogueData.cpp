/*
 * Reads a message from JSON and makes the text that the window shows. ReadFrom fills the fields,
 * checks the event numbers and notes the texts that are said. The refresh then turns
 * dialogueString into finalDialogueString and hands the remaining codes to the caller.
 * GetFinalDialogueString only returns what the last refresh left, so refresh after each change of
 * the text.
 */
#include "database/text/RPGDialogueData.h"

#include <algorithm>

#include "database/text/RPGTextTag.h"
#include "engine/data/Fields.h"
#include "overworld/events/EventId.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "services/localization/AuthoredTexts.h"
#include "services/localization/PlatformSpecificTermReplacement.h"

namespace Plotwright {

ENGINE_FIELDS(RPGDialogueData::ATSMessageOption, codeType, stringParameter, intParameter1,
              intParameter2)
ENGINE_FIELDS(RPGDialogueData, faceGraphicKey, faceGraphicIndex, background, position,
              messageOptions)
ENGINE_FIELDS(RPGDialogueChoiceData)

namespace {

using Option = RPGDialogueData::ATSMessageOption;

// Takes the test as a member function, so both kinds of options share one search. The result
// points into the vector and is lost when that grows or is replaced.
const Option* First(const std::vector<Option>& options, bool (Option::*isWanted)() const) {
    auto found = std::ranges::find_if(options, isWanted);
    return found == options.end() ? nullptr : &*found;
}

// An option that puts the message beside an event of the map has the event's number: ["e", "", 3].
void CheckEvents(const engine::Json& options) {
    for (const engine::Json option : options) {
        engine::Json event = option["intParameter1"];
        // An option may also be a list, where intParameter1 has no name but is the third value: in
        // ["e", "", 3] the 3 is picked at place 3.
        if (option.IsList())
            for (int place = 0; const engine::Json value : option)
                if (++place == 3) event = value;
        EventId known;
        engine::References none;
        if (event) EventId::FieldType().Read(event, &known, none);
    }
}

// With a single backslash it would show as its letters.
bool HasHalfACode(std::string_view text) {
    constexpr std::string_view signs = "VNPGCI{}$.|!>^";
    // Goes on by two, so a doubled backslash is passed as a pair and the N of \\N isn't taken for
    // a half code, while \N is found at once. A backslash at the very end has nothing behind it to
    // test. For an empty text size() - 1 wraps round to npos, which ends the loop as well.
    for (size_t at = 0; (at = text.find('\\', at)) < text.size() - 1; at += 2)
        if (signs.find(text[at + 1]) != signs.npos) return true;
    return false;
}

}  // namespace

const Option* RPGDialogueData::GetNameBox() const {
    return First(messageOptions, &Option::IsNameBox);
}

const Option* RPGDialogueData::GetPositionOverride() const {
    return First(messageOptions, &Option::IsPositionOverride);
}

void RPGDialogueData::RefreshFinalDialogueStringAndRPGTextTags(
    std::vector<RPGTextTag>& actionTags) {
    // Each step works on the result of the one before. The codes come last because the action tags
    // hold places in the final text, which a later change would shift.
    const std::string text =
        PlatformSpecificTermReplacementTagParser::ParseForSubstitutions(dialogueString, false);
    finalDialogueString = RPGTextTagParser::ParseRPGTextTags(
        RURUrezaUtils::ParseStringForControlIcons(text), actionTags);
}

std::string RPGDialogueData::ToString() const {
    return "\"" + dialogueString.value() + "\"\nBackground: " + engine::EnumName(background);
}

void RPGDialogueData::ReadFrom(const engine::Json& from, engine::References& references) {
    if (from.IsObject())
        ClassInfo().ReadFields(from, this, references);
    else
        dialogueString.ReadFrom(from, references);
    CheckEvents(from["messageOptions"]);
    AuthoredTexts::NoteSaid(dialogueString);
    for (const Option& option : messageOptions) AuthoredTexts::NoteSaid(option.stringParameter);
    // Looks at the text as it was read, before any code is done. The eight backslashes below are
    // four in the report, which is what an author types in JSON to get two.
    if (HasHalfACode(dialogueString.p_string))
        from.Report(
            "a code begins with two backslashes, and a file writes each of them twice: "
            "\\\\\\\\N[1]");
}

}  // namespace Plotwright
