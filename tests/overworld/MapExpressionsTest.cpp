/*
 * Reads expressions from text and evaluates them on a running map, to check what they say about
 * characters, the map and the pressed keys. `number` and `truth` both go through `expression`,
 * which also checks that the text is read without an error. The map has to be entered first, since
 * the answers come from the live player and events.
 */
#include <gtest/gtest.h>

#include "MapGame.h"
#include "cutscene/variables/ExpressionData.h"
#include "engine/input/Input.h"
#include "overworld/events/TileEventBehaviour.h"

using namespace Plotwright;

TEST(MapExpressions, AskAboutCharactersAndKeys) {
    MapGame game;
    game.Draw(101, {"....", "..@A"});
    game.WriteEvent(101, "A", R"("spriteInfo": {"graphic": ["Baker", 0], "facing": "Left"})");
    game.Enter(101);
    auto expression = [](const std::string& text) {
        std::string error;
        ExpressionData read = ExpressionData::FromText(text, error);
        EXPECT_EQ(error, "") << text;
        return read;
    };
    auto number = [&](const std::string& text) { return expression(text).EvaluateNum({}); };
    auto truth = [&](const std::string& text) { return expression(text).EvaluateBool({}); };

    // The player begins at (2, 1), so 2 * 10 + 1 = 21 checks both coordinates at once.
    EXPECT_EQ(
        number("[CharacterParameter(Player, MapX)] * 10 + [CharacterParameter(Player, MapY)]"), 21);
    EXPECT_EQ(number("[MapId()]"), 101);
    game.Player().SetMovement({0, -1}, CharacterController::ValidateMovement);
    game.RunFrames(20);
    EXPECT_TRUE(truth("[CharacterIsFacing(Player, Up)]"));
    EXPECT_EQ(number("[CharacterParameter(Player, Direction)]"), 3);

    // Left and right are also known by the numbers that savegames have for them.
    const std::string baker = std::to_string(game.Event("A").eventId);
    for (const char* left : {"Left", "1", "4"})
        EXPECT_TRUE(truth("[CharacterIsFacing(" + baker + ", " + left + ")]")) << left;
    EXPECT_FALSE(truth("[CharacterIsFacing(" + baker + ", 6)]"));
    // There is no event 99 on this map: the answer is false, and an error is logged.
    EXPECT_FALSE(truth("[CharacterIsFacing(99, Up)]"));
    game.ExpectError("Null TileEventBehaviour for character (event) index: 99");

    EXPECT_TRUE(truth("[HasMenuAccess()]"));
    EXPECT_FALSE(truth("[ButtonBeingPressed(accept, false)]"));
    engine::Input::Current().Press("Player/Accept");
    // The frame lets the game take in the press before the question is asked again.
    game.RunFrames(1);
    EXPECT_TRUE(truth("[ButtonBeingPressed(accept, false)]"));
}
