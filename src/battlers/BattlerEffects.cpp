// What skills and items do besides their damage.

#include <algorithm>

#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"
#include "battlers/Battler.h"
#include "battlers/InBattle.h"
#include "database/events/CommonEventsDatabase.h"
#include "database/records/SkillsDatabase.h"
#include "engine/kernel/Random.h"
#include "engine/math/Truncate.h"

namespace BattleSystem {

using engine::Truncate;
using Type = EffectsData::Type;

namespace {

float Roll() { return engine::Random::Range(0.0f, 1.0f); }

// A negative amount takes something away, so the effect is of use even on a full gauge.
bool IsNegative(const EffectsData& effect) { return effect.value1 < 0 || effect.value2 < 0; }

}  // namespace

// Tells whether the effect would change anything, without changing it. ItemSkillTest() asks this
// for each effect until one says yes.
bool Battler::ItemSkillEffectTest(const EffectsData& effect) const {
    const int id = effect.databaseIndex;
    const auto parameter = static_cast<BattleParameter>(id);
    switch (effect.type) {
        case Type::RecoverHP:
            return hp < mhp() || IsNegative(effect);
        case Type::RecoverMP:
            return HasMp() && (mp < mmp() || IsNegative(effect));
        case Type::GainTP:
            return HasTp() && (tp < maxTP() || IsNegative(effect));
        case Type::AddState:
            return !CheckState(id);
        case Type::RemoveState:
            return CheckState(id);
        case Type::AddBuff:
            return !BuffMax(parameter);
        case Type::AddDebuff:
            return !DebuffMax(parameter);
        case Type::RemoveBuff:
            return Level(parameter) > 0;
        case Type::RemoveDebuff:
            return Level(parameter) < 0;
        case Type::LearnSkill:
            return IsActor() && SkillsDatabase::Instance()->GetElement(id);
        default:
            return true;
    }
}

// Cases that break count as a success, even when a buff to remove wasn't there. Cases that return
// have set the success themselves or leave it as earlier effects made it, which is why they use
// |=.
void Battler::ItemSkillEffectApply(Battler& user, const EffectsData& effect) {
    const auto parameter = static_cast<BattleParameter>(effect.databaseIndex);
    const int number = Truncate(effect.value1);
    switch (effect.type) {
        case Type::RecoverHP:
        case Type::RecoverMP:
        case Type::GainTP:
            return Recover(user, effect);
        case Type::AddState:
            // Index 0 stands for the states that the user's own attacks carry; other indexes name
            // one state.
            result.success |= effect.databaseIndex == 0 ? AddAttackStates(user, effect)
                                                        : AddOneState(user, effect);
            return;
        case Type::RemoveState:
            result.success |= RemoveOneState(effect);
            return;
        case Type::AddBuff:
            AddBuff(parameter, number);
            break;
        case Type::AddDebuff:
            result.success |= AddDebuffByChance(user, effect);
            return;
        case Type::RemoveBuff:
            // RemoveBuff() clears a level of either sign, so the sign is checked here to keep this
            // effect from ending a debuff.
            if (Level(parameter) > 0) RemoveBuff(parameter);
            break;
        case Type::RemoveDebuff:
            if (Level(parameter) < 0) RemoveBuff(parameter);
            break;
        case Type::SpecialEffect:
            if (effect.databaseIndex == SPECIAL_EFFECT_ESCAPE) Escape();
            break;
        case Type::Grow:
            AddParam(parameter, number);
            break;
        case Type::LearnSkill:
            return;
        case Type::CommonEvent:
            if (effect.databaseIndex != -1)
                CommonEventsDatabase::Instance()->RunCommonEventIndependently(effect.databaseIndex);
            return;
        case Type::SetPreBattleMaxTP:
            // Only ever raises TP, and only outside battle: with 30 TP, a boost of 20 changes
            // nothing.
            if (!InBattle()) TP(std::max(tp, effect.tpBoost()));
            return;
        case Type::SetBoolVariable:
            if (GameVariable* variable = effect.gvRef.gameVariable())
                variable->SetBoolValue(effect.boolValue(), true);
            return;
        case Type::SetNumVariable:
            if (GameVariable* variable = effect.gvRef.gameVariable())
                variable->SetNumValue(effect.numValue(), true);
            return;
        case Type::NormalizeEXPToLeader:
            if (auto* actor = dynamic_cast<ActorData*>(this); actor && user.IsActor())
                actor->NormalizeEXPToPartyLeader(0.95f, 100);
            return;
    }
    result.success = true;
}

// --- HP, MP and TP

void Battler::Recover(const Battler& user, const EffectsData& effect) {
    // value1 is a share of the maximum and value2 a fixed amount. With 0.25, 50 and a maximum of
    // 400 that is 150, and a REC of 1.5 makes it 225. REC is the receiver's, PHA the user's.
    const auto share = [&](int most) {
        return Truncate((effect.value1 * static_cast<float>(most) + effect.value2) *
                        SParam(SpParameter::REC) * user.SParam(SpParameter::PHA));
    };
    const auto show = [this](Gauge gauge, int change) {
        BattleStage::Current().ShowChange(*this, gauge, change, BattleStage::Cause::Effect);
    };
    if (effect.type == Type::RecoverHP) {
        int change = share(mhp());
        // Recovery is booked as negative damage, so the result keeps one sign convention for hits
        // and healing.
        result.hpDamage -= change;
        result.success = true;
        show(Gauge::HP, change);
        HP(static_cast<long long>(hp) + change);
    } else if (effect.type == Type::RecoverMP) {
        int change = share(mmp());
        result.mpDamage -= change;
        // Unlike HP recovery, which always succeeds, MP and TP recovery need a change other than
        // 0.
        result.success |= change != 0;
        if (HasMp()) show(Gauge::MP, change);
        MP(static_cast<long long>(mp) + change);
    } else {
        // TP takes value1 as a plain number: no share of the maximum, and neither REC nor PHA.
        int change = Truncate(effect.value1);
        result.tpDamage -= change;
        result.success |= change != 0;
        if (HasTp()) show(Gauge::TP, change);
        TP(static_cast<long long>(tp) + change);
    }
}

// --- States and debuffs, by chance

bool Battler::AddAttackStates(const Battler& user, const EffectsData& effect) {
    bool added = false;
    for (int stateId : user.AttackStates()) {
        float chance = effect.value1 * StateRate(stateId) * user.AttackStatesRate(stateId) *
                       LukEffectRate(user);
        // A state with a rate of 0 has a chance of 0, and since equality fails too, it never gets
        // through.
        if (Roll() >= chance) continue;
        AddState(stateId);
        added = true;
    }
    return added;
}

bool Battler::AddOneState(const Battler& user, const EffectsData& effect) {
    float chance = effect.value1;
    // Resistance and luck count only against opponents; from an ally the plain chance holds. A
    // chance of 0.5 against a state rate of 0.5 at equal luck becomes 0.25.
    if (Opposite(user)) chance = chance * StateRate(effect.databaseIndex) * LukEffectRate(user);
    if (Roll() > chance) return false;
    AddState(effect.databaseIndex);
    return true;
}

bool Battler::RemoveOneState(const EffectsData& effect) {
    // States listed in currentAutoStates can't be removed by an effect, whatever its chance.
    bool isAuto = std::ranges::count(currentAutoStates, effect.databaseIndex) > 0;
    if (isAuto || Roll() >= effect.value1) return false;
    RemoveState(effect.databaseIndex);
    return true;
}

bool Battler::AddDebuffByChance(const Battler& user, const EffectsData& effect) {
    auto parameter = static_cast<BattleParameter>(effect.databaseIndex);
    if (Roll() >= DebuffRate(parameter) * LukEffectRate(user)) return false;
    // Here value1 is the number of turns. The chance comes only from the target's debuff rate and
    // the luck of both.
    AddDebuff(parameter, Truncate(effect.value1));
    return true;
}

// Each point of luck that the user has over the target adds a thousandth: 50 more give 1.05. A
// user 1000 or more behind gets 0, since the rate can't go negative.
float Battler::LukEffectRate(const Battler& user) const {
    return std::max(1 + static_cast<float>(user.luk() - luk()) * 0.001f, 0.0f);
}

}  // namespace BattleSystem
