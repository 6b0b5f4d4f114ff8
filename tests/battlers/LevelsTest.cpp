/*
 * Checks how experience, levels, classes and traits determine an actor's parameters, skills and
 * battle commands, and how saved actors are repaired on loading. The Levels fixture gives class 1
 * rising HP and a few skills with different costs and types, then begins with actor 1. Tests raise
 * the level, change the class or tamper with the save record, and read the outcome from the actor
 * or the log. The last two tests use the plain rulebook and look at parameters alone.
 */
#include <gtest/gtest.h>

#include "battlers/Rulebook.h"
#include "overworld/maps/EasyModeFeatures.h"
#include "overworld/rpg/RPGSavegameDataManager.h"

using namespace tests;

namespace {

// Skills of type 1 cost: 91 8 MP, 92 3 MP, 93 5 TP; 94 is of type 2. Class 1 learns 91 and 94 at
// level 1, 92 and 93 at level 3.
struct Levels : Rulebook {
    Levels() {
        Define<SkillsDatabase>(91, R"({"skillType": 1, "mpCost": 8})");
        Define<SkillsDatabase>(92, R"({"skillType": 1, "mpCost": 3})");
        Define<SkillsDatabase>(93, R"({"skillType": 1, "tpCost": 5})");
        Define<SkillsDatabase>(94, R"({"skillType": 2})");
        Define<ClassesDatabase>(1, R"({"expTotals": "100 * level", "MHPCurve": "100 * level",
            "ATKCurve": "10", "supportedSkills": [[1, 91], [1, 94], [3, 92], [3, 93]],
            "traitData": [["AddSkillType", 1]],
            "allBattleCommands": [["Skill", 1], "SkillTypeMenu", "Defend"]})");
        BeginWith({1});
    }
    ActorData& actor() { return Actor(1); }
};

}  // namespace

TEST(Levels, ComeWithExperienceAndBringSkills) {
    Levels game;
    EXPECT_EQ(game.actor().curExp, 100);
    EXPECT_FALSE(game.actor().HasLearnedSkill(92));
    // 100 + 250 = 350 experience reaches level 3 at 300, and level 4 is 50 away. The return value
    // is the number of levels gained.
    EXPECT_EQ(game.actor().AddExp(250), 2);
    EXPECT_EQ(game.actor().level, 3);
    EXPECT_EQ(game.actor().mhp(), 300);
    EXPECT_EQ(game.actor().GetCurExpToNextLevel(), 50);
    EXPECT_TRUE(game.actor().HasLearnedSkill(92));
    // Losing the experience doesn't take the level back.
    game.actor().SetExp(0);
    EXPECT_EQ(game.actor().level, 3);
    game.actor().SetLevel(100, false, true);
    game.ExpectError("newLevel out of range. newLevel: 100; maxLevels: 100");
    game.actor().SetLevel(99, true, true);
    EXPECT_TRUE(game.log.Has("is now Level 99!"));
    // At the highest level there is no next one, which is told by -1.
    EXPECT_EQ(game.actor().GetCurExpToNextLevel(), -1);
}

// Each skill is told once, with the level that brings it, if the actor can use its type.
TEST(Levels, TellWhichSkillsTheyBring) {
    Levels game;
    auto between = [&](int oldLevel, int newLevel) {
        std::vector<int> ids;
        for (const SkillData* skill : game.actor().GetSkillsUnlockedBetweenLevels(oldLevel, newLevel))
            ids.push_back(skill->id);
        return ids;
    };
    // The old level is excluded and the new one included, so counting from 0 finds what level 1
    // brings. Skill 94 is missing because the class adds skill type 1 and not type 2.
    EXPECT_EQ(between(0, 1), (std::vector{91}));
    EXPECT_EQ(between(1, 2), (std::vector<int>()));
    EXPECT_EQ(between(2, 3), (std::vector{92, 93}));
    EXPECT_EQ(between(1, 99), (std::vector{92, 93}));
    EXPECT_EQ(between(3, 99), (std::vector<int>()));
}

// Whoever begins at level 5 never has a lower one.
TEST(Levels, OfAnotherClassBringItsSkills) {
    Levels game;
    game.Define<ClassesDatabase>(2, R"({"expTotals": "100 * level", "MHPCurve": "100",
        "supportedSkills": [[1, 5], [3, 6], [8, 7]]})");
    for (int id : {5, 6, 7}) game.Define<SkillsDatabase>(id, R"({"skillType": 1})");
    game.Define<ActorsDatabase>(2, R"({"class": 1, "initialLevel": 2})");
    game.Define<ActorsDatabase>(3, R"({"class": 1, "initialLevel": 5})");
    struct Case {
        int actor;
        bool keepExp, keepSkills;
        int level;
        std::vector<int> skills;
    };
    // Without keepExp the level falls from 10 to the actor's initial one, and with it go the new
    // class's skills: at 2 there is just skill 5, at 5 also skill 6. With keepExp, level 10 brings
    // 7 as well. Kept skills include 94, whose type the class doesn't open.
    for (const Case& each : {Case{2, false, true, 2, {5, 91, 92, 93, 94}}, {2, false, false, 2, {5}},
                             {2, true, false, 10, {5, 6, 7}}, {3, false, false, 5, {5, 6}}}) {
        game.BeginWith({1, each.actor});
        ActorData& actor = game.Actor(each.actor);
        actor.SetLevel(10, false, true);
        actor.ChangeClass(2, each.keepExp, each.keepSkills);
        EXPECT_EQ(actor.level, each.level);
        std::vector<int> skills;
        for (int id : {5, 6, 7, 91, 92, 93, 94})
            if (actor.HasLearnedSkill(id)) skills.push_back(id);
        EXPECT_EQ(skills, each.skills) << each.actor << each.keepExp << each.keepSkills;
    }
}

TEST(Levels, AreLoggedWithTheirStrength) {
    Levels game;
    game.actor().SetParamPlus(static_cast<int>(BattleParameter::ATK), 5);
    game.actor().PrintStatDebug();
    // The base stats leave out the 5 added above; the full ones have 10 + 5 = 15.
    EXPECT_TRUE(game.log.Has("(1)\nBase Stats at Level 1\n10 ATK\n"));
    EXPECT_TRUE(game.log.Has("\nFull Additive Stats\n15 ATK\n"));
}

TEST(Levels, OpenTheMenuOfSkills) {
    Levels game;
    game.actor().SetLevel(3, false, true);
    using Type = BattleCommand::BattleCommandType;
    std::vector<Type> types;
    for (const BattleCommand& command : game.actor().GetAvailableBattleCommands())
        types.push_back(command.battleCommandType);
    // Type 2 has a skill, but nothing that opens it.
    EXPECT_EQ(types, (std::vector{Type::Skill, Type::SkillTypeMenu, Type::Defend}));
    std::vector<int> ids;
    for (const SkillData* skill : game.actor().GetAvailableSkillsOfSkillType(1))
        ids.push_back(skill->id);
    // They come by rising cost, MP and TP alike: 3, 5, 8. In the order of learning, 91 would be
    // first.
    EXPECT_EQ(ids, (std::vector{92, 93, 91}));
    game.Define<StatesDatabase>(4, R"({"restriction": "CannotMove"})");
    game.actor().AddState(4);
    // This has to stop the test if it fails, because the next line reads the first element.
    ASSERT_EQ(game.actor().GetAvailableBattleCommands().size(), 1);
    EXPECT_EQ(game.actor().GetAvailableBattleCommands()[0].battleCommandType, Type::CannotMove);
}

// The record is older than actor 2, skill 92 and some items, and broken besides.
TEST(Levels, OfAnOldSavegameStay) {
    Levels game;
    game.actor().AddExp(250);
    ActorManager::Instance()->PushPartyMemberSaveData();
    RPGSavegameData& record = RPGSavegameDataManager::Instance()->curRPGSavegameData();
    // Entries are indexed by actor id, so two of them reach as far as actor 1.
    record.m_actorStateData.resize(2);
    record.equippedPartyMemberIndexes() = {77, 1, 1, -1};
    // The index is the item's id: five of item 1, and no entry for later items.
    record.inventory.m_itemsAcquired = {0, 5};
    record.m_actorStateData[1]->level = 120;
    record.m_actorStateData[1]->hp = 99999999;
    ActorManager::Instance()->PullPartyMemberSaveData();
    game.ExpectError("Bad partyMemberIndex: 77");
    InventoryManager::Instance()->PullInventorySaveData();
    EXPECT_EQ(ActorManager::Instance()->partyLeader(), &game.actor());
    // The record names actor 1 twice, but the second mention must not fill a second slot.
    EXPECT_EQ(ActorManager::Instance()->equippedPartyMembers[1], nullptr);
    // Values out of range are brought back to the limits: level 120 to 99, and HP to the actor's
    // maximum.
    EXPECT_EQ(game.actor().level, 99);
    EXPECT_EQ(game.actor().hp, game.actor().mhp());
    EXPECT_TRUE(game.actor().HasLearnedSkill(92));
    // Actor 2 has no entry in the record and must exist all the same.
    EXPECT_NE(ActorManager::Instance()->GetActor(2), nullptr);
    EXPECT_EQ(InventoryManager::Instance()->GetItemCountInInventory(1), 5);

    // A record with nothing in it gives the initial party at its initial level.
    record = {};
    ActorManager::Instance()->PullPartyMemberSaveData();
    EXPECT_EQ(ActorManager::Instance()->partyLeader(), &game.actor());
    EXPECT_EQ(game.actor().level, 1);
}

TEST(Parameters, FollowTheirTraitsAndTheLeader) {
    Rulebook game;
    game.Define<ActorsDatabase>(2, R"({"class": 1, "traitData": [["IronbodyDefense"]]})");
    game.Define<ActorsDatabase>(3, R"({"class": 1, "traitData": [["Parameter", "ATK", 1.2]]})");
    game.BeginWith({1, 2, 3});
    // Index 2 is ATK, which becomes 10 + 311 = 321, and index 4 is MAT, which becomes 101. Actor
    // 2, whose own parameters are untouched, shows DEF 321 through the trait.
    game.Actor(1).paramPlus = {0, 0, 311, 0, 91, 0, 0, 0};
    EXPECT_EQ(game.Actor(2).def(), 321);
    EXPECT_EQ(game.Actor(2).mdf(), 75);
    // With slot 0 empty, actor 1 lends nothing any more.
    ActorManager::Instance()->equippedPartyMembers[0] = nullptr;
    EXPECT_EQ(game.Actor(2).def(), 10);
    game.Actor(3).paramPlus[2] = 95;
    game.Actor(3).buffs[2] = 2;
    // (10 + 95) * 1.2 = 126, and two steps of the buff, at half each, double it.
    EXPECT_EQ(game.Actor(3).atk(), 252);
    game.Actor(3).paramPlus[0] = 99999;
    EXPECT_EQ(game.Actor(3).mhp(), 9999);
}

TEST(Parameters, AreEasierWherePlayersAskForIt) {
    Rulebook game;
    EasyModeFeatures& easyMode = *EasyModeFeatures::Instance();
    // The modifiers must be in place before the party and the troop are set up, since both are
    // given their HP there: 100 * 1.5 for the actor, and 301 * 0.5 = 150.5, cut to 150, for the
    // enemy.
    easyMode.easyModeGVRef.gameVariable()->SetBoolValue(true, true);
    easyMode.actorHPModifier = 1.5f;
    easyMode.enemyHPModifiers = {1, 0.5f};
    game.Define<EnemiesDatabase>(1, R"({"battleStats": {"MHP": 301}})");
    game.BeginWith({1});
    auto& troop = BattleSystem::BattleController::Instance()->troop;
    troop.Setup(game.Define<TroopsDatabase>(1, R"({"members": [[1, 0, 0]]})"));
    EXPECT_EQ(game.Actor(1).hp, 150);
    EXPECT_EQ(game.Actor(1).GetBaseCharacterBattleStatsAtLevel(1).mHp, 150);  // as menus show it
    EXPECT_EQ(troop.FindEnemy(0)->hp, 150);
}
