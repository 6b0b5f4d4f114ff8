/*
 * Plays whole battles through the Fight fixture and checks how they end, in what order turns and
 * events run and when a new battle may begin. A test sets up its enemies, skills, states or event
 * graphs, calls Start and lets RunTurns or RunToEnd carry the battle on. The outcome is then read
 * from the controller or from the diary, a string that notes turns, panels and forced skills in
 * the order they came. A battle has to be over before Start works again.
 */
#include <gtest/gtest.h>

#include "battle/Fight.h"

using namespace tests;
using BattleResult = Fight::BattleController::BattleResult;
using Phase = Fight::BattleController::Phase;

TEST(Battle, IsWonAndFoughtAgain) {
    Fight fight;
    // The gains are counted anew for each battle, so the second one also gives 20 and 3 instead of
    // twice as much, and they can still be read in NoPhase.
    for (int i = 0; i < 2; ++i) {
        fight.Start();
        ASSERT_TRUE(fight.RunToEnd());
        EXPECT_EQ(fight.battle.LastBattleResult(), BattleResult::Won);
        EXPECT_EQ(fight.battle.expGain, 20);
        EXPECT_EQ(fight.battle.goldGain, 3);
        EXPECT_EQ(fight.battle.phase, Phase::NoPhase);
    }
    EXPECT_EQ(fight.diary,
              "turn panel turn panel turn panel turn "
              "turn panel turn panel turn panel turn ");
}

TEST(Battle, IsLostWithAndWithoutConsequences) {
    Fight fight;
    // Skill 1 has no damageData and hurts nobody, while the enemy's one pattern deals 60 with
    // skill 5. That way the battle can't be won.
    fight.Define<SkillsDatabase>(1, R"({"scope": "OneEnemy"})");
    fight.Define<SkillsDatabase>(5, R"({"scope": "OneEnemy", "damageData":
        {"damageType": "HPDamage", "expression": "60"}})");
    EnemiesDatabase::Instance()->GetElement(1)->actionPatterns.resize(1);
    EnemiesDatabase::Instance()->GetElement(1)->actionPatterns[0].skillIndex = 5;
    fight.Start(true);
    ASSERT_TRUE(fight.RunToEnd());
    EXPECT_EQ(fight.battle.LastBattleResult(), BattleResult::Lost);
    EXPECT_EQ(fight.ember->hp, 1);
    EXPECT_FALSE(fight.isGameOver);
    // Start(true) has let the loser go on with 1 HP. After this recovery Start(false) has to end
    // the game instead and leave the actor dead.
    fight.ember->RecoverAll();
    fight.Start(false);
    ASSERT_TRUE(fight.RunToEnd());
    EXPECT_TRUE(fight.isGameOver);
    EXPECT_TRUE(fight.ember->Dead());
}

TEST(Battle, GoesOnWhileNobodyCanAct) {
    Fight fight;
    fight.Define<StatesDatabase>(7, R"({"restriction": "CannotMove"})");
    fight.ember->AddState(7);
    fight.Start();
    ASSERT_TRUE(fight.RunTurns(10));
    // The panel after the tenth turn needs a few more frames before it is noted.
    fight.RunFrames(5);
    std::string expected;
    for (int i = 0; i < 10; ++i) expected += "turn panel ";
    EXPECT_EQ(fight.diary, expected);
}

TEST(Battle, BeginsOnlyWhenTheLastOneIsOver) {
    Fight fight;
    fight.battle.StartBattle(nullptr, true, true);
    fight.ExpectError("Cannot Start Battle. TroopData is null");
    fight.Start();
    fight.RunTurns(1);
    // Refused with an error, and the battle under way has to run on to its end undisturbed.
    fight.Start();
    fight.ExpectError("while another one isn't over");
    EXPECT_TRUE(fight.RunToEnd());
}

TEST(Battle, CanBeSkippedByTesters) {
    Fight fight;
    fight.Start();
    fight.RunTurns(1);
    fight.battle.KillAllEnemies();
    ASSERT_TRUE(fight.RunToEnd());
    EXPECT_EQ(fight.battle.LastBattleResult(), BattleResult::Won);
    EXPECT_EQ(fight.battle.m_turnCount, 1);
}

TEST(Battle, EscapesAreHarderFromTheQuick) {
    Fight fight;
    fight.Start();
    EXPECT_FLOAT_EQ(fight.battle.escapeRatio, 0);  // 5 against a mean of 2.5 over four slots
    // The next Start needs this battle to be over. The ratio is 1.5 less the enemies' agility
    // divided by the party's mean: 1.5 - 5 / 2.5 = -0.5 is held at 0, while three members raise
    // the mean to 7.5 and give about 0.83.
    fight.RunToEnd();
    fight.Define<ActorsDatabase>(2, R"({"class": 1})");
    for (int id : {2, 3}) ActorManager::Instance()->SetActorIsInParty(id, true, true);
    fight.Start();
    EXPECT_FLOAT_EQ(fight.battle.escapeRatio, 1.5f - 5 / 7.5f);
}

// --- Events

TEST(BattleEvents, ForceEnemiesToActBeforeAndBetweenTurns) {
    Fight fight(R"(
        "First": [{"ShowText": {"dialogueString": ["Attack", "skill.attack"], "endWithPlayerInput": false}},
                  {"ForceAction": {"skill": 5, "target": "Random"}}],
        "Second": [{"ForceAction": {"skill": 6, "target": "Random"}}])",
                R"([{"turns": [0, 0]}, {"turns": [1, 0]}])");
    // A page with turns [0, 0] runs before the first panel, one with [1, 0] between turn 1 and the
    // next panel. The 5 and 6 in the diary are the forced skills.
    fight.Start();
    ASSERT_TRUE(fight.RunTurns(3));
    EXPECT_EQ(fight.diary, "5 panel turn 6 panel turn panel turn ");
}

TEST(BattleEvents, RunAsOftenAsTheirSpanSays) {
    const std::string note = R"([{"DebugLog": "It runs"}, {"Wait": 0.1}])";
    auto runs = [&](const std::string& span) {
        Fight fight(R"("Main": )" + note, R"([{"enemy": [0, 1], "span": ")" + span + "\"}]");
        // Drops what was logged during construction, so that just the runs of this battle are
        // counted.
        fight.log.lines.clear();
        fight.Start();
        EXPECT_TRUE(fight.RunTurns(2));
        return fight.log.Count(engine::LogLevel::Log, "It runs");
    };
    EXPECT_EQ(runs("Battle"), 1);
    EXPECT_EQ(runs("Turn"), 3);    // the first time before all turns
    EXPECT_GE(runs("Moment"), 5);  // before each action and at each turn's end
}

TEST(BattleEvents, CanEndTheBattleOnlyOnce) {
    // The event defeats all enemies (-1) and then aborts. The victory comes first and has to
    // stand: the gold is 3, neither lost nor paid twice.
    Fight fight(R"("Main": [{"ChangeEnemyData": {"enemyIndex": -1, "allowKnockout": true,
                                                 "operandIsConstant": true, "setValue": 999}},
                            "AbortBattle"])",
                R"([{"turns": [1, 0]}])");
    fight.Start();
    ASSERT_TRUE(fight.RunToEnd());
    EXPECT_EQ(fight.battle.party.gold, 3);
    EXPECT_EQ(fight.battle.m_turnCount, 1);
}
