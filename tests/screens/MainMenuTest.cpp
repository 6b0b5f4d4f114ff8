/*
 * Plays the real game from its title to check that saved games can be loaded or refused. Each test
 * has a folder for its saves, filled by an earlier run or by hand-written files, and starts a game
 * on it. It waits for the title, then submits and moves as a player would, with pauses for the
 * screens to change.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "Folders.h"
#include "TestGame.h"
#include "core/saving/SavegameDataManager.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/ui/EventSystem.h"
#include "overworld/characters/PlayerController.h"
#include "screens/saves/SaveMenuUIState.h"

using namespace engine;
using namespace Plotwright;

namespace {

// The real game from its start, with saved games that go when the test ends.
struct WithSaves {
    WithSaves() {
        options.content = tests::ContentFolder();
        options.scene = "Boot";
        // The process number keeps tests that run at the same time out of each other's folders.
        options.saves = testing::TempDir() + "/title-saves" + std::to_string(getpid());
        std::filesystem::create_directories(options.saves);
    }
    ~WithSaves() { std::filesystem::remove_all(options.saves); }
    void Store(const std::string& name, const std::string& text) const {
        std::ofstream(options.saves + "/" + name) << text;
    }

    Options options;
};

}  // namespace

TEST(MainMenu, GoesOnWhereTheSavedGameWas) {
    // Declared before the games, so it is destroyed after them and the folder stays as long as a
    // game may use it.
    const WithSaves saves;
    const Vector2Int cell{5, 9};
    {
        TestGame game(saves.options);
        game.RunSeconds(20);
        EventSystem::Current()->Submit();
        game.RunSeconds(4);  // Old Snuff speaks
        // Ends the opening scene, so that the game is saved with a player who is free to move.
        CutsceneParsingManager::Instance()->ForceStopAllRunningCutsceneParsers();
        PlayerController::Instance()->TeleportToPosition(cell);
        SavegameDataManager::Instance()->SaveData(0);
        game.RunSeconds(1);
    }
    {
        // The first game is gone by now, so what this one knows can only come from the file.
        TestGame game(saves.options);
        game.RunSeconds(20);
        EventSystem::Current()->Submit();
        game.RunSeconds(1);
        EventSystem::Current()->Submit();  // the game that was saved last is selected
        game.RunSeconds(4);
        EXPECT_EQ(Scenes::Active()->Name(), "Map001");
        EXPECT_EQ(PlayerController::Instance()->intPosition(), cell);
        EXPECT_FALSE(CutsceneParsingManager::Instance()->inCutscene()) << "he has spoken already";
    }
}

TEST(MainMenu, RefusesAGameOnAMapThatThereIsnt) {
    const WithSaves saves;
    saves.Store("Savegame1.dat", R"({"gameTimer": 3600, "mapId": 777})");
    TestGame game(saves.options);
    game.RunSeconds(20);
    EventSystem::Current()->Submit();
    // Twice, because a refusal has to leave the menu in a state in which it can be used again.
    for (int press = 0; press < 2; ++press) {
        game.RunSeconds(1);
        EventSystem::Current()->Submit();
        game.ExpectError("The mapId to load is invalid (777)");
    }
    game.RunSeconds(1);
    EXPECT_EQ(SaveMenuUIState::Instance()->state, SaveMenuUIState::State::LoadFile);
}

TEST(MainMenu, LoadsAGameWhoseDateCannotBeRead) {
    const WithSaves saves;
    saves.Store("Savegame2.dat", R"({"dateTime": "once", "gameTimer": 3600, "mapId": 1})");
    TestGame game(saves.options);
    game.RunSeconds(20);
    EventSystem::Current()->Submit();
    game.RunSeconds(1);
    // This save isn't the one selected at first. One step down reaches it.
    EventSystem::Current()->Move(MoveDirection::Down);
    EventSystem::Current()->Submit();
    // At least the stored time, as the timer may have gone on since loading.
    EXPECT_GE(SavegameDataManager::Instance()->curSavegameData().gameTimer, 3600);
}
