/*
 * Shows a list of choices in the message window and sends the graph on along the chosen one by
 * setting context.nextCommand. RunCommand does so after the player has chosen; RunCommandWithSkip
 * does it without showing the list, using skipChoiceIndex. A skip that goes through and a forced
 * stop both end in the window's OnRunStopped.
 */
#include "commands/ShowChoicesCommand.h"

#include "core/utilities/FromText.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "screens/messages/RPGDialogueBoxManager.h"

namespace Plotwright {

COMMAND_FIELDS(ShowChoicesCommand, dialogueColor, dialogueChoiceData, allowSkip, skipChoiceIndex,
               allowParallelParsing)

void ShowChoicesCommand::PropertyDefinition(Properties& properties) const {
    properties.commandName = "Dialogue";
    properties.infoString = "Choice";
    properties.blockOtherParsers = !allowParallelParsing;
}

void ShowChoicesCommand::ReadFrom(const engine::Json& from, engine::References& references) {
    ReadWithRecord(from, RPGDialogueChoiceData::ClassInfo(), &dialogueChoiceData, references);
}

engine::Routine ShowChoicesCommand::RunCommand(CutsceneContext& context) {
    RPGDialogueBoxManager& window = *RPGDialogueBoxManager::Instance();
    // Without choices nothing is shown and nextCommand stays as it was, so the graph goes on past
    // this command. It also stays when GetCurChoiceData gives null.
    if (!dialogueChoiceData.choices.empty()) {
        while (window.showingChoices()) co_await ParserYieldNull(context);
        co_await window.StartRoutine(
            window.DisplayChoices(dialogueChoiceData, context.shared_from_this()));
        if (const auto* chosen = dialogueChoiceData.GetCurChoiceData())
            context.nextCommand = chosen->nextCommand;
    }
}

// Skipping goes on only if allowSkip is set and skipChoiceIndex fits: with 3 choices, 0 to 2 pass,
// while 3 ends the skipping with an error. With no choices the index isn't looked at and
// nextCommand is left alone.
void ShowChoicesCommand::RunCommandWithSkip(CutsceneContext& context) {
    const auto& choices = dialogueChoiceData.choices;
    const int count = static_cast<int>(choices.size());
    if (!allowSkip) {
        context.isSkipping = false;
    } else if (count > 0 && (skipChoiceIndex < 0 || skipChoiceIndex >= count)) {
        context.isSkipping = false;
        AddRuntimeError(context, "Invalid skip index detected: " + std::to_string(skipChoiceIndex) +
                                     "; dialogueChoiceData.choices.Count: " +
                                     std::to_string(count) + ". Skipping has stopped.");
    } else {
        if (count > 0)
            context.nextCommand = choices[static_cast<size_t>(skipChoiceIndex)].nextCommand;
        RPGDialogueBoxManager::Instance()->OnRunStopped(context);  // its text waits for the choices
    }
}

void ShowChoicesCommand::OnForceStop(CutsceneContext& context) {
    RPGDialogueBoxManager::Instance()->OnRunStopped(context);
}

void ShowChoicesCommand::OnValidateData(const CutsceneScheme&, int) {
    const auto& choices = dialogueChoiceData.choices;
    if (choices.empty())
        AddEditorWarning("No choices defined. Message will behave like a normal DialogueCommand");
    for (size_t i = 0; i < choices.size(); ++i)
        if (Trim(choices[i].choiceString.p_string).empty())
            AddEditorWarning("Choice at index " + std::to_string(i) +
                             " does not have a string defined. It will use the default string");
    // 0 passes even for an empty list, since it is the default of skipChoiceIndex and an empty
    // list has its own warning above.
    auto isThere = [&](int index) {
        return index == 0 || (index > 0 && index < static_cast<int>(choices.size()));
    };
    if (!isThere(dialogueChoiceData.firstSelectedChoice))
        AddEditorWarning("there is no such firstSelectedChoice: they are counted from 0");
    if (isThere(skipChoiceIndex)) return;
    AddEditorWarning("there is no such skipChoiceIndex: they are counted from 0");
    // Validation changes the data here: after the warning, a wrong index is replaced by the first
    // choice.
    skipChoiceIndex = 0;
}

}  // namespace Plotwright
