#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "Folders.h"
#include "TestGame.h"
#include "core/saving/SavegameDataManager.h"
#include "engine/ui/EventSystem.h"

using namespace engine;

// The next save would overwrite a game that "Load" didn't find.
TEST(MainMenu, LoadsAGameWhoseDateCannotBeRead) {
    std::string saves = testing::TempDir() + "/undated-saves" + std::to_string(getpid());
    std::filesystem::create_directories(saves);
    std::ofstream(saves + "/Savegame2.dat") << R"({"dateTime": "once", "gameTimer": 3600})";
    Options options;
    options.content = tests::ContentFolder();
    options.scene = "Boot";
    options.saves = saves;
    {
        TestGame game(options);
        game.RunSeconds(20);
        EventSystem::Current()->Submit();  // "Load" is selected where there is a save
        game.RunFrames(2);
        EXPECT_GE(Plotwright::SavegameDataManager::Instance()->curSavegameData().gameTimer, 3600);
    }
    std::filesystem::remove_all(saves);
}
