/*
 * Turns the number a skill or item comes to into what a battler loses, gets back or yields to the
 * user, and words that for the log. MakeDamage writes the amounts and the success flag; the text
 * methods only read them, so it has to run before they are asked. It leaves tpDamage alone.
 */
#include "battlers/ActionResult.h"

#include <algorithm>
#include <cmath>

#include "battlers/BattleWords.h"
#include "battlers/Battler.h"
#include "engine/math/Truncate.h"

namespace BattleSystem {

using BasicTerm = TermsDatabase::BasicTerm;
using MessageTerm = TermsDatabase::MessageTerm;

void AddOnce(std::vector<int>& ids, int id) {
    if (std::ranges::count(ids, id) == 0) ids.push_back(id);
}

void ActionResult::ClearStatusEffects() {
    for (auto* ids : {&addedStates, &removedStates, &addedBuffs, &addedDebuffs, &removedBuffs})
        ids->clear();
}

bool ActionResult::StatusAffected() const {
    return !(addedStates.empty() && removedStates.empty() && addedBuffs.empty() &&
             addedDebuffs.empty() && removedBuffs.empty());
}

void ActionResult::MakeDamage(int value, const BaseItemSkillData& itemSkill,
                              const Battler& battler) {
    using Type = DamageData::DamageType;
    const Type type = itemSkill.DamageData().damageType;
    // Done before the multiplier, so that a hit for nothing is neither multiplied nor shown as
    // critical.
    if (value == 0) critical = timedHitSuccess = false;
    if (itemSkill.UsesTimedHits() && timedHitSuccess)
        value =
            engine::Truncate(std::floor(timedHitComputedDamageMult * static_cast<float>(value)));
    value = std::max(value, 0);
    bool isDrain = type == Type::HPDrain || type == Type::MPDrain;
    if (type == Type::HPDamage || type == Type::HPDrain) hpDamage = value;
    if (type == Type::HPRecover) hpDamage = -value;
    if (type == Type::MPDamage || type == Type::MPDrain) mpDamage = std::min(value, battler.mp);
    if (type == Type::MPRecover) mpDamage = -value;
    if (isDrain) {
        // hpDamage keeps the full blow, but the user gets no more than was there: 80 against 50 hp
        // drains 50. The MP loss is capped already and can be copied. Both caps need the battler's
        // gauges as they were before the loss.
        hpDrain = std::min(hpDamage, battler.hp);
        mpDrain = mpDamage;
    }
    bool isAboutHp = type == Type::HPDamage || type == Type::HPDrain || type == Type::HPRecover;
    // An HP skill counts as a success even at 0, while one for MP must come to something: draining
    // an empty gauge doesn't count.
    success |= isAboutHp || mpDamage != 0;
}

namespace {

struct Change {
    int drain, damage;
    BasicTerm gauge;
};

// Empty where nothing changed.
std::string ChangeText(const Battler& battler, const Change& change) {
    const auto say = [&](MessageTerm ofActor, MessageTerm ofEnemy, int amount) {
        return BattleMessage(battler.IsActor() ? ofActor : ofEnemy, battler.battlerName,
                             std::to_string(amount),
                             TermsDatabase::Instance()->GetBasicTermString(change.gauge));
    };
    // Drain is asked first because a drain fills in the damage too and would otherwise be worded
    // as plain damage.
    if (change.drain > 0)
        return say(MessageTerm::ActorDrain, MessageTerm::EnemyDrain, change.drain);
    if (change.damage > 0)
        return say(MessageTerm::ActorDamage, MessageTerm::EnemyDamage, change.damage);
    if (change.damage < 0)
        return say(MessageTerm::ActorRecovery, MessageTerm::EnemyRecovery, -change.damage);
    return "";
}

}  // namespace

std::string ActionResult::HPDamageText(const Battler& battler) const {
    std::string text = ChangeText(battler, {hpDrain, hpDamage, BasicTerm::HP});
    // Only HP has a message for a blow that did nothing; MP and TP stay silent.
    if (!text.empty()) return text;
    return BattleMessage(
        battler.IsActor() ? MessageTerm::ActorNoDamage : MessageTerm::EnemyNoDamage,
        battler.battlerName);
}

std::string ActionResult::MPDamageText(const Battler& battler) const {
    return ChangeText(battler, {mpDrain, mpDamage, BasicTerm::MP});
}

std::string ActionResult::TPDamageText(const Battler& battler) const {
    return ChangeText(battler, {0, tpDamage, BasicTerm::TP});
}

}  // namespace BattleSystem
