/*
 * Checks cutscene commands that reach beyond their own event: transfers to another map and back,
 * to a map that does not exist, and events that change places. CommandsGame writes the given
 * commands into event A, which starts them by itself as soon as the map is entered. The tests then
 * let time pass and look at the player's cell, at the gold, which serves as a mark that a command
 * was reached, and at how many events named A there are.
 */
#include <gtest/gtest.h>

#include "MapGame.h"
#include "engine/kernel/SceneLoader.h"
#include "overworld/maps/MapLoadingManager.h"

using namespace Plotwright;
using engine::Vector2Int;

namespace {

struct CommandsGame : MapGame {
    explicit CommandsGame(const std::string& commands) {
        Draw(101, {"....", ".A..", "...B", "@..."});
        Draw(102, {"...", "..."});
        game.scenes->FindFiles();
        // The commands are put into the first page as they are, without brackets. That page starts
        // over as long as it is active, so a test ends its commands by setting self.A, which
        // switches to the second page, where there are none.
        WriteContent(
            "maps/Map101/A.json",
            R"({"pages": [{"starts": "Autorun", "spriteInfo": ["Baker", 0], "commands": [)" +
                commands + R"(]}, {"condition": "[self.A]", "spriteInfo": ["Baker", 0]}]})");
        WriteContent("maps/Map101/B.json", R"({"pages": [{}]})");
        Enter(101);
    }
    float Gold() {
        std::string error;
        return GameVariableReference::FromName("Global.gold", error).gameVariable()->numValue();
    }
    int EventsOfName(const std::string& name) {
        int count = 0;
        // Looks through the roots of all loaded scenes, so an event that was carried to another
        // map is counted along with one on its own map.
        for (engine::SceneObject* root : engine::Scenes::AllRoots())
            for (auto* event : root->GetComponentsInChildren<TileEventBehaviour>())
                count += event->Name() == name;
        return count;
    }
};

}  // namespace

TEST(MapCommands, ACutsceneGoesOnOnAnotherMap) {
    CommandsGame game(
        R"({"TransferPlayer": {"map": 102, "locationData": [2, 1], "direction": "Up"}},
        {"Wait": 0.5}, {"Set": ["Global.gold", 7]}, {"Set": ["self.A", true]})");
    while (MapLoadingManager::Instance()->curMapId() != 102) game.RunFrames(1);
    // Shorter than the command's wait of 0.5, so the cutscene is still under way when the next
    // lines look.
    game.RunSeconds(0.3);
    EXPECT_EQ(game.Cell(), Vector2Int(2, 1));
    EXPECT_EQ(game.EventsOfName("A"), 1) << "it carries the cutscene";
    game.RunSeconds(3);
    EXPECT_EQ(game.Gold(), 7);
    // Its commands are done and its own map was left, so the event goes as well.
    EXPECT_EQ(game.EventsOfName("A"), 0);
}

TEST(MapCommands, WhoWasLeftBehindKeepsNoCutsceneWaiting) {
    CommandsGame game(R"({"TransferPlayer": {"map": 102, "locationData": [2, 1]}},
        {"SetMoveRoute": {"moves": ["MoveUp"], "waitForCompletion": true}},
        {"Set": ["Global.gold", 7]}, {"Set": ["self.A", true]})");
    game.RunSeconds(4);
    // The move route could not be carried out, yet the commands after it were: waiting for its
    // completion must not hold the cutscene up for good.
    EXPECT_EQ(game.Gold(), 7);
    game.ExpectError("after a transfer only the player can be moved");
}

// The event's copy on its own map knows that it is done.
TEST(MapCommands, ACutsceneComesBackToItsMap) {
    CommandsGame game(R"({"Set": ["Global.gold", 1, "Add"]},
        {"TransferPlayer": {"map": 102, "locationData": [2, 1]}}, {"Set": ["self.A", true]},
        {"TransferPlayer": {"map": 101, "locationData": [3, 3]}}, {"Wait": 0.1})");
    game.RunSeconds(12);
    EXPECT_EQ(MapLoadingManager::Instance()->curMapId(), 101);
    // The gold is added to, not set, so a second run after the return would show as 2.
    EXPECT_EQ(game.Gold(), 1);
    // The carried event and the one on the map must not both remain.
    EXPECT_EQ(game.EventsOfName("A"), 1);
}

TEST(MapCommands, ATransferToNowhereIsReported) {
    CommandsGame game(
        R"({"TransferPlayer": {"map": 777, "locationData": [0, 0]}}, {"Set": ["self.A", true]})");
    game.ExpectError("there is no map 777");
    game.ExpectError("There is no map to transfer the player to: Map777");
    game.RunFrames(3);
    // Pages count from 0, so 1 is the second page: the command after the failed transfer has set
    // self.A.
    EXPECT_EQ(game.Event("A").GetActivePage(), 1) << "the event is still there, and goes on";
}

TEST(MapCommands, EventsChangePlaces) {
    CommandsGame game(R"({"SetEventLocation": {"eventId": "B", "pos": [0, 1], "setDir": "Left"}},
        {"SetEventLocation": {"locationDesignation": "ExchangeWithAnotherEvent", "exchangeEventId": "B"}},
        {"Set": ["self.A", true]})");
    // B is first sent to (0, 1), then A changes places with it from (1, 1); each ends on the
    // other's cell, and B still faces left as it was told before.
    EXPECT_EQ(game.Event("A").mapTransform->mapPosition(), Vector2Int(0, 1));
    EXPECT_EQ(game.Event("B").mapTransform->mapPosition(), Vector2Int(1, 1));
    EXPECT_EQ(game.Event("B").eventStateData().spriteInfo.rpgDir4(), RPGDir4::Left);
}
