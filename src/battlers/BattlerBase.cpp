/*
 * Computes what a battler has and may do from its stored numbers, its active states and the traits
 * they bring. Nothing derived is cached: each query walks the lists from FeatureObjects() through
 * ForEachTrait and folds the matching traits, and Param() builds a parameter on top of those
 * folds. Setters such as HP(), MP() and AddParam() write the raw number first and then call
 * Refresh(), which derived classes supply. The state list is shared by the trait queries, the
 * restriction checks and the sorting.
 */
#include "battlers/BattlerBase.h"

#include <algorithm>
#include <limits>

#include "battlers/ActorManager.h"
#include "database/records/ArmorData.h"
#include "database/records/WeaponData.h"
#include "engine/data/Fields.h"
#include "engine/math/Truncate.h"

namespace BattleSystem {

ENGINE_FIELDS(BattlerBase, hp, mp, tp, paramPlus, m_activeStates, inputComboEnabled, hidden)

using engine::Truncate;

namespace {

template <class Function>
void ForEachTrait(const BattlerBase& battler, TraitData::TraitType type, Function function) {
    // FeatureObjects() is virtual and returns its lists by value. The loop keeps that vector
    // alive, while the spans in it still point into their owners' traits.
    for (std::span<const TraitData> traits : battler.FeatureObjects())
        for (const TraitData& trait : traits)
            if (trait.traitType == type) function(trait);
}

size_t Place(BattleParameter parameter) { return static_cast<size_t>(parameter); }

// Works on a wide value so that callers can add first and limit afterwards: 3000000000 becomes
// 2147483647 instead of wrapping.
int Saturated(long long value) {
    using Int = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<long long>(value, Int::min(), Int::max()));
}

}  // namespace

// --- Traits

BattlerBase::TraitLists BattlerBase::StateTraits() const {
    TraitLists lists;
    // An active state whose id has no record adds nothing. The spans refer to the records' own
    // trait data, so they must not outlive it.
    for (const ActiveStateData& active : m_activeStates)
        if (const StateData* state = active.stateData()) lists.push_back(state->traitData);
    return lists;
}

// With no matching trait the result is 1, which changes nothing when multiplied. Traits of 1.5 and
// 0.5 give 0.75, and a single 0 cancels all the others.
float BattlerBase::FeaturesPi(TraitType type, int id) const {
    float product = 1;
    ForEachTrait(*this, type, [&](const TraitData& trait) {
        if (trait.dataIndex == id) product *= trait.value;
    });
    return product;
}

float BattlerBase::FeaturesSum(TraitType type, int id) const {
    float sum = 0;
    ForEachTrait(*this, type, [&](const TraitData& trait) {
        if (trait.dataIndex == id) sum += trait.value;
    });
    return sum;
}

float BattlerBase::FeaturesSumAll(TraitType type) const {
    float sum = 0;
    ForEachTrait(*this, type, [&](const TraitData& trait) { sum += trait.value; });
    return sum;
}

// Duplicates stay in the list, so an id given by two traits appears twice.
std::vector<int> BattlerBase::FeaturesSet(TraitType type) const {
    std::vector<int> ids;
    ForEachTrait(*this, type, [&](const TraitData& trait) { ids.push_back(trait.dataIndex); });
    return ids;
}

std::vector<float> BattlerBase::FeatureValues(TraitType type) const {
    std::vector<float> values;
    ForEachTrait(*this, type, [&](const TraitData& trait) { values.push_back(trait.value); });
    return values;
}

bool BattlerBase::HasFeature(TraitType type, int id) const {
    bool has = false;
    ForEachTrait(*this, type, [&](const TraitData& trait) { has |= trait.dataIndex == id; });
    return has;
}

float BattlerBase::DebuffRate(BattleParameter parameter) const {
    return FeaturesPi(TraitType::DebuffRate, static_cast<int>(parameter));
}

float BattlerBase::AttackTimesAdd() const {
    return std::max(FeaturesSumAll(TraitType::AtkTimesPlus), 0.0f);
}

bool BattlerBase::DualWield() const {
    return HasFeature(TraitType::SlotType, static_cast<int>(TraitData::SlotType::DualWield));
}

bool BattlerBase::SpecialFlag(TraitData::SpecialFlag flag) const {
    return HasFeature(TraitType::SpecialFlag, static_cast<int>(flag));
}

bool BattlerBase::PartyAbility(TraitData::PartyAbility ability) const {
    return HasFeature(TraitType::PartyAbility, static_cast<int>(ability));
}

// The highest index wins when several traits name one. Starting at 0 gives the "none in
// particular" answer.
int BattlerBase::CollapseType() const {
    int type = 0;
    ForEachTrait(*this, TraitType::CollapseEffect,
                 [&](const TraitData& trait) { type = std::max(type, trait.dataIndex); });
    return type;
}

// A null item fails both casts and ends in false, as does an item that is neither weapon nor
// armor.
bool BattlerBase::Equippable(const AbstractItem* item) const {
    if (auto* weapon = dynamic_cast<const WeaponData*>(item))
        return CanEquipWeaponType(weapon->weaponTypeIndex);
    if (auto* armor = dynamic_cast<const ArmorData*>(item))
        return CanEquipArmorType(armor->armorTypeIndex);
    return false;
}

// --- Parameters

int BattlerBase::Param(BattleParameter parameter) const {
    bool isDefence = parameter == BattleParameter::DEF || parameter == BattleParameter::MDF;
    // With this trait, DEF is the party leader's ATK and MDF is three quarters of the leader's
    // MAT, so a MAT of 200 gives 150. The battler's own base, rates, buffs and limits are skipped.
    // Without a leader the usual calculation below applies.
    if (isDefence && !FeaturesSet(TraitType::IronbodyDefense).empty())
        if (const ActorData* leader = ActorManager::Instance()->partyLeader())
            return parameter == BattleParameter::DEF
                       ? leader->atk()
                       : Truncate(static_cast<float>(leader->mat()) * 0.75f);
    int base = ParamBase(parameter) + ParamPlus(parameter);
    // Base 100 plus 20, a trait rate of 1.25 and buff level 1 (1.5) give 225. The permanent bonus
    // is thus multiplied too.
    float value = ParamRate(parameter) * ParamBuffRate(parameter) * static_cast<float>(base);
    value = std::min(value, static_cast<float>(ParamMax(parameter)));
    return Truncate(std::max(value, static_cast<float>(ParamMin(parameter))));
}

float BattlerBase::XParam(ExParameter parameter) const {
    return FeaturesSum(TraitType::ExParameter, static_cast<int>(parameter));
}

float BattlerBase::SParam(SpParameter parameter) const {
    return FeaturesPi(TraitType::SpParameter, static_cast<int>(parameter));
}

int BattlerBase::mhp() const { return Param(BattleParameter::MHP); }

int BattlerBase::ParamPlus(BattleParameter parameter) const { return paramPlus[Place(parameter)]; }

int BattlerBase::ParamMin(BattleParameter parameter) {
    return parameter == BattleParameter::MMP ? 0 : 1;
}

int BattlerBase::ParamMax(BattleParameter parameter) const {
    if (parameter == BattleParameter::MHP) return 999999;
    return parameter == BattleParameter::MMP ? 9999 : 999;
}

float BattlerBase::ParamRate(BattleParameter parameter) const {
    return FeaturesPi(TraitType::Parameter, static_cast<int>(parameter));
}

// Each level is worth half the value: level 2 doubles it, level -2 brings it to 0, and Param()
// then lifts that to the minimum.
float BattlerBase::ParamBuffRate(BattleParameter parameter) const {
    return 1 + 0.5f * static_cast<float>(buffs[Place(parameter)]);
}

// The sum is made in long long so that it can't overflow before the clamp. Refresh() follows
// because a changed maximum can leave hp or mp out of range.
void BattlerBase::AddParam(BattleParameter parameter, int change) {
    int& plus = paramPlus[Place(parameter)];
    plus = static_cast<int>(
        std::clamp<long long>(static_cast<long long>(plus) + change, -MaxParamPlus, MaxParamPlus));
    Refresh();
}

void BattlerBase::ClearBuffs() {
    buffs = {};
    buffTurns = {};
}

bool BattlerBase::HasAnyBuff() const {
    return std::ranges::any_of(buffs, [](int level) { return level != 0; });
}

// --- HP, MP and TP

void BattlerBase::HP(long long value) {
    hp = Saturated(value);
    Refresh();
}

// Only limits the value to what an int holds; the clamp to the maximum is in ClampMp().
void BattlerBase::MP(long long value) {
    mp = Saturated(value);
    Refresh();
}

// The maximum is a constant, so the value can be clamped on the spot.
void BattlerBase::TP(long long value) {
    tp = static_cast<int>(std::clamp<long long>(value, 0, maxTP()));
}

// With 30 HP and a change of -50, the result is -20 if death is enabled and 1 if not.
void BattlerBase::ChangeHP(int change, bool enableDeath) {
    long long changed = static_cast<long long>(hp) + change;
    HP(changed > 0 || enableDeath ? changed : 1);
}

// These write the field directly, since HP() and MP() would call Refresh() again. The inner max
// keeps the upper bound from falling below 0, which std::clamp requires.
void BattlerBase::ClampHp() { hp = std::clamp(hp, 0, std::max(mhp(), 0)); }
void BattlerBase::ClampMp() { mp = std::clamp(mp, 0, std::max(mmp(), 0)); }

float BattlerBase::HPPercentage() const {
    return static_cast<float>(hp) / static_cast<float>(mhp());
}

float BattlerBase::MPPercentage() const {
    int most = mmp();
    return most <= 0 ? 0 : static_cast<float>(mp) / static_cast<float>(most);
}

// --- States

bool BattlerBase::CheckState(int stateId) const {
    return std::ranges::count(m_activeStates, stateId, &ActiveStateData::stateDataIndex) > 0;
}

void BattlerBase::EraseState(int stateId) {
    std::erase_if(m_activeStates,
                  [&](const ActiveStateData& state) { return state.stateDataIndex == stateId; });
}

void BattlerBase::SortStates() {
    auto rank = [](const ActiveStateData& active) {
        const StateData* state = active.stateData();
        // The priority is negated so that the ascending sort puts higher priorities first; the id
        // settles ties.
        return std::tuple(state != nullptr, state ? -state->stateIconPriority : 0,
                          active.stateDataIndex);
    };
    std::ranges::sort(m_activeStates, {}, rank);
}

// Relies on the order of the enum's values: the greatest one among the states counts.
StateData::Restriction BattlerBase::HighestStateRestriction() const {
    auto highest = StateData::Restriction::None;
    for (const ActiveStateData& active : m_activeStates)
        if (const StateData* state = active.stateData())
            highest = std::max(highest, state->restriction);
    return highest;
}

bool BattlerBase::CanPerformAction() const {
    return Exist() && HighestStateRestriction() != StateData::Restriction::CannotMove;
}

// CanPerformAction() has already ruled out CannotMove, so what remains is a restriction that still
// lets the battler act.
bool BattlerBase::Confusion() const {
    return CanPerformAction() && HighestStateRestriction() != StateData::Restriction::None;
}

bool BattlerBase::Inputable() const {
    return Exist() && HighestStateRestriction() == StateData::Restriction::None &&
           !SpecialFlag(TraitData::SpecialFlag::AutoBattle);
}

}  // namespace BattleSystem
