/*
 * Checks how the wrapper answers for an action from three sources: the device's state, an override
 * set by code, and a lock that hides the device. The fixture writes an action file, loads it and
 * then loads a scene whose wrapper maps two actions to it. The tests press named actions, run
 * frames and compare the answers, since "new" holds just for the frame of the press.
 */
#include "services/input/InputWrapper.h"

#include <gtest/gtest.h>

#include "Folders.h"
#include "TestGame.h"
#include "engine/input/Input.h"

using namespace engine;
using namespace Plotwright;
using enum InputWrapperAction;

namespace {

struct WrapperGame : TestGame {
    WrapperGame() {
        // The file has to be there before LoadActions, and the actions before the scene, whose
        // wrapper refers to them by path.
        WriteContent("input/Actions.json", R"({"Player": {
            "Up": ["<Keyboard>/w"], "Right": ["<Gamepad>/leftStick/right"],
            "Axes": {"up": ["Player/Up"], "right": ["Player/Right"]},
            "Accept": ["<Keyboard>/space"]}})");
        Input::Current().LoadActions();
        // UP gets no entry, although the file has "Player/Up"; the first test needs such an
        // unmapped action.
        Load("Boot", R"([{"name": "Root", "GameManagementController": {}, "children": [
            {"InputWrapper": {"actions": {"AXES": "Player/Axes", "ACCEPT": "Player/Accept"}}}]}])");
    }
    // "held" or "", and "new" when it was pressed in this frame.
    std::string State(InputWrapperAction action) {
        // Asks twice, so a press in this frame gives "heldnew" and one from an earlier frame
        // "held".
        return std::string(InputWrapper::IsActionPressed(action, false) ? "held" : "") +
               (InputWrapper::IsActionPressed(action, true) ? "new" : "");
    }
};

}  // namespace

TEST(InputWrapper, AsksTheDevicesUnlessItHasNoAction) {
    WrapperGame game;
    Input::Current().Press("Accept");
    Input::Current().Press("Up");
    Input::Current().Press("Right", 0.2f);
    game.RunFrames(1);
    EXPECT_EQ(game.State(ACCEPT), "heldnew");
    EXPECT_EQ(game.State(UP), "");
    EXPECT_EQ(InputWrapper::GetMovementVector(), Vector2(0.2f, 1));
    // A partial push counts as a whole step: 0.2 becomes 1 instead of being rounded down to 0.
    EXPECT_EQ(InputWrapper::GetMovementVectorInt(), Vector2Int(1, 1));
    InputWrapper* wrapper = InputWrapper::Instance();
    EXPECT_EQ(wrapper->GetActionDataString(AXES), "(0.2, 1)");
    EXPECT_EQ(wrapper->GetActionDataString(ACCEPT), "1");
    EXPECT_EQ(wrapper->GetActionDataString(UP), "Undefined");
    InputAction* accept = Input::Current().FindAction("Accept");
    EXPECT_EQ(InputWrapper::WrapperActionThatWrapsAction(accept), ACCEPT);
    // Null gives INVALID and isn't matched with an action that has none, such as UP.
    EXPECT_EQ(InputWrapper::WrapperActionThatWrapsAction(nullptr), INVALID);
}

TEST(InputWrapper, AnOverrideCountsUntilItIsCleared) {
    WrapperGame game;
    // With clear set, the override still counts for the current frame and is gone after the next
    // one has run.
    auto press = [](bool pressed, bool clear) {
        InputWrapper::SetWrapperActionStateOverride(ACCEPT, pressed, {}, clear);
    };
    press(true, false);
    EXPECT_EQ(game.State(ACCEPT), "heldnew");
    game.RunFrames(1);
    EXPECT_EQ(game.State(ACCEPT), "held");
    press(false, true);
    press(true, false);  // takes the clearing back
    game.RunFrames(1);
    EXPECT_EQ(game.State(ACCEPT), "held");

    Input::Current().Press("Accept");
    game.RunFrames(1);
    // The key is held, but the override hides it until the frame is over.
    press(false, true);
    EXPECT_EQ(game.State(ACCEPT), "");
    game.RunFrames(1);
    EXPECT_FALSE(InputWrapper::WrapperActionStateIsOverridden(ACCEPT));
    EXPECT_EQ(game.State(ACCEPT), "held");  // by the key again

    InputWrapper::SetWrapperActionStateOverride(AXES, false, {0.2f, -0.9f}, false);
    // The sign is kept when the override is made whole: 0.2 and -0.9 give 1 and -1.
    EXPECT_EQ(InputWrapper::GetMovementVectorInt(), Vector2Int(1, -1));
}

TEST(InputWrapper, ALockHoldsForItsRealTimeAndIsNotMadeLonger) {
    WrapperGame game;
    Input::Current().Press("Accept");
    // With the game's time standing still, the lock can run out by real time alone.
    Time::SetScale(0);
    InputWrapper::Instance()->LockInput(ACCEPT, 0.5f);
    game.RunSeconds(0.25);
    EXPECT_EQ(game.State(ACCEPT), "");
    // Counted from here, the lock would last until 0.75 seconds. It still ends at 0.5, as the last
    // check shows, because a second lock doesn't extend the first.
    InputWrapper::Instance()->LockInput(ACCEPT, 0.5f);
    InputWrapper::SetWrapperActionStateOverride(ACCEPT, true, {}, true);
    EXPECT_EQ(game.State(ACCEPT), "heldnew");  // an override isn't locked
    game.RunSeconds(0.25);
    // The override has been cleared by now, so this is the key itself, pressed long ago and
    // therefore not new.
    EXPECT_EQ(game.State(ACCEPT), "held");
}

TEST(InputWrapper, EveryActionHasAControl) {
    // This test runs on the game's own content instead of the fixture's, so an action added to the
    // enum without a binding makes it fail.
    Options options;
    options.content = tests::ContentFolder();
    options.saves = testing::TempDir() + "/input-saves";
    options.headless = true;
    options.frameTime = 1.0 / 60;
    Game game(options);
    game.RunFrame();
    for (const EnumValue& each : EnumValues(INVALID)) {
        // The entry with value 0 needs no control. The others need an entry in the map, an action
        // behind it and at least one binding.
        if (each.value == 0) continue;
        auto* action =
            InputWrapper::Instance()->actions.TryGetValue(InputWrapperAction(each.value));
        EXPECT_TRUE(action && *action && !(*action)->Bindings().empty()) << each.name;
    }
}

TEST(InputWrapper, ScriptsNameActionsInAnyCase) {
    using Extensions = InputWrapperActionExtensions;
    EXPECT_EQ(Extensions::FromString("Accept"), ACCEPT);
    // A script's name can differ from the enumerator's, and one that isn't known gives INVALID
    // instead of an error.
    EXPECT_EQ(Extensions::FromString("z"), RUR_UREZA_Z);
    EXPECT_EQ(Extensions::FromString("start"), INVALID);
}
