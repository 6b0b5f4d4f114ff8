/*
 * Checks how a party starts out and whether it survives being saved and loaded. SaveAndLoad() has
 * both managers push their data into the current record, writes that as JSON, reads it into an
 * emptied record and has the managers pull it back. The tests then compare slots, actors and gear.
 */
#include <gtest/gtest.h>

#include "battlers/Rulebook.h"
#include "engine/data/JsonWriter.h"
#include "overworld/rpg/RPGSavegameDataManager.h"

using namespace tests;

namespace {

std::vector<int> Slots() {
    std::vector<int> ids;
    for (const ActorData* actor : ActorManager::Instance()->equippedPartyMembers)
        ids.push_back(actor ? actor->actorIndex : -1);
    return ids;
}

// Through the savegame's text and back.
void SaveAndLoad() {
    RPGSavegameData& record = RPGSavegameDataManager::Instance()->curRPGSavegameData();
    ActorManager::Instance()->PushPartyMemberSaveData();
    InventoryManager::Instance()->PushInventorySaveData();
    engine::JsonWriter out;
    record.GetClass().Write(out, &record);
    engine::JsonDocument document(out.TakeText(), "savegame");
    // Emptied first, so that whatever the text fails to carry shows up as lost.
    record = RPGSavegameData();
    engine::References none;
    record.GetClass().Read(document.root(), &record, none);
    ActorManager::Instance()->PullPartyMemberSaveData();
    InventoryManager::Instance()->PullInventorySaveData();
}

}  // namespace

TEST(Party, BeginsAndIsSaved) {
    Rulebook game;
    game.Define<ArmorsDatabase>(8, R"({"equipType": "Body", "parameterChanges": {"MHP": 20}})");
    game.Define<ActorsDatabase>(3, R"({"class": 1, "initialLevel": 5, "body": 8})");
    game.BeginWith({3, 1});
    EXPECT_EQ(Slots(), (std::vector{3, 1, -1, -1}));
    ActorData& leader = game.Actor(3);
    EXPECT_EQ(leader.hp, 100);  // as they are without their gear
    // The coat worn from the start adds 20 to the class's 100.
    EXPECT_EQ(leader.mhp(), 120);
    EXPECT_EQ(leader.tp, 10);
    EXPECT_EQ(leader.curExp, 500);
    // The initial coat counts as owned, but as worn it isn't free.
    EXPECT_EQ(InventoryManager::Instance()->GetArmorCountInInventory(8, false), 1);
    EXPECT_EQ(InventoryManager::Instance()->GetArmorCountInInventory(8, true), 0);
}

TEST(Party, ComesBackFromASavegame) {
    Rulebook game;
    game.Define<ArmorsDatabase>(8, R"({"equipType": "Body", "parameterChanges": {"MHP": 20}})");
    game.Define<StatesDatabase>(4, R"({"stateIconPriority": 3})");
    game.Define<ActorsDatabase>(3, R"({"class": 1, "initialLevel": 5, "body": 8})");
    game.BeginWith({3, 1});
    ActorData& leader = game.Actor(3);
    leader.HP(70);
    // 500 + 250 = 750 is enough for level 7, while level 8 takes 800.
    leader.AddExp(250);
    leader.AddState(4);
    leader.overrideCharacterName = LocalizedString("Wick");
    SaveAndLoad();
    EXPECT_EQ(Slots(), (std::vector{3, 1, -1, -1}));
    // The reference was taken before loading, so PullPartyMemberSaveData() has to fill the same
    // object and not replace it.
    EXPECT_EQ(leader.hp, 70);
    EXPECT_EQ(leader.level, 7);
    EXPECT_EQ(leader.bodyIndex(), 8);
    EXPECT_TRUE(leader.HasState(4));
    EXPECT_EQ(leader.characterName(), "Wick");
    // Still one: loading must not add the worn coat a second time.
    EXPECT_EQ(InventoryManager::Instance()->GetArmorCountInInventory(8, false), 1);
}
