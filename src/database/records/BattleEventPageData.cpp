/*
 * Decides whether a page of a battle event may run now, and reads its conditions from a file.
 * Reading sets a flag for each condition that is given, and the evaluation asks only about the
 * flagged ones, all of which must hold. The values are compared with the running battle, the
 * actors and the game variables, so a battle controller must exist when turns, the end of a turn
 * or enemies are asked about.
 */
#include "database/records/BattleEventPageData.h"

#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "core/utilities/ReportOnce.h"
#include "database/records/ReadValues.h"

namespace Plotwright {

ENGINE_FIELDS(BattleEventPageData, span, whenAtEndOfTurn, useTurnNumber, turnStart, turnFrequency,
              useEnemy, enemyTroopIndex, enemyHpPercentage, useActor, actorDataIndex,
              actorHpPercentage, useSwitch, switchVariableReference)

using BattleSystem::BattleController;

bool BattleEventPageData::EvaluateCondition() const {
    if (whenAtEndOfTurn && !BattleController::Instance()->InTurnEnd()) return false;
    if (useTurnNumber && !TurnHolds()) return false;
    if (useEnemy && !EnemyHolds()) return false;
    if (useActor && !ActorHolds()) return false;
    // The switch comes last: whatever else was asked for has held by now, so its answer is the
    // final one.
    if (useSwitch) return SwitchHolds();
    // True only if some condition was set. A page that gives nothing but its span never runs.
    return whenAtEndOfTurn || useTurnNumber || useEnemy || useActor;
}

bool BattleEventPageData::TurnHolds() const {
    // For [2, 3], turn 2 gives 0 and turn 5 gives 3, which both hold, while turn 4 gives 2 and
    // doesn't.
    int passed = BattleController::Instance()->m_turnCount - turnStart;
    // A frequency of 0 is handled apart, as nothing can be divided by it. The test for passed >= 0
    // is needed because -3 % 3 is 0 too: [5, 3] would otherwise hold in turn 2.
    return turnFrequency == 0 ? passed == 0 : passed >= 0 && passed % turnFrequency == 0;
}

namespace {

// The share of their HP that they have; none, with an error, when they can't have any.
std::optional<float> HpShare(const BattleSystem::Battler& battler, const std::string& kind,
                             int id) {
    // Without a maximum there is no share to compare; the empty result makes the condition fail in
    // both callers.
    if (battler.mhp() != 0) return battler.HPPercentage();
    ReportOnce(kind + " health check; max HP is 0. " + (kind == "Enemy" ? "enemy" : "actor") +
               " id: " + std::to_string(id) + "; name: " + battler.battlerName);
    return {};
}

}  // namespace

bool BattleEventPageData::EnemyHolds() const {
    const auto& enemies = BattleController::Instance()->troop.Members();
    // A negative place becomes a huge number and is caught by the same check as one past the end.
    auto place = static_cast<size_t>(enemyTroopIndex);
    if (place >= enemies.size()) {
        ReportOnce("Bad enemy index: " + std::to_string(enemyTroopIndex));
        return false;
    }
    auto share = HpShare(*enemies[place], "Enemy", enemyTroopIndex);
    // At or below the limit: with 0.5, an enemy at exactly half its HP counts.
    return share && *share <= enemyHpPercentage;
}

bool BattleEventPageData::ActorHolds() const {
    const ActorData* actor = ActorManager::Instance()->GetActor(actorDataIndex);
    if (!actor) {
        ReportOnce("Bad actor index: " + std::to_string(actorDataIndex.value));
        return false;
    }
    auto share = HpShare(*actor, "Actor", actorDataIndex);
    // The other way round from enemies: an actor must have at least this share.
    return share && *share >= actorHpPercentage;
}

bool BattleEventPageData::SwitchHolds() const {
    if (const GameVariable* variable = switchVariableReference.gameVariable())
        return variable->boolValue();
    ReportOnce("Failed to find GameVariable for condition switch; variable id: " +
               std::to_string(switchVariableReference.variableId));
    return false;
}

void BattleEventPageData::ReadFrom(const engine::Json& from, engine::References&) {
    if (!from.IsObject()) return from.ReportExpected("conditions, such as {\"turns\": [2, 3]}");
    // The keys may come in any order, and an unknown one is reported without stopping the rest
    // from being read.
    for (engine::Json part : from) {
        if (part.key() == "span")
            ReadValue(part, span);
        else if (part.key() == "atEndOfTurn")
            ReadValue(part, whenAtEndOfTurn);
        else if (part.key() == "turns")
            useTurnNumber = ReadPair(part, "the first turn and after how many it comes again",
                                     turnStart, turnFrequency);
        else if (part.key() == "enemy")
            useEnemy =
                ReadPair(part, "an enemy's place in the troop, from 0, and a share of its HP",
                         enemyTroopIndex, enemyHpPercentage);
        else if (part.key() == "actor")
            useActor = ReadPair(part, "an actor and a share of their HP", actorDataIndex,
                                actorHpPercentage);
        else if (part.key() == "switch")
            ReadValue(part, switchVariableReference), useSwitch = true;
        else
            part.Name().ReportExpected("one of span, atEndOfTurn, turns, enemy, actor, switch");
    }
    // Checked once after the loop, as a share that wasn't given is still 0 and passes. The values
    // are kept even when this reports them.
    if (enemyHpPercentage > 1 || actorHpPercentage > 1)
        from.Report("a share of HP goes from 0 to 1: half of it is 0.5");
}

}  // namespace Plotwright
