#pragma once

#include <vector>

namespace BattleSystem {

class Battler;

// One side of a battle. Whoever is hidden is neither alive nor dead.
class Unit {
public:
    virtual ~Unit() = default;

    bool inBattle = false;

    const std::vector<Battler*>& Members() const { return m_members; }
    std::vector<Battler*> AliveMembers() const;
    std::vector<Battler*> DeadMembers() const;
    std::vector<Battler*> MembersThatCanPerformActions() const;
    virtual bool AllDead() const { return AliveMembers().empty(); }
    Battler* SubstituteBattler() const;  // steps in for others; may be none
    int Agi() const;                     // the mean

    void OnBattleStart();
    void OnBattleEnd();
    void MakeActions();
    void ClearActions();
    void ClearResults();
    void RecoverAll();

    // --- Targets; none when there is nobody. Those with a higher TGR are drawn more often.
    Battler* RandomTarget(bool canAttackLeaderIfOtherTargets = true,
                          bool ignoreKOdTargets = true) const;
    Battler* RandomDeadTarget() const;
    // Whoever has this index, or else the first who is alive, or dead.
    Battler* SmoothTarget(int index) const;
    Battler* SmoothDeadTarget(int index) const;

protected:
    std::vector<Battler*> m_members;

private:
    Battler* MemberWithIndex(int index) const;
};

}  // namespace BattleSystem
