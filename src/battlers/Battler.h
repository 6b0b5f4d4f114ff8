#pragma once

#include <string>
#include <vector>

namespace BattleSystem {

// Whoever takes part in battles, with what the rules of battle events ask of them so far.
class Battler {
public:
    virtual ~Battler() = default;

    std::string battlerName;
    int hp = 0;
    int mhp = 0;  // the most that they can have now
};

// The enemies of a battle, in the order in which the troop's record names them.
class Troop {
public:
    std::vector<Battler*> members;  // hidden and dead ones too
    const std::vector<Battler*>& Members() const { return members; }
};

}  // namespace BattleSystem
