#include "overworld/rpg/RPGGameManager.h"

#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "core/saving/SavegameDataManager.h"
#include "core/ui_states/UIStateController.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/title/MainMenuUIState.h"
#include "ui/ScreenFade.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct RPGGameManagerTest : testing::Test {
    GameWithManagers game;
    RPGGameManager* manager = RPGGameManager::Instance();

    RPGGameManagerTest() {
        for (const char* name : {"Town", "MainMenu"}) game.Load(name, "[]");
        UIStateController::Instance()->SetUIState(MainMenuUIState::Instance(), false, true);
        game.RunSeconds(2);
    }
    static bool Plays(RPGSoundType type) {
        return !RPGAudioPool::Instance()->GetAudioPoolElementsPlayingRPGSoundType(type).empty();
    }
    void ExpectTheTitle() {
        game.RunSeconds(4);
        EXPECT_EQ(Scenes::Active()->Name(), "MainMenu");
        EXPECT_TRUE(UIStateController::Instance()->IsState(MainMenuUIState::Instance()));
        EXPECT_EQ(ScreenFade::fadeAlpha(), 0);
        EXPECT_FALSE(manager->inSceneLoadProcess() || manager->IsPaused());
    }
};

}  // namespace

TEST_F(RPGGameManagerTest, QuitsToTheTitleInSilence) {
    UIStateController::Instance()->SetUIState(nullptr, false, true);
    auto* theme = Asset::Load<SoundClip>("Audio/BGM/Title.ogg");
    using enum RPGSoundType;
    for (RPGSoundType type : {BGM, BGS, ME, SE}) RPGAudioPool::Instance()->Play(theme, type);
    manager->LoadScene(RPGGameManager::GetQuitGameTransitionParams());
    game.RunSeconds(0.5);
    EXPECT_TRUE(Plays(BGM));
    ExpectTheTitle();
    for (RPGSoundType type : {BGM, BGS, ME, SE}) EXPECT_FALSE(Plays(type));
}

TEST_F(RPGGameManagerTest, AMapThatIsMissingLeavesThePlayerWhereHeIs) {
    manager->LoadScene(RPGGameManager::GetLoadSavegameSceneTransitionParameters("Map999"));
    game.ExpectError("Unable to load target scene; newScene: Map999");
    EXPECT_EQ(ScreenFade::fadeAlpha(), 0);
    ExpectTheTitle();

    manager->LoadScene(std::make_shared<SceneTransitionParameters>());
    game.ExpectError("Could not run LoadSceneProcess. loadParams are null");
    ExpectTheTitle();
}
