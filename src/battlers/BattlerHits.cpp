// What a skill or an item does to the battler that it hits.

#include <algorithm>
#include <cmath>
#include <limits>

#include "battle/BattleController.h"
#include "battlers/BattleStage.h"
#include "battlers/BattleWords.h"
#include "battlers/DamageFormula.h"
#include "database/records/SkillData.h"
#include "database/records/SystemDatabase.h"
#include "engine/kernel/Random.h"
#include "engine/math/Truncate.h"
#include "overworld/rpg/RPGDebugManager.h"

namespace BattleSystem {

using engine::Truncate;
using DamageType = DamageData::DamageType;
using MessageTerm = TermsDatabase::MessageTerm;
using Cause = BattleStage::Cause;

namespace {

float Roll() { return engine::Random::Range(0.0f, 1.0f); }

BattleStage& Stage() { return BattleStage::Current(); }

// The debug manager may be absent, which counts as off. Only enemies' hits on actors are affected.
bool IsInvincible(const Battler& target, const Battler& user) {
    const RPGDebugManager* debug = RPGDebugManager::Instance();
    return debug && debug->invincibleOn && user.IsEnemy() && target.IsActor();
}

}  // namespace

// Resolves one hit on this battler: chances first, then damage, then effects, then messages. The
// result is the shared record that the helpers fill and read, so their order matters.
void Battler::ItemSkillApply(Battler& user, const BaseItemSkillData& itemSkill) {
    // The effects add to the result with |= and -=, so anything left from an earlier hit would
    // carry over.
    result.Clear();
    result.used = ItemSkillTest(itemSkill);
    result.missed = result.used && Roll() > ItemSkillHit(user, itemSkill);
    // Evasion is rolled only when the hit hasn't already missed.
    result.evaded = !result.missed && Roll() < ItemSkillEVA(itemSkill);
    // Comes after both rolls because a timed press overrides them, and before the invincibility
    // check, which has the last word.
    if (itemSkill.UsesTimedHits()) ApplyTimedHit(itemSkill.TimedHitConfig());
    if (IsInvincible(*this, user)) result.evaded = true;
    if (result.missed) Stage().ShowMiss(*this, BattleStage::MissType::Miss);
    if (result.evaded)
        Stage().ShowMiss(*this, itemSkill.HitType() == HitType::MagicalAttack
                                    ? BattleStage::MissType::MagicEvasion
                                    : BattleStage::MissType::Evasion);
    if (result.Hit()) {
        if (itemSkill.DamageData().damageType != DamageType::None) {
            // Skills with timed hits never roll for a critical, as the press brings its own
            // multiplier.
            result.critical = !itemSkill.UsesTimedHits() && Roll() <= ItemSkillCRI(user, itemSkill);
            MakeDamageValue(user, itemSkill);
            ExecuteDamage(user);
        }
        // The effects follow the damage, so they see the HP that the hit has left.
        for (const EffectsData& effect : itemSkill.EffectsData())
            ItemSkillEffectApply(user, effect);
        if (result.timedHitSuccess)
            for (int stateId : itemSkill.TimedHitConfig().successAddStateIds) AddState(stateId);
        user.ShowUseMessage(itemSkill, SkillMessageMode::ShowMessageOnSkillComplete);
        // The user gains TP only when the skill hits, scaled by their own TCR; TP() keeps it
        // within 0 and the maximum.
        user.TP(user.tp +
                Truncate(user.SParam(SpParameter::TCR) * static_cast<float>(itemSkill.TpGain())));
        Stage().Refresh();
    }
    MakeMissPopups(itemSkill);
}

// A button pressed in time turns a miss into a hit.
void Battler::ApplyTimedHit(const TimedHitConfig& config) {
    std::optional<float> press = BattleController::Instance()->timedHitMultiplier;
    // Without a press, the rolled miss or evasion stands.
    if (!press) return;
    result.timedHitSuccess = true;
    // A success multiplier of 1.5 and a press worth 0.5 give 0.75.
    result.timedHitComputedDamageMult = config.successEffectMultiplier * *press;
    result.missed = result.evaded = false;
}

bool Battler::ItemSkillTest(const BaseItemSkillData& itemSkill) const {
    const UseScope scope = itemSkill.Scope();
    const DamageType type = itemSkill.DamageData().damageType;
    const bool inBattle = BattleController::Instance()->party.inBattle;
    // Skills for dead friends need a dead target. For other scopes a dead target is refused unless
    // the item or skill allows it.
    if (UseScopeExt::ForDeadFriends(scope) ? !Dead() : Dead() && !itemSkill.CanUseOnDeadMember())
        return false;
    // In battle anything that deals or restores is accepted, even at full HP; the checks below
    // mostly concern menus and skills without damage.
    if (inBattle && type != DamageType::None) return true;
    if (UseScopeExt::ForOpponents(scope)) return true;
    if (type == DamageType::HPRecover && (hp < mhp() || inBattle)) return true;
    if (type == DamageType::MPRecover && (mp < mmp() || inBattle) && HasMp()) return true;
    if (inBattle && IsActor() && HasTp() && itemSkill.TpGain() != 0) return true;
    // If nothing above applied, at least one effect must be able to change something. With no
    // effects the answer is no, so a plain healing item is refused at full HP outside battle.
    if (type == DamageType::None || type == DamageType::HPRecover || type == DamageType::MPRecover)
        return std::ranges::any_of(itemSkill.EffectsData(), [this](const EffectsData& effect) {
            return ItemSkillEffectTest(effect);
        });
    return true;
}

// --- Chances

float Battler::ItemSkillHit(const Battler& user, const BaseItemSkillData& itemSkill) {
    // The success rate is a percentage. At 80 with a HIT of 0.5, a physical attack lands with a
    // chance of 0.4, while other types ignore HIT and keep 0.8.
    float chance = itemSkill.SuccessRate() * 0.01f;
    bool isBlow = itemSkill.HitType() == HitType::PhysicalAttack;
    return isBlow ? chance * user.XParam(ExParameter::HIT) : chance;
}

float Battler::ItemSkillEVA(const BaseItemSkillData& itemSkill) const {
    switch (itemSkill.HitType()) {
        case HitType::PhysicalAttack:
            return XParam(ExParameter::EVA);
        case HitType::MagicalAttack:
            return XParam(ExParameter::MEV);
        default:
            return 0;
    }
}

float Battler::ItemSkillCRI(const Battler& user, const BaseItemSkillData& itemSkill) const {
    if (!itemSkill.DamageData().criticalHits) return 0;
    return user.XParam(ExParameter::CRI) * (1 - XParam(ExParameter::CEV));
}

// Only physical attacks from the other side can be countered, so a blow from an ally gives 0.
float Battler::ItemSkillCNT(const Battler& user, const BaseItemSkillData& itemSkill) const {
    bool isBlow = itemSkill.HitType() == HitType::PhysicalAttack;
    return isBlow && Opposite(user) ? XParam(ExParameter::CNT) : 0;
}

float Battler::ItemSkillMRF(const BaseItemSkillData& itemSkill) const {
    return itemSkill.HitType() == HitType::MagicalAttack ? XParam(ExParameter::MRF) : 0;
}

// --- The damage, as a float until the hit is whole

void Battler::MakeDamageValue(const Battler& user, const BaseItemSkillData& itemSkill) {
    const DamageData& data = itemSkill.DamageData();
    float rate = ItemSkillElementRate(user, itemSkill);
    float damage = EvaluateDamage(data, user, *this);
    damage *= rate;
    if (itemSkill.HitType() == HitType::PhysicalAttack) damage *= SParam(SpParameter::PDR);
    if (itemSkill.HitType() == HitType::MagicalAttack) damage *= SParam(SpParameter::MDR);
    if (data.damageType == DamageType::HPRecover || data.damageType == DamageType::MPRecover)
        damage *= SParam(SpParameter::REC);
    if (result.critical) damage *= 3;
    damage = ApplyGuard(ApplyVariance(damage, data.variance));
    BattleController& battle = *BattleController::Instance();
    // The limit comes after the critical, variance and guard, so none of them can push the damage
    // past it.
    damage = battle.LimitDamage(damage, *this, itemSkill);
    result.MakeDamage(Truncate(damage), itemSkill, *this);
    battle.CountDamage(*this, itemSkill);
    MakeRatePopup(rate);
}

float Battler::ItemSkillElementRate(const Battler& user, const BaseItemSkillData& itemSkill) const {
    int element = itemSkill.DamageData().elementIndex;
    // A negative index means that the skill takes the elements of the user's attacks; the highest
    // rate among them then counts.
    if (element >= 0) return ElementRate(element);
    std::vector<int> elements = user.AttackElements();
    // Without this, the search below would start and end at 0 and cancel the damage of an attack
    // that has no element.
    if (elements.empty()) return 1;
    float highest = 0;
    for (int each : elements) highest = std::max(highest, ElementRate(each));
    return highest;
}

// Values near the middle come more often.
float Battler::ApplyVariance(float damage, int variance) {
    // Damage of 200 with a variance of 20 may shift by up to 40. Taking that away from the sum of
    // two draws centres the change on 0.
    int most = Truncate(std::max(std::abs(damage) * static_cast<float>(variance) / 100, 0.0f));
    // Half the largest int leaves room for the + 1 and for the sum of two draws without overflow.
    most = std::min(most, std::numeric_limits<int>::max() / 2);
    int change = engine::Random::Range(0, most + 1) + engine::Random::Range(0, most + 1) - most;
    // For negative damage the change is subtracted, so a positive change makes the amount larger
    // on either side of 0.
    return damage >= 0 ? damage + static_cast<float>(change) : damage - static_cast<float>(change);
}

float Battler::ApplyGuard(float damage) {
    if (!IsGuarding()) return damage;
    Stage().ShowWord(
        *this, TermsDatabase::Instance()->GetCommandTermString(TermsDatabase::CommandTerm::Guard));
    // A GRD of 1 halves the damage and a GRD of 2 quarters it.
    return damage / (2 * SParam(SpParameter::GRD));
}

// --- What comes of it

void Battler::ExecuteDamage(Battler& user) {
    const int lostHp = result.hpDamage, lostMp = result.mpDamage;
    if (lostHp > 0)
        OnDamage(lostHp);
    else if (lostMp != 0 && HasMp())
        Stage().ShowChange(*this, Gauge::MP, -lostMp, Cause::Hit);
    else
        Stage().ShowChange(*this, Gauge::HP, -lostHp, Cause::Hit);
    HP(static_cast<long long>(hp) - lostHp);
    MP(static_cast<long long>(mp) - lostMp);
    user.HP(static_cast<long long>(user.hp) + result.hpDrain);
    user.MP(static_cast<long long>(user.mp) + result.mpDrain);
}

void Battler::OnDamage(int value) {
    RemoveStatesByDamage();
    // Only a hit that the battler survives charges TP; a loss equal to the remaining HP doesn't.
    if (value < hp) ChargeTPByDamage(static_cast<float>(value) / static_cast<float>(mhp()));
    Stage().ShowChange(*this, Gauge::HP, -value, Cause::Hit);
}

void Battler::ChargeTPByDamage(float share) {
    if (IsEnemy()) return;
    float multiplier = SystemDatabase::Instance()->GetDifficultyModeTCRMultiplier();
    // Losing half of the maximum HP gives 25 TP when TCR and the difficulty multiplier are both 1.
    TP(tp + Truncate(share * 50 * SParam(SpParameter::TCR) * multiplier));
}

// --- What is said of it

void Battler::ShowUseMessage(const BaseItemSkillData& itemSkill, SkillMessageMode moment) const {
    // Only skills carry a use message, so items leave here without touching what is displayed.
    auto* skill = dynamic_cast<const SkillData*>(&itemSkill);
    if (!skill) return;
    if (skill->skillMessageMode == moment)
        Stage().ShowInfo(skill->GetUseMessage(battlerName, Gender()),
                         !skill->showUsingMessageAsSecondary);
    else
        Stage().ClearInfo();
}

void Battler::MakeRatePopup(float rate) {
    // A rate of exactly 1 is the normal case and goes unmentioned. Otherwise 1.5 reads as a weak
    // point, 0.5 as resistant, 0 as immune and below 0 as absorbed.
    if (rate == 1) return;
    Stage().ShowRate(*this, Text(rate > 1    ? BattleWord::Weakpoint
                                 : rate == 0 ? BattleWord::Immune
                                 : rate < 0  ? BattleWord::Absorbed
                                             : BattleWord::Resistant));
}

void Battler::MakeMissPopups(const BaseItemSkillData& itemSkill) {
    // Runs last in ItemSkillApply(), so a battler whom this very hit has killed gets none of these
    // messages.
    if (Dead()) return;
    auto say = [this](MessageTerm term) {
        Stage().ShowInfo(BattleMessage(term, battlerName), false);
    };
    if (result.missed && !itemSkill.AntiFail()) {
        say(MessageTerm::ActionFailure);
        Stage().ShowWord(*this, Text(BattleWord::Miss));
    }
    if (result.evaded) {
        say(MessageTerm::Evasion);
        Stage().ShowWord(*this, Text(BattleWord::Evade));
    }
    if (!result.Hit()) return;
    // A hit can land and still achieve nothing, for instance when every state roll failed.
    // AntiFail() silences this message as it does the one for a miss.
    if (!result.success && !itemSkill.AntiFail()) say(MessageTerm::ActionFailure);
    DamageType type = itemSkill.DamageData().damageType;
    bool isAboutHp = type == DamageType::HPDamage || type == DamageType::HPDrain ||
                     type == DamageType::HPRecover;
    if (isAboutHp && result.hpDamage == 0)
        say(IsActor() ? MessageTerm::ActorNoDamage : MessageTerm::EnemyNoDamage);
}

}  // namespace BattleSystem
