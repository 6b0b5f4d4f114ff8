#include "commands/ChangeDataCommand.h"
#include "commands/EnemyTargets.h"
#include "engine/data/Fields.h"
#include "engine/math/Truncate.h"

namespace Plotwright {

// Gives HP or MP to an enemy, or takes them away. EnemyHPPerc leaves it so many percent of the HP
// that it has, with operationIsAdd.
class ChangeEnemyDataCommand : public ChangeDataCommand {
    ENGINE_CLASS(ChangeEnemyDataCommand, ChangeDataCommand)

public:
    enum class ChangeCommandType { EnemyHP, EnemyMP, EnemyHPPerc };
    MEMBER_ENUM_NAMES(ChangeCommandType, EnemyHP, EnemyMP, EnemyHPPerc)

    ChangeCommandType changeCommandType =
        ChangeCommandType::EnemyHP;  // Perc: a share of its HP now
    int enemyIndex = 0;              // place in the troop, from 0; -1: all of them
    bool allowKnockout = false;      // otherwise it keeps 1 HP

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = engine::EnumName(changeCommandType);
    }

    void OnValidateData(const CutsceneScheme& scheme, int commandIndex) override {
        ChangeDataCommand::OnValidateData(scheme, commandIndex);
        if (changeCommandType == ChangeCommandType::EnemyHPPerc && !operationIsAdd)
            AddEditorError("EnemyHPPerc leaves no HP without \"operationIsAdd\": true");
    }

    void OnCommandStart(CutsceneContext& context) override {
        const int operand = GetNumberFromOperation(
            context, "changeCommandType: " + std::string(engine::EnumName(changeCommandType)) +
                         "; enemyIndex: " + std::to_string(enemyIndex));
        for (BattleSystem::Enemy* enemy : EnemyTargets(enemyIndex)) {
            if (changeCommandType == ChangeCommandType::EnemyHP)
                enemy->ChangeHP(operand, allowKnockout);
            if (changeCommandType == ChangeCommandType::EnemyMP)
                enemy->MP(static_cast<long long>(enemy->mp) + operand);
            if (changeCommandType == ChangeCommandType::EnemyHPPerc)
                enemy->HP(engine::Truncate(static_cast<float>(operand) / 100 *
                                           static_cast<float>(enemy->hp)));
        }
    }
};
COMMAND_FIELDS(ChangeEnemyDataCommand, dataColor, changeCommandType, enemyIndex, allowKnockout)

}  // namespace Plotwright
