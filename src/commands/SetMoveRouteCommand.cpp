/*
 * Hands a move route to MoveRouteManager and, if asked, waits for its end. RunCommand and
 * RunCommandWithSkip both go through StartMoveRoute, but only RunCommand keeps the id it returns,
 * to ask the manager whether that route is finished.
 */
#include "commands/SetMoveRouteCommand.h"

#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/routes/MoveRouteManager.h"

namespace Plotwright {

COMMAND_FIELDS(SetMoveRouteCommand, moveColor, moveRoute, waitForCompletion)

void SetMoveRouteCommand::PropertyDefinition(Properties& properties) const {
    properties.commandName = "Set Move Route";
}

engine::Routine SetMoveRouteCommand::RunCommand(CutsceneContext& context) {
    const int id = StartMoveRoute(context);
    // The route is checked before the first wait, so one that is already finished costs no frame.
    while (waitForCompletion && !MoveRouteManager::Instance()->IsFinished(id))
        co_await ParserYieldNull(context);
}

// Skipping still starts the route but never waits for it, even with waitForCompletion.
void SetMoveRouteCommand::RunCommandWithSkip(CutsceneContext& context) { StartMoveRoute(context); }

void SetMoveRouteCommand::ReadFrom(const engine::Json& from, engine::References& references) {
    moveRoute.moveRouteType = MoveRoute::MoveRouteType::Standard;
    // The fields of the route and those of the command stand side by side in one object, "moves"
    // next to "waitForCompletion".
    ReadWithRecord(from, engine::TypeOf<MoveRoute>(), &moveRoute, references);
}

int SetMoveRouteCommand::StartMoveRoute(const CutsceneContext& context) const {
    // Null if the parser's owner is no tile event; the manager is then given no event.
    auto* event = context.cutsceneParser->Owner()->GetComponent<TileEventBehaviour>();
    if (event && event->IsPersistentUntilParsingEnds() &&
        moveRoute.targetEventType != MoveRoute::TargetEventType::Player)
        AddRuntimeError(context,
                        "after a transfer only the player can be moved: \"who\": \"Player\"");
    return MoveRouteManager::Instance()->StartMoveRoute(moveRoute, context.cutsceneParser, event);
}

}  // namespace Plotwright
