#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battlers/Enemy.h"
#include "battlers/Unit.h"
#include "database/records/TroopData.h"

namespace BattleSystem {

// The enemies of a battle, in the order in which the troop's record names them: that is their
// index. Hidden and dead ones stay.
class Troop : public Unit {
public:
    static constexpr size_t MaxMembers = 8;  // that the battle screen has room for

    int turnCount = 0;             // turns begun; 0 while everybody chooses their first actions
    std::vector<char> eventFlags;  // for each page of the troop's battle events: it has run

    // The record must last as long as the troop.
    void Setup(const TroopData& troop);
    const TroopData* GetTroopData() const { return m_record; }  // none before Setup
    Enemy* FindEnemy(int index) const;                          // none for another index
    std::vector<Enemy*> Enemies() const;
    void IncreaseTurn();

    // --- What the dead ones leave behind
    int ExpTotal() const;
    int GoldTotal() const;
    std::vector<EnemyData::DropItemData> MakeDropItems() const;  // each call draws anew

private:
    void MakeUniqueNames();
    std::vector<Enemy*> DeadEnemies() const;

    const TroopData* m_record = nullptr;
    std::vector<std::unique_ptr<Enemy>> m_enemies;
};

}  // namespace BattleSystem
