/*
 * Follows a scene load from LoadScene to the end of the fade-in, with and without a screen in
 * between, and through its failures. HearsOfScenes and the subscriptions in SceneLoading write
 * each event into heard, whose order the tests compare. As the load goes on over several frames, a
 * test starts it, runs frames or seconds and looks at the state in between. ExpectTheGameToGoOnIn
 * then checks that nothing the load changed is left behind.
 */
#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "core/managers/GameManager.h"
#include "core/saving/SaveActionController.h"
#include "core/saving/SavegameDataManager.h"
#include "core/scenes/SceneTransitionParameters.h"
#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputModule.h"
#include "services/audio/AudioManager.h"
#include "ui/ScreenFade.h"

using namespace engine;
using namespace Plotwright;

namespace {

std::string heard;

class HearsOfScenes : public Component, public IUserInterfaceState, public IGamePauser {
    ENGINE_CLASS(HearsOfScenes, Component)

public:
    void EnterState(Component*) override { heard += "enter " + Name() + ", "; }
    void ExitState(Component*) override {
        heard += "exit " + Name() + ", ";
        // exchange clears the flag before the throw, so one exit fails and the way to the title
        // that follows can leave the state normally.
        if (std::exchange(failsToExit, false)) throw std::runtime_error("thrown on the way out");
    }
    bool failsToExit = false;  // the next time
    void UpdateActiveState() override {}
    bool CanTransitionToState(Component*) override { return true; }
    void OnForceUnpause() override {}
};
ENGINE_FIELDS(HearsOfScenes)

// The framework's own manager in the place of the game's.
GameManager* PlainManager() {
    // The object is fetched first, because the manager that leads to it is destroyed in the next
    // line.
    SceneObject* object = GameManager::Instance()->Owner();
    DestroyAtOnce(GameManager::Instance());
    auto* manager = object->AddComponent<GameManager>();
    manager->SetTimeScaleMultiplier(1);
    return manager;
}

struct SceneLoading : testing::Test {
    GameWithManagers game;
    GameManager* manager = PlainManager();
    HearsOfScenes *old, *next;

    explicit SceneLoading(std::vector<std::string> scenes = {"LoadingScreen", "SavingScreen",
                                                             "MainMenu", "Town"}) {
        // Start is loaded last and so is the active scene when a test begins.
        scenes.push_back("Start");
        for (const std::string& name : scenes) game.Load(name, "[]");
        // Old and Next hang below the management object and not in Start, as they have to hear
        // events after Start is unloaded.
        SceneObject* root = GameManagementController::Instance()->Owner();
        old = SceneObject::Create("Old", root)->AddComponent<HearsOfScenes>();
        next = SceneObject::Create("Next", root)->AddComponent<HearsOfScenes>();
        UIStateController::Instance()->SetUIState(old, false, true);
        game.RunSeconds(3);  // the fresh settings are saved
        // Drops what was heard during the setup, such as Old being entered, and what an earlier
        // test left in this global.
        heard.clear();
        GameManager::GamePausedUpdated->Subscribe(
            old, [](bool isPaused) { heard += isPaused ? "paused, " : "runs, "; });
        GameManager::SceneUnloaded->Subscribe(
            old, [](Scene* scene) { heard += "unloaded " + scene->Name() + ", "; });
        GameManager::SceneLoaded->Subscribe(old, [](const SceneTransitionParameters& parameters) {
            heard += "loaded " + parameters.newSceneName + ", ";
        });
        GameManager::SceneFadeInFinished->Subscribe(old, [](auto&) { heard += "faded in, "; });
    }
    // With a fadeTime of 0 the picture is dark and the old scene unloaded by the time LoadScene
    // returns, which GoesStepByStep relies on.
    static std::shared_ptr<SceneTransitionParameters> To(const std::string& scene,
                                                         float fadeTime = -1) {
        auto parameters = std::make_shared<SceneTransitionParameters>();
        parameters->newSceneName = scene;
        parameters->fadeOutTime = parameters->fadeInTime = fadeTime;
        return parameters;
    }
    static float Music() {
        return AudioManager::Instance()->GetVolumeParameterNormalized("masterMusicVolume");
    }
    // A load darkens the picture, mutes the music, blocks input and pauses time. All of it has to
    // be undone, after a failed load just as after a good one.
    void ExpectTheGameToGoOnIn(const std::string& scene) {
        EXPECT_EQ(Scenes::Active()->Name(), scene);
        EXPECT_EQ(ScreenFade::fadeAlpha(), 0);
        EXPECT_EQ(Music(), 1);
        EXPECT_TRUE(EventSystem::Current()->sendsNavigation);
        EXPECT_TRUE(
            EventSystem::Current()->Owner()->GetComponent<InputModule>()->IsActiveAndEnabled());
        EXPECT_FALSE(manager->inSceneLoadProcess() || manager->IsPaused());
        EXPECT_EQ(Time::Scale(), 1);
    }
};

// Passes no scene names, so Start is the one scene there is and even the way back to the title
// fails.
struct SceneLoadingWithoutTitle : SceneLoading {
    SceneLoadingWithoutTitle() : SceneLoading({}) {}
};

}  // namespace

TEST_F(SceneLoading, GoesStepByStep) {
    auto toTown = To("Town", 0);
    toTown->setUIState = next;
    manager->LoadScene(toTown);
    EXPECT_EQ(heard, "paused, unloaded Start, exit Old, ");
    EXPECT_EQ(ScreenFade::fadeAlpha(), 1);
    EXPECT_EQ(Music(), 0);
    heard.clear();
    // A second load during the first is refused with an error and no event, and the first goes on
    // to Town undisturbed.
    manager->LoadScene(To("MainMenu", 0));
    game.ExpectError("Cannot LoadScene, because a scene loading process is already running");
    EXPECT_EQ(heard, "");
    game.RunFrames(1);
    EXPECT_EQ(heard, "enter Next, ");
    game.RunFrames(3);
    EXPECT_EQ(heard, "enter Next, loaded Town, faded in, runs, ");
    ExpectTheGameToGoOnIn("Town");
}

TEST_F(SceneLoading, FadesPictureAndSoundOutAndIn) {
    auto toTown = To("Town", 0.5f);
    // Without the instant fade-in the music rises along with the picture. As the UI state isn't
    // changed, no "exit Old" is heard below.
    toTown->audioFadeInIsInstant = toTown->changeUIState = false;
    manager->LoadScene(toTown);
    game.RunSeconds(0.25);
    EXPECT_EQ(heard, "paused, ");
    EXPECT_NEAR(ScreenFade::fadeAlpha(), 0.5f, 0.02f);
    EXPECT_NEAR(Music(), 0.5f, 0.04f);
    EXPECT_FALSE(EventSystem::Current()->sendsNavigation);
    game.RunSeconds(0.3);
    EXPECT_EQ(heard, "paused, unloaded Start, loaded Town, ");
    // About 0.8 seconds in, the fade-in is roughly half done. The tolerance is wider than before
    // because the load itself takes some frames between the fades.
    game.RunSeconds(0.25);
    EXPECT_NEAR(Music(), 0.5f, 0.1f);
    game.RunSeconds(0.3);
    ExpectTheGameToGoOnIn("Town");
}

TEST_F(SceneLoading, ShowsTheLoadingScreenForAWhileEvenWhenAMenuPausesTheGame) {
    auto toTown = To("Town", 0);
    toTown->useLoadingScreen = true;
    manager->LoadScene(toTown);
    game.RunFrames(2);
    EXPECT_EQ(Scenes::Active()->Name(), "LoadingScreen");
    // Time now stands at 0, so the loading screen can end only if its waits run on real time. The
    // source is removed again before the final check, which wants an unpaused game.
    manager->AddPauseSource(old);
    EXPECT_EQ(Time::Scale(), 0);
    game.RunSeconds(2.9);  // it fades in, stays and fades out
    EXPECT_EQ(Scenes::Active()->Name(), "LoadingScreen");
    game.RunSeconds(0.2);
    manager->RemovePauseSource(old);
    ExpectTheGameToGoOnIn("Town");
}

TEST_F(SceneLoading, WaitsForASaveOnItsOwnScreen) {
    auto toTown = To("Town", 0);
    toTown->performSave = true;
    SavegameDataManager::Instance()->SetDirty(false);
    // The save is started before the load, which has to wait on SavingScreen until it is done.
    // Slot 0 is written as Savegame1.dat.
    SavegameDataManager::Instance()->SaveData(0);
    manager->LoadScene(toTown);
    game.RunSeconds(1);
    EXPECT_EQ(Scenes::Active()->Name(), "SavingScreen");
    EXPECT_LT(ScreenFade::fadeAlpha(), 0.1f);
    while (SaveActionController::Instance()->InSavingProcess()) game.RunFrames(1);
    EXPECT_EQ(Scenes::Active()->Name(), "SavingScreen");
    game.RunSeconds(1.5);
    ExpectTheGameToGoOnIn("Town");
    EXPECT_NE(game.Stored("Savegame1.dat"), "");
}

TEST_F(SceneLoading, ThatFailsBringsThePlayerToTheTitle) {
    manager->LoadScene(To("Nowhere"));
    game.RunSeconds(3);
    game.ExpectError("Unable to load target scene; newScene: Nowhere");
    ExpectTheGameToGoOnIn("MainMenu");

    // Town could be loaded, but its loading screen is missing, and that alone sends the game to
    // the title.
    auto toTown = To("Town", 0);
    toTown->useLoadingScreen = true;
    manager->loadSceneName = "Nothing";
    manager->LoadScene(toTown);
    game.RunSeconds(3);
    game.ExpectError("Unable to load loading screen; loadSceneName: Nothing");
    ExpectTheGameToGoOnIn("MainMenu");
}

TEST_F(SceneLoading, ThatBreaksOffBringsThePlayerToTheTitle) {
    // The exception comes from ExitState in the middle of the load. It has to be caught and logged
    // there, since LoadScene would otherwise throw into the test.
    old->failsToExit = true;
    manager->LoadScene(To("Town", 0));
    game.RunSeconds(3);
    game.ExpectError("thrown on the way out");
    game.ExpectError("The scene load broke off; newSceneName: Town");
    ExpectTheGameToGoOnIn("MainMenu");
}

TEST_F(SceneLoadingWithoutTitle, StaysWhereItIs) {
    manager->LoadScene(To("MainMenu"));
    game.RunSeconds(3);
    // The title is both the target and the way out. With neither to be had, the game has to be
    // playable again in the scene it is in.
    game.ExpectError("Unable to load target scene; newScene: MainMenu");
    ExpectTheGameToGoOnIn("Start");
}
