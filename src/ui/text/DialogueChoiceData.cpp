/*
 * Turns a list of dialogue choices into the texts that a choice box shows, and finds the entry
 * that curChoiceIndex points at.
 */
#include "ui/text/DialogueChoiceData.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(DialogueChoiceData::Entry, choiceString, nextCommand)
ENGINE_FIELDS(DialogueChoiceData, choices, canceable, firstSelectedChoice)

const DialogueChoiceData::Entry* DialogueChoiceData::GetCurChoiceData() const {
    // The index may lie outside the list, as it does when there are no choices; callers get null
    // then and have to check.
    const bool isThere = curChoiceIndex >= 0 && curChoiceIndex < static_cast<int>(choices.size());
    return isThere ? &choices[static_cast<size_t>(curChoiceIndex)] : nullptr;
}

std::string DialogueChoiceData::GetChoicesString() const {
    std::string lines;
    for (const Entry& entry : choices) {
        if (&entry != &choices.front()) lines += '\n';
        lines += entry.choiceString.value();
    }
    return lines;
}

std::vector<std::string> DialogueChoiceData::GetChoicesStringArray() const {
    std::vector<std::string> texts;
    for (const Entry& entry : choices) {
        texts.push_back(entry.choiceString);
        // The number is the entry's index from zero: an empty second text becomes "(1) Undefined".
        if (texts.back().empty())
            texts.back() = "(" + std::to_string(texts.size() - 1) + ") Undefined";
    }
    return texts;
}

}  // namespace Plotwright
