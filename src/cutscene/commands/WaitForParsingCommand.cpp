/*
 * Goes through the listed parsers in order and waits at each one until it is in the wanted state.
 * A parser that has been passed isn't looked at again, so at the end an earlier one may have
 * changed its state once more.
 */
#include <algorithm>

#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// Waits for other parsers to end their runs, or to start one.
class WaitForParsingCommand : public Command {
    ENGINE_CLASS(WaitForParsingCommand, Command)

public:
    enum class WaitMode { WaitUntilNotRunning, WaitUntilRunning };
    MEMBER_ENUM_NAMES(WaitMode, WaitUntilNotRunning, WaitUntilRunning)

    // Of objects in the scene that have "CutsceneParser": {}.
    std::vector<engine::Ref<CutsceneParser>> cutsceneParsers;
    WaitMode waitMode = WaitMode::WaitUntilNotRunning;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Wait for Parsing";
    }

    engine::Routine RunCommand(CutsceneContext& context) override {
        // The value of isRunning that ends a wait, which lets one loop serve both modes.
        const bool awaited = waitMode == WaitMode::WaitUntilRunning;
        float position = 0;
        for (const engine::Ref<CutsceneParser>& parser : cutsceneParsers) {
            // Four parsers give 0.1, 0.25, 0.5 and 0.75, the first lifted from 0 by the lower
            // bound. An empty reference doesn't hold up the run.
            context.commandExecutionProgress =
                std::max(position++ / static_cast<float>(cutsceneParsers.size()), 0.1f);
            while (parser && parser->isRunning() != awaited) co_await ParserYieldNull(context);
        }
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        if (cutsceneParsers.empty())
            AddEditorWarning(
                "At least one CutsceneParser must be defined to wait for, or this Command will be "
                "skipped");
    }
};
COMMAND_FIELDS(WaitForParsingCommand, defaultColor, cutsceneParsers, waitMode)

}  // namespace Plotwright
