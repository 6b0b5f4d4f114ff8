/*
 * Plays the gallery's menu, list and pictures through simulated keys, typing and touches, and
 * checks what the controls report. Input is set first and takes effect in the frame that runs
 * after it, which Press and Type see to themselves. Hit tests ask the interface directly and need
 * no frame between changes.
 */
#include <gtest/gtest.h>

#include "GalleryGame.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextField.h"
#include "engine/ui/UserInterface.h"

using namespace engine;

namespace {

struct ControlsTest : testing::Test {
    GalleryGame game;
    Input& input = Input::Current();

    // The frame between pressing and releasing lets the game see the control held; without it both
    // would fall into one frame.
    void Press(std::string_view control) {
        input.Press(control);
        game.RunFrames(1);
        input.Release(control);
        game.RunFrames(1);
    }
    void Type(std::string text) {
        input.Type(std::move(text));
        game.RunFrames(1);
    }
};

}  // namespace

TEST_F(ControlsTest, AreReachedAndUsedWithoutAPointer) {
    auto& newGame = game.Find<Button>("Menu/New");
    int clicks = 0;
    newGame.onClick.Subscribe(&newGame, [&] { ++clicks; });
    newGame.Select();
    Press("Accept");
    EXPECT_EQ(clicks, 1);
    input.Press("Down");
    // Four moves lead back to where they began, and a fifth would come at 0.8 seconds. Up from
    // there then reaches the name field, at the other end of the round.
    game.RunSeconds(0.75);  // moves at 0, 0.5, 0.6 and 0.7 seconds, all around
    input.Release("Down");
    game.RunFrames(1);
    EXPECT_EQ(EventSystem::Current()->Selected(), newGame.Owner());
    Press("Up");
    EXPECT_TRUE(game.Find<TextField>("Menu/Name").IsSelected());
}

TEST_F(ControlsTest, ASliderFollowsTheFingerAndTheKeys) {
    auto& slider = game.Find<Slider>("Menu/Volume");
    std::vector<float> told;
    slider.onValueChanged.Subscribe(&slider, [&](float value) { told.push_back(value); });
    const SceneObject& track = *slider.Owner()->Find("Track");
    const Vector2 middle(track.Position());
    input.Touch(0, middle);
    game.RunFrames(1);
    // Far beyond the track's end and 50 beside it: the value stops at 1, and the finger keeps its
    // hold on the slider.
    input.Touch(0, middle + Vector2{1000, 50});
    game.RunFrames(1);
    input.Lift(0);
    // Works without a call to Select, as the touch has selected the slider. One key press takes
    // off a tenth.
    Press("Left");
    ASSERT_EQ(told.size(), 3u);
    EXPECT_NEAR(told[0], 0.5f, 0.001f);
    EXPECT_EQ(told[1], 1);
    EXPECT_NEAR(told[2], 0.9f, 0.001f);
}

TEST_F(ControlsTest, AListScrollsByTheFingerToItsEndAndNoFurther) {
    auto& list = game.Find<ScrollView>("List");
    EXPECT_EQ(list.NormalizedPosition(), (Vector2{0, 1}));
    const Vector2 start(list.Owner()->Position());
    const float hidden = list.content->Size().y - list.viewport->Size().y;
    // The drag below covers 20 and must not reach the end; this also keeps the division from
    // meeting zero.
    ASSERT_GT(hidden, 20);
    for (float way : {0.0f, 5.0f, 15.0f, 25.0f}) {  // the first steps may still be a tap
        input.Touch(0, start + Vector2{0, way});
        game.RunFrames(1);
    }
    // The way counts from 5, the last place that could still be a tap: 25 - 5 = 20. The top is 1
    // and the end 0, so scrolling down lowers the number.
    EXPECT_NEAR(list.NormalizedPosition().y, 1 - 20 / hidden, 0.001f);
    input.Touch(0, start + Vector2{0, 1000});
    game.RunFrames(1);
    EXPECT_NEAR(list.NormalizedPosition().y, 0, 0.001f);
    // With an entry gone the content is shorter, and the list must move along to stay at its new
    // end.
    list.content->Owner()->Children()[3]->SetActive(false);
    game.RunFrames(2);  // the layout is done after the list has looked at it
    EXPECT_NEAR(list.NormalizedPosition().y, 0, 0.001f);
}

TEST_F(ControlsTest, AFieldTakesWhatIsTyped) {
    auto& field = game.Find<TextField>("Menu/Name");
    field.SetText("");
    field.Select();
    // The field is selected but not yet edited, so this leaves no trace in the text checked below.
    Type("ignored");
    Press("Accept");
    ASSERT_TRUE(field.IsEditing());
    Type("<b>蝋é");
    EXPECT_EQ(field.Text(), "<b>蝋é");
    Press("<Keyboard>/leftArrow");
    // The caret stands before é, so the backspace takes 蝋, a single character of three bytes, and
    // x takes its place.
    Type("\bx");
    EXPECT_EQ(field.Text(), "<b>xé");
    // Keys that are also bound to moves, submit and cancel write all the same.
    input.Press("<Keyboard>/space");
    Type(" and more than fits");
    // Seven more characters go in before é, which makes twelve in all; the rest is dropped.
    EXPECT_EQ(field.Text(), "<b>x and moé");
    EXPECT_TRUE(field.IsEditing());
    Press("<Keyboard>/escape");
    EXPECT_FALSE(field.IsEditing());
    // Escape brings back the text from before the editing, which was empty.
    EXPECT_EQ(field.Text(), "");
    EXPECT_TRUE(field.IsSelected());
}

TEST_F(ControlsTest, PointersPassWhereASpriteIsTransparent) {
    UserInterface& ui = *game.game.ui;
    auto& gem = game.Find<Image>("Pictures/Native/Object");
    const Vector2 middle(gem.Owner()->Position()), corner = middle + Vector2{14, 14};
    EXPECT_EQ(ui.HitTest(corner), gem.Owner());
    gem.hitAlpha = 0.5f;
    // The sprite's own alpha decides, not the tint: a gem made invisible can still be hit in its
    // middle, while its corner lets the pointer through to what lies behind.
    gem.color = Color::Clear();
    EXPECT_EQ(ui.HitTest(middle), gem.Owner());
    EXPECT_EQ(ui.HitTest(corner)->name, "Pictures");

    const SceneObject* masked = Scenes::FindObject("Canvas/Masks/Window/Object");
    const Vector2 within(masked->Position());
    EXPECT_EQ(ui.HitTest(within), masked);
    // Outside the mask's window the object can't be hit.
    EXPECT_EQ(ui.HitTest(within + Vector2{0, 25})->name, "Masks");
}
