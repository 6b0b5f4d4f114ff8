#include <gtest/gtest.h>

#include "TestGame.h"
#include "overworld/rpg/RPGSavegameDataManager.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct SavegameManager : testing::Test {
    SavegameManager() {
        game.Load(
            "Boot",
            R"([{"GameManagementController": {}, "RPGGlobalSettings": {}, "RPGSavegameDataManager": {
            "m_rpgSavegameSlots": [{"saveKeyName": "Slot1"}, {"saveKeyName": "Slot2"}]}}])");
        manager = RPGSavegameDataManager::Instance();
    }
    double& Played() { return manager->curSavegameData().gameTimer; }

    TestGame game;
    RPGSavegameDataManager* manager;
};

}  // namespace

TEST_F(SavegameManager, AsksEveryoneForTheirStateAndSharesNoneOfIt) {
    manager->PrepareCurSaveData.Subscribe(manager, [&] { Played() += 5; });
    manager->LoadGamePrepared.Subscribe(manager, [&] { EXPECT_EQ(Played(), 15); });
    Played() = 10;
    manager->PrepareSave(1);
    Played() = 99;
    EXPECT_EQ(manager->GetDataObject(1)->gameTimer, 15);
    EXPECT_EQ(manager->GetDataObject(1)->dateTime, Date::Now().ToString());
    manager->PrepareLoadedGame(1);
    manager->PrepareLoadedGame(2);  // there is no such slot
    Played() = 3;
    EXPECT_EQ(manager->GetDataObject(1)->gameTimer, 15);
}

TEST_F(SavegameManager, BeginsANewGameAfresh) {
    bool isPrepared = false;
    manager->NewGamePrepared.Subscribe(manager, [&] {
        isPrepared = true;
        EXPECT_EQ(Played(), 0);
    });
    Played() = 10;
    manager->PrepareNewGame();
    EXPECT_TRUE(isPrepared);
}
