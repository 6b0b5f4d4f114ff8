/*
 * These tests check how common events get their turn: autoruns when their condition holds and the
 * player is free on a map, called events one after another, and the tutorial together with its
 * screen. CommonEventsGame writes a small collection of events and loads the scene with the
 * database, its trigger and the UI state controller. What the events do is noted in the diary,
 * which the tests read and empty between steps. Time passes only through RunFrames, so its calls
 * decide how far an event has come.
 */
#include <gtest/gtest.h>

#include "../cutscene/CutsceneGame.h"
#include "core/ui_states/IUserInterfaceState.h"
#include "core/ui_states/UIStateController.h"
#include "database/events/CommonEventsDatabase.h"
#include "engine/data/Fields.h"
#include "overworld/maps/MapLoadingManager.h"
#include "screens/tutorial/TutorialTomeUI.h"

using namespace Plotwright;

namespace {

// A screen that does nothing but be the current UI state, which is enough to keep the player from
// being free. It lets any other state follow, so the test can leave it at will.
class Menu : public engine::Component, public IUserInterfaceState {
    ENGINE_CLASS(Menu, engine::Component)
    void EnterState(engine::Component*) override {}
    void ExitState(engine::Component*) override {}
    void UpdateActiveState() override {}
    bool CanTransitionToState(engine::Component*) override { return true; }
};
ENGINE_FIELDS(Menu)

#define CLEAR(name)                                                        \
    R"({"SetGameVariableCommand": {"targetGameVariableRef": "Lamps.)" name \
    R"(", "expressionData": false}})"

struct CommonEventsGame : CutsceneGame {
    // The second lamp stands first in the collection but has the higher id, 4 against 2. As the
    // first lamp is expected to run first, the ids decide and not the order in the file.
    CommonEventsGame() {
        WriteContent("variables/Lamps.json", R"({"class": "VariableTable", "id": 77, "variables": {
            "first": {"at": 0, "value": true}, "second": {"at": 1, "value": true}}})");
        WriteContent("database/CommonEvents.json", R"({"class": "CommonEventsCollection",
            "Second lamp": {"id": 4, "pages": [{"condition": "[Lamps.second]", "starts": "Autorun"}],
                "graph": {"Main": [{"Note": ["second", 2]}, {"Set": ["Lamps.second", false]}]}},
            "First lamp": {"id": 2, "pages": [{"condition": "[Lamps.first]", "starts": "Autorun"}],
                "graph": {"Main": [
                    {"Note": ["first", 2]}, {"Set": ["Lamps.first", false]}, {"Note": "first ends"}]}},
            "Wind": {"id": 5, "pages": [{"condition": "[Lamps.first]", "starts": "Parallel"}],
                "graph": {"Main": [{"Note": ["wind", 99]}]}},
            "Death": {"id": 7, "graph": {"Main": [{"Note": ["death", 3]}]}},
            "Tutorial": {"id": 82, "graph": {"Main": [{"Note": ["tutorial", 5]}]}}
        })");
        // The trigger for called events is the one on the database's own object, given as ".".
        // Both content files have to be written before this scene is loaded, because it names
        // them.
        Load("Events", R"([
            {"GameVariableSet": {"table": "variables/Lamps.json"}},
            {"UIStateController": {"changeStateMinWaitTime": 0}}, {"MapLoadingManager": {}}, {"Menu": {}},
            {"CanvasGroup": {}, "CanvasGroupFader": {}, "TutorialTomeUI": {}},
            {"name": "Common events", "CommonEventsDatabase": {
                "commonEventsCollection": "database/CommonEvents.json",
                "independentCutsceneTrigger": "."},
             "CutsceneTrigger": {"runAsParallel": true,
                "cutsceneParams": {"allowParallelParsingDuringMainParsing": true}}}])",
             engine::Scenes::Mode::Added);
        TakeDiary();
    }

    // The frames let the change of state take effect before the test goes on. A null menu means
    // that no screen is open.
    void SetMenu(engine::Component* menu) {
        UIStateController::Instance()->SetUIState(menu, true, true);
        RunFrames(2);
    }
    CommonEventsDatabase& Events() { return *CommonEventsDatabase::Instance(); }
};

// The diary without its frames.
std::string What(std::string diary) {
    // Each round cuts from an "@" up to the next space, so "first@3 first ends@5 " becomes "first
    // first ends ".
    for (size_t at; (at = diary.find('@')) != diary.npos;)
        diary.erase(at, diary.find(' ', at) - at);
    return diary;
}

}  // namespace

TEST(CommonEvents, AutorunsComeOneAfterTheOtherWhileThePlayerIsFreeOnAMap) {
    CommonEventsGame game;
    game.RunFrames(3);
    EXPECT_EQ(game.TakeDiary(), "");  // there is no map
    game.SetMenu(engine::Scenes::FindComponent<Menu>());
    // The menu is already open when the map is set, so there is no frame in which an autorun could
    // slip through.
    MapLoadingManager::Instance()->SetMainMap(1);
    game.RunFrames(3);
    EXPECT_EQ(game.TakeDiary(), "");
    game.SetMenu(nullptr);
    game.RunFrames(10);
    // The wind has no free frame in which its condition holds.
    EXPECT_EQ(What(game.TakeDiary()), "first first ends second ");
    // Both lamps have switched off their own condition by now, so nothing may start again.
    game.RunFrames(10);
    EXPECT_EQ(game.TakeDiary(), "");
    // The two are Lamps.first and Lamps.second, the variables that the conditions of the autoruns
    // name.
    EXPECT_EQ(game.Events().CachedAutorunConditionRelevantGvRefSet.size(), 2u);
}

TEST(CommonEvents, ThoseThatAreCalledTakeTurns) {
    CommonEventsGame game;
    // The first call starts its event before any frame has passed, while the second has to wait
    // until the first is through.
    game.Events().RunCommonEventIndependently(7);
    game.Events().RunCommonEventIndependently(7);
    EXPECT_EQ(What(game.TakeDiary()), "death ");  // at once
    game.RunFrames(5);
    EXPECT_EQ(What(game.TakeDiary()), "death ");
    // The second run is still going when the third is called. ForceStop ends only the running one,
    // so the diary shows "stopped" and then the death that was waiting.
    game.Events().RunCommonEventIndependently(7);
    game.Events().ForceStop();
    game.RunFrames(10);
    EXPECT_EQ(What(game.TakeDiary()), "stopped death ");
    game.Events().RunCommonEventIndependently(83);
    game.ExpectError("RunCommonEventIndependently; invalid id: 83");
}

TEST(CommonEvents, TheTutorialHasAScreenUntilItEnds) {
    CommonEventsGame game;
    // The tutorial lasts 5 frames: after 3 its screen has to be up, and after 10 more it has to be
    // gone. The note "closed" shows that the calling cutscene goes on afterwards.
    CutsceneParser& reader =
        game.Add("Reader", R"({"Main": [{"CallCommonEvent": 82}, {"Note": "closed"}]})");
    ASSERT_TRUE(game.Begin(reader));
    game.RunFrames(3);
    EXPECT_TRUE(UIStateController::Instance()->IsState(TutorialTomeUI::Instance()));
    game.RunFrames(10);
    EXPECT_TRUE(UIStateController::Instance()->IsState(nullptr));
    EXPECT_EQ(What(game.TakeDiary()), "tutorial closed ");
}

TEST(CommonEvents, TellWhatIsMissingOnceAllManagersAreThere) {
    CutsceneGame game;
    // Nothing calls this event, so the misspelt sound has to be found by a check and not by
    // playing it.
    game.WriteContent("database/CommonEvents.json", R"({"class": "CommonEventsCollection",
        "Noon": {"id": 1, "graph": [{"Audio2DPlay": "Bel"}]}})");
    // The AudioLibrary comes after the database in the scene. A check made while the database
    // loads would find no library to ask, so the error is expected only after the first frame.
    game.Load("Events", R"([
        {"CommonEventsDatabase": {"commonEventsCollection": "database/CommonEvents.json"}},
        {"UIStateController": {}}, {"MapLoadingManager": {}}, {"AudioLibrary": {}}])",
              engine::Scenes::Mode::Added);
    game.RunFrames(1);
    game.ExpectError("CommonEvents.json:2: The audio library has no sound \"Bel\"");
}
