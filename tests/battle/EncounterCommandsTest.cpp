// Commands of single fights, which treat the party by the places at which it stands.

#include <gtest/gtest.h>

#include "battle/Fight.h"
#include "overworld/maps/EasyModeFeatures.h"
#include "overworld/rpg/NumberedVariables.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"

using namespace tests;

namespace {

constexpr int guarding = 9, oiledUp = 46, bound = 56;

struct Encounter : Fight {
    Encounter() {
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
    for (const Case& each : std::vector<Case>{{true, 101, 5, {}},
                                              {true, 130, 6, {}},
                                              {true, 190, 10, {}},
                                              {false, 100, 0, {}},
                                              {false, 100, 34, {guarding}},
                                              {false, 100, 0, {guarding, oiledUp}}}) {
        fight.SetSwitch(523, each.isPainless);
        fight.ember->RecoverAll();
        fight.ember->ClearStates();
        fight.ember->paramPlus = {each.mhp - 100};
        fight.ember->Refresh();
        fight.ember->HP(each.mhp);
        for (int state : each.states) fight.ember->AddState(state);
        fight.RunGraph(R"({"BloodDeath": 0})");
        EXPECT_EQ(fight.ember->hp, each.left) << each.mhp;
    }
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
    auto bind = [&] {
        fight.RunGraph(R"("BloodBind")");
        std::string who;
        for (int id : {1, 2, 3})
            if (fight.Actor(id).HasState(bound)) who += std::to_string(id);
        return who;
    };
    EXPECT_EQ(bind(), "2");
    EXPECT_EQ(bind(), "3");
    EXPECT_EQ(bind(), "1") << "nobody stands at the fourth place";
    fight.Actor(2).AddState(guarding);
    EXPECT_EQ(bind(), "") << "whoever guards escapes it";
    EXPECT_EQ(turn.numValue(), 2);
}

TEST(PartyCommands, PutSomebodyIntoOneSlotOnly) {
    Fight fight;
    fight.BeginWith({1, 2});
    const auto& slots = ActorManager::Instance()->equippedPartyMembers;
    fight.RunGraph(R"({"SetEquippedActor": [2, 1]})");
    EXPECT_EQ(slots, (ActorManager::Slots{nullptr, &fight.Actor(2), fight.ember, nullptr}));
    fight.RunGraph(R"({"SetEquippedActor": [1, 0]})");
    EXPECT_EQ(slots[1], nullptr);
    fight.RunGraph(R"({"SetEquippedActor": [4, 1]})");
    fight.ExpectError("invalid slotIndex 4");
}
