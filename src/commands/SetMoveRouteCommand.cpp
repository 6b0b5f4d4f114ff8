#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/routes/MoveRouteManager.h"

namespace Plotwright {

// Lets somebody on the map walk, turn, jump and the like. Graphs may say just the moves, or who and
// what: {"SetMoveRoute": {"who": "Player", "moves": ["MoveUp", "TurnLeft"], "waitForCompletion": true}}
class SetMoveRouteCommand : public Command {
    ENGINE_CLASS(SetMoveRouteCommand, Command)

public:
    MoveRoute moveRoute;
    bool waitForCompletion = false;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Set Move Route";
    }
    engine::Routine RunCommand(CutsceneContext& context) override {
        const int id = StartMoveRoute(context);
        while (waitForCompletion && !MoveRouteManager::Instance()->IsFinished(id))
            co_await ParserYieldNull(context);
    }
    void RunCommandWithSkip(CutsceneContext& context) override { StartMoveRoute(context); }

    void ReadFrom(const engine::Json& from, engine::References& references) {
        moveRoute.moveRouteType = MoveRoute::MoveRouteType::Standard;
        if (!from["moves"]) return Command::ReadFrom(from, references);
        WaitBesideMoves wait(waitForCompletion);
        moveRoute.ReadFrom(from, wait);
    }

private:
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

    int StartMoveRoute(const CutsceneContext& context) const {
        auto* event = context.cutsceneParser->Owner()->GetComponent<TileEventBehaviour>();
        return MoveRouteManager::Instance()->StartMoveRoute(moveRoute, context.cutsceneParser, event);
    }
};
COMMAND_FIELDS(SetMoveRouteCommand, moveColor, moveRoute, waitForCompletion)

}  // namespace Plotwright
