/*
 * Checks the manager of the save slots: saving, loading, copying and deleting them, and keeping
 * track of the slot the current game belongs to. The fixture turns the save icon off, so that
 * saves don't wait for it; two tests turn it on again to look at the time in between. The played
 * time serves as a mark that tells records apart. Files count from one, so slot 1 is stored in
 * Savegame2.dat.
 */
#include <gtest/gtest.h>

#include <functional>

#include "GameWithManagers.h"
#include "core/saving/SavingIconDisplay.h"
#include "overworld/rpg/RPGSavegameDataManager.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct SavegameManager : testing::Test {
    SavegameManager() {
        game.RunSeconds(3);  // the settings are saved for the first time
        SavingIconDisplay::Instance()->useSaveIcon = false;
    }
    // Returns a reference into the current game's record, so tests can set the time as well as
    // read it.
    double& Played() { return manager->curSavegameData().gameTimer; }
    double PlayedIn(int slot) { return manager->GetDataObject(slot)->gameTimer; }
    void Save(int slot, double played) {
        Played() = played;
        manager->SaveData(slot);
    }

    // Must stand before manager, whose initializer looks up the instance that this game creates.
    GameWithManagers game;
    RPGSavegameDataManager* manager = RPGSavegameDataManager::Instance();
};

}  // namespace

TEST_F(SavegameManager, AsksEveryoneForTheirStateAndSharesNoneOfIt) {
    // Runs before the record is saved, so a save at 10 stores 15.
    manager->PrepareCurSaveData.Subscribe(manager, [&] { Played() += 5; });
    double loaded = 0;
    manager->LoadGamePrepared.Subscribe(manager, [&] { loaded = Played(); });
    SavingIconDisplay::Instance()->useSaveIcon = true;
    Save(1, 10);
    // The icon still holds the file back, but the record was copied at the request: the file gets
    // 15, not 99.
    Played() = 99;
    game.RunSeconds(2);
    EXPECT_NE(game.Stored("Savegame2.dat").find(R"("gameTimer":15,)"), std::string::npos);
    manager->PrepareLoadedGame(1);
    EXPECT_EQ(loaded, 15);
    Played() = 3;
    EXPECT_EQ(PlayedIn(1), 15);
    // The event is raised even so, with the current record left as it was.
    manager->PrepareLoadedGame(20);  // there is no such slot
    EXPECT_EQ(loaded, 3);
    // Takes a copy without asking for everyone's state again, as the time stays 3 and does not
    // become 8. Setting 4 afterwards doesn't reach it.
    auto* asset = manager->InstantiateAssetFromCurSavegameData<RPGSaveGameDataAsset>();
    Played() = 4;
    manager->PrepareLoadedGameFromAsset(asset);
    EXPECT_EQ(loaded, 3);
}

TEST_F(SavegameManager, BeginsANewGameAfresh) {
    // Starts at a value no game has, so 0 shows that the handler ran and found a fresh record.
    double begun = -1;
    manager->NewGamePrepared.Subscribe(manager, [&] { begun = Played(); });
    Played() = 10;
    manager->PrepareNewGame();
    EXPECT_EQ(begun, 0);
}

TEST_F(SavegameManager, KnowsTheSlotOfTheGameUntilAnotherIsPutThere) {
    const std::pair<const char*, std::function<void()>> endings[] = {
        {"a new game", [&] { manager->PrepareNewGame(); }},
        {"copied over", [&] { manager->Copy(0, 2, true, false); }},
        {"deleted", [&] { manager->DeleteData(2); }},
        {"read anew", [&] { manager->ReloadData_All(); }},
    };
    // Slot 0 has to be filled, because one of the endings copies it over slot 2 and the last step
    // loads it.
    Save(0, 1);
    for (const auto& [what, ends] : endings) {
        Save(2, 2);
        game.RunSeconds(1);
        // Copying the game's slot elsewhere and deleting another slot must not change which slot
        // the game belongs to.
        manager->Copy(2, 1, true, false);
        manager->DeleteData(1);
        EXPECT_EQ(manager->curFileIndex(), 2) << what;
        ends();
        EXPECT_EQ(manager->curFileIndex(), -1) << what;
    }
    manager->PrepareLoadedGame(0);
    EXPECT_EQ(manager->curFileIndex(), 0);
}

TEST_F(SavegameManager, HasAnEmptySlotThatKeepsNothingWhereNoneAreAuthored) {
    manager->rpgSavegameSlots().clear();
    EXPECT_EQ(manager->GetFileSlotsCount(), 1);
    EXPECT_FALSE(manager->FileExists(0));
    // Starts as true, so the false below proves that the failure was reported.
    bool isSaved = true;
    manager->DataSaved.Subscribe(manager, [&](bool success, int) { isSaved = success; });
    Save(0, 5);
    game.RunSeconds(1);
    EXPECT_FALSE(isSaved);
    game.ExpectError("A record without a saveKeyName can't be saved");
}

TEST_F(SavegameManager, FindsTheLastSave) {
    EXPECT_EQ(manager->GetFileIndexOfMostRecentSave(), -1);
    EXPECT_FALSE(manager->FileExists_Any());
    for (int slot : {0, 2, 3, 4}) Save(slot, slot);
    // Slot 1 has a later date but was never saved, and the date in slot 3 is not in the expected
    // form, so neither counts. Slot 4 is a second too early. Slots 0 and 2 are equal, and the
    // later slot wins.
    const char* dates[] = {"2024-05-31 18:04:09", "2030-01-01 00:00:00", "2024-05-31 18:04:09",
                           "31/05/2050", "2024-05-31 18:04:08"};
    for (int slot = 0; slot < 5; ++slot) manager->GetDataObject(slot)->dateTime = dates[slot];
    EXPECT_EQ(manager->GetFileIndexOfMostRecentSave(), 2);
    EXPECT_TRUE(manager->FileExists_Any());
    EXPECT_FALSE(manager->FileExists_All());
}

TEST_F(SavegameManager, CopiesOnlyWhereItMay) {
    Save(0, 50);
    Save(1, 51);
    manager->GetDataObject(0)->dateTime = "2024-05-31 18:04:09";
    struct {
        int from, to;
        bool allowOverwrite, allowDelete;
        double playedAfter;
        bool existsAfter;
    } cases[] = {{0, 1, false, true, 51, true},  {0, 1, true, false, 50, true},
                 {0, 2, false, false, 50, true}, {3, 2, true, false, 50, true},
                 {3, 2, false, true, 50, true},  {3, 2, true, true, 0, false}};
    for (auto each : cases) {
        manager->Copy(each.from, each.to, each.allowOverwrite, each.allowDelete);
        EXPECT_EQ(PlayedIn(each.to), each.playedAfter);
        EXPECT_EQ(manager->FileExists(each.to), each.existsAfter);
    }
    // The date goes along with the copy and reaches the file of slot 1.
    EXPECT_NE(game.Stored("Savegame2.dat").find("2024-05-31 18:04:09"), std::string::npos);
    manager->Copy(0, 20, true, true);
    game.ExpectError(
        "SavegameDataManager.Copy: destinationFileIndex (20) out of range. slotsCount: 20");
    manager->Copy(1, 1, true, true);
    game.ExpectError(
        "SavegameDataManager.Copy: sourceFileIndex and destinationFileIndex cannot be the same "
        "value (1)");
}

TEST_F(SavegameManager, ReadsTheSlotsBesideADamagedOne) {
    Save(1, 51);
    Save(2, 52);
    // Half a JSON object, put in place of the file of slot 1.
    game.Store("Savegame2.dat", "{");
    std::string heard;
    manager->DataLoaded.Subscribe(
        manager, [&](bool success, int slot) { heard += success ? std::to_string(slot) : "-"; });
    manager->LoadInData_All();
    // One sign for each of the 20 slots: those without a file report failure too, and the damaged
    // one does not stop the reading of slot 2.
    EXPECT_EQ(heard, "--2-----------------");
    game.ExpectError("Savegame2.dat");
    game.ExpectError("A damaged save was found.");
    // The damaged slot holds a blank record instead of what was saved before.
    EXPECT_EQ(PlayedIn(1), 0);
    EXPECT_EQ(PlayedIn(2), 52);
}

TEST_F(SavegameManager, DeletesWhatIsStillToBeWritten) {
    SavingIconDisplay::Instance()->useSaveIcon = true;
    Save(1, 51);
    // The save still waits for the icon here. Deleting must drop the request as well, or the file
    // would appear after the slot was emptied.
    manager->DeleteData(1);
    game.RunSeconds(2);
    EXPECT_EQ(game.Stored("Savegame2.dat"), "");
}
