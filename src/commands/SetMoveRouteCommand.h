#pragma once

#include "cutscene/commands/Command.h"
#include "database/events/MoveRoute.h"

namespace Plotwright {

// Lets somebody on the map walk, turn, jump and the like. A list has just the moves, for the event
// itself:
// {"SetMoveRoute": {"who": "Player", "moves": ["MoveUp", "TurnLeft"], "waitForCompletion": true}}
class SetMoveRouteCommand : public Command {
    ENGINE_CLASS(SetMoveRouteCommand, Command)

public:
    MoveRoute moveRoute;
    bool waitForCompletion = false;

    void PropertyDefinition(Properties& properties) const override;
    engine::Routine RunCommand(CutsceneContext& context) override;
    void RunCommandWithSkip(CutsceneContext& context) override;
    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    int StartMoveRoute(const CutsceneContext& context) const;
};

}  // namespace Plotwright
