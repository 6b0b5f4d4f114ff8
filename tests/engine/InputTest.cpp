/*
 * Feeds made-up device reports to the input system and checks what actions, pointers and the
 * player's control scheme make of them. Most tests build an InputGame, report controls being
 * pressed or let go, run a frame and then read the action or the notices gathered in that frame.
 * The order matters, since a report changes no action until a frame has sampled it. The play
 * script test instead runs a whole game from a script, while a component writes down the input it
 * sees frame by frame.
 */
#include "engine/input/Input.h"

#include <gtest/gtest.h>

#include <fstream>

#include "TestGame.h"
#include "engine/data/Fields.h"
#include "engine/input/InputActions.h"
#include "engine/input/OnScreenControl.h"
#include "engine/input/PlayerInput.h"

using namespace engine;

namespace {

// A game with these actions, and a diary of their notices.
struct InputGame : TestGame {
    // The file has to be written before LoadActions() reads it. The player owns the subscription,
    // which fills `notices` while frames run.
    InputGame(std::string_view actions) {
        WriteContent("input/Actions.json", actions);
        input.LoadActions();
        input.actionTriggered.Subscribe(&player, [this](const ActionNotice& notice) {
            using enum ActionNotice::Phase;
            // A press that starts and performs Accept reads "+Accept(Keyboard) !Accept(Keyboard)
            // ", and letting go adds the "-".
            notices += notice.phase == Started ? "+" : notice.phase == Performed ? "!" : "-";
            notices += notice.action.Name() + "(" + notice.device.name + ") ";
        });
    }
    std::string Notices() {
        // Cleared first, so that the result holds the notices of this one frame and none from
        // earlier ones.
        notices.clear();
        RunFrames(1);
        return notices;
    }
    InputAction& operator[](std::string_view name) { return *input.FindAction(name); }

    // The base class is built before the members, so there is already a game to ask when these
    // initializers run.
    Input& input = Input::Current();
    PlayerInput& player = Make<PlayerInput>();
    std::string notices;
};

// Move takes two of its sides from the actions Up and Right, names a key directly for down and has
// no left side. A change here shifts the expected notices and vectors of many tests below.
constexpr std::string_view someActions = R"({"Player": {
    "Accept": ["<Keyboard>/space", "<Gamepad>/buttonSouth"],
    "Brake": ["<Gamepad>/leftTrigger"],
    "Up": ["<Keyboard>/w", "<Gamepad>/dpad/up"],
    "Right": ["<Keyboard>/d", "<Gamepad>/dpad/right"],
    "Move": {"up": ["Player/Up"], "down": ["<Keyboard>/s"], "right": ["Player/Right"]},
    "Point": ["<Touchscreen>/touch*/press"]
}})";

}  // namespace

TEST(Input, AnActionIsPressedInOneFrameAndHeldInMany) {
    InputGame game(someActions);
    InputAction& accept = game["Accept"];
    game.input.Press("<Keyboard>/space");
    EXPECT_FALSE(accept.IsPressed());  // not before input is sampled
    EXPECT_EQ(game.Notices(), "+Accept(Keyboard) !Accept(Keyboard) ");
    EXPECT_TRUE(accept.IsPressed() && accept.WasPressedThisFrame());
    EXPECT_EQ(game.Notices(), "");
    EXPECT_TRUE(accept.IsPressed() && !accept.WasPressedThisFrame());
    game.input.Press("<Gamepad>/buttonSouth");  // a second control changes nothing
    game.input.Release("<Keyboard>/space");
    EXPECT_EQ(game.Notices(), "");
    game.input.Release("<Gamepad>/buttonSouth");
    // The action ends when the last of its held controls is let go, and the notice names that
    // control's device, not the one that began the press.
    EXPECT_EQ(game.Notices(), "-Accept(Gamepad) ");
    EXPECT_FALSE(accept.IsPressed());
}

TEST(Input, PressedAndReleasedWithinAFrameCounts) {
    InputGame game(someActions);
    // An action's name works in place of a control's path. The notices then name the keyboard, the
    // device of Accept's first binding.
    game.input.Press("Accept");
    game.input.Release("Accept");
    EXPECT_EQ(game.Notices(), "+Accept(Keyboard) !Accept(Keyboard) -Accept(Keyboard) ");
    EXPECT_TRUE(game["Accept"].WasPressedThisFrame() && !game["Accept"].IsPressed());
    game.input.Press("<Keyboard>/s");
    game.input.Release("<Keyboard>/s");
    game.RunFrames(1);
    // The key is already up when the frame samples it, yet the movement lasts for that one frame
    // and is back at zero in the next.
    EXPECT_EQ(game["Move"].Vector(), (Vector2{0, -1}));
    game.RunFrames(1);
    EXPECT_EQ(game["Move"].Vector(), Vector2());
}

TEST(Input, ATriggerIsPressedHalfWayAndLetGoFurtherBack) {
    InputGame game(someActions);
    std::string held;
    // Pressing and letting go have different thresholds, so a trigger held near one of them
    // doesn't flicker. On the way in 0.49 is too little and 0.51 is enough; on the way back 0.4
    // still counts as held and 0.3 doesn't.
    for (float depth : {0.2f, 0.49f, 0.51f, 0.4f, 0.3f, 0.f}) {
        game.input.Press("<Gamepad>/leftTrigger", depth);
        game.RunFrames(1);
        held += game["Brake"].IsPressed() ? "x" : "o";
    }
    EXPECT_EQ(held, "ooxxoo");
}

TEST(Input, MovementIsTheSumOfWhatPushesIt) {
    InputGame game(someActions);
    InputAction& move = game["Move"];
    // Runs a frame after each change, so the vector shows everything held so far. A depth of 0
    // lets the control go.
    auto press = [&](const char* control, float pressed) {
        game.input.Press(control, pressed);
        game.RunFrames(1);
        return move.Vector();
    };
    EXPECT_EQ(press("<Keyboard>/w", 1), Vector2(0, 1));
    // Two controls for the same side count once: up stays 1 and doesn't become 2.
    EXPECT_EQ(press("<Gamepad>/dpad/up", 1), Vector2(0, 1));
    // The sides are added as they are, so a diagonal isn't scaled back to length 1.
    EXPECT_EQ(press("<Keyboard>/d", 1), Vector2(1, 1));
    // Down pulls against up, 1 - 1 = 0, which leaves just the push to the right.
    EXPECT_EQ(press("<Keyboard>/s", 1), Vector2(1, 0));
    EXPECT_EQ(press("<Keyboard>/w", 0), Vector2(1, 0));  // the gamepad still pushes up
    EXPECT_EQ(press("<Gamepad>/dpad/up", 0), Vector2(1, -1));
    // The actions give no type for Move; it follows from the binding having sides.
    EXPECT_EQ(move.type, InputAction::Type::Vector2);
}

TEST(Input, AGamepadPulledOutInMidPressLeavesNothingStuck) {
    InputGame game(someActions);
    InputDevice& pad = game.input.Connect(DeviceKind::Gamepad, "DualSenseGamepad");
    int lost = 0, regained = 0;
    game.player.deviceLost.Subscribe(&game.player, [&](PlayerInput& player) {
        // Adds 1 only if the player still lists the pad while the notice is given, so a listener
        // can tell which device is going.
        lost += std::ranges::count(player.Devices(), &pad);
    });
    game.player.deviceRegained.Subscribe(&game.player, [&](PlayerInput&) { ++regained; });
    game.input.Press("<Gamepad>/buttonSouth");
    game.input.Press("<Gamepad>/dpad/up");
    game.RunFrames(1);
    EXPECT_EQ(game.player.currentControlScheme, "Gamepad");
    EXPECT_EQ(game.input.currentGamepad, &pad);
    // Left running on purpose, to see that pulling the pad out resets its feedback.
    pad.feedback.lowMotor = 1;

    game.input.Disconnect(pad);
    game.RunFrames(1);
    EXPECT_FALSE(game["Accept"].IsPressed());
    EXPECT_EQ(game["Move"].Vector(), Vector2());
    EXPECT_EQ(pad.feedback, Feedback());
    EXPECT_EQ(game.input.currentGamepad, nullptr);
    EXPECT_EQ(lost, 1);

    // A device of the same kind and name gets its old object back, so pointers kept to it work
    // again. The notice comes from inside Connect(), as no frame runs before the next check.
    EXPECT_EQ(&game.input.Connect(DeviceKind::Gamepad, "DualSenseGamepad"), &pad);
    EXPECT_EQ(regained, 1);
    EXPECT_EQ(game.player.Devices(), std::vector{&pad});
}

TEST(Input, TheSchemeFollowsTheDeviceBeforeAnyoneHearsOfIt) {
    InputGame game(someActions);
    std::string schemes;
    game.player.actionTriggered.Subscribe(&game.player, [&](const ActionNotice& notice) {
        if (notice.phase == ActionNotice::Phase::Performed)
            schemes += game.player.currentControlScheme + " ";
    });
    game.input.Press("<Gamepad>/buttonSouth");
    game.input.Touch(0, {1, 2});
    game.input.Press("<Keyboard>/w");
    game.RunFrames(1);
    // All three reports fall into one frame, yet each notice already sees the scheme of its own
    // device. The last scheme appears twice because W performs both Up and Move.
    EXPECT_EQ(schemes, "Gamepad Touch Keyboard&Mouse Keyboard&Mouse ");
}

TEST(Input, FingersAndTheMouseAreTheUisPointers) {
    TestGame game;
    Input& input = Input::Current();
    InputDevice& mouse = *input.Find(DeviceKind::Mouse);
    input.Touch(0, {10, 20});
    input.Touch(2, {30, 40});
    input.Lift(0);
    input.Report(mouse, "position", {5, 6});
    input.Report(mouse, "leftButton", {1, 0});
    input.Scroll({0, -1});
    game.RunFrames(1);
    std::string events;
    for (const PointerInput& pointer : input.Pointers())
        events += std::to_string(pointer.pointer) + (pointer.isDown ? "down" : "up") +
                  (pointer.isThere ? "@" : "gone@") +
                  std::to_string(static_cast<int>(pointer.position.x)) + " ";
    // Each report makes an entry of its own, in the order they came. A lifted finger keeps its
    // last position, here 10. The mouse is pointer -1 and gives three entries: moved, pressed and
    // scrolled.
    EXPECT_EQ(events, "0down@10 2down@30 0upgone@10 -1up@5 -1down@5 -1down@5 ");
    EXPECT_EQ(input.Pointers().back().scroll, Vector2(0, -1));
    game.RunFrames(1);
    // Pointer entries last for one frame, even though finger 2 and the mouse button are still
    // down.
    EXPECT_TRUE(input.Pointers().empty());
}

namespace {

class SouthButton : public OnScreenControl {
    ENGINE_CLASS(SouthButton, OnScreenControl)

public:
    const std::string& controlPathInternal() const override { return path; }
    using OnScreenControl::SendValue;
    std::string path = "<Gamepad>/buttonSouth";
};
ENGINE_FIELDS(SouthButton)

}  // namespace

TEST(Input, AnOnScreenControlActsAsADevice) {
    InputGame game(someActions);
    SouthButton& button = game.Make<SouthButton>();
    button.SendValue(1);
    button.SendValue(0);
    game.RunFrames(1);
    EXPECT_TRUE(game["Accept"].WasPressedThisFrame());
    // The path belongs to a gamepad, but the player is touching the screen, and the scheme follows
    // that.
    EXPECT_EQ(game.player.currentControlScheme, "Touch");
    button.SendValue(1);
    game.RunFrames(1);
    EXPECT_TRUE(game["Accept"].IsPressed());
    // Disabled while held: the control has to let go by itself, since no value of 0 is sent.
    button.SetEnabled(false);
    game.RunFrames(1);
    EXPECT_FALSE(game["Accept"].IsPressed());
}

TEST(Input, MistakesInTheActionsAreReportedWithTheirPlace) {
    InputGame game(R"({"Player": {
        "Accept": ["<Keyboard>/spcae", "<Keybord>/a", "space", "<Keyboard>/enter"],
        "Move": {"upwards": []},
        "Back": "<Keyboard>/escape"
    }})");
    game.ExpectError("Actions.json:2: a <Keyboard> has no control \"spcae\"");
    game.ExpectError("Actions.json:2: there is no kind of device <Keybord>");
    game.ExpectError("Actions.json:2: a control is named like");
    game.ExpectError("Actions.json:3: an action has the sides up, down, left and right");
    game.ExpectError("Actions.json:4: expected a list of controls");
    // The one good entry in a list with three mistakes still has to work.
    game.input.Press("<Keyboard>/enter");
    game.RunFrames(1);
    EXPECT_TRUE(game["Accept"].IsPressed());
}

TEST(Input, BindingsAreAddedAtRunTimeAlsoForADeviceByName) {
    InputGame game(someActions);
    // Names a device and not a kind, and comes before any such device is connected, so the binding
    // has to find its device later.
    game["Accept"].AddBinding("/AndroidJoystick/trigger");
    InputDevice& stick = game.input.Connect(DeviceKind::Gamepad, "AndroidJoystick");
    game.input.Report(stick, "trigger", {1, 0});
    game.RunFrames(1);
    EXPECT_TRUE(game["Accept"].IsPressed());
}

namespace {

// Writes down what input looks like in each frame.
class Witness : public Component {
    ENGINE_CLASS(Witness, Component)

public:
    std::string text;

private:
    void FrameStep() override {
        text += Input::Current().FindAction("Accept")->IsPressed() ? "A" : "";
        for (const PointerInput& pointer : Input::Current().Pointers())
            text += std::to_string(pointer.pointer) + (pointer.isDown ? "@" : "^") +
                    std::to_string(static_cast<int>(pointer.position.x)) + " ";
        text += Input::Current().Typed() + "|";
    }
};
ENGINE_FIELDS(Witness)

std::string Play(std::string_view script) {
    std::string path = testing::TempDir() + "/input" + std::to_string(getpid()) + ".txt";
    // The setup below uses up these two frames before the witness begins to write, so its text
    // starts with the first effect of the script.
    std::ofstream(path) << "wait 2 frames\n" << script;
    Options options;
    options.script = path;
    TestGame game(options);
    game.WriteContent("input/Actions.json", someActions);
    Input::Current().LoadActions();
    game.Load("Menu", R"([{"name": "Menu", "Canvas": {}, "children": [
        {"name": "Start", "RectTransform": {
            "anchorMin": [0, 0], "anchorMax": [0, 0], "sizeDelta": [20, 10], "pivot": [0, 0]}}]}])");
    Witness& witness = game.Make<Witness>();
    game.game.Run();
    return witness.text;
}

}  // namespace

TEST(Input, PlayScriptsPressHoldTouchAndDrag) {
    EXPECT_EQ(Play("press Accept\nwait 1 frame"), "A|||");
    EXPECT_EQ(Play("hold <Gamepad>/buttonSouth for 3 frames\nwait 1 frame"), "A|A|A|||");
    EXPECT_EQ(Play("hold Accept\nwait 1 frame\nrelease Accept"), "A||");
    EXPECT_EQ(Play("touch 5 6 and 7 8\nwait 1 frame"), "0@5 1@7 |0^5 1^7 ||");
    EXPECT_EQ(Play("type \"A b\""), "A b|");
    // Start is 20 wide and begins at x 0, since its anchors and pivot lie in the lower left
    // corner. A touch goes to its middle, x 10.
    EXPECT_EQ(Play("touch Menu/Start\nwait 1 frame"), "0@10 |0^10 ||");
    // In 2 frames the first finger goes 0, 4, 8 and the second 9, 7, 5. Lifting them takes one
    // more frame, at the places they reached.
    EXPECT_EQ(Play("drag 0 0 to 8 0 and 9 0 to 5 0 over 2 frames"),
              "0@0 1@9 |0@4 1@7 |0@8 1@5 |0^8 1^5 |");
    EXPECT_EQ(Play("finger 3 at 1 2\nwait 1 frame\nfinger 3 up"), "3@1 |3^1 |");
}
