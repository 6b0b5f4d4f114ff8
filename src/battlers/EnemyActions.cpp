// How an enemy chooses what to do: of the patterns that it can follow now, those whose rating is
// within two of the best, the better ones more often.

#include <algorithm>

#include "battle/BattleController.h"
#include "battlers/Enemy.h"
#include "database/records/SkillData.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Random.h"
#include "overworld/maps/EasyModeFeatures.h"

namespace BattleSystem {
namespace {

using Condition = ActionPattern::ConditionType;

bool Within(const ActionPattern& pattern, float share) {
    // Both ends belong to the range, so a minimum and maximum of the same value still hold for
    // exactly that share.
    return pattern.minPerc <= share && share <= pattern.maxPerc;
}

bool TurnHolds(const ActionPattern& pattern, int turn) {
    const int first = pattern.turnOffset, every = pattern.turnFrequency;
    // Without a frequency the pattern holds on one turn only. This also keeps the remainders below
    // from dividing by 0.
    if (every == 0) return turn == first;
    // An offset of 2 and a frequency of 3 hold on turns 2, 5 and 8; an offset of 0 with the same
    // frequency begins at turn 3, as turn 0 is excluded.
    return turn >= 1 && turn >= first && turn % every == first % every;
}

// A switch that can't be found is logged and counts as off, so its pattern is left out.
bool SwitchHolds(const GameVariableReference& reference) {
    if (const GameVariable* variable = reference.gameVariable()) return variable->boolValue();
    engine::LogError("Enemy.ConditionsMetControlSwitch: null GameVariable! gvRef.dataId: " +
                     std::to_string(reference.dataId) +
                     "; gvRef.variableId: " + std::to_string(reference.variableId));
    return false;
}

// Whether one of the skill's effects adds the death state, whatever chance that effect has; plain
// damage doesn't count.
bool Kills(const SkillData& skill) {
    return std::ranges::any_of(skill.effectsData, [](const EffectsData& effect) {
        return effect.type == EffectsData::Type::AddState && effect.databaseIndex == DeathStateID;
    });
}

// One of the patterns, each as likely as its rating is above the limit.
const ActionPattern& Choose(const std::vector<const ActionPattern*>& patterns, int limit) {
    // Needs at least one pattern, and each rating above the limit. Ratings 5 and 4 with a limit of
    // 2 weigh 3 and 2: of the rolls 0 to 4, the first three take the former and the last two the
    // latter.
    int sum = 0;
    for (const ActionPattern* pattern : patterns) sum += pattern->rating - limit;
    int left = engine::Random::Range(0, sum);
    for (const ActionPattern* pattern : patterns)
        if ((left -= pattern->rating - limit) < 0) return *pattern;
    return *patterns.back();
}

}  // namespace

// Checks the pattern's condition alone, not whether the skill can be used. A type without a case
// of its own always holds.
bool Enemy::ConditionsMet(const ActionPattern& pattern) const {
    const BattleController& battle = *BattleController::Instance();
    switch (pattern.conditionType) {
        case Condition::TurnNo:
            return TurnHolds(pattern, battle.troop.turnCount);
        case Condition::Hp:
            return Within(pattern, HPPercentage());
        case Condition::Mp:
            return Within(pattern, MPPercentage());
        case Condition::State:
            return CheckState(pattern.stateIndex);
        case Condition::PartyLevel:
            return battle.party.HighestLevel() >= pattern.partyLevel;
        case Condition::Switch:
            return SwitchHolds(pattern.switchGameVariableRef);
        default:
            return true;
    }
}

// In easy mode this rolls for killing skills, so two calls may differ; MakeActions therefore asks
// once for each pattern.
bool Enemy::ActionValid(const ActionPattern& pattern) const {
    const SkillData* skill = pattern.skill();
    if (!skill) return false;
    const EasyModeFeatures& easyMode = *EasyModeFeatures::Instance();
    // With a modifier of 0.25, a killing skill is passed over about three times in four, before
    // its condition is even looked at.
    if (easyMode.EasyModeActive() && Kills(*skill) &&
        engine::Random::Range(0.0f, 1.0f) > easyMode.permadeathAttackChanceModifier)
        return false;
    return ConditionsMet(pattern) && Usable(skill);
}

// The patterns are sifted once, then each action draws from the same ones, so a skill can come up
// more than once.
void Enemy::MakeActions() {
    Battler::MakeActions();
    std::vector<const ActionPattern*> patterns;
    int best = 0;
    for (const ActionPattern& pattern : GetEnemyData().actionPatterns) {
        if (!ActionValid(pattern)) continue;
        patterns.push_back(&pattern);
        best = std::max(best, pattern.rating);
    }
    // With a best rating of 7 the limit is 4: ratings 5, 6 and 7 stay, with weights 1, 2 and 3.
    // Nothing that stays has a weight of 0.
    const int limit = best - 3;
    std::erase_if(patterns, [&](auto* pattern) { return pattern->rating <= limit; });
    // Choose needs a pattern to return. The actions stay as Battler::MakeActions left them.
    if (patterns.empty()) return;
    for (GameAction& action : actions) action.SetSkill(Choose(patterns, limit).skill());
}

}  // namespace BattleSystem
