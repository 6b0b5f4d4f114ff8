/*
 * Tests move routes, the lists of steps that a command gives the player or that an event's page
 * gives the event itself. RoutesGame draws a map, writes one page for the event A and enters, so
 * the route or the commands are already under way when its constructor returns. The tests then run
 * a counted number of frames and compare cells, facings and event state. The counts depend on the
 * page's move speed and frequency, so changing either means working out the frames again.
 */
#include <gtest/gtest.h>

#include "MapGame.h"
#include "engine/input/Input.h"
#include "overworld/routes/MoveRouteManager.h"

using namespace Plotwright;
using engine::Vector2Int;

namespace {

// In the default drawing A stands at (1, 1) and the player at (4, 3), counted from the top left.
// The page is a run of JSON fields without the braces around it.
struct RoutesGame : MapGame {
    explicit RoutesGame(const std::string& page, const std::vector<std::string>& rows = {
                                                     "......", ".A....", "......", "....@."}) {
        Draw(101, rows);
        WriteEvent(101, "A", page);
        Enter(101);
    }
    Vector2Int CellOfA() { return Event("A").mapTransform->mapPosition(); }
    RPGDir4 FacingOf(EventBehaviour& event) { return event.eventStateData().spriteInfo.rpgDir4(); }
};

// Ends in a comma, so a page that begins with it has to add at least one more field.
const std::string baker = R"("spriteInfo": ["Baker", 0], "moveSpeed": "Normal", )";

}  // namespace

TEST(MoveRoutes, ACommandMovesThePlayerAndWaits) {
    RoutesGame game(R"("starts": "OnStart", "commands": [
        {"SetMoveRoute": {"who": "Player", "moves": ["MoveLeft", "MoveUp", "TurnRight"], "waitForCompletion": true}},
        {"Set": ["Global.gold", 5]}])");
    EXPECT_TRUE(game.Player().HasActiveMoveRouteController());
    game.RunFrames(30);
    // From (4, 3), one left and one up. The turn is left for the next ten frames, after which the
    // controller must be gone and the player free again.
    EXPECT_EQ(game.Cell(), Vector2Int(3, 2));
    game.RunFrames(10);
    EXPECT_EQ(game.FacingOf(*PlayerEventBehaviour::Instance()), RPGDir4::Right);
    EXPECT_FALSE(game.Player().HasActiveMoveRouteController());
}

TEST(MoveRoutes, AnEventGoesItsRoundAndPausesBetweenSteps) {
    RoutesGame game(baker + R"("moveFrequency": "Higher", "moveRoute": ["MoveRight", "MoveLeft"])");
    EXPECT_EQ(game.CellOfA(), Vector2Int(1, 1));
    game.RunSeconds(0.6);  // half a second's pause, and then a step
    EXPECT_EQ(game.CellOfA(), Vector2Int(2, 1));
    // The looks at 0.6, 1.4 and 2.2 seconds each find A one step further on. The route has two
    // moves, so the third look also shows that it starts over at its end.
    game.RunSeconds(0.8);
    EXPECT_EQ(game.CellOfA(), Vector2Int(1, 1));
    game.RunSeconds(0.8);
    EXPECT_EQ(game.CellOfA(), Vector2Int(2, 1));
}

TEST(MoveRoutes, TriesABlockedStepAgainOrSkipsIt) {
    for (bool skips : {false, true}) {
        SCOPED_TRACE(skips);
        // The player at (2, 1) blocks the first move of A at (1, 1). With skipping, A goes on to
        // the second move and is at (1, 2) after five frames. Without it, A stays where it is and
        // keeps trying.
        RoutesGame game(baker + R"("moveFrequency": "Highest", "moveRoute": {
                                   "moves": ["MoveRight", "MoveDown"], "skipIfCannotMove": )" +
                            (skips ? "true}" : "false}"),
                        {"...", ".A@", "..."});
        game.RunFrames(5);
        EXPECT_EQ(game.CellOfA(), skips ? Vector2Int(1, 2) : Vector2Int(1, 1));
        if (skips) continue;
        // The step failed, but A has turned towards it.
        EXPECT_EQ(game.FacingOf(game.Event("A")), RPGDir4::Right);
        // Clears the way. A now makes the same move that was blocked and not the one after it,
        // which would lead to (1, 2).
        game.Player().TeleportToPosition({0, 0});
        game.RunFrames(5);
        EXPECT_EQ(game.CellOfA(), Vector2Int(2, 1));
    }
}

TEST(MoveRoutes, AnEventThatRunsIntoThePlayerStartsItsPage) {
    RoutesGame game(baker + R"("moveFrequency": "Highest", "starts": "EventTouch",
                               "moveRoute": ["MoveRight"], "commands": [{"Set": ["Global.gold", 5]}])",
                    {"...", ".A@", "..."});
    std::string error;
    // No frames are run in this test: A bumps into the player and its commands are done by the
    // time the constructor has returned.
    EXPECT_EQ(GameVariableReference::FromName("Global.gold", error).gameVariable()->numValue(), 5);
}

TEST(MoveRoutes, GoOnAfterALoad) {
    // The route is a square: (1, 1), (2, 1), (2, 2), (1, 2) and back. Saving happens as A reaches
    // (2, 2), and A then walks on to (1, 1) before the state is pulled back.
    RoutesGame game(baker + R"("moveFrequency": "Highest",
                               "moveRoute": ["MoveRight", "MoveDown", "MoveLeft", "MoveUp"])");
    while (game.CellOfA() != Vector2Int(2, 2)) game.RunFrames(1);
    game.Map().PushMapEventSaveData();
    while (game.CellOfA() != Vector2Int(1, 1)) game.RunFrames(1);
    game.Map().PullMapEventSaveData();
    EXPECT_EQ(game.CellOfA(), Vector2Int(2, 2)) << "it begins its step anew";
    game.RunFrames(20);
    // The move after (2, 2) is MoveLeft. Had the load restored the cell but begun the route from
    // its start, A would have gone right instead, so the place in the route is saved too.
    EXPECT_EQ(game.CellOfA(), Vector2Int(1, 2));
}

TEST(MoveRoutes, Scripts) {
    RoutesGame game(
        baker +
        R"("starts": "OnStart", "commands": [{"SetMoveRoute": {"waitForCompletion": true, "moves": [
        ["Script", "self_switch", "B", true], ["Script", "@move_speed = 5"], ["Script", "fadeout", 17]]}},
        {"Comment": "[self.B]"}])");
    // Index 2 is the switch B, the second letter.
    EXPECT_TRUE(game.Event("A").GetSelfSwitchGameVariable(2)->boolValue());
    game.RunFrames(8);
    EXPECT_EQ(game.Event("A").eventStateData().moveSpeed, MoveSpeed::x2Faster);
    // Eight of the fadeout's 17 frames leave about half the opacity, 1 - 8/17 = 0.53, and the
    // tolerance allows for a few frames either way. Twelve frames later the fade is over and the
    // value must be exactly 0.
    EXPECT_NEAR(game.Event("A").eventStateData().opacity, 0.5, 0.2);
    game.RunFrames(12);
    EXPECT_EQ(game.Event("A").eventStateData().opacity, 0);
}

TEST(MoveRoutes, TellOnceWhatIsMistyped) {
    RoutesGame game(baker + R"("moveFrequency": "Highest", "moveRoute": [
        ["Script", "dance"], ["PlaySE", "Dor"], ["ChangeGraphic", "Bakker", 0]])");
    game.RunSeconds(1);
    // The three moves account for two messages each, in this order: the script, the sound, the
    // picture. All six can appear only if a move that fails lets the route go on to the next.
    for (const char* text :
         {"there is no script \"dance\"", "script not supported: \"dance\"",
          "CachedAssets.json has no Audio \"Dor\"", "key: Dor is null",
          "there is no art/people/Bakker.png", "There is no picture \"Bakker_0\""})
        game.ExpectError(text);
}
