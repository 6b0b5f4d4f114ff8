#include "battlers/BattleStage.h"
#include "commands/EnemyTargets.h"
#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// Lets an enemy enter the battle that was hidden at first.
class EnemyAppearCommand : public Command {
    ENGINE_CLASS(EnemyAppearCommand, Command)

public:
    int enemyIndex = 0;  // place in the troop, from 0

    void OnCommandStart(CutsceneContext&) override {
        auto* enemy =
            BattleSystem::BattleController::Instance()->FindEnemyWithMemberIndex(enemyIndex);
        if (!enemy) return;
        enemy->Appear();
        BattleSystem::BattleStage::Current().Refresh();
        enemy->MotionAppear();
    }
};
COMMAND_FIELDS(EnemyAppearCommand, dataColor, enemyIndex)

}  // namespace Plotwright
