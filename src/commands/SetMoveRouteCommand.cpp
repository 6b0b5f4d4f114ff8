#include "commands/SetMoveRouteCommand.h"

#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/routes/MoveRouteManager.h"

namespace Plotwright {

COMMAND_FIELDS(SetMoveRouteCommand, moveColor, moveRoute, waitForCompletion)

namespace {

// The short form has both in one object.
class WaitBesideMoves : public engine::References {
public:
    explicit WaitBesideMoves(bool& wait) : m_wait(wait) {}
    void OnUnknownField(const engine::Json& value, const engine::Class& owner) override {
        if (value.key() != "waitForCompletion")
            return engine::References::OnUnknownField(value, owner);
        engine::TypeOf<bool>().Read(value, &m_wait, *this);
    }

private:
    bool& m_wait;
};

}  // namespace

void SetMoveRouteCommand::PropertyDefinition(Properties& properties) const {
    properties.commandName = "Set Move Route";
}

engine::Routine SetMoveRouteCommand::RunCommand(CutsceneContext& context) {
    const int id = StartMoveRoute(context);
    while (waitForCompletion && !MoveRouteManager::Instance()->IsFinished(id))
        co_await ParserYieldNull(context);
}

void SetMoveRouteCommand::RunCommandWithSkip(CutsceneContext& context) { StartMoveRoute(context); }

void SetMoveRouteCommand::ReadFrom(const engine::Json& from, engine::References& references) {
    moveRoute.moveRouteType = MoveRoute::MoveRouteType::Standard;
    if (!from["moves"]) return Command::ReadFrom(from, references);
    WaitBesideMoves wait(waitForCompletion);
    moveRoute.ReadFrom(from, wait);
}

int SetMoveRouteCommand::StartMoveRoute(const CutsceneContext& context) const {
    auto* event = context.cutsceneParser->Owner()->GetComponent<TileEventBehaviour>();
    return MoveRouteManager::Instance()->StartMoveRoute(moveRoute, context.cutsceneParser, event);
}

}  // namespace Plotwright
