/*
 * Asks the pause menu's state to quit to the title, then tells the parser to stop, so that the
 * cutscene doesn't go on behind it.
 */
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "screens/pause/PauseMenuUIState.h"

namespace Plotwright {

// Ends the game and brings the player to the title.
class ReturnToTitleCommand : public Command {
    ENGINE_CLASS(ReturnToTitleCommand, Command)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Return to Title Screen";
    }
    void OnCommandStart(CutsceneContext& context) override {
        PauseMenuUIState::Instance()->QuitToTitle();
        // Without this result the graph's next command could still start while the game is being
        // left.
        context.runCommandResult = CutsceneContext::RunCommandResult::StopParsing;
    }
};
COMMAND_FIELDS(ReturnToTitleCommand, terminationColor)

}  // namespace Plotwright
