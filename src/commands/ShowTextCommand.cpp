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

    Properties PropertyDefinition() const override {
        return {"Dialogue", "Standard", CommandColorPresets::dialogueColor, !allowParallelParsing};
    }
    void OnCommandStart(CutsceneContext& context) override {
        if (DebugManager::LogDialogue())
            AddRuntimeDebugLog(context, dialogueData.dialogueString.value());
    }
};
ENGINE_FIELDS(ShowTextCommand, dialogueData, allowParallelParsing)

}  // namespace Plotwright
