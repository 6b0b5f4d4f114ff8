#pragma once

#include <string>

#include "battlers/Unit.h"
#include "database/records/TraitData.h"

namespace Plotwright {
class AbstractItem;
class ActorData;
class BaseItemSkillData;
}  // namespace Plotwright

namespace BattleSystem {

using namespace Plotwright;

// The player's side: the actors in the four battle slots. A member's index is their slot.
class Party : public Unit {
public:
    using Ability = TraitData::PartyAbility;
    static constexpr int MaxBattleMembers = 4, MaxItemNumber = 99, MaxGold = 99999999;

    void Initialize();  // takes who is in the slots now
    // In the middle of a battle. Whoever joins gets their first command in the next turn.
    void AddActor(ActorData& actor, int slot);
    void RemoveActor(int actorId, bool leavesParty = true);  // or only makes room
    void RefreshCachedBattlerNames();                        // after a change of the language

    std::vector<ActorData*> Actors() const;
    ActorData* Leader() const;  // may be none
    bool AllDead() const override { return Unit::AllDead() && (inBattle || !m_members.empty()); }
    std::string Name() const;  // "Ember and company"
    int HighestLevel() const;
    bool Inputable() const;                                 // somebody waits for a command
    bool Usable(const BaseItemSkillData& itemSkill) const;  // somebody can use it

    // --- What this battle brought, and how it began
    int gold = 0;
    void GainGold(int amount);
    bool PartyAbility(Ability ability) const;
    float RatePreemptive(int troopAgi) const;  // chances from 0 to 1
    float RateSurprise(int troopAgi) const;

    // --- The bag. In battle what would pass 99 is refused whole.
    int AmountOfItemsPossessed(const AbstractItem* item) const;
    bool HasItem(const AbstractItem* item) const { return AmountOfItemsPossessed(item) > 0; }
    bool ItemMax(const AbstractItem* item) const {
        return AmountOfItemsPossessed(item) >= MaxItemNumber;
    }
    void GainItem(const AbstractItem* item, int amount);  // a weapon or armor, too
};

}  // namespace BattleSystem
