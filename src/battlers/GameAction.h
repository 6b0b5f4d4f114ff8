#pragma once

#include <vector>

#include "database/records/BaseItemSkillData.h"

namespace Plotwright {
class ItemData;
class SkillData;
}  // namespace Plotwright

namespace BattleSystem {

using namespace Plotwright;

class Battler;
class Unit;

// Something that a battler is about to do: a skill or an item, and on whom.
class GameAction {
public:
    explicit GameAction(Battler& subject, bool forcing = false)
        : subject(&subject), forcing(forcing) {}

    Battler* subject;
    bool forcing;  // an event wants it: neither confusion nor its price matter
    const BaseItemSkillData* itemSkill = nullptr;  // none: it does nothing
    int targetIndex = -1;                          // the target's `index`; -1 for anyone
    float value = 0;                               // how good it looks, for those who choose by it
    bool inputComboSkill = false;                  // it goes on with a combo

    void Clear();
    GameAction& SetSkill(const SkillData* skill);
    GameAction& SetSkill(int skillID);  // an id that isn't a skill's gives none
    GameAction& SetAttack();
    GameAction& SetGuard();
    GameAction& SetItem(const ItemData* item);
    GameAction& SetItem(int itemID);
    GameAction& SetConfusion() { return SetAttack(); }
    GameAction& SetInputComboSkill(const SkillData* skill);
    bool Attack() const;  // it is the normal one

    // --- When its turn comes, in this order
    void Prepare();
    bool Valid() const;
    // Someone may be there more than once: each time is a blow.
    std::vector<Battler*> MakeTargets() const;

    float Speed() const;
    void DecideRandomTarget();
    GameAction& Evaluate();  // sets `value`, and a target where it needs one

private:
    Unit& FriendsUnit() const;
    Unit& OpponentsUnit() const;
    bool ItemSkillValid() const;
    Battler* ConfusionTarget() const;
    std::vector<Battler*> TargetsForOpponents() const;
    std::vector<Battler*> TargetsForFriends() const;
    std::vector<Battler*> TargetCandidates() const;
};

}  // namespace BattleSystem
