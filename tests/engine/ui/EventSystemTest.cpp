/*
 * Sends touches, mouse input and direct calls through the event system and compares the order in
 * which components are told. Writer's subclasses append each call to one shared diary, and Told
 * takes the entries out, so each check sees what happened since the last one. Touch and Lift set
 * the input, run one frame and return its entries. In the scene, A and B lie side by side in a
 * list that handles drags for both.
 */
#include "engine/ui/EventSystem.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/data/Fields.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputModule.h"

using namespace engine;

namespace {

std::string diary;  // what the components below were told

struct Writer : Component {
    void Note(std::string_view what) { diary += Name() + " " + std::string(what) + ", "; }
};

class Chosen : public Writer, public SelectHandler, public DeselectHandler, public SubmitHandler {
    ENGINE_CLASS(Chosen, Component)

public:
    std::function<void()> onSelect;
    void OnSelect() override {
        // Noted before the callback, so that whatever the callback sets off is written after it.
        Note("selected");
        if (onSelect) onSelect();
    }
    void OnDeselect() override { Note("left"); }
    void OnSubmit() override { Note("submitted"); }
};
ENGINE_FIELDS(Chosen)

class Touched : public Writer,
                public PointerEnterHandler,
                public PointerExitHandler,
                public PointerDownHandler,
                public PointerUpHandler,
                public PointerClickHandler {
    ENGINE_CLASS(Touched, Component)

public:
    bool uses = false;
    void OnPointerEnter(PointerEvent& event) override { Note("enter" + Finger(event)); }
    void OnPointerExit(PointerEvent& event) override { Note("exit" + Finger(event)); }
    void OnPointerDown(PointerEvent& event) override {
        Note((event.used ? "down, used" : "down") + Finger(event));
        // Set after the note, so a handler reports the mark of those told before it and not its
        // own.
        event.used |= uses;
    }
    void OnPointerUp(PointerEvent& event) override { Note("up" + Finger(event)); }
    void OnPointerClick(PointerEvent& event) override { Note("click" + Finger(event)); }
    static std::string Finger(PointerEvent& event) { return std::to_string(event.pointer); }
};
ENGINE_FIELDS(Touched, uses)

class Dragged : public Writer, public DragHandler {
    ENGINE_CLASS(Dragged, Component)

public:
    // The fraction is cut off, so drags should be whole pixels.
    void OnDrag(PointerEvent& event) override { Note("by " + std::to_string(int(event.delta.x))); }
};
ENGINE_FIELDS(Dragged)

constexpr std::string_view scene = R"([
    {"name": "Events", "EventSystem": {}, "InputModule": {}},
    {"name": "Canvas", "RectTransform": {}, "Canvas": {}, "children": [
        {"name": "List", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [0, 0], "pivot": [0, 0], "sizeDelta": [400, 100]},
         "Dragged": {}, "Image": {}, "children": [
            {"name": "A", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [0, 0], "pivot": [0, 0], "sizeDelta": [100, 100]},
             "Touched": {}, "Chosen": {}, "Button": {"navigation": {"right": "Canvas/List/B"}}, "children": [
                 {"name": "Face", "RectTransform": {"sizeDelta": [100, 100]}, "Image": {}}]},
            {"name": "B", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [0, 0], "pivot": [0, 0], "anchoredPosition": [100, 0], "sizeDelta": [100, 100]},
             "Touched": {}, "Chosen": {}, "Button": {}, "Image": {}}
        ]}
    ]}
])";

struct EventSystemTest : testing::Test {
    TestGame game;
    // The members depend on this order: the event system comes with the scene, and the module is
    // found through its owner.
    Scene& loaded = game.Load("Events", scene);
    EventSystem& events = *EventSystem::Current();
    InputModule& module = *events.Owner()->GetComponent<InputModule>();
    SceneObject& list = *loaded.Find("Canvas/List");
    SceneObject& a = *list.Find("A");
    SceneObject& b = *list.Find("B");

    // The diary outlives a test. This body runs after the scene is loaded, so entries from loading
    // go too.
    EventSystemTest() { diary.clear(); }
    std::string Told() { return std::exchange(diary, ""); }
    // A height of 50 is the middle of the list. Up to 100 across lies A, up to 200 B, and up to
    // 400 the list alone.
    std::string Touch(int finger, float x) {
        Input::Current().Touch(finger, {x, 50});
        game.RunFrames(1);
        return Told();
    }
    std::string Lift(int finger) {
        Input::Current().Lift(finger);
        game.RunFrames(1);
        return Told();
    }
};

}  // namespace

TEST_F(EventSystemTest, TellsWhatIsLeftAndWhatIsSelected) {
    events.Select(&a);
    EXPECT_EQ(Told(), "A selected, ");
    events.Select(&a);
    // Selecting what is already selected tells nobody.
    EXPECT_EQ(Told(), "");
    events.Select(nullptr);
    events.Select(&a);
    EXPECT_EQ(Told(), "A left, A selected, ");
    // Follows the navigation that A's button names in the scene.
    events.Move(MoveDirection::Right);
    events.Submit();
    EXPECT_EQ(Told(), "A left, B selected, B submitted, ");
    events.sendsNavigation = false;
    events.Submit();
    EXPECT_EQ(Told(), "");
    b.GetComponent<Button>()->SetInteractable(false);
    // Checked without a frame in between: the selection is dropped at once.
    EXPECT_EQ(events.Selected(), nullptr);
}

TEST_F(EventSystemTest, ASelectionFromInsideOneWaitsItsTurn) {
    // A second Chosen on the same object shows whether both are told before the next selection
    // begins.
    b.AddComponent<Chosen>();
    b.GetComponent<Chosen>()->onSelect = [&] {
        EXPECT_TRUE(events.IsSelecting());
        events.Select(nullptr);
        events.Select(&a);
    };
    events.Select(&b);
    // Had the calls acted at once, "B left" would stand before the second "B selected". Both wait,
    // in the order they were made.
    EXPECT_EQ(Told(), "B selected, B selected, B left, B left, A selected, ");
    EXPECT_FALSE(events.IsSelecting());
}

TEST_F(EventSystemTest, PointersReachWhoHandlesThemAboveWhatTheyHit) {
    int clicks = 0;
    a.GetComponent<Button>()->onClick.Subscribe(&events, [&] { ++clicks; });
    a.GetComponent<Touched>()->uses = true;
    a.AddComponent<Touched>();
    // Two fingers, one on each; the second leaves B before it is lifted.
    EXPECT_EQ(Touch(1, 50), "A enter1, A enter1, A down1, A selected, A down, used1, ");
    EXPECT_EQ(Touch(2, 150), "B enter2, B down2, A left, B selected, ");
    // B doesn't handle drags, so they go to the list above it.
    EXPECT_EQ(Touch(2, 155), "List by 5, ");
    // The button's click also tells the submit handler, between the two clicks.
    EXPECT_EQ(Lift(1), "A up1, A up1, A click1, A submitted, A click1, A exit1, A exit1, ");
    EXPECT_EQ(Touch(2, 250), "B exit2, List by 95, ");
    // Lifted away from B, so there is no click.
    EXPECT_EQ(Lift(2), "B up2, ");
    EXPECT_EQ(clicks, 1);
    // A press on nothing that can be selected leaves the selection alone.
    Touch(1, 300);
    EXPECT_EQ(events.Selected(), &b);
}

TEST_F(EventSystemTest, LetsGoOfEverythingWhenTheModuleIsDisabled) {
    Touch(0, 50);
    module.SetEnabled(false);
    // The notes come at once, without a frame: up and exit, but no click.
    EXPECT_EQ(Told(), "A up0, A exit0, ");
    EXPECT_EQ(Touch(0, 150), "");
}

TEST_F(EventSystemTest, LeavingTheWindowIsNoClick) {
    InputDevice& mouse = Input::Current().Reach(DeviceKind::Mouse);
    Input::Current().Report(mouse, "position", {50, 50});
    Input::Current().Press("<Mouse>/leftButton");
    game.RunFrames(1);
    // Throws away the entries of the press.
    Told();
    Input::Current().LetGo(mouse);
    game.RunFrames(1);
    // The mouse reports as pointer -1.
    EXPECT_EQ(Told(), "A up-1, ");
}

TEST_F(EventSystemTest, GroupsDecideWhatCanBeTouched) {
    auto& group = *list.AddComponent<CanvasGroup>();
    group.interactable = false;
    // A group that isn't interactable is still touched, but its button selects nothing.
    EXPECT_EQ(Touch(0, 50), "A enter0, A down0, ");
    EXPECT_EQ(events.Selected(), nullptr);
    group.blocksTouches = false;  // and a finger that rests is over nothing now
    EXPECT_EQ(Touch(0, 50), "A exit0, ");
    auto& own = *b.AddComponent<CanvasGroup>();
    own.ignoresParentGroups = true;
    // B takes part again in spite of the list's group, since its own group doesn't heed it.
    EXPECT_EQ(Touch(1, 150), "B enter1, B down1, B selected, ");
}

TEST_F(EventSystemTest, TakesADoubleClickForTheFirstOnesControlAlone) {
    auto tap = [&](float x) {
        // Kept in a variable first, since the operands of + may be evaluated in either order.
        const std::string told = Touch(0, x);
        return told + Lift(0);
    };
    int clicks = 0;
    // Puts B under the finger that has just clicked A, where the second tap of a double click
    // would hit it.
    a.GetComponent<Button>()->onClick.Subscribe(&events, [&] {
        a.SetActive(false);
        RectTransform::Of(b).SetAnchoredPosition({0, 0});
    });
    b.GetComponent<Button>()->onClick.Subscribe(&events, [&] { ++clicks; });
    tap(105);
    // B was clicked a moment ago, yet A takes this tap at once, as its handler must run for the
    // taps below to find B at 95.
    tap(95);
    EXPECT_EQ(clicks, 1) << "a neighbour that was there before can be meant";
    game.RunSeconds(0.3);
    // Both taps follow A's click too soon, so B is entered and left but never pressed.
    for (float x : {95.f, 90.f}) EXPECT_EQ(tap(x), "B enter0, B exit0, ");
    // More than half a second has now passed since A's click. The ignored taps haven't started the
    // wait anew.
    game.RunSeconds(0.2);
    tap(95);
    // A quick second tap on the same control counts: 1 + 2 = 3.
    tap(95);
    EXPECT_EQ(clicks, 3);
    // What acts when it is pressed is made for quick fingers.
    b.SetActive(false);
    list.AddComponent<Touched>();
    EXPECT_EQ(tap(95), "List enter0, List down0, List up0, List click0, List exit0, ");
}

TEST_F(EventSystemTest, TakesEachOfTwoQuickPushes) {
    Touch(0, 50);
    // Moving makes this a push and not a click.
    Touch(0, 90);
    Lift(0);
    RectTransform::Of(a).SetAnchoredPosition({200, 0});
    RectTransform::Of(b).SetAnchoredPosition({0, 0});
    Touch(0, 50);
    // The push begins on B, which has taken A's place, and still reaches the list: 90 - 50 = 40.
    EXPECT_EQ(Touch(0, 90), "List by 40, ");
}
