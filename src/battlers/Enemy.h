#pragma once

#include "battlers/Battler.h"
#include "database/records/EnemyData.h"
#include "database/records/TroopData.h"

namespace BattleSystem {

// A member of the troop that is being fought.
class Enemy : public Battler {
public:
    Enemy(int index, const EnemyData& record);

    std::string originalName;                                // in the current language
    std::string letter;                                      // " B", for the second of a name
    const TroopData::MemberData* troopMemberData = nullptr;  // where it stands

    const EnemyData& GetEnemyData() const { return *m_record; }
    int enemyID() const { return m_record->id; }
    std::string Name() const { return originalName + letter; }
    std::string DisplayName() const override { return Name(); }
    bool IsEnemy() const override { return true; }

    // An id that isn't an enemy's is an error and changes nothing.
    void Transform(int enemyId);
    void Die() override;
    void Revive() override;
    void MotionAppear();
    void MotionStandby();

    // Adds what it leaves behind this time.
    void MakeDropItems(std::vector<EnemyData::DropItemData>& drops) const;

    // --- How it chooses: EnemyActions.cpp
    void MakeActions() override;
    bool ConditionsMet(const ActionPattern& pattern) const;
    bool ActionValid(const ActionPattern& pattern) const;

    // --- Parameters. What it hasn't is an error and 0.
    int mhp() const override;  // easier where the player asked for it
    int ParamBase(BattleParameter parameter) const override;
    TraitLists FeatureObjects() const override;
    int GetCurStatusParameter(StatusParameter parameter) const;
    int GetCurBattleParameter(BattleParameter parameter) const;

    Unit& FriendsUnit() const override;
    Unit& OpponentsUnit() const override;

private:
    const LocGender& Gender() const override { return m_record->locGender; }
    void TakeName();
    void TryRunDieCommonEvent();

    const EnemyData* m_record;
};

}  // namespace BattleSystem
