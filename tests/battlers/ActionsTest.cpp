/*
 * Checks how battlers choose, aim and rate their actions, and what enemies do and leave behind,
 * without playing a battle. Each test builds an Actions, which sets up a party of two and a troop
 * of equal enemies, and then asks battlers, party or troop directly. Records are written as JSON
 * and can be defined again in the middle of a test, which changes battlers that exist already.
 * Chance is either measured over many draws or kept out by certain odds.
 */
#include <gtest/gtest.h>

#include <map>

#include "battlers/Rulebook.h"

using namespace tests;
using BattleSystem::BattleController;
using BattleSystem::Battler;
using BattleSystem::Enemy;
using BattleSystem::GameAction;

namespace {

// Actors 1 and 2 have the indexes 0 and 1 in the party, so the ids and the expected indexes differ
// by one.
struct Actions : Rulebook {
    explicit Actions(const std::string& enemy = "{}", int enemies = 1) {
        Define<EnemiesDatabase>(1, enemy);
        std::string members;
        // For three enemies this gives "[1, 0, 0], [1, 0, 0], [1, 0, 0]": the same record each
        // time, told apart by index.
        for (int i = 0; i < enemies; ++i) members += (i ? ", [1, 0, 0]" : "[1, 0, 0]");
        BeginWith({1, 2});
        battle.troop.Setup(Define<TroopsDatabase>(1, "{\"members\": [" + members + "]}"));
        // Set by hand, as no battle is started: no turn runs, and nothing happens but what a test
        // calls.
        battle.battleState = BattleController::BattleState::InBattle;
    }
    // The indexes of those whom the skill would hit.
    std::vector<int> Targets(Battler& user, const std::string& skill, int targetIndex = -1) {
        GameAction action(user);
        // Every call defines skill 90 anew, so tests keep their own skills under other ids. A
        // target index of -1 names nobody.
        action.SetSkill(&Define<SkillsDatabase>(90, skill)).targetIndex = targetIndex;
        std::vector<int> indexes;
        for (const Battler* target : action.MakeTargets()) indexes.push_back(target->index);
        return indexes;
    }
    // Initialized after Rulebook and before the constructor's body, which already uses it.
    BattleController& battle = *BattleController::Instance();
    Enemy& enemy(int index = 0) { return *battle.troop.FindEnemy(index); }
};

}  // namespace

TEST(Actions, FindTheirTargets) {
    Actions game("{}", 3);
    using Indexes = std::vector<int>;
    // The one in the middle falls, so that skipping the dead shows as a gap in the indexes.
    game.enemy(1).HP(0);
    // The parentheses keep the macro from taking the comma between the indexes for one between its
    // arguments.
    EXPECT_EQ(game.Targets(game.Actor(1), R"({"scope": "AllEnemies"})"), (Indexes{0, 2}));
    EXPECT_EQ(game.Targets(game.Actor(1), R"({"scope": "OneEnemy"})", 2), Indexes{2});
    // The chosen target is dead, so the first living one is hit instead.
    EXPECT_EQ(game.Targets(game.Actor(1), R"({"scope": "OneEnemy"})", 1), Indexes{0});
    // Only two are alive, so the same enemy can be drawn more than once.
    EXPECT_EQ(game.Targets(game.Actor(1), R"({"scope": "ThreeRandomEnemies"})").size(), 3);
    EXPECT_EQ(game.Targets(game.Actor(2), R"({"scope": "TheUser"})"), Indexes{1});
    // Actor 1 is alive, so a skill for the dead finds nobody, and no other target is put in their
    // place.
    EXPECT_EQ(game.Targets(game.Actor(2), R"({"scope": "OneAlly_Dead"})", 0), Indexes{});
    EXPECT_EQ(game.Targets(game.enemy(0), R"({"scope": "AllAllies_Dead"})"), Indexes{1});

    game.Define<StatesDatabase>(4, R"({"restriction": "AttackAnAlly"})");
    game.enemy(0).AddState(4);
    game.enemy(2).HP(0);
    // With 1 and 2 dead, the only ally left to attack is the enemy itself.
    EXPECT_EQ(game.Targets(game.enemy(0), R"({"scope": "OneEnemy"})"), Indexes{0});
}

TEST(Actions, HitThoseMoreOftenWhoStandOut) {
    Actions game;
    game.Define<ActorsDatabase>(2, R"({"class": 1, "traitData": [["SpParameter", "TGR", 3]]})");
    std::map<int, int> hits;
    for (int i = 0; i < 4000; ++i) ++hits[game.battle.party.RandomTarget()->index];
    // Weights of 1 and 3 give the second actor three draws in four, 3000 of 4000. The margin of
    // 150 is more than five standard deviations, which are about 27 each.
    EXPECT_NEAR(hits[1], 3000, 150);
    // The leader is spared as long as there is someone else.
    EXPECT_EQ(game.battle.party.RandomTarget(false)->index, 1);
    game.Actor(2).HP(0);
    // With nobody else alive, the leader is chosen after all.
    EXPECT_EQ(game.battle.party.RandomTarget(false)->index, 0);
    game.Actor(1).HP(0);
    // Without anybody alive there is no target, so callers have to expect null.
    EXPECT_EQ(game.battle.party.RandomTarget(), nullptr);
    EXPECT_TRUE(game.battle.party.AllDead());
}

TEST(Actions, StrikeAsOftenAndAsFastAsTraitsSay) {
    Actions game;
    game.Define<ActorsDatabase>(2, R"({"class": 1, "traitData": [["AtkTimesPlus", 1],
        ["AtkSpeed", 20], ["ActionTimesPlus", 0.5], ["ActionTimesPlus", 2]]})");
    Battler& actor = game.Actor(2);
    actor.MakeActions();
    EXPECT_EQ(actor.actions.size(), 2);
    // There is just one enemy, but it is in the list twice, once for each strike.
    EXPECT_EQ(actor.actions[0].SetAttack().MakeTargets().size(), 2);
    actor.MakeSpeed();
    EXPECT_EQ(actor.speed, 30);
}

TEST(Actions, AreRatedByHowManyTheyReach) {
    Actions game("{}", 3);
    game.Define<SkillsDatabase>(91, R"({"scope": "AllEnemies"})");
    game.Define<SkillsDatabase>(92, R"({"scope": "AllEnemies", "mpCost": 900})");
    game.Define<ActorsDatabase>(2, R"({"class": 1, "traitData": [
        ["AddSkill", 91], ["AddSkill", 92], ["SpecialFlag", "AutoBattle"]]})");
    game.enemy(0).HP(0);
    std::vector<GameAction> list = game.Actor(2).MakeActionList();
    // The attack and skill 91. Skill 92 costs more MP than the actor has, so it isn't offered.
    ASSERT_EQ(list.size(), 2);
    EXPECT_EQ(static_cast<int>(list[0].value), 1);
    // Enemy 0 is dead, so the attack aims at the next one. It reaches one enemy and skill 91 both
    // living ones, which makes the values 1 and 2 once their fractions are cut off.
    EXPECT_EQ(list[0].targetIndex, 1);
    EXPECT_EQ(static_cast<int>(list[1].value), 2);

    // Whoever chooses by themselves takes the best, and isn't asked.
    game.Actor(2).MakeActions();
    EXPECT_EQ(game.Actor(2).actions.at(0).itemSkill, list[1].itemSkill);
    EXPECT_EQ(game.battle.MoveToNextEquippedCharacterChoice(false), 0);
    // The second call passes over actor 2, whose index is 1, and gives 4, which is no member's
    // index.
    EXPECT_EQ(game.battle.MoveToNextEquippedCharacterChoice(false), 4);
}

TEST(Actions, AreForcedOnlyWhereThereIsSuchASkill) {
    Actions game;
    game.Actor(1).ForceAction(1, -1);
    ASSERT_EQ(game.Actor(1).actions.size(), 1);
    // The -1 leaves the target open, and the only enemy is picked.
    EXPECT_EQ(game.Actor(1).actions[0].targetIndex, 0);
    game.Actor(1).ForceAction(9999, 0);
    // A skill that doesn't exist is reported and adds nothing.
    EXPECT_EQ(game.Actor(1).actions.size(), 1);
    game.ExpectError("there is no skill with the id 9999");
}

// The turns [2, 3] mean turn 2 and every third one after it: 2, 5 and 8. Whenever skill 92 is
// possible, its 9 against 5 leaves the other one no chance, so the order is certain.
TEST(Enemies, FollowTheirBestPatterns) {
    Actions game(R"({"battleStats": {"MHP": 10}, "actionPatterns": [
        {"skill": 91, "rating": 5}, {"skill": 92, "rating": 9, "turns": [2, 3]}]})");
    game.Define<SkillsDatabase>(91, "{}");
    game.Define<SkillsDatabase>(92, "{}");
    std::string chosen;
    for (int turn = 0; turn < 9; ++turn) {
        game.enemy().MakeActions();
        auto* skill = dynamic_cast<const SkillData*>(game.enemy().actions.at(0).itemSkill);
        chosen += skill->id == 91 ? 'A' : 'B';
        game.battle.troop.IncreaseTurn();
    }
    EXPECT_EQ(chosen, "AABAABAAB");
}

TEST(Enemies, HaveLettersAndTurnIntoOthers) {
    Actions game(R"({"enemyName": ["Tallow rat", "enemy.tallowRat"], "battleStats": {"MHP": 50}})",
                 2);
    game.Define<EnemiesDatabase>(
        2, R"({"enemyName": ["Fire", "element.fire"], "battleStats": {"MHP": 20}})");
    // The first of two with the same name goes without a letter, and the second gets B.
    EXPECT_EQ(game.enemy(0).Name() + game.enemy(1).Name(), "Tallow ratTallow rat B");
    game.enemy(1).Transform(77);
    game.ExpectError("there is no enemy with the id 77");
    // An unknown id is reported and leaves the enemy as it was.
    EXPECT_EQ(game.enemy(1).Name(), "Tallow rat B");
    game.enemy(1).Transform(2);
    // It is the only one of its new kind, so the letter is gone. Its 50 HP would be more than the
    // new maximum of 20.
    EXPECT_EQ(game.enemy(1).Name(), "Fire");
    EXPECT_EQ(game.enemy(1).hp, 20);
}

// Two of three are dead, and only they pay: 2 * 8 experience and 2 * 5 gold.
TEST(Enemies, LeaveTheirRewardsWhenTheyAreDead) {
    Actions game(
        R"({"expReward": 8, "goldReward": 5, "dropItems": [["Item", 1, 1], ["Item", 1, 2]]})", 3);
    game.enemy(0).HP(0);
    game.enemy(1).HP(0);
    EXPECT_EQ(game.battle.troop.ExpTotal(), 16);
    EXPECT_EQ(game.battle.troop.GoldTotal(), 10);
    game.Define<ActorsDatabase>(2, R"({"class": 1, "traitData": [["PartyAbility", "GoldDouble"],
        ["PartyAbility", "DropItemDouble"]]})");
    EXPECT_EQ(game.battle.troop.GoldTotal(), 20);
    // Each of the two dead drops both of its items, as doubling turns one in two into a certainty.
    EXPECT_EQ(game.battle.troop.MakeDropItems().size(), 4);  // one in two, twice as often
}
