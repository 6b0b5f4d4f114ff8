/*
 * Checks how map events choose their page, start their commands, move, look, and come back from a
 * savegame. EventsGame draws a small map with the event A right above the player and writes its
 * pages; a test then presses controls or sets switches and variables, and reads A's page, look or
 * cell, or the gold its commands earned. Some tests save and load through SavegameDataManager,
 * which loads the scene again. Others push the event states into the savegame data, change
 * something and pull them back into the same map, which imitates a save from another version.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "MapGame.h"
#include "core/saving/SavegameDataManager.h"
#include "engine/input/Input.h"
#include "engine/kernel/SceneLoader.h"
#include "overworld/characters/CharacterAnimator.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/RPGGameManager.h"
#include "overworld/rpg/RPGSavegameDataManager.h"

using namespace Plotwright;
using engine::Vector2Int;

namespace {

// The player stands before the event A, on a map with room around them.
struct EventsGame : MapGame {
    // A stands at (1, 1) and the player at (1, 2). `pages` holds whole page objects with their
    // braces; `more` is put behind the list and has to begin with a comma.
    explicit EventsGame(const std::string& pages, const std::string& more = "") {
        Draw(101, {"...", ".A.", ".@.", "..."});
        WriteContent("maps/Map101/A.json", "{\"pages\": [" + pages + "]" + more + "}");
        Enter(101);
    }

    // Holds the control for `frames`, then lets go and gives 20 more frames, enough for a step or
    // a short cutscene to end.
    void Press(const std::string& control, int frames = 1) {
        engine::Input::Current().Press("Player/" + control);
        RunFrames(frames);
        engine::Input::Current().Press("Player/" + control, 0);
        RunFrames(20);
    }
    // Takes up slot 0 and enters Map101 through the loading transition. The scene is loaded anew,
    // so the tests look their events up again by Event() afterwards.
    void LoadSavedGame() {
        SavegameDataManager::Instance()->PrepareLoadedGame(0);
        RPGGameManager::Instance()->LoadScene(
            RPGGameManager::GetLoadSavegameSceneTransitionParameters("Map101"));
        RunSeconds(3);
    }
    int Gold() { return static_cast<int>(Value("Global.gold")); }
    // `error` isn't read, so the name has to be that of a known variable.
    float Value(const std::string& name) {
        std::string error;
        return GameVariableReference::FromName(name, error).gameVariable()->numValue();
    }
};

// One run earns exactly 1, so the gold tells how often the commands ran.
const std::string earn = R"("commands": [{"Set": ["Global.gold", 1, "Add"]}])";

}  // namespace

TEST(MapEvents, StartWhereTheirPageSays) {
    struct Case {
        std::string page;
        std::string press;
        int gold;
    };
    // Ends in a comma because further fields and `earn` are put behind it.
    const std::string chest = R"("spriteInfo": ["Chest", 0], )";
    // Without `starts`, a page with a look answers to Accept but not to being bumped into. The two
    // pages with a condition make it false by their first run, as the gold becomes 1, so Autorun
    // and Parallel earn just once.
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
        // Accept reaches the event in front, so the player has to look at A's cell.
        game.Player().SetFacingDirection(RPGDir4::Up);
        game.Press(one.press);
        EXPECT_EQ(game.Gold(), one.gold);
    }
}

TEST(MapEvents, AreWhatTheirLastTruePageSays) {
    // Pages are numbered from 0, and the last one whose condition holds is taken. With 6 gold page
    // 2 wins over page 1, though [self.A] is still true.
    EventsGame game(R"({"spriteInfo": ["Chest", 0], "commands": [{"Set": ["self.A", true]}]},
                       {"condition": "[self.A]", "spriteInfo": {"graphic": ["Chest", 0], "facing": "Up"}},
                       {"condition": "[Global.gold] > 5"})");
    TileEventBehaviour& chest = game.Event("A");
    EXPECT_EQ(chest.GetActivePage(), 0);
    game.Player().SetFacingDirection(RPGDir4::Up);
    game.Press("Accept");
    EXPECT_EQ(chest.GetActivePage(), 1);
    EXPECT_EQ(chest.eventStateData().spriteInfo.rpgDir4(), RPGDir4::Up);
    game.Press("Up");
    EXPECT_EQ(game.Cell(), Vector2Int(1, 2)) << "it is in the way";
    std::string error;
    GameVariableReference::FromName("Global.gold", error).gameVariable()->SetNumValue(6, true);
    game.Press("Up");
    EXPECT_EQ(game.Cell(), Vector2Int(1, 1)) << "a page without a look isn't";
}

TEST(MapEvents, TellWhenTheirSwitchesAreSetToSomethingElse) {
    // The line breaks in this text count, because the messages name lines of A.json. The values on
    // its fourth line, a number, a word and a negated switch, are accepted.
    EventsGame game(R"({"commands": [
        {"Set": ["self.A", "yes"]},
        {"Set": ["self.A"]},
        {"Set": ["self.A", 1]}, {"Set": ["self.A", "True"]}, {"Set": ["self.A", "![self.B]"]},
        {"Set": ["self.A", "[PartyMembersCount]"]}]})");
    game.ExpectError("maps/Map101/A.json:2: \"yes\" can't be read as a Bool");
    game.ExpectError("maps/Map101/A.json:3: \"\" can't be read as a Bool");
    game.ExpectError("maps/Map101/A.json:5: \"[PartyMembersCount]\" can't be read as a Bool");
}

TEST(MapEvents, LookAtThePlayerWhileTheyAnswer) {
    // The page is left open here, so that directionFix can still be added; `answer` closes it.
    const std::string baker = R"({"spriteInfo": {"graphic": ["Baker", 0], "facing": "Left"})";
    const std::string answer = R"(, "commands": [{"Wait": 1}]})";
    for (const bool isFixed : {false, true}) {
        EventsGame game(baker + (isFixed ? R"(, "directionFix": true)" : "") + answer);
        const auto facing = [&] { return game.Event("A").eventStateData().spriteInfo.rpgDir4(); };
        game.Player().SetFacingDirection(RPGDir4::Up);
        // Press runs 21 frames, which is inside the Wait, so the event is still answering. The
        // player is below it, hence Down.
        game.Press("Accept");
        EXPECT_EQ(facing(), isFixed ? RPGDir4::Left : RPGDir4::Down);
        // These frames lead past the end of the Wait, and the look from before the answer returns.
        game.RunFrames(60);
        EXPECT_EQ(facing(), RPGDir4::Left);
    }
}

TEST(MapEvents, LeaveThePlayerNoFrameBetweenTwoCutscenes) {
    EventsGame game(
        R"({"starts": "Autorun", "commands": [{"Wait": 0.1}, {"Set": ["self.A", true]}]},
        {"condition": "[self.A]", "starts": "Autorun", "commands": [{"Wait": 0.1}, {"Set": ["self.B", true]}]},
        {"condition": "[self.B]"})");
    // Down stays pressed the whole time, so the player walks off in the first frame that is free.
    // If that came between the two cutscenes, the page would still be 1.
    engine::Input::Current().Press("Player/Down");
    while (!game.Player().IsWalking()) game.RunFrames(1);
    EXPECT_EQ(game.Event("A").GetActivePage(), 2);
}

TEST(MapEvents, StandStillAfterTheyWereErased) {
    // If erasing didn't stop both, Accept would earn 1 and the route would clear the cell after
    // half a second.
    EventsGame game(R"({"spriteInfo": ["Chest", 0], "moveFrequency": "Highest",
        "moveRoute": [["Wait", 0.5], "MoveUp"], )" +
                    earn + "}");
    game.Event("A").EraseEvent();
    game.Player().SetFacingDirection(RPGDir4::Up);
    game.Press("Accept");
    EXPECT_EQ(game.Gold(), 0);
    // This is twice the Wait of the route, so a step up would have happened by now.
    game.RunSeconds(1);
    game.Press("Up");
    EXPECT_EQ(game.Cell(), Vector2Int(1, 2)) << "still in the way";
}

TEST(MapEvents, AreAsTheyWereWhenTheirOwnMapIsLoaded) {
    EventsGame game(R"({"spriteInfo": ["Chest", 0]}, {"condition": "[self.B]"})");
    game.RunFrames(2);
    // Saved while the first page is active. The switch set afterwards isn't in the save, so
    // loading has to take it back.
    SavegameDataManager::Instance()->SaveData(0);
    EXPECT_TRUE(game.Event("A").SetSelfSwitchValue(EventVariableType::SelfSwitchB, true));
    game.RunFrames(2);
    EXPECT_EQ(game.Event("A").GetActivePage(), 1);
    game.LoadSavedGame();
    EXPECT_EQ(game.Event("A").GetActivePage(), 0);
}

// As the lamp does that burns in this version with a switch that an older one has set.
TEST(MapEvents, LookAsTheirPageSaysThoughAnotherOneWasSaved) {
    // In the first round the saved look is merely what page 0 gave, and page 1 replaces it: Down,
    // with step animation. In the second a command has turned the lamp, so the saved state stays:
    // Up, and no step animation, as page 0 has none.
    for (const bool wasTurned : {false, true}) {
        EventsGame game(
            R"({"spriteInfo": {"graphic": ["Lamp", 0], "facing": "Left"}, "directionFix": true},
               {"condition": "[self.B]", "spriteInfo": ["Lamp", 0], "directionFix": true, "stepAnimation": true})");
        TileEventBehaviour& lamp = game.Event("A");
        if (wasTurned) lamp.SetEventPropertyValue(EventVariableType::RPGDir4, RPGDir4::Up, true);
        // The push has to come before the switch is set: the state is saved under page 0 and
        // pulled under page 1.
        game.Map().PushMapEventSaveData();
        lamp.SetSelfSwitchValue(EventVariableType::SelfSwitchB, true);
        game.RunFrames(2);
        game.Map().PullMapEventSaveData();
        const EventBehaviourStateData& state = lamp.eventStateData();
        EXPECT_EQ(state.spriteInfo.rpgDir4(), wasTurned ? RPGDir4::Up : RPGDir4::Down);
        EXPECT_EQ(state.stepAnimation, !wasTurned) << "what a command has changed stays";
    }
}

// As the barker, who has left the fair in the version that loads the game.
TEST(MapEvents, HaveGoneThoughTheyHadWalkedWhenTheGameWasSaved) {
    // The walk leaves the Baker looking left, just as the second page would show him. That page's
    // condition is never met here, so the likeness mustn't bring the saved look back once the
    // empty third page is active.
    EventsGame game(
        R"({"spriteInfo": ["Baker", 0], "moveFrequency": "Highest", "moveRoute": ["MoveLeft", ["Wait", 60]]},
           {"condition": "[self.A]", "spriteInfo": {"graphic": ["Baker", 0], "facing": "Left"}},
           {"condition": "[self.B]"})");
    TileEventBehaviour& barker = game.Event("A");
    // A reference to the live state, so it shows what each pull has done.
    const CharacterGraphicSpriteInfo& look = barker.eventStateData().spriteInfo;
    game.RunSeconds(1);
    game.Map().PushMapEventSaveData();
    game.Map().PullMapEventSaveData();
    EXPECT_EQ(look.rpgDir4(), RPGDir4::Left) << "in the same version they stay as they stood";
    barker.SetSelfSwitchValue(EventVariableType::SelfSwitchB, true);
    game.RunFrames(2);
    game.Map().PullMapEventSaveData();
    EXPECT_TRUE(look.IsEmptySprite());
}

// As a hat, which no longer turns.
TEST(MapEvents, HaveGoneOrStandStillThoughAnOlderVersionLetThemTurn) {
    EventsGame game(
        R"({"spriteInfo": ["Hat", 0], "directionFix": true}, {"condition": "[self.B]"})");
    TileEventBehaviour& hat = game.Event("A");
    const EventBehaviourStateData& state = hat.eventStateData();
    // Pushes the states and then clears hasOwnLook on every saved event, so that the pull has to
    // decide without it, from the saved values and the pages.
    auto saveAsOlderVersion = [&] {
        game.Map().PushMapEventSaveData();
        for (EventBehaviourStateData& event :
             RPGSavegameDataManager::Instance()->curRPGSavegameData().tileEventBehaviourStateData)
            event.hasOwnLook = false;
    };
    // Page 0 fixes the direction, and the pull has to bring that back over the saved false.
    hat.SetEventPropertyValue(EventVariableType::DirectionFix, false, true);
    saveAsOlderVersion();
    game.Map().PullMapEventSaveData();
    EXPECT_TRUE(state.directionFix);
    // Now the hat is saved turned to the left, and the page without a look takes over before the
    // pull.
    hat.SetEventPropertyValue(EventVariableType::RPGDir4, RPGDir4::Left, true);
    saveAsOlderVersion();
    hat.SetSelfSwitchValue(EventVariableType::SelfSwitchB, true);
    game.RunFrames(2);
    game.Map().PullMapEventSaveData();
    EXPECT_TRUE(state.spriteInfo.IsEmptySprite());
}

// In an older version the rock lay elsewhere, and so did the event that speaks for it.
TEST(MapEvents, MakeRoomForWhatIsPaintedElsewhereToday) {
    MapGame game;
    // Today's places are (0, 2) for the player, (1, 2) for A and (2, 2) for B. The cells written
    // into the save below, (0, 1) and (2, 0), are rock.
    game.Draw(101, {"###", "###", "@AB"});
    game.WriteEvent(101, "A", "");
    game.WriteEvent(101, "B", R"("spriteInfo": ["Chest", 0])");
    game.Enter(101);
    game.Map().PushMapEventSaveData();
    RPGSavegameData& save = RPGSavegameDataManager::Instance()->curRPGSavegameData();
    save.mapId = 101;
    save.playerEventBehaviourStateData.mapPosition = {0, 1};
    for (EventBehaviourStateData& event : save.tileEventBehaviourStateData)
        event.mapPosition = {2, 0};
    // Both events are saved at the same cell, yet only B, which has a look, keeps it. A goes back
    // to where it is painted.
    game.Map().PullMapEventSaveData();
    EXPECT_EQ(game.Cell(), Vector2Int(0, 2));
    EXPECT_EQ(game.Event("A").mapTransform->mapPosition(), Vector2Int(1, 2));
    EXPECT_EQ(game.Event("B").mapTransform->mapPosition(), Vector2Int(2, 0)) << "it has walked";

    // With hasOwnPlace set, A keeps the saved cell too, even without a look.
    for (EventBehaviourStateData& event : save.tileEventBehaviourStateData)
        event.hasOwnPlace = true;
    game.Map().PullMapEventSaveData();
    EXPECT_EQ(game.Event("A").mapTransform->mapPosition(), Vector2Int(2, 0)) << "it was moved";
}

TEST(MapEvents, KeepALookInALoadedGameThatAnotherPageHas) {
    // The command gives A the look of the second page, whose condition doesn't hold. After
    // loading, A mustn't fall back to the Baker of its active page.
    EventsGame game(R"({"spriteInfo": ["Baker", 0], "commands": [
        {"SetMoveRoute": {"moves": [["ChangeGraphic", "Chest", 0]], "waitForCompletion": true}}]},
        {"condition": "[self.B]", "spriteInfo": ["Chest", 0]})");
    game.Player().SetFacingDirection(RPGDir4::Up);
    game.Press("Accept");
    SavegameDataManager::Instance()->SaveData(0);
    game.LoadSavedGame();
    const CharacterGraphicSpriteInfo& look = game.Event("A").eventStateData().spriteInfo;
    EXPECT_EQ(look.graphicIndexedStringKey().key(), "Chest");
}

TEST(MapEvents, StayErasedInALoadedGameAndEarnNothingTwice) {
    // Saved when all is over, and in the middle of it.
    for (const char* rest : {"", R"({"Wait": 1}, )"}) {
        // With the Wait in between, the save falls after the erasing and before the gold, so the
        // cutscene has to go on after loading to earn its 1.
        EventsGame game(R"({"spriteInfo": ["Moth", 0], "commands": ["EraseEvent", )" +
                        std::string(rest) + R"({"Set": ["Global.gold", 1, "Add"]}]})");
        game.Player().SetFacingDirection(RPGDir4::Up);
        game.Press("Accept");
        EXPECT_EQ(game.Gold(), *rest ? 0 : 1);
        SavegameDataManager::Instance()->SaveData(0);
        game.RunSeconds(2);
        // The second round loads a save that was made in a loaded game, so the erasure has to
        // survive being saved again. Accept is pressed each time and mustn't start the commands
        // anew.
        for (int load = 0; load < 2; ++load) {
            game.LoadSavedGame();
            game.Press("Accept");
            game.RunSeconds(2);
            EXPECT_EQ(game.Gold(), 1);
            EXPECT_FALSE(game.Event("A").characterAnimator->spriteRenderer()->IsEnabled());
            SavegameDataManager::Instance()->SaveData(0);
            game.RunSeconds(2);
        }
    }
}

TEST(MapEvents, ThatStartWithTheirMapDoSoInALoadedGame) {
    EventsGame game(R"({"starts": "OnStart", "commands": [
        {"Set": ["Global.gold", 1, "Add"]}, {"Wait": 2}, {"Set": ["Global.gold", 10, "Add"]}]})");
    // Enter has already run a few frames, so the save holds 1 gold and a cutscene in its Wait.
    SavegameDataManager::Instance()->SaveData(0);
    game.RunSeconds(3);
    EXPECT_EQ(game.Gold(), 11);
    // What is left of the cutscene adds 10 to the saved 1. Had the event started anew as well,
    // there would be 22.
    game.LoadSavedGame();
    game.RunSeconds(3);
    EXPECT_EQ(game.Gold(), 11) << "what was running went on, and only that";
    // This time nothing is running when the game is saved, so the event starts afresh: 11 + 11 =
    // 22.
    SavegameDataManager::Instance()->SaveData(0);
    game.LoadSavedGame();
    game.RunSeconds(3);
    EXPECT_EQ(game.Gold(), 22);
}

// A game that is saved in a cutscene goes on there when the program is started again, and nothing
// begins before it.
TEST(MapEvents, GoOnInALoadedGame) {
    engine::Options options;
    // Both games below share this directory. It is emptied first, so that no save of an earlier
    // run is found.
    options.saves = testing::TempDir() + "/saves-in-a-cutscene";
    std::filesystem::remove_all(options.saves);
    // Each of the two games gets the same content. The last two calls are those that Enter makes
    // before it loads a scene; the second game needs them here, as it comes to the map through the
    // savegame and not through Enter.
    auto draw = [](MapGame& game) {
        game.Draw(101, {"....", ".A..", ".B..", "@..C"});
        game.WriteContent("maps/Map101/A.json", R"({"pages": [{
            "condition": "[Global.gold] < 100", "starts": "Autorun",
            "commands": [{"RunPage": "Once"}, {"Set": ["Global.gold", 100, "Add"]}]
        }], "called": {
            "Once": [{"RunPage": "Twice"}, {"Set": ["Global.gold", 10, "Add"]}],
            "Twice": [{"DebugLog": "it begins"}, {"Wait": 5}, {"Set": ["Global.gold", 20, "Add"]}]
        }})");
        // B would earn 1 in a free frame while the gold is below 100, so its gold shows whether
        // anything ran before the saved cutscene.
        game.WriteEvent(101, "B", R"("condition": "[Global.gold] < 100", "starts": "Autorun",
            "commands": [{"Set": ["Global.gold", 1, "Add"]}])");
        game.WriteEvent(101, "C", R"("spriteInfo": ["Baker", 0], "moveSpeed": "Normal",
            "moveFrequency": "Highest", "moveRoute": ["MoveUp", "MoveUp", ["Wait", 60]])");
        game.game.scenes->FindFiles();
        MapLoadingManager::Instance()->OnAwake();
    };
    {
        // The block ends the first game before the second is made, as closing the program would.
        MapGame game(options);
        draw(game);
        game.Enter(101);
        game.RunSeconds(2);
        SavegameDataManager::Instance()->SaveData(0);
        game.RunSeconds(2);
        const std::string saved = game.Stored("Savegame1.dat");
        // Counted from 0, command 1 of `Twice` is its Wait, so the save was made inside the
        // innermost page.
        EXPECT_NE(saved.find(R"("parsingMode":1,"parsingCommandIndex":1)"), saved.npos) << saved;
    }
    MapGame game(options);
    draw(game);
    SavegameDataManager::Instance()->PrepareLoadedGame(0);
    auto* manager = RPGGameManager::Instance();
    manager->LoadScene(manager->GetLoadSavegameSceneTransitionParameters("Map101"));
    while (!MapHandler::Instance()) game.RunFrames(1);
    std::string error;
    const auto gold = GameVariableReference::FromName("Global.gold", error);
    // C has its saved cell as soon as the map is there. Its two steps had led from (3, 3) to (3,
    // 1) and mustn't be walked again.
    EXPECT_EQ(game.Event("C").mapTransform->mapPosition(), Vector2Int(3, 1));
    game.RunSeconds(4.9);  // the game stands still while the screen is dark
    EXPECT_EQ(gold.gameVariable()->numValue(), 0);
    game.RunSeconds(2);
    // 20 come from `Twice`, 10 from `Once` and 100 from the page itself. B's 1 is missing, and
    // from 100 on both conditions are false.
    EXPECT_EQ(gold.gameVariable()->numValue(), 130) << "the pages that had called each other, too";
    // This line is logged before the Wait, so it would appear if the page had been begun again.
    EXPECT_FALSE(game.log.Has("it begins"));
    EXPECT_EQ(game.Event("C").mapTransform->mapPosition(), Vector2Int(3, 1));
}
