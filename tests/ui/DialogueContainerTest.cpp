/*
 * Checks how a dialogue box appears and disappears: its state, its opacity and its stretched
 * height. Each test starts the box's routines itself and then runs frames, because a routine does
 * its first step at once and the rest as frames pass. The same settings serve both directions, so
 * a test picks one kind of transition and one length.
 */
#include "ui/text/DialogueContainer.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/kernel/Time.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "ui/text/TextTyper.h"

using namespace engine;
using namespace Plotwright;
using State = DialogueContainer::State;
using Transition = DialogueContainer::TransitionType;

namespace {

// A box that is 40 high because of its text.
struct DialogueBox : testing::Test {
    TestGame game;
    Scene& scene = game.Load("Boot", R"([{"Canvas": {}, "children": [{"name": "Box",
        "SizeFitter": {"height": "Preferred"}, "LayoutElement": {"preferredHeight": 40},
        "DialogueContainer": {"typer": "./Text"},
        "children": [{"name": "Text", "Label": {}, "TextTyper": {"targetText": "."}}]}]}])");
    DialogueContainer& box = *Scenes::FindComponent<DialogueContainer>();

    float Height() const { return box.containerRectTransform->Size().y; }
    void SetTransition(Transition type, float seconds) {
        box.transitionSettings = {type, seconds, type, seconds};
    }
};

}  // namespace

TEST_F(DialogueBox, GrowsAndShrinksInRealTime) {
    SetTransition(Transition::VerticalStretchAndFade, 0.5f);
    box.SetInitialContents("Hello!", true);
    // With the time scale at 0, the transitions below can move on only in real time.
    Time::SetScale(0);
    game.RunFrames(1);
    box.StartRoutine(box.AppearIfHidden(true, true));
    EXPECT_EQ(box.state, State::Appearing);
    // About 15 of the 30 frames that 0.5 seconds take have passed, so the height is 20 of 40 and
    // the opacity 0.5.
    game.RunFrames(14);
    EXPECT_NEAR(Height(), 20, 0.1f);
    EXPECT_NEAR(box.canvasGroup->alpha, 0.5f, 0.01f);
    game.RunFrames(20);
    EXPECT_EQ(box.state, State::Visible);
    EXPECT_EQ(Height(), 40);

    box.StartRoutine(box.DisappearIfVisible(true, true));
    game.RunFrames(1);
    EXPECT_EQ(box.typer->targetText->text, "");
    game.RunFrames(40);
    EXPECT_EQ(box.state, State::Hidden);
    EXPECT_EQ(box.canvasGroup->alpha, 0);
    // The full height is back once the box is hidden, so the stretching leaves no flattened box
    // behind.
    EXPECT_EQ(Height(), 40);
}

TEST_F(DialogueBox, LeavesOnlyOnTheNextFrame) {
    box.StartRoutine(box.Appear(false, false));
    EXPECT_EQ(box.canvasGroup->alpha, 1);
    box.StartRoutine(box.Disappear(false, false, true));
    // Starting the routine must not hide the box yet. A message that follows in the same frame can
    // then stop the routine and keep the box on the screen without a flicker.
    EXPECT_EQ(box.state, State::Visible);
    box.StopAllRoutines();  // as the next message does
    game.RunFrames(2);
    EXPECT_EQ(box.state, State::Visible);
}

TEST_F(DialogueBox, IsNeverLeftEmptyOnTheScreen) {
    box.StartRoutine(box.Appear(false, false));
    // A length of 0 is reported as an error, yet the box must still end up hidden, with its text
    // gone and its opacity at 0.
    SetTransition(Transition::Fade, 0);
    box.StartRoutine(box.Disappear(true, true, true));
    game.RunFrames(1);
    EXPECT_EQ(box.state, State::Hidden);
    EXPECT_EQ(box.canvasGroup->alpha, 0);
    game.ExpectError("transition length of 0 or less [0]");
}
