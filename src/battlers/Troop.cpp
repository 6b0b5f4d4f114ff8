/*
 * Fills the enemy side of a battle from a troop record and adds up what its dead leave behind.
 * Setup builds the enemies, which m_enemies owns, and lists the same ones in the m_members of
 * Unit, so that the shared queries and targeting work on them. The rewards are counted from
 * whoever is dead at the moment of the call.
 */
#include "battlers/Troop.h"

#include <map>

#include "battle/BattleController.h"
#include "engine/kernel/Log.h"

namespace BattleSystem {

void Troop::Setup(const TroopData& troop) {
    m_record = &troop;
    // m_members holds bare pointers to what m_enemies owns, so the two are always emptied and
    // filled together.
    m_members.clear();
    m_enemies.clear();
    turnCount = 0;
    eventFlags.assign(troop.battleEventPageData.size(), false);
    for (const TroopData::MemberData& member : troop.members) {
        if (!member.enemyData()) continue;
        if (m_enemies.size() == MaxMembers) {
            engine::LogError("The troop \"" + troop.troopName + "\" has more than " +
                             std::to_string(MaxMembers) + " members");
            break;
        }
        // The index is the number of enemies built so far. A member without enemy data takes none:
        // if the second of three lacks it, the third gets index 1.
        m_enemies.push_back(
            std::make_unique<Enemy>(static_cast<int>(m_enemies.size()), *member.enemyData()));
        m_enemies.back()->hidden = member.appearHalfway;
        m_enemies.back()->troopMemberData = &member;
        m_members.push_back(m_enemies.back().get());
    }
    // This has to follow the loop, because it passes over hidden enemies and so needs their hidden
    // flag set.
    MakeUniqueNames();
}

// The first of a name keeps it bare; the others are "Tallow rat B", "Tallow rat C" ...
void Troop::MakeUniqueNames() {
    std::map<std::string, int> count;
    for (auto& enemy : m_enemies) {
        if (!enemy->Alive()) continue;
        int earlier = count[enemy->originalName]++;
        if (earlier > 0) enemy->letter = std::string(" ") + static_cast<char>('A' + earlier % 26);
    }
}

Enemy* Troop::FindEnemy(int index) const {
    // A negative index turns into a huge unsigned number, so the one comparison refuses both ends.
    auto place = static_cast<size_t>(index);
    return place < m_enemies.size() ? m_enemies[place].get() : nullptr;
}

std::vector<Enemy*> Troop::Enemies() const {
    std::vector<Enemy*> enemies;
    for (const auto& enemy : m_enemies) enemies.push_back(enemy.get());
    return enemies;
}

void Troop::IncreaseTurn() {
    // Flags and pages run in parallel. Before Setup there are no flags, so the null m_record isn't
    // touched.
    for (size_t i = 0; i < eventFlags.size(); ++i)
        if (m_record->battleEventPageData[i].span == BattleEventPageData::Span::Turn)
            eventFlags[i] = false;
    ++turnCount;
}

// --- What the dead ones leave behind

std::vector<Enemy*> Troop::DeadEnemies() const {
    std::vector<Enemy*> dead = Enemies();
    std::erase_if(dead, [](const Enemy* enemy) { return !enemy->Dead(); });
    return dead;
}

int Troop::ExpTotal() const {
    int total = 0;
    for (const Enemy* enemy : DeadEnemies()) total += enemy->GetEnemyData().expReward;
    return total;
}

int Troop::GoldTotal() const {
    int total = 0;
    for (const Enemy* enemy : DeadEnemies()) total += enemy->GetEnemyData().goldReward;
    const Party& party = BattleController::Instance()->party;
    // The doubling applies once to the sum: 30 and 20 give 100.
    return party.PartyAbility(Party::Ability::GoldDouble) ? total * 2 : total;
}

std::vector<EnemyData::DropItemData> Troop::MakeDropItems() const {
    std::vector<EnemyData::DropItemData> drops;
    for (const Enemy* enemy : DeadEnemies()) enemy->MakeDropItems(drops);
    return drops;
}

}  // namespace BattleSystem
