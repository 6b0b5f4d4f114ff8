/*
 * Tests which map scenes are in memory while the player walks from map to map, and what state a
 * map has when it comes back. Tests draw small maps whose JSON fields name their neighbours, enter
 * one, then travel by transfer or by loading a savegame, and compare the set of loaded scene names
 * or the state of events, player and screen. A transfer needs no saved data. A load needs
 * PrepareCurSaveData raised first, as that is the moment at which the running game is written into
 * the savegame data that the load reads back.
 */
#include <gtest/gtest.h>

#include <set>

#include "MapGame.h"
#include "core/saving/SavegameDataManager.h"
#include "overworld/camera/CameraController.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/maps/MapSceneController.h"
#include "overworld/rpg/RPGGameManager.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "screens/pictures/ScreenTintController.h"

using namespace Plotwright;
using engine::Scenes;
using engine::Vector2Int;

namespace {

struct MapLoading : testing::Test {
    MapGame game;

    // Returns a set, so the order in which scenes were loaded does not matter. Two scenes of one
    // name would count as one here.
    static std::set<std::string> Loaded() {
        std::set<std::string> names;
        for (const engine::Scene* scene : Scenes::Loaded()) names.insert(scene->Name());
        return names;
    }
    // Takes the savegame path and not the transfer path, so position, facing and events come from
    // the data last prepared. It waits a fixed three seconds rather than asking the manager
    // whether it is done.
    void Load(int mapId) {
        RPGGameManager::Instance()->LoadScene(
            RPGGameManager::GetLoadSavegameSceneTransitionParameters("Map" +
                                                                     std::to_string(mapId)));
        game.RunSeconds(3);
    }
};

}  // namespace

TEST_F(MapLoading, KeepsTheMapsBesideThePlayers) {
    game.Draw(101, {"..."}, R"("adjacentMapIds": [102])");
    game.Draw(102, {"..."}, R"("adjacentMapIds": [101, 103])");
    game.Draw(103, {"..."}, R"("adjacentMapIds": [102])");
    game.Enter(101);
    // Neighbours come in after the player's own map, so a few frames must pass before the set is
    // compared.
    game.RunFrames(10);
    EXPECT_EQ(Loaded(), (std::set<std::string>{"Map101", "Map102"}));
    // Taken while Map102 is a mere neighbour and looked at again after the player has been on it
    // and left it. Were the scene dropped and loaded afresh on the way, this reference would no
    // longer hold.
    const engine::Ref<engine::Scene> second = Scenes::Find("Map102");

    game.Go(102, {2, 0});
    EXPECT_EQ(Loaded(), (std::set<std::string>{"Map101", "Map102", "Map103"}));
    EXPECT_EQ(game.Cell(), Vector2Int(2, 0));
    game.Go(103);
    // Map 103 lists 102 alone, so 101, now two maps away, has been let go.
    EXPECT_EQ(Loaded(), (std::set<std::string>{"Map102", "Map103"}));
    EXPECT_TRUE(second) << "it was loaded once";
    EXPECT_EQ(MapSceneController::Instance()->MapId(), 103);
    EXPECT_EQ(game.Map().mapId, 103);
    // Two maps are loaded, yet there must be one player between them.
    EXPECT_EQ(Scenes::FindComponents<PlayerController>().size(), 1u);
}

TEST_F(MapLoading, ANeighbourThatIsMissingIsNamedWhereItIsWritten) {
    game.Draw(101, {"..."}, R"("adjacentMapIds": [109])");
    game.Enter(101);
    // The message gives the file and the line of the neighbour list, so that the author of a map
    // can find the wrong number.
    game.ExpectError("scenes/Map101.json:2: there is no map 109");
}

TEST_F(MapLoading, WhoTurnsBackAtOnceIsNeverSeenOnTheWrongMap) {
    // Eight maps that all list each other, themselves included, give the loader plenty to do while
    // the player is already leaving again.
    for (int id = 101; id <= 108; ++id)
        game.Draw(id, {"..."}, R"("adjacentMapIds": [101, 102, 103, 104, 105, 106, 107, 108])");
    game.Enter(103);
    game.Go(101);
    auto* manager = RPGGameManager::Instance();
    for (int id : {102, 101}) {
        TransferPlayerData transfer;
        transfer.map = id;
        // The loop below ends at the first frame on which the manager is done, and the map is
        // compared on that very frame. This needs inSceneLoadProcess to be true as soon as
        // LoadScene returns, or the map left behind would be compared.
        manager->LoadScene(RPGGameManager::GetTransferPlayerTransitionParams(0, transfer));
        while (manager->inSceneLoadProcess()) game.RunFrames(1);
        EXPECT_EQ(game.Map().mapId, id);
    }
}

TEST_F(MapLoading, AVariableNamesAMapBesideThePlayers) {
    game.Draw(101, {"..."},
              R"("adjacentMapGVRefs": ["Global.stepCount"], "adjacentMapIds": [102])");
    for (int id : {102, 103, 104}) game.Draw(id, {"..."});
    // The same variable that the map names as Global.stepCount, reached by its ids. Its number is
    // read as a map id.
    GameVariable& beside = *GameVariableReference(RURUrezaUtils::GLOBAL_VARIABLES_GVSETID,
                                                  RURUrezaUtils::STEP_COUNT_GVID)
                                .gameVariable();
    beside.SetNumValue(103, true);
    game.Enter(101);
    game.RunFrames(10);
    EXPECT_EQ(Loaded(), (std::set<std::string>{"Map101", "Map102", "Map103"}));

    // Registering 103 holds it by a second claim. When the variable moves on from 103 to 104, both
    // stay loaded: 104 for the variable, 103 for the registration.
    MapLoadingManager::Instance()->RegisterCrossSceneAdjacentMaps({103}, true);
    beside.SetNumValue(104, true);
    game.RunFrames(10);
    EXPECT_EQ(Loaded(), (std::set<std::string>{"Map101", "Map102", "Map103", "Map104"}))
        << "a cutscene still needs the one before";
    MapLoadingManager::Instance()->RegisterCrossSceneAdjacentMaps({103}, false);
    // 102 is already in the fixed list, so the variable now adds nothing. With the registration
    // gone as well, both 103 and 104 are dropped, and naming a map twice does no harm.
    beside.SetNumValue(102, true);
    game.RunFrames(10);
    EXPECT_EQ(Loaded(), (std::set<std::string>{"Map101", "Map102"}));
}

TEST_F(MapLoading, AMapIsFoundAsItWasAuthoredAndASaveAsItWas) {
    game.Draw(101, {".....", "..A..", "....."}, R"("adjacentMapIds": [102])");
    game.Draw(102, {"..."}, R"("adjacentMapIds": [101])");
    game.WriteEvent(101, "A",
                    R"("displayPriority": "SameAsCharacters", "spriteInfo": ["Baker", 0])");
    game.Enter(101);
    // Used twice: first the change must be lost by leaving the map, later it must be kept by
    // saving.
    auto change = [&] {
        game.Event("A").characterController->TeleportToPosition({4, 2});
        game.Event("A").SetEventPropertyValue(EventVariableType::Opacity, 0.5f, true);
    };
    change();
    game.Go(102);
    // A is back at (2, 1), where the drawing has it, since nothing was saved before leaving. The
    // player's arrival at (0, 2) matters further down, as that is the cell the save will hold.
    game.Go(101, {0, 2});
    EXPECT_EQ(game.Event("A").mapTransform->mapPosition(), Vector2Int(2, 1));
    EXPECT_TRUE(game.Map().IsEventBlocking(true, {2, 1}));

    change();
    game.Player().SetFacingDirection(RPGDir4::Left);
    // From here on the saved state is fixed: A at (4, 2) with half opacity, the player at (0, 2)
    // facing left. The two teleports that follow come too late to be in it, so the load must undo
    // them.
    SavegameDataManager::Instance()->PrepareCurSaveData.Raise();
    game.Event("A").characterController->TeleportToPosition({0, 0});
    game.Player().TeleportToPosition({1, 1});
    Load(101);
    EXPECT_EQ(game.Event("A").mapTransform->mapPosition(), Vector2Int(4, 2));
    EXPECT_EQ(game.Event("A").eventStateData().opacity, 0.5f);
    // Blocking has to follow the restored position. The cell A stood on just before the load must
    // be free again.
    EXPECT_FALSE(game.Map().IsEventBlocking(true, {0, 0}));
    EXPECT_EQ(game.Cell(), Vector2Int(0, 2));
    EXPECT_EQ(game.Player().eventStateData().spriteInfo.rpgDir4(), RPGDir4::Left);
}

TEST_F(MapLoading, AMapWithoutEventsKeepsItsTint) {
    game.Draw(101, {"..."});
    game.Enter(101);
    // Set in the savegame data and not on the controller, so a tint on the screen after the load
    // shows that the data was applied, even though the map has no events to restore.
    RPGSavegameDataManager::Instance()->curRPGSavegameData().screenTintInfo = {-0.5f, 0, 0, 0};
    SavegameDataManager::Instance()->PrepareCurSaveData.Raise();
    Load(101);
    EXPECT_TRUE(ScreenTintController::Instance()->HasTint());
}
