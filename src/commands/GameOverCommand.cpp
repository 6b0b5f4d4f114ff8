/*
 * Shows the game over screen, yields once and then ends the event.
 */
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "screens/title/GameOverUIState.h"

namespace Plotwright {

// The game is lost, whatever happens in it.
class GameOverCommand : public Command {
    ENGINE_CLASS(GameOverCommand, Command)

public:
    engine::Routine RunCommand(CutsceneContext& context) override {
        GameOverUIState::Instance()->ShowGameOver();
        co_await ParserYieldNull(context);
        // Tells the parser to stop, so that no later command of the event runs behind the game
        // over screen.
        context.runCommandResult = CutsceneContext::RunCommandResult::StopParsing;
    }
};
COMMAND_FIELDS(GameOverCommand, terminationColor)

}  // namespace Plotwright
