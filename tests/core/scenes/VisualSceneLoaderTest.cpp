/*
 * Runs the opening scene, in which a loader fades a picture and disclaimers in and out and then
 * moves on to the scene named in loadSceneName. The tests let a set time pass and check which
 * picture is visible or which scene is active. Further cases leave the picture out, name no usable
 * scene, use an animated logo, or tie the opening to the first save and to an account that stays
 * silent.
 */
#include "core/scenes/VisualSceneLoader.h"

#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "core/saving/SaveActionController.h"
#include "core/saving/SavingIconDisplay.h"
#include "engine/picture/Animator.h"
#include "engine/ui/CanvasGroup.h"
#include "services/accounts/AndroidRuntimeManager.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct Splash : testing::Test {
    TestGame game;

    // Loads the scene Title; the loader stands in a scene of its own.
    void Begin(const std::string& fields) {
        game.Load("Title", "[]");
        // Boot is loaded after Title and so is the active scene. The given fields become part of
        // the loader's JSON, so they have to be valid there, without a comma at the end.
        game.Load("Boot", R"([{"name": "Splash", "CanvasGroup": {}},
            {"name": "Rating", "CanvasGroup": {"alpha": 0}}, {"name": "Thanks", "CanvasGroup": {"alpha": 0}},
            {"VisualSceneLoader": {"canvasGroup": "Splash", )" +
                              fields + "}}]");
        game.RunFrames(1);
    }
    float Alpha(std::string_view name) {
        return Scenes::FindObject(name)->GetComponent<CanvasGroup>()->alpha;
    }
};

}  // namespace

// The splash is full at 2 seconds and half gone at 4.5, so its fade of 2 seconds ends at about
// 5.5. Rating takes 0.5 + 3 + 0.5 and ends at about 9.5, then Thanks stays for 1. The disclaimer
// for Sony has to be skipped, as its 9 seconds would push Thanks far beyond 10.
TEST_F(Splash, ShowsItselfAndTheDisclaimersAndThenTheNextScene) {
    Begin(R"("loadSceneName": "Title", "fadeOutTime": 2, "disclaimers": [
        {"disclaimerCanvasGroup": "Rating", "fadeInTime": 0.5, "stayTime": 3, "fadeOutTime": 0.5},
        {"disclaimerCanvasGroup": "Splash", "runtimePlatform": "Sony", "stayTime": 9},
        {"disclaimerCanvasGroup": "Thanks", "fadeInTime": 0, "stayTime": 1, "fadeOutTime": 0}])");
    EXPECT_EQ(Alpha("Splash"), 0);
    game.RunSeconds(1);
    EXPECT_NEAR(Alpha("Splash"), 0.5f, 0.05f);
    game.RunSeconds(1);
    EXPECT_EQ(Alpha("Splash"), 1);
    game.RunSeconds(2.5);  // 4.5: half faded out
    EXPECT_NEAR(Alpha("Splash"), 0.5f, 0.05f);
    game.RunSeconds(2);  // 6.5: the first disclaimer
    EXPECT_EQ(Alpha("Splash"), 0);
    EXPECT_EQ(Alpha("Rating"), 1);
    game.RunSeconds(3.5);  // 10: the last one
    EXPECT_EQ(Alpha("Rating"), 0);
    EXPECT_EQ(Alpha("Thanks"), 1);
    game.RunSeconds(0.9);
    EXPECT_EQ(Scenes::Active()->Name(), "Boot");
    game.RunSeconds(0.3);
    EXPECT_EQ(Scenes::Active()->Name(), "Title");
}

// Title has to be there after three frames, counting the one in Begin, so no fade may be waited
// for.
TEST_F(Splash, IsLeftOutOnSomePlatforms) {
    Begin(R"("loadSceneName": "Title", "hideVisualOnPlatforms": ["Switch", "Android"])");
    game.RunFrames(2);
    EXPECT_EQ(Scenes::Active()->Name(), "Title");
}

TEST_F(Splash, NeedsASceneToLoad) {
    Begin(R"("loadSceneName": "")");
    game.ExpectError("VisualSceneLoader: no scene name assigned for loading!");
    // Loads Boot afresh with a new loader. A missing name is reported in the first frame, an
    // unknown one when the load is tried.
    Begin(R"("loadSceneName": "Nowhere")");
    game.RunFrames(2);
    game.ExpectError("there is no scene Nowhere");
}

TEST_F(Splash, MayPlayAnAnimatedLogoUntilItHasLeft) {
    game.Load("Title", "[]");
    // Appear takes 2 seconds and the logo holds for the stayTime of 1, so at about 3 StartOutro
    // sends it into Leave, which takes 1 more. Hence the looks at 2.8 and 3.5, and Title by 4.8.
    game.Load("Boot",
              R"([{"PWLogoController": {"loadSceneName": "Title", "stayTime": 1}, "children": [
        {"name": "Logo", "Animator": {"states": [
            {"name": "Appear", "next": "PWLogoHold", "curves": [{"field": "position.x", "curve": [[0, 0], [2, 1]]}]},
            {"name": "PWLogoHold", "trigger": "StartOutro", "next": "Leave"},
            {"name": "Leave", "next": "PWLogoOutroHold", "curves": [{"field": "position.x", "curve": [[0, 1], [1, 0]]}]},
            {"name": "PWLogoOutroHold"}]}}]}])");
    const auto& logo = *Scenes::FindComponent<Animator>();
    game.RunSeconds(2.8);
    EXPECT_EQ(logo.CurrentState(), "PWLogoHold");
    game.RunSeconds(0.7);
    EXPECT_EQ(logo.CurrentState(), "Leave");
    game.RunSeconds(1.3);
    EXPECT_EQ(Scenes::Active()->Name(), "Title");
}

TEST(SplashBeforeItsDisclaimers, SavesTheFirstSettingsUnseen) {
    GameWithManagers game;
    game.WriteContent("scenes/Title.json", "[]");
    game.Load("Boot", R"([{"VisualSceneLoader": {"loadSceneName": "Title"}}])");
    // The first settings are written as soon as Boot is loaded, with the saving icon switched off.
    // It has to be on again once Title is reached.
    EXPECT_NE(game.Stored("UserSettings.dat"), "");
    EXPECT_FALSE(SavingIconDisplay::Instance()->useSaveIcon);
    game.RunSeconds(6);
    EXPECT_EQ(Scenes::Active()->Name(), "Title");
    EXPECT_TRUE(SavingIconDisplay::Instance()->useSaveIcon);
}

TEST(SplashWithAnAccount, DoesNotWaitForItWithoutEnd) {
    Options options;
    options.cloud = testing::TempDir() + "/silent-cloud";
    GameWithManagers game(options);
    AndroidRuntimeManager& account = *AndroidRuntimeManager::Instance();
    account.ActivatePlayGamesPlatform();
    // Set before Boot is loaded, so that the loader meets an account that gives no answer.
    account.playGames()->trouble = PlayGames::Trouble::NeverAnswers;
    game.Load("Title", "[]");
    game.Load("Boot", R"([{"VisualSceneLoader": {"loadSceneName": "Title"}}])");
    // Without an account Title is reached within 6 seconds. Here the loader still waits at 10,
    // with saving locked, and has to give up by 16 and unlock it.
    game.RunSeconds(10);
    EXPECT_TRUE(SaveActionController::Instance()->lockSaving);
    EXPECT_EQ(Scenes::Active()->Name(), "Boot");
    game.RunSeconds(6);
    EXPECT_FALSE(SaveActionController::Instance()->lockSaving);
    EXPECT_EQ(Scenes::Active()->Name(), "Title");
}
