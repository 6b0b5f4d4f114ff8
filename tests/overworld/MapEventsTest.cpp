#include <gtest/gtest.h>

#include "MapGame.h"
#include "core/saving/SavegameDataManager.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "engine/input/Input.h"

using namespace Plotwright;
using engine::Vector2Int;

namespace {

// The player stands before the event A, on a map with room around them.
struct EventsGame : MapGame {
    explicit EventsGame(const std::string& pages, const std::string& more = "") {
        Draw(101, {"...", ".A.", ".@.", "..."});
        WriteContent("maps/Map101/A.json", "{\"pages\": [" + pages + "]" + more + "}");
        Enter(101);
    }

    void Press(const std::string& control, int frames = 1) {
        engine::Input::Current().Press("Player/" + control);
        RunFrames(frames);
        engine::Input::Current().Press("Player/" + control, 0);
        RunFrames(20);
    }
    int Gold() { return static_cast<int>(Value("Global.gold")); }
    float Value(const std::string& name) {
        std::string error;
        return GameVariableReference::FromName(name, error).gameVariable()->numValue();
    }
};

const std::string earn = R"("commands": [{"Set": ["Global.gold", 1, "Add"]}])";

}  // namespace

TEST(MapEvents, StartWhereTheirPageSays) {
    struct Case {
        std::string page;
        std::string press;
        int gold;
    };
    const std::string chest = R"("spriteInfo": ["Chest", 0], )";
    const Case cases[] = {
        {chest, "Accept", 1},
        {chest, "Up", 0},
        {chest + R"("starts": "PlayerTouch", )", "Up", 1},
        {chest + R"("starts": "EventTouch", )", "Up", 1},
        {R"("starts": "PlayerTouch", )", "Up", 1},  // a mere place, which one walks onto
        {"", "Accept", 0},                          // it doesn't answer from the next cell
        {R"("condition": "[Global.gold] == 0", "starts": "Autorun", )", "Down", 1},
        {R"("condition": "[Global.gold] == 0", "starts": "Parallel", )", "Down", 1},
        {R"("starts": "OnStart", )", "Down", 1},
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.page + one.press);
        EventsGame game("{" + one.page + earn + "}");
        game.Player().SetFacingDirection(RPGDir4::Up);
        game.Press(one.press);
        EXPECT_EQ(game.Gold(), one.gold);
    }
}

TEST(MapEvents, AreWhatTheirLastTruePageSays) {
    EventsGame game(R"({"spriteInfo": ["Chest", 0], "commands": [{"Set": ["self.A", true]}]},
                       {"condition": "[self.A]", "spriteInfo": {"graphic": ["Chest", 0], "facing": "Up"}},
                       {"condition": "[Global.gold] > 5"})");
    TileEventBehaviour& chest = game.Event("A");
    EXPECT_EQ(chest.GetActivePage(), 0);
    game.Player().SetFacingDirection(RPGDir4::Up);
    game.Press("Accept");
    EXPECT_EQ(chest.GetActivePage(), 1);
    EXPECT_EQ(chest.eventStateData().spriteInfo.rpgDir4, RPGDir4::Up);
    game.Press("Up");
    EXPECT_EQ(game.Cell(), Vector2Int(1, 2)) << "it is in the way";
    std::string error;
    GameVariableReference::FromName("Global.gold", error).gameVariable()->SetNumValue(6, true);
    game.Press("Up");
    EXPECT_EQ(game.Cell(), Vector2Int(1, 1)) << "a page without a look isn't";
}

TEST(MapEvents, StandStillAfterTheyWereErased) {
    EventsGame game(R"({"spriteInfo": ["Chest", 0], )" + earn + "}");
    game.Event("A").EraseEvent();
    game.Player().SetFacingDirection(RPGDir4::Up);
    game.Press("Accept");
    EXPECT_EQ(game.Gold(), 0);
    game.Press("Up");
    EXPECT_EQ(game.Cell(), Vector2Int(1, 2)) << "still in the way";
}

// A save in a cutscene goes on with the command that it was at, and nothing begins a second time.
TEST(MapEvents, GoOnAfterALoad) {
    EventsGame game(R"({"condition": "[Global.gold] < 10", "starts": "Autorun", "commands": [
        {"Set": ["Global.gold", 1, "Add"]}, {"Wait": 1}, {"Set": ["Global.gold", 20, "Add"]}]})");
    game.RunFrames(5);
    game.Map().PushMapEventSaveData();
    EXPECT_EQ(game.Event("A").eventStateData().parsingMode, ParsingMode::Main);
    EXPECT_EQ(game.Event("A").eventStateData().parsingCommandIndex, 2);
    CutsceneParsingManager::Instance()->mainParser->ForceStopParsing();
    game.Map().PullMapEventSaveData();
    game.RunSeconds(0.9);
    EXPECT_EQ(game.Gold(), 1);
    game.RunSeconds(0.2);
    EXPECT_EQ(game.Gold(), 21);
}
