/*
 * Drives on-screen touch controls through a running game with simulated fingers and checks what
 * reaches the game's input. The fixture builds a fresh game and a small scene for each test. Its
 * helpers place or lift a finger and then run a frame, so an expectation that follows sees the
 * result. Tests that need both events inside one frame call the input object directly and run the
 * frames themselves.
 */
#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "services/input/InputWrapper.h"
#include "ui/touch/OnScreenButtonAnimated.h"
#include "ui/touch/OnScreenStickCustomAnimated.h"
#include "ui/touch/UserPositionableControl.h"

using namespace engine;
using namespace Plotwright;
using enum InputWrapperAction;

namespace {

// The window is as large as the canvas.
Options SmallWindow() {
    // With the window at the canvas reference size, 544 by 416, the touch places below can be
    // worked out directly from the anchored positions.
    Options options;
    options.windowWidth = 544;
    options.windowHeight = 416;
    return options;
}

struct TouchControls : testing::Test {
    GameWithManagers game{SmallWindow()};
    TouchControls() {
        game.Load("Boot", R"([{"template": "templates/GameManagement.json"},
            {"name": "Row", "Button": {}},
            {"name": "Touch", "Canvas": {"referenceSize": [544, 416]}, "children": [
                {"template": "templates/TouchStick.json", "scale": [2, 2], "RectTransform": {"anchoredPosition": [-172, -108]}},
                {"name": "Accept", "template": "templates/TouchButton.json",
                 "RectTransform": {"anchoredPosition": [228, -108]}},
                {"name": "Movable", "RectTransform": {"sizeDelta": [100, 50]}, "Image": {},
                 "UserPositionableControl": {"ellipticalTapTarget": true},
                 "OnScreenButtonExtended": {"m_TriggeredActionMode": "None"}}]}])");
        game.RunFrames(2);
    }
    // Calling this again with a finger that is already down moves that finger, which is how the
    // tests drag.
    void Touch(int finger, Vector2 place) {
        Input::Current().Touch(finger, place);
        game.RunFrames(1);
    }
    void Lift(int finger) {
        Input::Current().Lift(finger);
        game.RunFrames(1);
    }
    // The path and the component must exist, since both pointers are dereferenced unchecked.
    template <class T>
    static T& Get(const char* path) {
        return *Scenes::FindObject(path)->GetComponent<T>();
    }
};

// Canvas centre plus anchored position: (272 - 172, 208 - 108) gives the stick's (100, 100), and
// (272 + 228, 208 - 108) gives (500, 100).
constexpr Vector2 stick{100, 100}, accept{500, 100}, middle{272, 208};

}  // namespace

TEST_F(TouchControls, ATapIsOnePress) {
    int clicks = 0;
    auto& row = Get<Button>("Row");
    row.onClick.Subscribe(&row, [&] { ++clicks; });
    // The touch lands on the Accept control, not on this button, so the row must be selected for
    // the press to reach it as a click.
    row.Select();
    Input::Current().Touch(0, accept);
    Input::Current().Lift(0);  // within a frame
    game.RunFrames(3);
    EXPECT_EQ(clicks, 1);
    EXPECT_FALSE(InputWrapper::WrapperActionStateIsOverridden(ACCEPT));
    // The finger stays down for eleven frames yet adds a single click, so holding does not repeat.
    Touch(0, accept);
    game.RunFrames(10);
    EXPECT_EQ(clicks, 2);
}

TEST_F(TouchControls, TheStickHoldsDirectionsWhileAButtonIsPressed) {
    Touch(0, stick);
    EXPECT_EQ(InputWrapper::GetMovementVector(), Vector2());
    // The knob's full travel is 30, so 25 across reads as 0.83. The 10 upward is too little to
    // count as a direction, hence (1, 0).
    Touch(0, stick + Vector2{25, 10});
    EXPECT_EQ(InputWrapper::GetMovementVector(), Vector2(1, 0));
    EXPECT_NEAR(Get<OnScreenStickCustom>("Touch/Stick/Knob").inputValue().x, 25 / 30.0f, 0.001f);
    Touch(1, accept);
    // Far beyond the travel, the value is clamped to length 1 and points almost straight down, so
    // RIGHT is dropped. Finger 1 on the button must not disturb this.
    Touch(0, stick + Vector2{5, -200});
    EXPECT_TRUE(InputWrapper::IsActionPressed(DOWN, false));
    EXPECT_FALSE(InputWrapper::IsActionPressed(RIGHT, false));
    EXPECT_NEAR(Get<OnScreenStickCustom>("Touch/Stick/Knob").inputValue().Length(), 1, 0.001f);
    Lift(0);
    game.RunFrames(1);
    EXPECT_FALSE(InputWrapper::WrapperActionStateIsOverridden(AXES));
}

TEST_F(TouchControls, ATapOnAnArrowOfTheStickIsAPress) {
    int presses = 0;
    auto& right = Get<OnScreenButtonExtended>("Touch/Stick/Right");
    right.pressAction.Subscribe(&right, [&] { ++presses; });
    Input::Current().Touch(0, stick + Vector2{40, 0});
    Input::Current().Lift(0);  // within a frame
    game.RunFrames(1);
    EXPECT_EQ(presses, 1);
    // The direction outlasts the finger for this frame, so that a very short tap can still be
    // read.
    EXPECT_TRUE(InputWrapper::IsActionPressed(RIGHT, false));
    game.RunFrames(2);
    EXPECT_FALSE(InputWrapper::IsActionPressed(RIGHT, false));
}

TEST_F(TouchControls, TheStickFollowsTheFingerThatCameLast) {
    const Vector2 left = stick - Vector2{40, 0}, right = stick + Vector2{40, 0};
    Touch(0, left);
    Touch(1, right);
    EXPECT_EQ(InputWrapper::GetMovementVector(), Vector2(1, 0));
    Lift(0);
    EXPECT_EQ(InputWrapper::GetMovementVector(), Vector2(1, 0));
    // A finger that rests takes over from the one that leaves.
    Touch(0, left);
    // Finger 1 still rests on the right, but the vector is expected to be zero until that finger
    // moves again, here by 2.
    Lift(0);
    game.RunFrames(1);
    EXPECT_EQ(InputWrapper::GetMovementVector(), Vector2());
    Touch(1, right + Vector2{2, 0});
    EXPECT_EQ(InputWrapper::GetMovementVector(), Vector2(1, 0));
}

TEST_F(TouchControls, LetGoWhenTheyAreDisabled) {
    Touch(0, stick);
    Touch(0, stick + Vector2{0, 30});
    EXPECT_TRUE(InputWrapper::IsActionPressed(UP, false));
    // Finger 0 is still down, so the release of UP has to come from the disabling.
    Scenes::FindObject("Touch")->SetActive(false);
    game.RunFrames(2);
    EXPECT_FALSE(InputWrapper::IsActionPressed(UP, false));
    Lift(0);
    Scenes::FindObject("Touch")->SetActive(true);
    Touch(0, accept);
    // Fails only if the button is held by a press that began before this frame, such as one left
    // over from before the disabling.
    EXPECT_TRUE(Get<OnScreenButtonExtended>("Touch/Accept").wasPressedThisFrame() ||
                !Get<OnScreenButtonExtended>("Touch/Accept").isPressed());
}

TEST_F(TouchControls, TwoButtonsForADirectionAreOne) {
    auto& up = Get<OnScreenButtonExtended>("Touch/Stick/Up");
    auto& right = Get<OnScreenButtonExtended>("Touch/Stick/Right");
    up.Press();
    right.Press();
    EXPECT_EQ(InputWrapper::GetMovementVector(), Vector2(1, 1));
    // No frame runs in between: pressing and releasing change the vector at once, and letting go
    // of one direction keeps the other.
    right.Release();
    EXPECT_EQ(InputWrapper::GetMovementVector(), Vector2(0, 1));
}

TEST_F(TouchControls, CanBeMovedByThePlayer) {
    auto& control = Get<UserPositionableControl>("Touch/Movable");
    auto& button = Get<OnScreenButtonExtended>("Touch/Movable");
    int presses = 0;
    button.pressAction.Subscribe(&button, [&] { ++presses; });
    Vector2 saved;
    control.OnExitCustomizeMode.Subscribe(
        &control, [&](UserPositionableControl*, Vector2 place) { saved = place; });

    control.EnterCustomizeMode();
    // Inside the 100 by 50 rectangle, but (45/50)² + (20/25)² = 1.45 exceeds 1, so the drag that
    // starts here must leave the control in place.
    Touch(0, middle + Vector2{45, 20});  // a corner, outside the ellipse
    Touch(0, middle + Vector2{60, 20});
    Lift(0);
    EXPECT_EQ(Vector2(control.Owner()->Position()), middle);
    Touch(0, middle);
    Touch(0, middle + Vector2{136, 0});
    Lift(0);
    control.ExitCustomizeMode();
    // The place is reported as a fraction of the canvas: (272 + 136) / 544 = 0.75 and 208 / 416 =
    // 0.5.
    EXPECT_EQ(saved, Vector2(0.75f, 0.5f));
    // Touches in customize mode move the control without pressing it. After leaving the mode, a
    // touch at the new place presses it once.
    EXPECT_EQ(presses, 0);
    Touch(0, middle + Vector2{136, 0});
    EXPECT_EQ(presses, 1);
}
