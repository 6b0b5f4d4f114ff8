/*
 * Works out the number that a damage record's expression gives for one user and one target. The
 * record's variables are copied, the numeric ones are pointed at one of the two battlers, and the
 * expression is evaluated with that copy. The shared record stays as it was, so the next pair
 * starts from the same variables.
 */
#include "battlers/DamageFormula.h"

#include <cmath>

#include "battlers/ActorManager.h"
#include "battlers/Battler.h"
#include "cutscene/variables/VariableScope.h"
#include "database/records/DamageData.h"
#include "engine/kernel/Log.h"
#include "overworld/rpg/RPGCustomExpressionDomain.h"

namespace BattleSystem {
namespace {

using Type = RPGNumSubdomain::ExpressionType;

void Bind(CustomExpressionVariable& variable, const Battler& battler) {
    auto* actor = dynamic_cast<const ActorData*>(&battler);
    // An actor is found by its actorIndex, an enemy by its index in the troop; the type tells the
    // expression which of the two the number means.
    variable.enumTypeIndex = static_cast<int>(actor ? Type::ActorParameter : Type::EnemyParameter);
    variable.intParameter1 = actor ? actor->actorIndex : battler.index;
}

}  // namespace

float EvaluateDamage(const DamageData& damage, const Battler& user, const Battler& target) {
    CustomVariablesCollection variables = damage.expressionVariables;
    for (CustomExpressionVariable& variable : variables.customVariables)
        if (variable.comparisonType == ComparisonType::Number)
            Bind(variable, variable.boolParameter1 ? user : target);
    float value = damage.expression.EvaluateNum({.customVariables = &variables});
    // Catches infinities as well as NaN, such as from a division by zero.
    if (std::isfinite(value)) return value;
    engine::LogError("A formula of " + user.DisplayName() + " against " + target.DisplayName() +
                     " gives no number; 0 takes its place");
    return 0;
}

}  // namespace BattleSystem
