// What the system's own devices do, through SDL: a gamepad that exists in its memory only, and the
// window's events.

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "TestGame.h"
#include "engine/input/Input.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

// Stands in for a plugged-in gamepad. SDL sees it as a real joystick, the test moves its controls,
// and what the game sends back through SDL ends up in `rumble` and `light`.
class VirtualGamepad {
public:
    VirtualGamepad() {
        SDL_VirtualJoystickDesc description = {};
        description.version = SDL_VIRTUAL_JOYSTICK_DESC_VERSION;
        description.type = SDL_JOYSTICK_TYPE_GAMECONTROLLER;
        description.naxes = SDL_CONTROLLER_AXIS_MAX;
        description.nbuttons = SDL_CONTROLLER_BUTTON_MAX;
        description.vendor_id = 0x054c;  // tells the model
        description.product_id = 0x0ce6;
        // SDL hands this pointer back to the two callbacks, which are plain functions and can't
        // capture anything. The object must therefore stay where it is while attached.
        description.userdata = this;
        description.Rumble = [](void* self, Uint16 low, Uint16 high) {
            static_cast<VirtualGamepad*>(self)->rumble = {low, high};
            return 0;
        };
        description.SetLED = [](void* self, Uint8 red, Uint8 green, Uint8 blue) {
            static_cast<VirtualGamepad*>(self)->light = {red, green, blue};
            return 0;
        };
        m_index = SDL_JoystickAttachVirtualEx(&description);
        m_joystick = SDL_JoystickOpen(m_index);
    }
    ~VirtualGamepad() { PullOut(); }
    void PullOut() {
        // The test may pull the gamepad out itself before the destructor does it again; the
        // emptied pointer makes the second call do nothing.
        if (!m_joystick) return;
        SDL_JoystickDetachVirtual(m_index);
        SDL_JoystickClose(std::exchange(m_joystick, nullptr));
    }
    void Press(SDL_GameControllerButton button, bool down = true) {
        SDL_JoystickSetVirtualButton(m_joystick, button, down);
    }
    void Lean(SDL_GameControllerAxis axis, double to) {
        // SDL counts axes in 16 bits, so a lean from -1 to 1 is stretched: 1 becomes 32767 and
        // -0.3 becomes -9830.
        SDL_JoystickSetVirtualAxis(m_joystick, axis, static_cast<Sint16>(to * 32767));
    }

    std::vector<int> rumble, light;

private:
    int m_index;
    SDL_Joystick* m_joystick;
};

}  // namespace

TEST(RealDevices, AGamepadReportsAndFeels) {
    TestGame game;
    Input& input = Input::Current();
    input.ListenTo(*game.game.window);
    VirtualGamepad pad;
    game.RunFrames(2);
    // The gamepad was attached after the game began, so it is the last in the list.
    InputDevice* device = input.Connected().back();
    ASSERT_EQ(device->name, "DualSenseGamepad");
    pad.Press(SDL_CONTROLLER_BUTTON_A);
    pad.Press(SDL_CONTROLLER_BUTTON_DPAD_LEFT);
    pad.Lean(SDL_CONTROLLER_AXIS_LEFTX, 1);
    pad.Lean(SDL_CONTROLLER_AXIS_LEFTY, -0.3);  // up, but not enough to mean it
    pad.Lean(SDL_CONTROLLER_AXIS_RIGHTX, 0.1);
    game.RunFrames(1);
    EXPECT_EQ(device->Value("buttonSouth"), Vector2(1, 0));
    // The four buttons of the cross are read together as one direction, with left as -1 on x.
    EXPECT_EQ(device->Value("dpad"), Vector2(-1, 0));
    // A slight lean is dropped for each axis by itself: the 0.3 upwards becomes 0 even beside a
    // full 1 to the right.
    EXPECT_EQ(device->Value("leftStick"), Vector2(1, 0));
    EXPECT_EQ(device->Value("rightStick"), Vector2());

    device->feedback.lowMotor = 1;
    device->feedback.lightBar = Color{0, 1, 0, 1};
    game.RunFrames(1);
    // The feedback reaches the gamepad when a frame runs, stretched to SDL's ranges: a motor at 1
    // gives 0xFFFF, and a green of 1 gives 255.
    EXPECT_EQ(pad.rumble, (std::vector{0xFFFF, 0}));
    EXPECT_EQ(pad.light, (std::vector{0, 255, 0}));

    pad.PullOut();
    game.RunFrames(1);
    EXPECT_FALSE(device->IsConnected());
    // No button was let go before the gamepad went, so its values have to be cleared by the loss
    // itself.
    EXPECT_EQ(device->Value("buttonSouth"), Vector2());
}

TEST(RealDevices, TheWindowHearsKeysMouseAndFingers) {
    TestGame game;
    Input& input = Input::Current();
    input.ListenTo(*game.game.window);
    // SDL_PushEvent() copies the event into its queue, so a local one will do. It starts out
    // zeroed, and `set` fills in what matters for its type.
    auto send = [](Uint32 type, auto set) {
        SDL_Event event = {};
        event.type = type;
        set(event);
        SDL_PushEvent(&event);
    };
    // SDL gives a finger's place as a part of the window, from 0 to 1 and counted from the top.
    auto finger = [&](Uint32 type, SDL_FingerID id, float x, float y) {
        send(type, [&](SDL_Event& event) {
            event.tfinger.fingerId = id;
            event.tfinger.x = x;
            event.tfinger.y = y;
        });
    };
    send(SDL_KEYDOWN, [](SDL_Event& event) { event.key.keysym.scancode = SDL_SCANCODE_LSHIFT; });
    send(SDL_MOUSEMOTION, [](SDL_Event& event) { event.motion.x = event.motion.y = 10; });
    finger(SDL_FINGERDOWN, 77, 0.5f, 0.25f);
    finger(SDL_FINGERDOWN, 99, 0, 0);
    finger(SDL_FINGERUP, 77, 0.5f, 0.25f);
    finger(SDL_FINGERDOWN, 78, 0, 1);  // takes the place of the one that left
    game.RunFrames(1);
    float width = static_cast<float>(game.game.window->Width());
    float height = static_cast<float>(game.game.window->Height());
    const std::vector<PointerInput>& pointers = input.Pointers();
    // One for the mouse and four for the fingers: 77 down, 99 down, 77 up and 78 down. The key
    // adds none.
    ASSERT_EQ(pointers.size(), 5u);
    // The engine counts y from the bottom: 10 below the top is height - 10, and a quarter of the
    // way down is 0.75 of the height.
    EXPECT_EQ(pointers[0].position, Vector2(10, height - 10));
    EXPECT_EQ(pointers[1].position, Vector2(width / 2, height * 0.75f));
    EXPECT_EQ(pointers[2].pointer, 1);
    EXPECT_FALSE(pointers[3].isThere);
    // SDL's finger ids may be any numbers, while pointers take the lowest free one. 77 had 0 and
    // 99 has 1, so 78 gets the 0 that 77 left.
    EXPECT_EQ(pointers[4].pointer, 0);
    InputDevice& keyboard = *input.Find(DeviceKind::Keyboard);
    EXPECT_EQ(keyboard.Value("leftShift"), Vector2(1, 0));
    EXPECT_EQ(input.KeyThatTypes("w"), "w");

    // No key or finger is let go by an event of its own here. Losing the focus has to release
    // them, or shift would stay down.
    send(SDL_WINDOWEVENT, [](auto& event) { event.window.event = SDL_WINDOWEVENT_FOCUS_LOST; });
    game.RunFrames(1);
    EXPECT_EQ(keyboard.Value("leftShift"), Vector2());
    EXPECT_FALSE(input.Pointers().back().isDown);
}

TEST(RealDevices, WithoutAScreenTheGameEndsAtOnce) {
    // The game's program is looked for in the folder of this test program, whatever folder the
    // test is started from.
    const auto program =
        std::filesystem::read_symlink("/proc/self/exe").replace_filename("tallow-road");
    // SDL finds no video driver by this name, so the window can't open. Errors are sent to the
    // standard output, as popen() reads nothing else.
    const std::string run =
        "SDL_VIDEODRIVER=none SDL_AUDIODRIVER=dummy ASAN_OPTIONS=detect_leaks=0 " +
        program.string() + " --frames 100 --saves " + testing::TempDir() + "/no-screen 2>&1";
    FILE* output = popen(run.c_str(), "r");
    std::string log(1000, '\0');
    log.resize(fread(log.data(), 1, log.size(), output));
    EXPECT_TRUE(log.starts_with("error: Nothing can be drawn here")) << log;
    // pclose() waits for the program to end and gives its wait status, from which the exit code
    // has to be taken.
    EXPECT_EQ(WEXITSTATUS(pclose(output)), 1);
}
