#include "commands/EnemyTargets.h"
#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// Gives an enemy all its HP and MP back, and takes all states from it.
class EnemyRecoverAllCommand : public Command {
    ENGINE_CLASS(EnemyRecoverAllCommand, Command)

public:
    int enemyIndex = 0;  // place in the troop, from 0; -1: all of them

    void PropertyDefinition(Properties& properties) const override {
        if (enemyIndex == -1) properties.infoString = "Entire Troop";
    }
    void OnCommandStart(CutsceneContext&) override {
        for (BattleSystem::Enemy* enemy : EnemyTargets(enemyIndex)) enemy->RecoverAll();
    }
};
COMMAND_FIELDS(EnemyRecoverAllCommand, dataColor, enemyIndex)

}  // namespace Plotwright
