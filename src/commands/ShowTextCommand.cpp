/*
 * Types a message into the message window and waits until that is done. RunCommand first lets any
 * UI of the window go away, then looks ahead in the graph: if choices that will be shown come
 * next, TypeText is told so. Message options are checked by the same helper when the data is
 * validated and when the command runs.
 */
#include "commands/FlowLabelCommand.h"
#include "commands/ShowChoicesCommand.h"
#include "core/debug/DebugManager.h"
#include "core/utilities/FromText.h"
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "database/assets/GraphicsDatabase.h"
#include "database/text/RPGDialogueData.h"
#include "engine/data/Fields.h"
#include "screens/messages/RPGDialogueBoxManager.h"

namespace Plotwright {

// Lets someone speak in the message window. Graphs may say just the message:
// {"ShowText": ["Come in!", "inn.welcome"]}
class ShowTextCommand : public Command {
    ENGINE_CLASS(ShowTextCommand, Command)

public:
    RPGDialogueData dialogueData;
    bool allowParallelParsing = false;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Dialogue";
        properties.infoString = "Standard";
        properties.blockOtherParsers = !allowParallelParsing;
    }

    engine::Routine RunCommand(CutsceneContext& context) override {
        // An option that isn't supported is reported, but the message is still shown.
        for (const std::string& problem : ProblemsOfOptions()) AddRuntimeError(context, problem);
        if (DebugManager::LogDialogue()) AddRuntimeDebugLog(context, dialogueData.ToString());
        RPGDialogueBoxManager& window = *RPGDialogueBoxManager::Instance();
        while (window.showingAnyUI()) co_await ParserYieldNull(context);
        // nextCommand must already point to what follows this command, as ChoicesFollow reads it
        // before the text is typed.
        co_await window.StartRoutine(window.TypeText(
            dialogueData, ChoicesFollow(context.nextCommand), context.shared_from_this(), false));
    }
    void OnForceStop(CutsceneContext& context) override {
        RPGDialogueBoxManager::Instance()->OnRunStopped(context);
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        if (Trim(dialogueData.dialogueString.p_string).empty())
            AddEditorWarning("No dialogue string defined. Message will be empty");
        AddEditorError(GraphicsDatabase::ProblemOfFace(dialogueData.faceGraphicKey,
                                                       dialogueData.faceGraphicIndex));
        for (const std::string& problem : ProblemsOfOptions()) AddEditorError(problem);
    }

    void ReadFrom(const engine::Json& from, engine::References& references) {
        ReadWithRecord(from, engine::TypeOf<RPGDialogueData>(), &dialogueData, references);
    }

private:
    // The text stays on the screen for them.
    static bool ChoicesFollow(const Command* next) {
        // One PreselectChoiceCommand may stand between the text and its choices; after two in a
        // row the answer is false. dynamic_cast turns null into null, so a text at the end of the
        // graph gives false too. So do choices that are disabled or empty, through WillShow.
        if (const auto* mark = dynamic_cast<const PreselectChoiceCommand*>(next))
            next = mark->nextCommand;
        const auto* choices = dynamic_cast<const ShowChoicesCommand*>(next);
        return choices && choices->WillShow();
    }

    std::vector<std::string> ProblemsOfOptions() const {
        std::vector<std::string> problems;
        // Name boxes and position overrides pass; every other option gets a message of its own, so
        // two wrong ones give two errors.
        for (const auto& option : dialogueData.messageOptions)
            if (!option.IsNameBox() && !option.IsPositionOverride())
                problems.push_back("ShowTextCommand has a message option of codeType " +
                                   engine::EnumName(option.codeType) +
                                   " which is not currently supported");
        return problems;
    }
};
COMMAND_FIELDS(ShowTextCommand, dialogueColor, dialogueData, allowParallelParsing)

}  // namespace Plotwright
