/*
 * Puts states and buffs on actor 1 and checks how they are ordered, run out, set off one another
 * and lead to death or back from it. Tests define the states they need and drive the actor through
 * calls such as AddState(), HP() and OnTurnEnd(). No real battle is run: StartBattle() merely sets
 * the controller's state. The actor's result remembers what happened in the current action, so
 * some tests clear it between steps.
 */
#include <gtest/gtest.h>

#include "battlers/Rulebook.h"
#include "engine/input/Input.h"
#include "engine/ui/Label.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "ui/text/TextTyper.h"

using namespace tests;
using BattleSystem::BattleController;

namespace {

struct States : Rulebook {
    explicit States(engine::Options options = {}) : Rulebook(std::move(options)) { BeginWith({1}); }
    void StartBattle() {
        BattleController::Instance()->battleState = BattleController::BattleState::InBattle;
    }
    // Counted in the log, so that a death handled twice shows even though the actor ends up the
    // same.
    int CountDeaths() const { return log.Count(engine::LogLevel::Log, ": falls"); }
    ActorData& actor() { return Actor(1); }
};

}  // namespace

TEST(States, StandInTheOrderOfTheirIconsAndLastAsLongAsTheySay) {
    States game;
    // Equal minimum and maximum take chance out of the duration.
    game.Define<StatesDatabase>(4, R"({"stateIconPriority": 1, "autoRemovalTiming": "TurnEnd",
        "minTurnDuration": 2, "maxTurnDuration": 2})");
    game.Define<StatesDatabase>(5, R"({"stateIconPriority": 7})");
    game.actor().AddState(4);
    game.actor().AddState(5);
    // The higher icon priority, 7 against 1, comes first although the state was added later.
    EXPECT_EQ(game.actor().activeStates()[0].stateDataIndex, 5);
    game.actor().OnTurnEnd();
    game.actor().AddState(4);  // again: it lasts anew
    // One turn had passed, so without the renewal the state would end here. Now it has one turn
    // left and goes at the next turn end.
    game.actor().OnTurnEnd();
    EXPECT_TRUE(game.actor().HasState(4));
    game.actor().OnTurnEnd();
    EXPECT_FALSE(game.actor().HasState(4));
}

TEST(States, CallOthersWhenTheyEnd) {
    States game;
    game.Define<StatesDatabase>(4, R"({"stateRemovalActions": [
        {"mode": "AddState", "state": 5, "chance": 1, "occasion": "OnlyInBattle"},
        {"mode": "SetTP", "tpValue": 44, "chance": 1, "chanceActorOverrides": [{"actor": 2, "chance": 0}]}]})");
    game.Define<StatesDatabase>(5, "{}");
    game.actor().AddState(4);
    game.actor().RemoveState(4);
    // Outside battle the first action is skipped, while SetTP has no such limit. Its chance of 0
    // is for actor 2 and must not hold back actor 1.
    EXPECT_FALSE(game.actor().HasState(5));
    EXPECT_EQ(game.actor().tp, 44);
    game.StartBattle();
    // The removal above is still noted in the result, and a state removed in the same action can't
    // be added again, as the end of this test shows.
    game.actor().result.Clear();
    game.actor().AddState(4);
    game.actor().RemoveState(4);
    EXPECT_TRUE(game.actor().HasState(5));
    game.actor().AddState(4);  // what was removed in this action
    EXPECT_FALSE(game.actor().HasState(4));
}

TEST(States, AreTalkedAboutOneByOneOnTheMap) {
    States game;
    game.Define<StatesDatabase>(4, R"({"icon": "art/icons/states/Poison.png",
        "actorEnteredStateMessage": ["%1 is poisoned!", "state.poisoned.entered"]})");
    game.Define<StatesDatabase>(5, R"({"icon": "art/icons/states/Poison.png",
        "actorEnteredStateMessage": ["%1 goes out!", "state.fallen.actor"]})");
    game.actor().overrideCharacterName = LocalizedString("Wick");
    game.actor().RefreshData();
    game.actor().AddState(4);
    game.actor().AddState(5);
    // A reference to the live text, so the checks below see what the box shows at that time.
    const std::string& shown =
        RPGDialogueBoxManager::Instance()->textContainer->typer->targetText->text;
    game.RunSeconds(3);
    EXPECT_TRUE(shown.starts_with("Wick is poisoned!")) << shown;
    engine::Input::Current().Press("Accept");
    // The key is held for one frame so that the box can notice it, then released. The 3 seconds
    // leave time for the second message to be typed.
    game.RunFrames(1);
    engine::Input::Current().Release("Accept");
    game.RunSeconds(3);
    EXPECT_TRUE(shown.starts_with("Wick goes out!")) << shown;
}

TEST(States, LetADeathHappenOnce) {
    States game;
    game.StartBattle();
    game.actor().AddBuff(BattleParameter::ATK, 3);
    game.actor().AddState(2);
    game.actor().HP(-5);
    EXPECT_TRUE(game.actor().Dead());
    EXPECT_EQ(game.actor().activeStates().size(), 1);
    EXPECT_FALSE(game.actor().HasAnyBuff());
    EXPECT_EQ(game.CountDeaths(), 1);

    // Giving HP is enough to bring the actor back; no other call is needed.
    game.actor().HP(50);
    EXPECT_TRUE(game.actor().Alive());
    game.actor().result.Clear();
    game.actor().AddState(10);  // keeps them on their feet
    game.actor().HP(0);
    EXPECT_TRUE(game.actor().Alive());
    // The actor stands at 0 HP only through state 10, so removing it has to bring on the death
    // that was held off.
    game.actor().RemoveState(10);
    EXPECT_TRUE(game.actor().Dead());
    EXPECT_EQ(game.CountDeaths(), 2);
}

// The crown comes back whenever something takes it away, so nothing may try.
TEST(States, OfGearSurviveStunAndDeath) {
    States game;
    game.Define<StatesDatabase>(4, R"({"removeByRestriction": true})");
    game.Define<StatesDatabase>(5, R"({"restriction": "CannotMove"})");
    game.Define<ArmorsDatabase>(8, R"({"equipType": "Head", "autoStates": [4]})");
    game.actor().SetEquippedItem(EquipType::Head, 8);
    game.actor().Refresh();
    EXPECT_TRUE(game.actor().HasState(4));
    game.actor().AddState(5);
    EXPECT_TRUE(game.actor().HasState(4));
    game.actor().HP(0);
    game.actor().HP(10);
    EXPECT_TRUE(game.actor().HasState(4));
    game.actor().SetEquippedItem(EquipType::Head, 0);
    // Gear states are brought up to date by Refresh(), so the check follows it and not the change
    // of gear alone.
    game.actor().Refresh();
    EXPECT_FALSE(game.actor().HasState(4));
}

TEST(States, GiveASecondWindInOneEditionOnly) {
    for (const char* product : {"Tallow Road", "Copper Road"}) {
        engine::Options options;
        options.product = product;
        States game(options);
        // The record is empty, so the second wind depends on the id 57 and the product, not on
        // data in the state.
        game.Define<StatesDatabase>(57, "{}");
        game.actor().AddState(57);
        game.actor().HP(0);
        game.actor().OnTurnEnd();
        const bool isUp = std::string(product) == "Copper Road";
        EXPECT_EQ(game.actor().hp, isUp ? 1 : 0);
        EXPECT_EQ(game.actor().Alive(), isUp);
        // The second wind works once: the next fall lasts in both editions.
        game.actor().HP(0);
        game.actor().OnTurnEnd();
        EXPECT_TRUE(game.actor().Dead());
    }
}

TEST(States, TakeAndGiveEachTurn) {
    States game;
    game.StartBattle();
    game.Define<StatesDatabase>(
        4, R"({"traitData": [["ExParameter", "HRG", -0.5], ["ExParameter", "MRG", 0.1]]})");
    game.actor().AddState(4);
    game.actor().MP(10);
    game.actor().HP(30);
    game.actor().OnTurnEnd();
    // The state takes half of 100 HP, more than the 30 left, but stops at 1 as long as
    // slipDamageKO is off. MP gain a tenth of 50, from 10 to 15.
    EXPECT_EQ(game.actor().hp, 1);
    EXPECT_EQ(game.actor().mp, 15);
    SystemDatabase::Instance()->slipDamageKO = true;
    game.actor().OnTurnEnd();
    EXPECT_TRUE(game.actor().Dead());
}

TEST(Buffs, MeetHalfway) {
    States game;
    ActorData& actor = game.actor();
    // A positive change adds that many buffs, a negative one that many debuffs; a single call
    // stands for one step of half the base value.
    auto atkAfter = [&](int change) {
        for (; change > 0; --change) actor.AddBuff(BattleParameter::ATK, 3);
        for (; change < 0; ++change) actor.AddDebuff(BattleParameter::ATK, 3);
        return actor.atk();
    };
    EXPECT_EQ(atkAfter(1), 15);
    EXPECT_EQ(atkAfter(5), 30);   // never more than four steps
    EXPECT_EQ(atkAfter(-1), 10);  // one step against them ends them all
    // Three steps down would make 10 * (1 - 1.5) = -5, so the value is held at 1.
    EXPECT_EQ(atkAfter(-3), 1);
    EXPECT_EQ(atkAfter(1), 10);
    atkAfter(1);
    // The buff was given for 3 turns. Once they have ended and the action is over, ATK is back
    // from 15 to 10.
    for (int i = 0; i < 3; ++i) actor.OnTurnEnd();
    actor.OnActionEnd();
    EXPECT_EQ(actor.atk(), 10);
}
