/*
 * These tests check when events of the database are allowed to run: battle event pages by turn,
 * phase and HP, and categorized common events by map, party and level. The fixture Battle sets up
 * one enemy and one actor with known HP, and the tests then change the shared managers step by
 * step. Later expectations build on the earlier changes, so the order of the statements within a
 * test matters.
 */
#include <gtest/gtest.h>

#include "battlers/Rulebook.h"
#include "database/events/CategorizedCommonEventManager.h"
#include "database/records/BattleEventPageData.h"
#include "engine/data/Json.h"
#include "engine/data/Type.h"
#include "overworld/maps/MapLoadingManager.h"

using namespace Plotwright;
using BattleSystem::BattleController;

namespace {

// The page is read straight from a JSON text and names no scene objects, so the list of references
// stays a throwaway.
BattleEventPageData Page(const std::string& text) {
    engine::JsonDocument document(text, "page");
    BattleEventPageData page;
    engine::References none;
    page.ReadFrom(document.root(), none);
    return page;
}

// A rat has half its HP, Ember three in ten of hers.
struct Battle : tests::Rulebook {
    // The enemy is defined before the troop whose member names it by id 1. Its HP can be set only
    // after Setup has created it: 35 of 70 is the half that the conditions ask about.
    Battle() {
        Define<EnemiesDatabase>(1, R"({"battleStats": {"MHP": 70}})");
        BattleController::Instance()->troop.Setup(
            Define<TroopsDatabase>(1, R"({"members": [[1, 0, 0]]})"));
        BattleController::Instance()->troop.FindEnemy(0)->hp = 35;
        BeginWith({1});
        ember = &Actor(1);
        ember->hp = 30;
        ember->level = 4;
        // Nobody is equipped at first, which lets a test tell an actor who is merely in the party
        // from one who is equipped.
        ActorManager::Instance()->equippedPartyMembers = {};
    }
    ActorData* ember;
};

}  // namespace

TEST(BattleEventPage, RunsOnItsTurns) {
    Battle battle;
    auto turnsOf = [](const BattleEventPageData& page) {
        std::string turns;
        // The loop variable is a reference to the controller's own turn count, so each step really
        // changes the turn that the condition reads. A page with [2, 3] starts at 2 and repeats
        // every 3 turns, giving 2, 5 and 8, and a repeat of 0 means turn 2 only.
        for (int& turn = BattleController::Instance()->m_turnCount = 0; turn < 10; ++turn)
            if (page.EvaluateCondition()) turns += std::to_string(turn);
        return turns;
    };
    EXPECT_EQ(turnsOf(Page(R"({"turns": [2, 3]})")), "258");
    EXPECT_EQ(turnsOf(Page(R"({"turns": [2, 0]})")), "2");
    EXPECT_EQ(turnsOf(Page("{}")), "");
    BattleController::Instance()->phase = BattleController::Phase::TurnEnd;
    EXPECT_EQ(turnsOf(Page(R"({"atEndOfTurn": true})")), "0123456789");
}

TEST(BattleEventPage, AsksForHpAndSurvivesWhoIsntThere) {
    Battle battle;
    // The two comparisons point in opposite directions. An enemy at 0.5 meets 0.5 but not 0.49, so
    // its HP must be at or below the limit; Ember at 0.3 meets 0.3 but not 0.31, so hers must be
    // at or above it.
    EXPECT_TRUE(Page(R"({"enemy": [0, 0.5]})").EvaluateCondition());
    EXPECT_FALSE(Page(R"({"enemy": [0, 0.49]})").EvaluateCondition());
    EXPECT_TRUE(Page(R"({"actor": ["Ember", 0.3]})").EvaluateCondition());
    EXPECT_FALSE(Page(R"({"actor": ["Ember", 0.31]})").EvaluateCondition());
    // Each round reads new pages, so the "Bad" messages are held back across pages and not just
    // within one. The message about the missing actor comes in both rounds.
    for (int i = 0; i < 2; ++i) {
        EXPECT_FALSE(Page(R"({"enemy": [1, 1]})").EvaluateCondition());
        EXPECT_FALSE(Page(R"({"actor": [99, 0]})").EvaluateCondition());
        battle.ExpectError("there is no actor 99");
    }
    EXPECT_EQ(battle.log.Count(engine::LogLevel::Error, "Bad"), 2);  // each once
    battle.ExpectError("Bad enemy index: 1");
    battle.ExpectError("Bad actor index: 99");
}

TEST(CategorizedCommonEvents, GiveTheFirstThatThePartyIsReadyFor) {
    Battle battle;
    auto& manager = *CategorizedCommonEventManager::Instance();
    using Event = CategorizedCommonEvent;
    constexpr auto embers = Event::Category::CampfireConversation_Embers;
    auto next = [&] { return manager.NextExecutableCommonEventForCategory(embers); };
    engine::Ref<CategorizedCommonEventsCollection> talks = new CategorizedCommonEventsCollection;
    manager.collection = talks;
    for (int id : {5, 6, 7}) {
        Event& talk = talks->categorizedCommonEvents.emplace_back();
        talk.category = embers;
        talk.commonEventId = id;
        talk.chance = 0.0001f;  // means nothing at the embers
    }
    // The talks ask for level 5, for being equipped and for being in the party. Ember is at level
    // 4 and only in the party, so at first the last talk alone is open to her.
    talks->categorizedCommonEvents[0].actorLevelReachedRequirements = {{1, 5}};
    talks->categorizedCommonEvents[1].actorsEquipped = {1};
    talks->categorizedCommonEvents[2].actorsAcquired = {1};
    EXPECT_EQ(next(), -1);
    battle.ExpectError("There is no map");
    // Without a map the search gives -1 and an error, so the map has to be set before any
    // requirement can be tested.
    MapLoadingManager::Instance()->SetMainMap(3);
    EXPECT_EQ(next(), 7);
    // Each change opens a talk further up the list, and the first one that fits wins: 7, then 6,
    // then 5.
    ActorManager::Instance()->equippedPartyMembers[2] = battle.ember;
    EXPECT_EQ(next(), 6);
    battle.ember->level = 5;
    EXPECT_EQ(next(), 5);
    // The current map is 3, so limiting the first talk to map 4 rules it out again and the search
    // moves on to 6.
    talks->categorizedCommonEvents[0].limitToMapIds = {4};
    EXPECT_EQ(next(), 6);
    manager.enabledCategories.clear();
    EXPECT_EQ(next(), -1);
}
