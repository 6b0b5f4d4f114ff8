#include "commands/EnemyTargets.h"
#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// Turns an enemy into another one, in the middle of the battle.
class EnemyTransformCommand : public Command {
    ENGINE_CLASS(EnemyTransformCommand, Command)

public:
    int enemyIndex = 0;  // place in the troop, from 0
    RecordId<Table::Enemies> transformEnemyIndex;

    void OnValidateData(const CutsceneScheme&, int) override {
        if (transformEnemyIndex == 0) AddEditorError("it has to name an enemy");
    }
    void OnCommandStart(CutsceneContext&) override {
        if (auto* enemy =
                BattleSystem::BattleController::Instance()->FindEnemyWithMemberIndex(enemyIndex))
            enemy->Transform(transformEnemyIndex);
    }
};
COMMAND_FIELDS(EnemyTransformCommand, dataColor, enemyIndex, transformEnemyIndex)

}  // namespace Plotwright
