#include "battle/BattleController.h"
#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// Ends the battle as if the party had escaped.
class AbortBattleCommand : public Command {
    ENGINE_CLASS(AbortBattleCommand, Command)

public:
    void OnCommandStart(CutsceneContext&) override {
        BattleSystem::BattleController::Instance()->Abort();
    }
};
COMMAND_FIELDS(AbortBattleCommand, dataColor)

}  // namespace Plotwright
