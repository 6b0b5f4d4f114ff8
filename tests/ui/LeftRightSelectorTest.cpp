/*
 * Checks a row that chooses a value by its left and right buttons, from a list of texts or from a
 * range of numbers. The fixture builds the row with the given fields, selects it and counts its
 * change events. Tests then step it by direct calls or by holding an arrow key while frames run,
 * and compare the shown text, the value and the count.
 */
#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "ui/options/UILeftRightSelector.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct LeftRightSelector : testing::Test {
    GameWithManagers game;
    UILeftRightSelector* selector = nullptr;
    int changes = 0;

    // The fields follow a comma in the JSON, so at least one must be given. The counter is hooked
    // on after two frames and leaves out changes made while starting, and the row is selected so
    // that the arrow keys reach it.
    void Make(const std::string& fields) {
        game.Load("Options", R"([{"template": "templates/GameManagement.json"},
            {"name": "Left", "Button": {}}, {"name": "Right", "Button": {}},
            {"name": "Value", "Label": {}}, {"name": "Row", "Button": {},
             "UILeftRightSelector": {"displayText": "Value", "leftButton": "Left",
                                     "rightButton": "Right", )" +
                                 fields + "}}]");
        game.RunFrames(2);
        selector = Scenes::FindComponent<UILeftRightSelector>();
        selector->OnValueChanged.Subscribe(selector, [this] { ++changes; });
        EventSystem::Current()->Select(selector->Owner());
    }
    std::string Shown() { return selector->displayText->text; }
};

}  // namespace

TEST_F(LeftRightSelector, ChoosesAmongTexts) {
    Make(R"("options": ["A", "", "C"], "canLoop": false)");
    // The first option is shown and the row does not loop, so nothing changes and the left button
    // is switched off.
    selector->OnToggleLeft();
    EXPECT_EQ(changes, 0);
    EXPECT_FALSE(selector->leftButton->IsInteractable());
    EXPECT_TRUE(selector->rightButton->IsInteractable());
    // The empty text in the middle is passed over, so one step leads from A to C and counts as one
    // change.
    selector->OnToggleRight(false);
    EXPECT_EQ(Shown(), "C");
    EXPECT_EQ(changes, 1);
    // Passing true goes round from the last option to the first although canLoop is false.
    selector->OnToggleRight(true);
    EXPECT_EQ(Shown(), "A");
    selector->SetNormalizedProgress(0.999f);
    EXPECT_EQ(Shown(), "C");
    // The valid indexes are 0 to 2, so 3 is just past the end.
    selector->SetCurOption(3, true);
    game.ExpectError("Invalid option index.");
}

TEST_F(LeftRightSelector, LosesNoQuickPress) {
    Make(R"("options": ["A", "B", "C", "D"])");
    for (const char* shown : {"B", "C", "D"}) {
        Input::Current().Press("<Keyboard>/rightArrow");
        game.RunFrames(1);
        EXPECT_EQ(Shown(), shown);
        // No frame runs between this release and the next press. The selector must still take the
        // next press as a new one.
        Input::Current().Release("<Keyboard>/rightArrow");
    }
}

TEST_F(LeftRightSelector, GoesFasterWhileHeld) {
    Make(R"("optionsMode": "NumberRange", "maxOptionsRangeValue": 1000, "optionsRangeIncrement": 5,
            "canLoop": false, "allowHoldInput": true, "postAppendString": " %",
            "holdSpeedUpSettings": [{"holdTime": 1, "incrementAmount": 100}])");
    Input::Current().Press("<Keyboard>/rightArrow");
    game.RunFrames(2);
    EXPECT_EQ(Shown(), "5 %");
    // Holding on for 0.3 seconds brings one more step of 5. After a second the steps grow to 100,
    // which is how 1,000 is reached within the next three seconds; steps of 5 would need 200 of
    // them.
    game.RunSeconds(0.3);
    EXPECT_EQ(Shown(), "10 %");
    game.RunSeconds(3);
    EXPECT_EQ(Shown(), "1,000 %");
    const int changesToTheEnd = changes;
    // At the upper bound the key is still down, but a value that stays the same raises no event.
    game.RunSeconds(1);
    EXPECT_EQ(changes, changesToTheEnd);
}

TEST_F(LeftRightSelector, LeavesADirectionAloneThatWasHeldBefore) {
    Make(R"("optionsMode": "NumberRange", "allowHoldInput": true)");
    // The key goes down while nothing is selected. Selecting the row afterwards must not make it
    // run off, even though holding is allowed.
    EventSystem::Current()->Select(nullptr);
    Input::Current().Press("<Keyboard>/rightArrow");
    game.RunFrames(1);
    EventSystem::Current()->Select(selector->Owner());
    game.RunSeconds(1);
    EXPECT_EQ(changes, 0);
}

TEST_F(LeftRightSelector, ReachesItsBoundsInSmallSteps) {
    Make(R"("optionsMode": "NumberRange", "maxOptionsRangeValue": 1)");
    // A tenth has no exact form as a float, so ten added steps could end just beside 1. The value
    // must be exactly 1, or the next step would not go round to 0.
    for (int i = 0; i < 10; ++i) selector->OnToggleRight(false);
    EXPECT_EQ(selector->curOptionRangeValue, 1);
    selector->OnToggleRight(false);
    EXPECT_EQ(selector->curOptionRangeValue, 0);
    selector->ToggleBetweenEndIndexes();
    EXPECT_EQ(selector->curOptionRangeValue, 1);
}
