/*
 * Starts the game with its managers on a settings file that is absent, old, odd or damaged, and
 * follows what becomes of it. The settings are read in the first frame, so a file has to be
 * stored, and a listener subscribed, before RunFrames. Writing them takes longer, which is why the
 * written file is checked after some seconds.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "GameWithManagers.h"
#include "core/saving/SavingIconDisplay.h"
#include "core/settings/FrameRateManager.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/window/Window.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "services/audio/AudioManager.h"
#include "services/localization/LocalizationManager.h"

using namespace engine;
using namespace Plotwright;

TEST(UserSettings, AreSavedAtTheFirstStartOnly) {
    Options options;
    options.saves = testing::TempDir() + "/first-start";
    std::filesystem::remove_all(options.saves);
    std::string stored;
    {
        GameWithManagers game(options);
        SavingIconDisplay& icon = *SavingIconDisplay::Instance();
        // Nothing may be written before the icon is fully visible, so the file is checked in each
        // frame of its fade.
        while (icon.Owner()->GetComponent<CanvasGroup>()->alpha < 1) {
            EXPECT_EQ(game.Stored("UserSettings.dat"), "");
            game.RunFrames(1);
        }
        game.RunSeconds(3);
        stored = game.Stored("UserSettings.dat");
        EXPECT_TRUE(stored.starts_with(R"({"saveVersionNumber":2,"dateTime":"20)")) << stored;
        EXPECT_EQ(RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().frameRateIndex, 1);
    }
    // The date is part of the file, so with the clock at 2035 even one more save of equal settings
    // would show.
    options.date = "2035-01-01 00:00:00";
    GameWithManagers again(options);
    again.RunSeconds(5);
    EXPECT_EQ(again.Stored("UserSettings.dat"), stored);
    std::filesystem::remove_all(options.saves);
}

TEST(UserSettings, BeginInTheLanguageOfTheDevice) {
    Options options;
    options.language = "fr_FR";
    GameWithManagers game(options);
    game.RunFrames(1);
    EXPECT_EQ(LocalizationManager::Instance()->curLanguage, ExtendedSystemLanguage::French);
}

TEST(UserSettings, MayNameWhatThisGameDoesntOffer) {
    GameWithManagers game;
    game.Store("UserSettings.dat",
               R"({"saveVersionNumber":2,"userLanguage":15,"screenScalingMode":99})");
    game.RunFrames(1);
    EXPECT_EQ(LocalizationManager::Instance()->curLanguage, ExtendedSystemLanguage::English);
    // The stored German stays in the settings although the game runs in English, whereas the
    // unknown scaling mode 99 is replaced.
    EXPECT_EQ(RPGUserSettingsDataManager::Instance()->userSettingsData().userLanguage,
              ExtendedSystemLanguage::German);
    EXPECT_EQ(RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().screenScalingMode,
              ScreenScalingMode::FitToScreen);
}

TEST(UserSettings, OfAnOlderVersionAreBroughtUpToDate) {
    GameWithManagers game;
    game.Store("UserSettings.dat", R"({"saveVersionNumber":1,"musicVolume":0.5,"frameRateIndex":9,)"
                                   R"("intScaling":true,"persistentStrings":["Song"]})");
    game.RunFrames(1);
    auto& manager = *RPGUserSettingsDataManager::Instance();
    // This is a reference and is read again after DeleteData, so the reset has to show through it:
    // the volume returns to 1 while persistentStrings stay.
    auto& settings = manager.rpgUserSettingsData();
    EXPECT_EQ(settings.screenScalingMode, ScreenScalingMode::LetterboxedIntScale);
    EXPECT_EQ(settings.frameRateIndex, 1);
    EXPECT_FLOAT_EQ(AudioManager::Instance()->GetUserVolume_Music(), 0.5f);
    game.RunSeconds(3);
    EXPECT_TRUE(game.Stored("UserSettings.dat").starts_with(R"({"saveVersionNumber":2,)"));

    manager.DeleteData(0);
    EXPECT_EQ(game.Stored("UserSettings.dat"), "");
    EXPECT_EQ(settings.musicVolume, 1);
    EXPECT_EQ(settings.persistentStrings, std::vector<std::string>{"Song"});
    game.RunSeconds(3);
    EXPECT_NE(game.Stored("UserSettings.dat"), "");
}

TEST(UserSettings, StartFromDefaultsWhenTheyAreDamaged) {
    GameWithManagers game;
    game.Store("UserSettings.dat", R"({"musicVolume":0.5,)");
    std::string heard;
    auto* manager = RPGUserSettingsDataManager::Instance();
    // The damaged file is reported as a failure first, and a success follows once the defaults are
    // in place. Its volume of 0.5 isn't taken over, though it stands before the break.
    manager->DataLoaded.Subscribe(manager,
                                  [&](bool success, int) { heard += success ? "yes " : "no "; });
    game.RunFrames(1);
    EXPECT_EQ(heard, "no yes ");
    game.ExpectError("UserSettings.dat");
    game.ExpectError("A damaged save was found.");
    EXPECT_EQ(manager->userSettingsData().musicVolume, 1);
    EXPECT_EQ(game.Stored("UserSettings.dat.damaged"), R"({"musicVolume":0.5,)");
}
