/*
 * Tests the manager that takes the game from scene to scene: back to the title, from map to map,
 * and into a loaded savegame. A test builds transition parameters, hands them to LoadScene, lets
 * game time pass and then checks that the process is over, the game is not paused and the right
 * scene, music and player remain. One fixture starts at the title and the other on a map with a
 * new game prepared. A target that cannot be loaded must end just as cleanly, with an error and
 * the player where he was.
 */
#include "overworld/rpg/RPGGameManager.h"

#include <gtest/gtest.h>

#include "MapGame.h"
#include "SoundFileOf.h"
#include "core/saving/SavegameDataManager.h"
#include "core/ui_states/UIStateController.h"
#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "engine/kernel/SceneLoader.h"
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
        // MainMenu comes last so that it is the active scene. Its UI state is set only after that,
        // and two seconds let the change settle.
        for (const char* name : {"Town", "MainMenu"}) game.Load(name, "[]");
        UIStateController::Instance()->SetUIState(MainMenuUIState::Instance(), false, true);
        game.RunSeconds(2);
    }
    static bool Plays(RPGSoundType type) {
        return !RPGAudioPool::Instance()->GetAudioPoolElementsPlayingRPGSoundType(type).empty();
    }
    // Used after success and after failure alike. Besides the scene and its state it checks that
    // no fade still covers the screen and that the manager is neither loading nor paused.
    void ExpectTheTitle() {
        game.RunSeconds(4);
        EXPECT_EQ(Scenes::Active()->Name(), "MainMenu");
        EXPECT_TRUE(UIStateController::Instance()->IsState(MainMenuUIState::Instance()));
        EXPECT_EQ(ScreenFade::fadeAlpha(), 0);
        EXPECT_FALSE(manager->inSceneLoadProcess() || manager->IsPaused());
    }
};

}  // namespace

TEST_F(RPGGameManagerTest, QuitsToTheTitleWhereOnlyItsOwnMusicPlays) {
    // Leaves the title's state, so that quitting has to bring it back.
    UIStateController::Instance()->SetUIState(nullptr, false, true);
    auto* road = Asset::Load<SoundClip>("Audio/BGM/Road.ogg");
    using enum RPGSoundType;
    for (RPGSoundType type : {BGM, BGS, ME, SE}) RPGAudioPool::Instance()->Play(road, type);
    manager->LoadScene(RPGGameManager::GetQuitGameTransitionParams());
    game.RunSeconds(0.5);
    // The music is not cut off at once; half a second after the request it can still be heard.
    EXPECT_TRUE(Plays(BGM));
    ExpectTheTitle();
    // BGM is left out because the title plays its own. The next check asks for the clip instead of
    // the type.
    for (RPGSoundType type : {BGS, ME, SE}) EXPECT_FALSE(Plays(type));
    EXPECT_FALSE(RPGAudioPool::Instance()->AudioClipIsPlaying(road)) << "the title has its own";
}

TEST_F(RPGGameManagerTest, AMapThatIsMissingLeavesThePlayerWhereHeIs) {
    manager->LoadScene(RPGGameManager::GetLoadSavegameSceneTransitionParameters("Map999"));
    game.ExpectError("Unable to load target scene; newScene: Map999");
    EXPECT_EQ(ScreenFade::fadeAlpha(), 0);
    ExpectTheTitle();

    // The parameters exist but hold nothing to load, which is reported differently from a scene
    // that is missing.
    manager->LoadScene(std::make_shared<SceneTransitionParameters>());
    game.ExpectError("Could not run LoadSceneProcess. loadParams are null");
    ExpectTheTitle();
}

namespace {

// Two maps, of which the player is on the first, at (1, 0).
struct TwoMaps : testing::Test {
    MapGame game;
    RPGGameManager* manager = RPGGameManager::Instance();

    TwoMaps() {
        game.RunSeconds(1);  // the fresh settings are saved
        game.Draw(101, {"..@.."});
        game.Draw(102, {"....", "@..."});
        game.Enter(101);
        SavegameDataManager::Instance()->PrepareNewGame();
        // The drawing starts the player at (2, 0). Moving to (1, 0) gives the savegame a position
        // that cannot be mistaken for the map's start.
        game.Player().TeleportToPosition({1, 0});
    }
    static size_t Players() { return Scenes::FindComponents<PlayerController>(true).size(); }
    // Half a second has to be enough for the whole transfer, as the tests read the player's cell
    // right after it.
    void GoTo(int mapId, Vector2Int cell) {
        TransferPlayerData there;
        there.map = mapId;
        there.locationData.pos = cell;
        manager->LoadScene(RPGGameManager::GetTransferPlayerTransitionParams(0, there));
        game.RunSeconds(0.5);
    }
};

}  // namespace

TEST_F(TwoMaps, MusicGoesOnFromMapToMap) {
    game.WriteContent("Theme.wav", SoundFileOf(441000, Constant(1)));
    auto* theme = Asset::Load<SoundClip>("Theme.wav");
    auto* music = RPGAudioPool::Instance()->Play(theme, RPGSoundType::BGM);
    game.RunSeconds(0.5);
    GoTo(102, {2, 1});
    EXPECT_EQ(Scenes::Active()->Name(), "Map102");
    EXPECT_EQ(game.Cell(), Vector2Int(2, 1));
    EXPECT_EQ(Players(), 1);
    // Half a second before the transfer and half a second during it. A restart on the new map
    // would put the position below this.
    EXPECT_GT(music->audioSource->Position(), 0.9f);
    EXPECT_FALSE(manager->inSceneLoadProcess() || manager->IsPaused());

    // The player is on map 102 by now and must stay there, on the same cell, able to move on.
    GoTo(999, {0, 0});
    game.ExpectError("Unable to load target scene; newScene: Map999");
    EXPECT_EQ(game.Cell(), Vector2Int(2, 1));
    EXPECT_FALSE(manager->inSceneLoadProcess() || manager->IsPaused());
}

TEST_F(TwoMaps, NothingOfAGameGoesOnInTheNextOne) {
    // Gives the game timer something to count, so that the saved value can be told from that of a
    // new game.
    game.RunSeconds(0.5);
    SavegameDataManager::Instance()->SaveData(0);
    game.RunSeconds(3);
    // Leaves the saved map and cell, so that the load has something to bring back.
    GoTo(102, {2, 1});

    // A wait far longer than the test, so the cutscene cannot end by itself. If the parser has
    // stopped at the end, the load has stopped it.
    game.WriteContent("Endless.json", R"({"class": "CutsceneScheme", "Main": [{"Wait": 100}]})");
    auto* object = SceneObject::Create("Cutscene", manager->Owner());  // lasts over scene loads
    auto* graph = object->AddComponent<CutsceneGraph>();
    graph->cutsceneScheme = Asset::Load<CutsceneScheme>("Endless.json");
    auto* parser = object->AddComponent<CutsceneParser>();
    CutsceneParams params;
    params.cutsceneGraph = graph;
    parser->BeginParsing(params, true);
    game.RunFrames(2);
    ASSERT_TRUE(parser->isRunning());

    // Puts the data of slot 0 in place of the running game's, before any scene changes. The timer
    // read next is thus the saved one.
    SavegameDataManager::Instance()->PrepareLoadedGame(0);
    const double played = SavegameDataManager::Instance()->curSavegameData().gameTimer;
    EXPECT_GT(played, 0.4);
    manager->LoadScene(RPGGameManager::GetLoadSavegameSceneTransitionParameters("Map101"));
    game.RunSeconds(1);
    // One second into the transition, the old game must not have added its time to the loaded
    // timer.
    EXPECT_EQ(SavegameDataManager::Instance()->curSavegameData().gameTimer, played);
    game.RunSeconds(3);
    EXPECT_FALSE(parser->isRunning());
    // The saved cell on map 101, although the player had gone to (2, 1) on map 102 after saving.
    EXPECT_EQ(game.Cell(), Vector2Int(1, 0));
    EXPECT_EQ(Players(), 1);
}
