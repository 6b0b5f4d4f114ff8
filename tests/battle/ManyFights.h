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
    {"The well", {"Ember", "Bellows"}, 2},
    {"Two rats", {"Ember", "Bellows"}, 2},
    {"Rats and a drip", {"Ember", "Bellows"}, 2},
    {"Drips in the cellar", {"Ember", "Bellows"}, 2},
    {"The keeper", {"Ember", "Bellows", "Old Snuff"}, 3},
    {"Moths round a lamp", {"Ember", "Bellows", "Old Snuff"}, 5},
    {"Moths at the gate", {"Ember", "Bellows", "Old Snuff"}, 5},
    {"A snuffer and its drips", {"Ember", "Bellows", "Old Snuff"}, 5},
    {"Soot and an old wick", {"Ember", "Bellows", "Old Snuff"}, 6},
    {"Night moths", {"Ember", "Bellows", "Old Snuff"}, 6},

    {"A lantern and its moths", {"Ember", "Old Snuff", "Rush", "Bellows"}, 6},
    {"What the toll let through", {"Ember", "Old Snuff", "Rush", "Bellows"}, 6},
    {"Wasps at the sweets", {"Ember", "Old Snuff", "Rush", "Taper"}, 7},
    {"Two borrowed faces", {"Ember", "Old Snuff", "Rush", "Taper"}, 7},
    {"Nobody", {"Ember", "Old Snuff", "Rush", "Taper"}, 7},
    {"The crow", {"Ember", "Old Snuff", "Rush", "Bellows"}, 7},
    {"Lanterns over the roofs", {"Ember", "Old Snuff", "Rush", "Bellows"}, 8},
    {"Chimney crabs", {"Ember", "Old Snuff", "Rush", "Bellows"}, 8},
    {"Two spiders", {"Ember", "Old Snuff", "Rush", "Bellows"}, 8},
    {"The weathercock", {"Ember", "Old Snuff", "Rush", "Bellows"}, 9},
    {"The highest roof", {"Ember", "Old Snuff", "Rush", "Bellows"}, 9},
    {"Three spiders", {"Ember", "Old Snuff", "Rush", "Bellows"}, 9},
    {"Dereza Vuri", {"Ember", "Old Snuff", "Rush", "Bellows"}, 9},

    {"Red drips", {"Ember", "Old Snuff", "Rush", "Bellows"}, 11},
    {"Hands in the wall", {"Ember", "Old Snuff", "Rush", "Bellows"}, 11},
    {"Unfinished guests", {"Ember", "Old Snuff", "Rush", "Taper"}, 12},
    {"The choir", {"Ember", "Old Snuff", "Bellows", "Taper"}, 12},
};

// How fights with the same troop went, for a careful player or one who hurries.
struct ManyFights {
    bool isHurrying = false;
    int fights = 0, wins = 0, endless = 0;
    int turns = 0, longest = 0;
    float hpLeft = 0, lowestHpLeft = 1;  // shares of the party's; the first one is a sum
    int fallen = 0;                      // party members, in fights that were won

    // Rested, with a few things to eat and a candle stub.
    void Fight(const Meeting& meeting) {
        Rest(meeting);
        Fight(meeting.troop);
    }
    // As the party is.
    void Fight(const std::string& troopName) {
        using namespace Plotwright;
        constexpr int tooLong = 200;
        RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().showBattleAnimations = false;
        BattleSystem::BattleStage::SetCurrent(nullptr);  // without a screen
        BattleController& battle = *BattleController::Instance();
        int troop = FindRecordId(Table::Troops, troopName);
        battle.StartBattle(TroopsDatabase::Instance()->GetElement(troop), false, true);
        while (battle.battleState == BattleController::BattleState::InBattle) {
            CarefulPlayer::Play(isHurrying);
            NextFrame();
            if (battle.m_turnCount > tooLong) battle.Abort();
        }
        Count(battle);
        while (!battle.CanStartBattle()) NextFrame();
    }

private:
    using BattleController = BattleSystem::BattleController;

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
