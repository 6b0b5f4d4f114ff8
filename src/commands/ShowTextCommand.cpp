#include "core/debug/DebugManager.h"
#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"
#include "ui/text/DialogueData.h"

namespace Plotwright {

// Lets someone speak. There is no message window yet, so the text is only seen in the log.
class ShowTextCommand : public Command {
    ENGINE_CLASS(ShowTextCommand, Command)

public:
    DialogueData dialogueData;
    bool allowParallelParsing = false;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Dialogue";
        properties.infoString = "Standard";
        properties.blockOtherParsers = !allowParallelParsing;
    }
    void OnCommandStart(CutsceneContext& context) override {
        if (DebugManager::LogDialogue())
            AddRuntimeDebugLog(context, dialogueData.dialogueString.value());
    }
};
COMMAND_FIELDS(ShowTextCommand, dialogueColor, dialogueData, allowParallelParsing)

}  // namespace Plotwright
