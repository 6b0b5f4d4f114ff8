/*
 * Lets a graph write to the log when a run reaches this command. Two filters, logMode and
 * developmentBuildOnly, decide first whether the line is wanted. Only then is the expression
 * evaluated against the context and passed on with its type and the object it is about.
 */
#include "cutscene/commands/Command.h"
#include "cutscene/commands/CommandAttributes.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/variables/ExpressionData.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"

namespace Plotwright {

// Writes a line to the log.
class DebugLogCommand : public Command {
    ENGINE_CLASS(DebugLogCommand, Command)

public:
    enum class LogMode { EditorAndBuild, EditorOnly, BuildOnly };
    MEMBER_ENUM_NAMES(LogMode, EditorAndBuild, EditorOnly, BuildOnly)

    ExpressionData expressionData;  // the line
    DebugLogType debugLogType = DebugLogType::Log;
    LogMode logMode = LogMode::EditorAndBuild;  // the game that runs is always a build
    bool developmentBuildOnly = false;
    engine::Ref<engine::Object> overrideContext;  // what the line is about, else the graph

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Debug";
        // The info text shows the kind of message and not the line, which can't be evaluated
        // without a context.
        properties.infoString = engine::EnumName(debugLogType);
    }

    void OnCommandStart(CutsceneContext& context) override {
        const bool isDevelopmentBuild =
            engine::Game::Current().options.build == engine::BuildKind::Development;
        // EditorAndBuild and BuildOnly both pass, while EditorOnly never writes here. Returning
        // before EvaluateString means that a line which is filtered out isn't evaluated either.
        if (logMode == LogMode::EditorOnly || (developmentBuildOnly && !isDevelopmentBuild)) return;
        LogRuntimeMessage(context, expressionData.EvaluateString(context), debugLogType, false,
                          overrideContext);
    }
};
COMMAND_FIELDS(DebugLogCommand, debugColor, expressionData, debugLogType, logMode,
               developmentBuildOnly, overrideContext)
const AddCommandMenuAttribute menu(DebugLogCommand::ClassInfo(), "Debug/Log", 0);

}  // namespace Plotwright
