// Commands of single fights, which treat the party by the places at which it stands.

#include <gtest/gtest.h>

#include "battle/Fight.h"
#include "battle/boss/ManifestationOfDezur.h"
#include "overworld/maps/EasyModeFeatures.h"
#include "overworld/rpg/NumberedVariables.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"

using namespace tests;

namespace {

constexpr int guarding = 9, oiledUp = 46, bound = 56;

struct Encounter : Fight {
    Encounter() {
        // Empty states are enough, as the tests only ask who has them.
        for (int id : {oiledUp, bound}) Define<StatesDatabase>(id, "{}");
        RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().showBattleAnimations = false;
    }
    void SetSwitch(int index, bool value) { FindSwitch(index)->SetBoolValue(value, true); }
};

}  // namespace

TEST(EncounterCommands, PutOutWhomTheyWant) {
    Encounter fight;
    EasyModeFeatures::Instance()->actorHPModifier = 1;
    struct Case {
        bool isPainless;
        int mhp, left;
        std::vector<int> states;
    };
    // A twentieth of 101, 130 and 190 is 5.05, 6.5 and 9.5, and 5, 6 and 10 are left: halves go to
    // the even number. Without the switch nothing remains, unless somebody guards, who keeps 34 of
    // 100; being oiled up takes that away again.
    for (const Case& each : std::vector<Case>{{true, 101, 5, {}},
                                              {true, 130, 6, {}},
                                              {true, 190, 10, {}},
                                              {false, 100, 0, {}},
                                              {false, 100, 34, {guarding}},
                                              {false, 100, 0, {guarding, oiledUp}}}) {
        fight.SetSwitch(523, each.isPainless);
        fight.ember->RecoverAll();
        // The cases share one actor, so the states of the last one must go first.
        fight.ember->ClearStates();
        // The bonus comes on top of 100 maximum HP, so 130 needs 30. Refresh comes before the HP
        // are set to the new maximum.
        fight.ember->paramPlus = {each.mhp - 100};
        fight.ember->Refresh();
        fight.ember->HP(each.mhp);
        for (int state : each.states) fight.ember->AddState(state);
        fight.RunGraph(R"({"BloodDeath": 0})");
        EXPECT_EQ(fight.ember->hp, each.left) << each.mhp;
    }
    // The places go from 0 to 3, so 4 is the first one that doesn't exist.
    fight.RunGraph(R"({"BloodDeath": 4})");
    fight.ExpectError("equippedPartyMembers[4] is null");
}

TEST(EncounterCommands, BindOneAfterTheOther) {
    Encounter fight;
    fight.Define<TroopsDatabase>(1, R"({"troopName": "Test",
        "members": [[1, 100, 100], [1, 200, 100], [1, 300, 100]],
        "battleEventAddress": "battleEvents/Test.json"})");
    fight.BeginWith({1, 2, 3});
    fight.Start();
    GameVariable& turn = *FindNumber(81);
    turn.SetNumValue(1, true);
    // Returns the ids of everybody who is bound after the command. As a single id is expected each
    // time, whoever was bound before must have been released.
    auto bind = [&] {
        fight.RunGraph(R"("BloodBind")");
        std::string who;
        for (int id : {1, 2, 3})
            if (fight.Actor(id).HasState(bound)) who += std::to_string(id);
        return who;
    };
    // The number is the place whose turn it is, counted from 0: 1 is the second actor, 2 the
    // third. Place 3 is empty, so the first actor is taken instead and the number goes back to 1.
    // There the second actor guards, but the number still moves on to 2.
    EXPECT_EQ(bind(), "2");
    EXPECT_EQ(bind(), "3");
    EXPECT_EQ(bind(), "1") << "nobody stands at the fourth place";
    fight.Actor(2).AddState(guarding);
    EXPECT_EQ(bind(), "") << "whoever guards escapes it";
    EXPECT_EQ(turn.numValue(), 2);
}

TEST(EncounterCommands, GiveBackWhatAMirrorWasGiven) {
    Encounter fight;
    EasyModeFeatures::Instance()->actorHPModifier = 1;
    fight.Define<StatesDatabase>(57, "{}");
    fight.Define<EnemiesDatabase>(1, R"({"enemyName": ["Moth"], "battleStats": {"MHP": 5000}})");
    fight.Define<TroopsDatabase>(1,
                                 R"({"troopName": "Test", "members": [[1, 100, 100], [1, 200, 100]],
                                        "battleEventAddress": "battleEvents/Test.json"})");
    fight.BeginWith({1, 2});
    fight.Start();
    fight.RunGraph(R"("DamageReflect")");  // on a map without a mirror it does nothing
    // The boss component holds what the enemy had a turn ago, so it is made only after the run
    // without it.
    auto* boss = engine::SceneObject::Create("Boss")->AddComponent<ManifestationOfDezur>();
    ActorData& rush = fight.Actor(2);
    rush.paramPlus = {900};
    struct Case {
        int difficultySwitch, lost;
        bool isMirrored = true;
    };
    // The enemy falls from 1000 to 600, so 400 come back. Switch 513 makes that 500, a quarter
    // more, and 523 makes it 300, a quarter less. Without the mirror's state nothing comes back.
    for (const Case& each : {Case{0, 400}, {513, 500}, {523, 300}, {0, 0, false}}) {
        if (each.difficultySwitch) fight.SetSwitch(each.difficultySwitch, true);
        rush.HP(1000);
        // Otherwise the mirror of the case before would still be there in the last one.
        fight.battle.troop.FindEnemy(1)->ClearStates();
        if (each.isMirrored) fight.battle.troop.FindEnemy(1)->AddState(57);
        boss->lastTurnEnemyIndex = 1;
        boss->lastTurnEnemyHp = 1000;
        fight.battle.troop.FindEnemy(1)->HP(600);
        fight.RunGraph(R"("DamageReflect")");
        EXPECT_EQ(1000 - rush.hp, each.lost);
        // Off again, so that no case is reckoned with two difficulties.
        if (each.difficultySwitch) fight.SetSwitch(each.difficultySwitch, false);
    }
}

TEST(EncounterCommands, DrawATrickThatWorks) {
    constexpr int hard = 17;
    Encounter fight;
    for (int id : {2, 3, 4, 5, 7, 26, 27, 28, 30, 31, 32, hard})
        fight.Define<StatesDatabase>(id, "{}");
    fight.Define<EnemiesDatabase>(238, R"({"enemyName": ["Vuri"], "battleStats": {"MHP": 1000}})");
    fight.Define<TroopsDatabase>(1, R"({"troopName": "Test",
        "members": [[1, 100, 100], [1, 200, 100], [238, 300, 100]],
        "battleEventAddress": "battleEvents/Test.json"})");
    fight.Start();
    const BattleSystem::Troop& troop = fight.battle.troop;
    // Nothing but the spiders needs help: one of them is down, the other one can only be hardened,
    // and the party's member guards.
    troop.FindEnemy(0)->HP(0);
    troop.FindEnemy(0)->Refresh();
    for (int turn = 0; turn < 6; ++turn) {
        // Renewed before each trick, so that the party's member guards each time.
        fight.ember->AddState(guarding);
        const CutsceneParser& trick = fight.RunGraph(R"("SlickTrick")");
        // The trick takes several frames, and the next one must not start while it runs.
        EXPECT_TRUE(fight.RunUntil([&] { return !trick.isRunning(); }));
    }
    EXPECT_TRUE(troop.FindEnemy(0)->Alive());
    // Once the first spider is back on its feet it can be hardened as well, so either of them will
    // do.
    EXPECT_TRUE(troop.FindEnemy(1)->HasState(hard) || troop.FindEnemy(0)->HasState(hard));
}

TEST(PartyCommands, PutSomebodyIntoOneSlotOnly) {
    Fight fight;
    fight.BeginWith({1, 2});
    // A reference, so it shows the slots as they are after each command.
    const auto& slots = ActorManager::Instance()->equippedPartyMembers;
    // The command takes the slot first and the actor's id second. Ember leaves slot 0 on moving to
    // slot 2.
    fight.RunGraph(R"({"SetEquippedActor": [2, 1]})");
    EXPECT_EQ(slots, (ActorManager::Slots{nullptr, &fight.Actor(2), fight.ember, nullptr}));
    // Id 0 is nobody, so this empties the slot.
    fight.RunGraph(R"({"SetEquippedActor": [1, 0]})");
    EXPECT_EQ(slots[1], nullptr);
    fight.RunGraph(R"({"SetEquippedActor": [4, 1]})");
    fight.ExpectError("slotIndex goes from 0 to 3");
    fight.ExpectError("invalid slotIndex 4");
}

TEST(PartyCommands, LetWhomTheyPutIntoASlotFight) {
    Fight fight;
    fight.Define<EnemiesDatabase>(1, R"({"enemyName": ["Moth"], "battleStats": {"MHP": 1000}})");
    fight.BeginWith({1, 2, 3});
    // The third actor is known to the party but has no slot when the battle starts.
    ActorManager::Instance()->equippedPartyMembers[2] = nullptr;
    fight.Start();
    const BattleSystem::Enemy& moth = *fight.battle.troop.FindEnemy(0);
    EXPECT_TRUE(fight.RunTurns(1));
    // Two members take 25 each: 1000 - 50.
    EXPECT_EQ(moth.hp, 950);
    // The third actor takes the second one's slot, and Ember moves from slot 0 to slot 3. The list
    // of fighters follows the slots, so Ember now comes last.
    fight.RunGraph(R"({"SetEquippedActor": [1, 3]}, {"SetEquippedActor": [3, 1]})");
    EXPECT_EQ(fight.battle.party.Actors(), (std::vector{&fight.Actor(3), fight.ember}));
    EXPECT_TRUE(fight.RunTurns(3));
    // Two more turns with two blows of 25 each: 950 - 100.
    EXPECT_EQ(moth.hp, 850);
}
