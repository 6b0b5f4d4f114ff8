#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "battle/CarefulPlayer.h"
#include "battlers/ActorManager.h"
#include "battlers/BattleStage.h"
#include "database/records/RecordId.h"
#include "database/records/SystemDatabase.h"
#include "database/records/TroopsDatabase.h"
#include "engine/input/Input.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Random.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/messages/RPGDialogueBoxManager.h"

namespace tests {

// Who stands before a troop when the story first brings it, and how far they have come by then.
struct Meeting {
    std::string troop;
    std::vector<std::string> party;
    int level;
};

// All of them, in the story's order.
inline const std::vector<Meeting> meetings = {
    {"A rat", {"Ember"}, 1},
    {"A drip", {"Ember"}, 1},
    {"A lamp moth", {"Ember"}, 1},
    {"Two rats", {"Ember", "Bellows"}, 2},
    {"Drips at the milestone", {"Ember", "Old Snuff"}, 2},
    {"Moths round a lamp", {"Ember", "Old Snuff"}, 2},
    {"A snuffer and its drips", {"Ember", "Old Snuff"}, 3},
    {"Soot and an old wick", {"Ember", "Old Snuff"}, 3},
    {"The well", {"Ember", "Bellows"}, 2},
    {"Nobody", {"Ember", "Old Snuff", "Rush"}, 4},
    {"Night moths", {"Ember", "Old Snuff", "Rush"}, 4},
    {"The keeper", {"Ember", "Bellows", "Old Snuff"}, 3},

    {"Wasps at the sweets", {"Ember", "Old Snuff", "Rush", "Taper"}, 6},
    {"A lantern and its moths", {"Ember", "Old Snuff", "Rush", "Taper"}, 6},
    {"Two borrowed faces", {"Ember", "Old Snuff", "Rush", "Taper"}, 7},
    {"Chimney crabs", {"Ember", "Old Snuff", "Rush", "Bellows"}, 7},
    {"The weathercock", {"Ember", "Old Snuff", "Rush", "Bellows"}, 8},
    {"The highest roof", {"Ember", "Old Snuff", "Rush", "Bellows"}, 9},
    {"The crow", {"Ember"}, 8},
    {"Two spiders", {"Ember", "Old Snuff", "Rush", "Bellows"}, 9},
    {"Dereza Vuri", {"Ember", "Old Snuff", "Rush", "Bellows"}, 9},

    {"Red drips", {"Ember", "Old Snuff", "Rush", "Bellows"}, 10},
    {"Hands in the wall", {"Ember", "Old Snuff", "Rush", "Bellows"}, 10},
    {"Unfinished guests", {"Ember", "Old Snuff", "Rush", "Taper"}, 11},
    {"The choir", {"Ember", "Old Snuff", "Bellows", "Taper"}, 11},
};

// How many fights with the same troop went, for a careful player who is rested each time and has
// bought a few things to eat and a candle stub.
struct ManyFights {
    int fights = 0, wins = 0, endless = 0;
    int turns = 0, longest = 0;
    float hpLeft = 0, lowestHpLeft = 1;  // shares of the party's; the first one is a sum
    int fallen = 0;                      // party members, in fights that were won

    void Fight(const Meeting& meeting, int count) {
        Plotwright::RPGUserSettingsDataManager::Instance()
            ->rpgUserSettingsData()
            .showBattleAnimations = false;
        BattleSystem::BattleStage::SetCurrent(nullptr);  // without a screen
        engine::Random::Seed(1);
        for (int i = 0; i < count; ++i) FightOnce(meeting);
    }

private:
    using BattleController = BattleSystem::BattleController;

    void FightOnce(const Meeting& meeting) {
        using namespace Plotwright;
        constexpr int tooLong = 200;
        BattleController& battle = *BattleController::Instance();
        Rest(meeting);
        int troop = FindRecordId(Table::Troops, meeting.troop);
        battle.StartBattle(TroopsDatabase::Instance()->GetElement(troop), false, true);
        while (battle.battleState == BattleController::BattleState::InBattle) {
            CarefulPlayer::Play();
            NextFrame();
            if (battle.m_turnCount > tooLong) battle.Abort();
        }
        Count(battle);
        while (!battle.CanStartBattle()) NextFrame();
    }

    static void Rest(const Meeting& meeting) {
        using namespace Plotwright;
        std::vector<RecordId<Table::Actors>>& party = SystemDatabase::Instance()->initialParty;
        party.clear();
        for (const std::string& name : meeting.party)
            party.push_back(FindRecordId(Table::Actors, name));
        InventoryManager& bag = *InventoryManager::Instance();
        bag.ResetInventory();
        ActorManager::Instance()->ResetPartyMembers();
        const bool isUpTheHill = meeting.level > 5;
        const std::string food = isUpTheHill ? "Cellar cheese" : "Tallow bread";
        bag.TryAddOrSubtractItemCountInInventory(FindRecordId(Table::Items, food), 5);
        bag.TryAddOrSubtractItemCountInInventory(FindRecordId(Table::Items, "Candle stub"),
                                                 isUpTheHill ? 3 : 1);
        for (ActorData* actor : ActorManager::Instance()->curPartyMembers()) {
            actor->SetLevel(std::max(actor->level, meeting.level), false, true);
            actor->RecoverAll();
        }
    }

    // Reads messages on the way.
    static void NextFrame() {
        bool isReading = Plotwright::RPGDialogueBoxManager::Instance()->showingAnyUI();
        bool isPressed = engine::Time::FrameCount() % 2 == 0;
        engine::Input::Current().Press("Accept", isReading && isPressed ? 1 : 0);
        engine::Game::Current().RunFrame();
    }

    void Count(const BattleController& battle) {
        ++fights;
        turns += battle.m_turnCount + 1;
        longest = std::max(longest, battle.m_turnCount + 1);
        endless += battle.LastBattleResult() == BattleController::BattleResult::Escaped;
        if (battle.LastBattleResult() != BattleController::BattleResult::Won) return;
        ++wins;
        float left = 0, most = 0;
        for (const BattleSystem::Battler* member : battle.party.Members()) {
            left += static_cast<float>(member->hp);
            most += static_cast<float>(member->mhp());
            fallen += member->Dead();
        }
        hpLeft += left / most;
        lowestHpLeft = std::min(lowestHpLeft, left / most);
    }
};

}  // namespace tests
