// Commands of graphs that are about battles and the party.

#include <gtest/gtest.h>

#include "battle/Fight.h"
#include "cutscene/parsing/CutsceneParsingManager.h"

using namespace tests;

TEST(BattleCommands, GoOnWithWhatBelongsToTheResult) {
    Fight fight(R"("Main": [{"Wait": 0.1}])", R"([{"turns": [0, 0]}])");
    // The graph starts the battle and waits for it. Meanwhile inCutscene is false although the
    // parser still runs, and tileEventTriggerLock is held until the parser has ended. Of the three
    // command lists, the one that fits the result runs, and then the graph goes on behind the
    // battle.
    CutsceneParser& parser = fight.RunGraph(R"(
        {"BattleProcessing": {"troop": 1, "canEscape": true, "continueWhenLoser": true,
            "winCommand": [{"DebugLog": "won"}],
            "escapeCommand": [{"DebugLog": "escaped"}],
            "loseCommand": [{"DebugLog": "lost"}]}},
        {"DebugLog": "after it"})");
    CutsceneParsingManager& runs = *CutsceneParsingManager::Instance();
    ASSERT_TRUE(fight.RunTurns(1));
    EXPECT_FALSE(runs.inCutscene());
    EXPECT_TRUE(fight.battle.tileEventTriggerLock);
    EXPECT_TRUE(fight.RunUntil([&] { return !parser.isRunning(); }));
    EXPECT_FALSE(fight.battle.tileEventTriggerLock);
    EXPECT_TRUE(fight.log.Has("won"));
    EXPECT_FALSE(fight.log.Has("escaped"));
    EXPECT_TRUE(fight.log.Has("after it"));

    CutsceneParser& stopped = fight.RunGraph(R"({"BattleProcessing": 1})");
    fight.RunTurns(1);
    // Stopping has to work while the graph still waits for its battle: the parser ends at once,
    // with no frame in between, and leaves the list of running ones.
    runs.ForceStopAllRunningCutsceneParsers();
    EXPECT_FALSE(stopped.isRunning());
    EXPECT_TRUE(runs.GetAllRunningCutsceneParsers().empty());
}

TEST(BattleCommands, ChangeEnemies) {
    Fight fight;
    fight.Define<EnemiesDatabase>(2, R"({"enemyName": ["Rat"], "battleStats": {"MHP": 60}})");
    fight.Start();
    BattleSystem::Enemy& enemy = *fight.battle.troop.FindEnemy(0);
    // Sets HP to 81 before each change, so that the results don't build on each other. Without
    // operationIsAdd the amount is taken away whatever its sign: -20 leads to 61. Taking 500 stops
    // at 1, as allowKnockout isn't given. EnemyHPPerc scales what is there: 50 percent of 81 is
    // 40.5, which becomes 40.
    auto hpAfter = [&](const std::string& fields) {
        enemy.HP(81);
        fight.RunGraph(R"({"ChangeEnemyData": {"operandIsConstant": true, )" + fields + "}}");
        return enemy.hp;
    };
    EXPECT_EQ(hpAfter(R"("setValue": -20)"), 61);
    EXPECT_EQ(hpAfter(R"("setValue": 500)"), 1);
    EXPECT_EQ(hpAfter(R"("setValue": 50, "operationIsAdd": true,
                         "changeCommandType": "EnemyHPPerc")"),
              40);
    fight.RunGraph(R"({"EnemyRecoverAll": -1})");
    EXPECT_EQ(enemy.hp, 100);
    // The reference from FindEnemy is read again afterwards, so the enemy has to take on ID 2 in
    // place, as the same object.
    fight.RunGraph(R"({"EnemyTransform": [0, 2]})");
    EXPECT_EQ(enemy.enemyID(), 2);
    fight.RunGraph(R"({"ChangeEnemyState": {"enemyIndex": 5, "state": 1}})");
    fight.ExpectError("could not find the specified enemy");
}

TEST(PartyCommands, ChangeActorsAndTheBag) {
    Fight fight;
    fight.Define<ItemsDatabase>(1, "{}");
    ActorData& ember = *fight.ember;
    auto change = [&](const std::string& type, const std::string& fields) {
        fight.RunGraph(R"({"ChangeActorData": {"fixedActor": true, "operandIsConstant": true,
            "changeCommandType": "Change)" +
                       type + "\", " + fields + "}}");
    };
    change("HP", R"("setValue": 9999)");
    EXPECT_EQ(ember.hp, 1);
    EXPECT_FALSE(fight.isGameOver);
    change("HP", R"("setValue": 30, "operationIsAdd": true)");
    EXPECT_EQ(ember.hp, 31);
    change("Level", R"("setValue": 5, "operationIsAdd": true, "setActor": 1)");
    EXPECT_EQ(ember.level, 5);
    // No battle was started here: once the knockout is allowed, the command itself ends the game.
    change("HP", R"("setValue": 9999, "allowKnockout": true)");
    EXPECT_TRUE(fight.isGameOver);

    // Adding 120 stops at 99, the most the bag holds of an item.
    fight.RunGraph(R"({"ChangeInventory": {"item": 1, "operationIsAdd": true,
                                       "operandIsConstant": true, "setValue": 120}})");
    EXPECT_EQ(InventoryManager::Instance()->GetItemCountInInventory(1), 99);
    // Names a weapon where an item is asked for, so the item ID stays 0, and gives setValue
    // without operandIsConstant, so the amount is sought in a variable that isn't there.
    fight.RunGraph(R"({"ChangeInventory": {"weapon": 1, "setValue": 2}})");
    fight.ExpectError("setValue counts only together with");
    fight.ExpectError("it has to name one of them");
    fight.ExpectError("Failed to Change Item count for item id 0");
    fight.ExpectError("operandVariableReference.gameVariable is null");
    fight.RunGraph(R"({"ChangePartyMember": {"actor": 3, "add": true}})");
    EXPECT_EQ(ActorManager::Instance()->equippedPartyMembers[1], &fight.Actor(3));
}
