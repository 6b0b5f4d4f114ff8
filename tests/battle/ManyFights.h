/*
 * Plays battles against named troops frame by frame and adds up how they went. A Meeting gives the
 * troop, the party and its level; Rest puts that party together, and Fight runs the battle, with
 * CarefulPlayer choosing and Hands pressing the buttons. Begin, Follow and End do the counting, in
 * that order, with Follow once a frame, and they also work for a battle that somebody else runs.
 * The public numbers are sums, to be divided by fights for an average, while the private ones
 * belong to one fight and start anew with Begin.
 */
#pragma once

#include <algorithm>
#include <set>
#include <string>
#include <vector>

#include "battle/CarefulPlayer.h"
#include "battlers/ActorManager.h"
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
    // Looked up by name among the troops, so it has to match the record's name.
    std::string troop;
    // Names of actors, in the order in which they join the initial party.
    std::vector<std::string> party;
    // A lower bound: Rest raises actors to it, but leaves those who are above it where they are.
    // It also decides what is in the bag.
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
    {"Spiders in the attic", {"Ember", "Old Snuff", "Rush", "Bellows"}, 9},
    {"The clerk", {"Ember", "Old Snuff", "Rush", "Bellows"}, 9},
    {"Dereza Vuri", {"Ember", "Old Snuff", "Rush", "Bellows"}, 9},

    {"Red drips", {"Ember", "Old Snuff", "Rush", "Bellows"}, 11},
    {"Hands in the wall", {"Ember", "Old Snuff", "Rush", "Bellows"}, 11},
    {"Unfinished guests", {"Ember", "Old Snuff", "Rush", "Taper"}, 12},
    {"The choir", {"Ember", "Old Snuff", "Bellows", "Taper"}, 12},
};

// How fights with the same troop went, for a careful player or one who hurries.
struct ManyFights {
    // Read by Fight alone. Begin, Follow and End count the same way whatever it says.
    bool isHurrying = false;
    // A fight that is broken off as endless is counted in fights as well.
    int fights = 0, wins = 0, endless = 0;
    int turns = 0;
    float hpLost = 0, mpLost = 0;  // shares of the party's, added up
    float danger = 0;              // the most that somebody was without at once, added up as well
    int fallen = 0;                // members who fell, whether or not they got up again

    // Rested, with a few things to eat and a candle stub.
    void Fight(const Meeting& meeting) {
        // The other Fight doesn't rest anybody, so calling that one repeatedly carries wounds and
        // used items from one battle into the next.
        Rest(meeting);
        Fight(meeting.troop);
    }
    // As the party is.
    void Fight(const std::string& troopName) {
        using namespace Plotwright;
        // This stays off after the fight, since nothing here turns it on again.
        RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().showBattleAnimations = false;
        // Hands is the battle's stage for as long as it lives, so it is made before the battle
        // starts and outlasts the closing frames below. With 0.7, about seven in ten of the blows
        // that can be timed are hit in time.
        Hands hands(isHurrying ? 0.3f : 0.7f);
        BattleController& battle = *BattleController::Instance();
        int troop = FindRecordId(Table::Troops, troopName);
        battle.StartBattle(TroopsDatabase::Instance()->GetElement(troop), false, true);
        Begin();
        // Choices and buttons come before the frame that acts on them, and Follow comes after it.
        // That way the frame that ends the battle is still looked at, and a member who falls in it
        // is counted.
        while (battle.battleState == BattleController::BattleState::InBattle) {
            CarefulPlayer::Play(isHurrying);
            hands.Press();
            NextFrame();
            Follow();
        }
        // Counts as soon as the battle is over. The frames after it only bring the controller to
        // where the next battle can start.
        End();
        while (!battle.CanStartBattle()) NextFrame();
    }

    // Reads messages on the way.
    static void NextFrame() {
        bool isReading = Plotwright::RPGDialogueBoxManager::Instance()->showingAnyUI();
        // Pressed in even frames and let go in odd ones, so that each message gets a new press
        // instead of one long one.
        bool isPressed = engine::Time::FrameCount() % 2 == 0;
        engine::Input::Current().Press("Accept", isReading && isPressed ? 1 : 0);
        engine::Game::Current().RunFrame();
    }

    // The party that meets it, with what they have by then.
    static void Rest(const Meeting& meeting) {
        using namespace Plotwright;
        // A reference into the database: the change outlasts this call, until the next Rest
        // overwrites it. ResetPartyMembers comes after it, to start from the new list.
        std::vector<RecordId<Table::Actors>>& party = SystemDatabase::Instance()->initialParty;
        party.clear();
        for (const std::string& name : meeting.party)
            party.push_back(FindRecordId(Table::Actors, name));
        InventoryManager& bag = *InventoryManager::Instance();
        bag.ResetInventory();
        ActorManager::Instance()->ResetPartyMembers();
        // At level 5 they carry five breads and one stub, from level 6 on five cheeses and three
        // stubs.
        const bool isUpTheHill = meeting.level > 5;
        const std::string food = isUpTheHill ? "Cellar cheese" : "Tallow bread";
        bag.TryAddOrSubtractItemCountInInventory(FindRecordId(Table::Items, food), 5);
        bag.TryAddOrSubtractItemCountInInventory(FindRecordId(Table::Items, "Candle stub"),
                                                 isUpTheHill ? 3 : 1);
        for (ActorData* actor : ActorManager::Instance()->curPartyMembers()) {
            // Somebody who joins at level 4 stays at 4 for a meeting at level 3. Recovering comes
            // last, so that it fills them up at the level they fight with.
            actor->SetLevel(std::max(actor->level, meeting.level), false, true);
            actor->RecoverAll();
        }
    }

    // --- Counts a battle that runs already: at its beginning, each frame, and at its end
    void Begin() {
        // Needs the party as it enters the battle, so call it after StartBattle and before the
        // first frame. The losses in End are measured against this.
        m_before = Add(BattleController::Instance()->party);
        m_lowest = 1;
        m_fallen.clear();
    }
    void Follow() {
        constexpr int tooLong = 200;
        BattleController& battle = *BattleController::Instance();
        for (const BattleSystem::Battler* member : battle.party.Members()) {
            // Keeps the lowest share that a single member had in any frame, not the party's
            // average.
            m_lowest = std::min(m_lowest, member->HPPercentage());
            // A set, because a dead member is seen again in every frame, and may fall twice in a
            // fight. Either way it counts once.
            if (member->Dead()) m_fallen.insert(member);
        }
        // Turn 200 is still played, and 201 breaks the fight off. Aborting may take several
        // frames, and without asking for it the same fight would be counted as endless in each of
        // them.
        if (battle.m_turnCount <= tooLong || battle.Aborting()) return;
        ++endless;
        battle.Abort();
    }
    void End() {
        const BattleController& battle = *BattleController::Instance();
        const Gauges after = Add(battle.party);
        ++fights;
        // The turn count is still 0 during the first turn, so a fight that is won in it adds 1.
        turns += battle.m_turnCount + 1;
        // From 200 down to 150 adds 0.25. It is below zero when the party ends with more than it
        // began with.
        hpLost += 1 - after.hp / m_before.hp;
        // A share of the most they can have, not of what they had: from 40 down to 30, with a
        // maximum of 50, adds 0.2.
        mpLost += (m_before.mp - after.mp) / m_before.mmp;
        // If the weakest moment left somebody 0.3 of their HP, this adds 0.7.
        danger += 1 - m_lowest;
        fallen += static_cast<int>(m_fallen.size());
        // Adds 1 for a win, and 0 for any other result.
        wins += battle.LastBattleResult() == BattleController::BattleResult::Won;
    }

private:
    using BattleController = BattleSystem::BattleController;

    // The party's sums, so that a member with much HP weighs more than one with little.
    struct Gauges {
        float hp = 0, mp = 0, mmp = 0;
    };
    Gauges m_before;
    float m_lowest = 1;
    // Only compared and counted, never followed, so it doesn't matter here what becomes of the
    // members after the fight.
    std::set<const BattleSystem::Battler*> m_fallen;
    static Gauges Add(const BattleSystem::Party& party) {
        Gauges sum;
        for (const BattleSystem::Battler* member : party.Members()) {
            sum.hp += static_cast<float>(member->hp);
            sum.mp += static_cast<float>(member->mp);
            sum.mmp += static_cast<float>(member->mmp());
        }
        return sum;
    }
};

}  // namespace tests
