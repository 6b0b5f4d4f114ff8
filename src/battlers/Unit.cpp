/*
 * Answers questions about one side of a battle and passes battle calls on to its members. The
 * queries build a new list from m_members on each call, so they follow the state of the battlers
 * at that moment. The targeting methods choose from these lists and return null when nobody fits.
 */
#include "battlers/Unit.h"

#include <algorithm>

#include "battlers/Battler.h"
#include "engine/kernel/Random.h"

namespace BattleSystem {
namespace {

template <class Test>
std::vector<Battler*> Those(const std::vector<Battler*>& members, Test test) {
    std::vector<Battler*> chosen;
    std::ranges::copy_if(members, std::back_inserter(chosen), test);
    return chosen;
}

Battler* First(const std::vector<Battler*>& members) {
    return members.empty() ? nullptr : members.front();
}

}  // namespace

std::vector<Battler*> Unit::AliveMembers() const {
    return Those(m_members, [](Battler* member) { return member->Alive(); });
}
std::vector<Battler*> Unit::DeadMembers() const {
    return Those(m_members, [](Battler* member) { return member->Dead(); });
}
std::vector<Battler*> Unit::MembersThatCanPerformActions() const {
    return Those(m_members, [](Battler* member) { return member->CanPerformAction(); });
}

Battler* Unit::SubstituteBattler() const {
    return First(Those(m_members, [](Battler* member) {
        return member->SpecialFlag(TraitData::SpecialFlag::Substitue);
    }));
}

int Unit::Agi() const {
    int sum = 0;
    for (const Battler* member : m_members) sum += member->agi();
    // The dead and the hidden count too, and the division drops the fraction: 10 and 11 give 10.
    return m_members.empty() ? 0 : sum / static_cast<int>(m_members.size());
}

// --- For every member. What happens to one of them may change the list.

void Unit::OnBattleStart() {
    for (Battler* member : std::vector(m_members)) member->OnBattleStart();
    // Set only after the members have had their call, so during it inBattle is still false.
    // OnBattleEnd clears it first, so there it is false as well.
    inBattle = true;
}
void Unit::OnBattleEnd() {
    inBattle = false;
    for (Battler* member : std::vector(m_members)) member->OnBattleEnd();
}
void Unit::MakeActions() {
    for (Battler* member : std::vector(m_members)) member->MakeActions();
}
void Unit::ClearActions() {
    // This walks the list itself and not a copy, so a battler's ClearActions must not add or
    // remove members of this unit.
    for (Battler* member : m_members) member->ClearActions();
}
void Unit::ClearResults() {
    for (Battler* member : m_members) member->result.Clear();
}
void Unit::RecoverAll() {
    for (Battler* member : std::vector(m_members)) member->RecoverAll();
}

// --- Targets

Battler* Unit::RandomTarget(bool canAttackLeaderIfOtherTargets, bool ignoreKOdTargets) const {
    std::vector<Battler*> candidates = AliveMembers();
    if (!ignoreKOdTargets) std::ranges::copy(DeadMembers(), std::back_inserter(candidates));
    // The leader is whoever has index 0. He is left out only if somebody else remains, so a lone
    // leader can still be drawn.
    if (!canAttackLeaderIfOtherTargets && candidates.size() > 1) {
        auto leader = std::ranges::find(candidates, 0, &Battler::index);
        if (leader != candidates.end()) candidates.erase(leader);
    }
    float sum = 0;
    for (const Battler* each : candidates) sum += each->SParam(SpParameter::TGR);
    // A weighted draw: each candidate covers a stretch of the sum as long as their TGR. With TGR
    // 1, 1 and 2 the sum is 4; a draw of 0.6 leaves 2.4, then 1.4, then 0.4, then -1.6, so the
    // third is taken.
    float left = engine::Random::Range(0.0f, 1.0f) * sum;
    for (Battler* each : candidates)
        if ((left -= each->SParam(SpParameter::TGR)) <= 0) return each;
    return candidates.empty() ? nullptr : candidates.back();  // rounding left a little
}

Battler* Unit::RandomDeadTarget() const {
    std::vector<Battler*> dead = DeadMembers();
    if (dead.empty()) return nullptr;
    // The draw counts on Range leaving out its upper bound: three dead have the places 0 to 2.
    return dead[static_cast<size_t>(engine::Random::Range(0, static_cast<int>(dead.size())))];
}

Battler* Unit::SmoothTarget(int index) const {
    Battler* wanted = MemberWithIndex(index);
    return wanted && wanted->Alive() ? wanted : First(AliveMembers());
}
Battler* Unit::SmoothDeadTarget(int index) const {
    Battler* wanted = MemberWithIndex(index);
    return wanted && wanted->Dead() ? wanted : First(DeadMembers());
}

Battler* Unit::MemberWithIndex(int index) const {
    // Compares the battlers' own index and not their place in the list.
    auto member = std::ranges::find(m_members, index, &Battler::index);
    return member == m_members.end() ? nullptr : *member;
}

}  // namespace BattleSystem
