/*
 * Drives a UIStateController frame by frame and compares what three recording screens were told.
 * The callbacks of a Screen add lines to one shared diary, and the tests compare the whole text,
 * so both the order and the frame of a call count. BeginInFrame10 has to come before such a
 * comparison, since it makes A the current state, sets the frame that counts as zero and clears
 * the diary.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/managers/GameManager.h"
#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"
#include "engine/ui/EventSystem.h"

using namespace engine;
using namespace Plotwright;

namespace {

// What the screens were told, each line with its frame.
std::string diary;
// Subtracted from the real frame count, so that the expected diaries hold small, fixed numbers.
int64_t frameZero;

class Screen : public Component, public IUserInterfaceState {
    ENGINE_CLASS(Screen, Component)

public:
    Ref<Screen> goesOnTo;  // as soon as it is entered

    void EnterState(Component* previous) override {
        Note("enter", previous);
        if (goesOnTo) UIStateController::Instance()->SetUIState(goesOnTo, false, true);
    }
    void ExitState(Component* next) override { Note("exit", next); }
    void UpdateActiveState() override { Note("update", nullptr); }
    bool CanTransitionToState(Component*) override { return true; }

private:
    void Note(const std::string& what, const Component* other) {
        diary += std::to_string(Time::FrameCount() - frameZero) + " " + what + " " + Name() +
                 (other ? "/" + other->Name() : "") + "\n";
    }
};
ENGINE_FIELDS(Screen)

struct UIState : testing::Test {
    TestGame game;
    Scene& scene = game.Load("Boot", R"([{"GameManagementController": {}, "GameManager": {},
        "RPGSavegameDataManager": {"enabled": false}, "UIStateController": {}}])");
    UIStateController& controller = *UIStateController::Instance();
    Screen& a = game.Make<Screen>("A");
    Screen& b = game.Make<Screen>("B");
    Screen& c = game.Make<Screen>("C");

    // True when the change is accepted.
    bool Ask(Component* state, bool allowSame = false, bool atOnce = false) {
        bool accepted;
        controller.SetUIState(state, accepted, allowSame, atOnce);
        return accepted;
    }
    // A has been current for a while, and frame 10 is nearly over.
    void BeginInFrame10() {
        // With atOnce the change is accepted even soon after an earlier one. The half second then
        // lets the wait that follows a change run out, so that a plain Ask succeeds afterwards.
        Ask(&a, false, true);
        game.RunSeconds(0.5);
        // If the count is 45 now, this is 35, and the diary calls the current frame 10.
        frameZero = Time::FrameCount() - 10;
        diary.clear();
    }
};

}  // namespace

TEST_F(UIState, EntersLateInTheNextFrameAndUpdatesFromTheOneAfter) {
    // The same frames and the same wait are expected while game time stands still, so neither may
    // depend on scaled time.
    for (float timeScale : {1.0f, 0.0f}) {
        Time::SetScale(timeScale);
        BeginInFrame10();
        EXPECT_TRUE(Ask(&b));
        game.RunFrames(2);
        // The exit is told within the request itself. A still gets its update in the next frame,
        // and B is entered after it, so B has its first update in frame 12.
        EXPECT_EQ(diary, "10 exit A/B\n11 update A\n11 enter B/A\n12 update B\n");
        // Two frames of a sixtieth of a second have passed since the request, so this makes it 0.1
        // seconds in all, when a change is still refused. The next 0.2 make it 0.3, when one is
        // accepted.
        game.RunSeconds(0.1 - 2 / 60.0);
        EXPECT_FALSE(Ask(&c));
        game.RunSeconds(0.2);
        EXPECT_TRUE(Ask(&c));
    }
}

TEST_F(UIState, TheLastOfTwoChangesInAFrameCounts) {
    BeginInFrame10();
    EXPECT_TRUE(Ask(&b));
    EXPECT_TRUE(Ask(&c, false, true));
    game.RunFrames(1);
    // A is told of both exits, but B is never entered: the later request takes the place of the
    // one that was waiting.
    EXPECT_EQ(diary, "10 exit A/B\n10 exit A/C\n11 update A\n11 enter C/A\n");
}

TEST_F(UIState, MayGoOnToAnotherWhenItIsEntered) {
    BeginInFrame10();
    b.goesOnTo = &c;
    Ask(&b);
    game.RunFrames(2);
    // B asks for C while it is being entered, and is told of its exit in that same frame. It still
    // gets one update before C is entered, just as A did.
    EXPECT_EQ(diary,
              "10 exit A/B\n11 update A\n11 enter B/A\n11 exit B/C\n12 update B\n12 enter C/B\n");
}

TEST_F(UIState, ChangesToNoneAndToItselfOnlyWhenAsked) {
    EXPECT_FALSE(Ask(nullptr));
    BeginInFrame10();
    EXPECT_FALSE(Ask(&a));
    EXPECT_TRUE(Ask(&a, true));
    game.RunFrames(1);
    EXPECT_EQ(diary, "10 exit A/A\n11 update A\n11 enter A/A\n");
    auto& events = game.Make<EventSystem>();
    events.Select(a.Owner());
    // The selection has to be gone as soon as the call returns, while the state is looked at a
    // frame later.
    EXPECT_EQ(controller.SetUIState(nullptr, false, true), nullptr);
    EXPECT_EQ(events.Selected(), nullptr);
    game.RunFrames(1);
    EXPECT_TRUE(controller.IsState(nullptr));
}

TEST_F(UIState, RefusesWhatIsNoState) {
    BeginInFrame10();
    // The controller is a Component, but no state. Such a refusal must not start the wait between
    // changes, as B is accepted right after it without atOnce.
    EXPECT_FALSE(Ask(&controller));
    game.ExpectError(
        "Tried to set an invalid UIState. The Component must implement the IUserInterfaceState "
        "interface. Component parameter: ");
    EXPECT_TRUE(Ask(&b));
}

TEST_F(UIState, IsNamedByTheScene) {
    // The first setter names a class that stands in the same scene, and the second one that
    // doesn't exist. The third names a real class that is no state, but its object is inactive.
    game.Load("Title", R"([{"Screen": {}, "UIStateSetter": {"uiStateClassName": "Screen"}},
        {"UIStateSetter": {"uiStateClassName": "Nothing"}},
        {"UIStateSetter": {"uiStateClassName": "UIStateSetter"}, "active": false}])");
    game.RunFrames(2);
    // The controller was taken from the Boot scene, so it has to outlive the loading of Title.
    EXPECT_TRUE(controller.IsState(Screen::ClassInfo()));
    game.ExpectError(
        "UIStateSetter.SetUIState failed. uiStateClassName is not a recognized Class. "
        "uiStateClassName: Nothing");
}
