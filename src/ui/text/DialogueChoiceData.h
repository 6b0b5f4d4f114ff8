#pragma once

#include "cutscene/commands/Command.h"
#include "services/localization/LocalizedString.h"

namespace Plotwright {

// What the player can choose from in a conversation.
struct DialogueChoiceData {
    ENGINE_RECORD(DialogueChoiceData)

    struct Entry {
        ENGINE_RECORD(Entry)
        LocalizedString choiceString;
        engine::Ref<Command> nextCommand;  // where the cutscene goes on
    };
    std::vector<Entry> choices;
    bool canceable = false;  // the Back button takes the last choice
    int firstSelectedChoice = 0;
    int curChoiceIndex = 0;  // the choice that was made

    const Entry* GetCurChoiceData() const;
    std::string GetChoicesString() const;  // a line each
    std::vector<std::string> GetChoicesStringArray() const;
};

}  // namespace Plotwright
