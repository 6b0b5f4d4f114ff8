/*
 * Keeps the actors in battle sorted by slot, together with the gold of this battle, and answers
 * questions about them as a group. Initialize starts from empty and calls AddActor for each filled
 * slot of ActorManager. AddActor and RemoveActor keep the order, on which Leader and Name rely.
 * Gold stays in this object, while items go straight to InventoryManager, within this class's own
 * limit.
 */
#include "battlers/Party.h"

#include <algorithm>

#include "battle/BattleController.h"
#include "battlers/ActorManager.h"
#include "battlers/BattleWords.h"
#include "battlers/InventoryManager.h"
#include "database/records/ArmorData.h"
#include "database/records/ItemData.h"
#include "database/records/WeaponData.h"

namespace BattleSystem {

void Party::Initialize() {
    inBattle = false;
    gold = 0;
    m_members.clear();
    const auto& slots = ActorManager::Instance()->equippedPartyMembers;
    for (size_t slot = 0; slot < slots.size(); ++slot)
        if (slots[slot]) AddActor(*slots[slot], static_cast<int>(slot));
}

// Whoever is there already only changes places.
void Party::AddActor(ActorData& actor, int slot) {
    if (std::erase(m_members, &actor) == 0) {
        actor.Initialize();
        actor.Refresh();
    }
    actor.index = slot;
    // Keeps the list sorted without sorting it anew: with members at 0 and 2, slot 1 goes between
    // them.
    m_members.insert(std::ranges::upper_bound(m_members, slot, {}, &Battler::index), &actor);
}

void Party::RemoveActor(int actorId, bool leavesParty) {
    // This list is a copy, so the places found in it stay good when m_members changes. Those
    // behind move up first, so 0, 1, 2 without the middle one becomes 0, 1. The controller is told
    // while the actor is still a member.
    auto actors = Actors();
    auto leaving = std::ranges::find(actors, actorId, &ActorData::actorIndex);
    if (leaving == actors.end()) return;
    for (auto later = leaving + 1; later != actors.end(); ++later) --(*later)->index;
    BattleController::Instance()->OnActorLeft(**leaving, leavesParty);
    std::erase(m_members, *leaving);
}

void Party::RefreshCachedBattlerNames() {
    for (ActorData* actor : ActorManager::Instance()->equippedPartyMembers)
        if (actor) actor->name = actor->battlerName = actor->characterName();
}

// --- Who is there

std::vector<ActorData*> Party::Actors() const {
    std::vector<ActorData*> actors;
    for (Battler* member : m_members) actors.push_back(static_cast<ActorData*>(member));
    return actors;
}

ActorData* Party::Leader() const { return m_members.empty() ? nullptr : Actors().front(); }

std::string Party::Name() const {
    if (m_members.empty()) return "";
    std::string leader = Leader()->characterName();
    if (m_members.size() == 1) return leader;
    return BattleMessage(TermsDatabase::MessageTerm::PartyName, leader);
}

int Party::HighestLevel() const {
    int highest = 0;
    for (const ActorData* actor : Actors()) highest = std::max(highest, actor->level);
    return highest;
}

bool Party::Inputable() const {
    return std::ranges::any_of(m_members, [](Battler* member) { return member->Inputable(); });
}

bool Party::Usable(const BaseItemSkillData& itemSkill) const {
    return std::ranges::any_of(m_members,
                               [&](Battler* member) { return member->Usable(&itemSkill); });
}

// --- What this battle brought, and how it began

void Party::GainGold(int amount) {
    // Added as long long so that the sum can't overflow before it is limited: 99999990 + 50 gives
    // 99999999, and 30 - 50 gives 0.
    gold = static_cast<int>(
        std::clamp(static_cast<long long>(gold) + amount, 0LL, static_cast<long long>(MaxGold)));
}

bool Party::PartyAbility(Ability ability) const {
    return std::ranges::any_of(m_members,
                               [&](Battler* member) { return member->PartyAbility(ability); });
}

float Party::RatePreemptive(int troopAgi) const {
    // Equal agility counts in the party's favour. With the ability the two chances become 0.2 and
    // 0.12.
    float rate = Agi() >= troopAgi ? 0.05f : 0.03f;
    return PartyAbility(Ability::RaisePreemptive) ? rate * 4 : rate;
}

float Party::RateSurprise(int troopAgi) const {
    if (PartyAbility(Ability::CancelSurprise)) return 0;
    return Agi() >= troopAgi ? 0.03f : 0.05f;
}

// --- The bag

int Party::AmountOfItemsPossessed(const AbstractItem* item) const {
    // Worn pieces are included, hence the false for weapons and armors. A null item matches no
    // kind and gives 0.
    const InventoryManager& bag = *InventoryManager::Instance();
    if (dynamic_cast<const ItemData*>(item)) return bag.GetItemCountInInventory(item->id);
    if (dynamic_cast<const WeaponData*>(item))
        return bag.GetWeaponCountInInventory(item->id, false);
    if (dynamic_cast<const ArmorData*>(item)) return bag.GetArmorCountInInventory(item->id, false);
    return 0;
}

void Party::GainItem(const AbstractItem* item, int amount) {
    if (!item) return;
    // Nothing is cut to fit: 95 held and 5 gained would make 100, so none arrive. Weapons and
    // armors change by the amount with worn pieces included, so losing the last one takes it off
    // its wearer.
    int held = AmountOfItemsPossessed(item) + amount;
    if (held < 0 || held > MaxItemNumber) return;
    InventoryManager& bag = *InventoryManager::Instance();
    if (dynamic_cast<const ItemData*>(item))
        bag.TrySetItemCountInInventory(item->id, held);
    else if (dynamic_cast<const WeaponData*>(item))
        bag.TryAddOrSubtractWeaponCountInInventory(item->id, amount);
    else
        bag.TryAddOrSubtractArmorCountInInventory(item->id, amount);
}

}  // namespace BattleSystem
