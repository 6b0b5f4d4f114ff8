#pragma once

#include "cutscene/variables/CustomExpressionVariable.h"
#include "cutscene/variables/ExpressionData.h"
#include "database/records/RecordId.h"

namespace Plotwright {

// How much a skill or an item takes or gives, and of what.
//
//     {"damageType": "HPDamage", "expression": "user.ATK * 4 - target.DEF * 2", "variance": 20}
//
// The formula knows the parameters of the user and the target: Level, HP, MP and TP, and those of
// BattleParameter. Game variables stand in it as elsewhere, [Global.lampsLit].
class DamageData {
    ENGINE_RECORD(DamageData)

    enum class DamageType { None, HPDamage, MPDamage, HPRecover, MPRecover, HPDrain, MPDrain };
    MEMBER_ENUM_NAMES(DamageType, None, HPDamage, MPDamage, HPRecover, MPRecover, HPDrain, MPDrain)

    DamageType damageType = DamageType::None;
    // Negative, in files "OfUser", for the elements of the user's attacks.
    RecordId<Table::Elements> elementIndex;
    int variance = 0;  // percent, up and down
    bool criticalHits = false;
    ExpressionData expression;
    CustomVariablesCollection expressionVariables;

    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    void ReadFormula(const engine::Json& from);
};

}  // namespace Plotwright
