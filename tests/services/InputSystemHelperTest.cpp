/*
 * Checks which input type and icon set the helper derives from the device used last, and how a
 * held direction moves the UI selection. The fixture boots the managers with selectables linked
 * downwards from A to D and counts the helper's change events. A test reports control values, runs
 * frames so that they take effect, and then reads the singletons.
 */
#include "services/input/InputSystemHelper.h"

#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "core/saving/UserSettingsDataManager.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Selectable.h"

using namespace engine;
using namespace Plotwright;
using Helper = InputSystemHelper;

namespace {

struct InputKinds : testing::Test {
    GameWithManagers game;
    int changes = 0;
    InputKinds() {
        game.Load("Boot", R"([{"template": "templates/GameManagement.json"},
            {"name": "A", "Selectable": {"navigation": {"down": "B"}}},
            {"name": "B", "Selectable": {"navigation": {"down": "C"}}},
            {"name": "C", "Selectable": {"navigation": {"down": "D"}}},
            {"name": "D", "Selectable": {}}])");
        game.RunFrames(1);
        Helper::Instance()->inputTypeChanged.Subscribe(Helper::Instance(), [this] { ++changes; });
    }
    // The push and the return to zero get a frame each, so that they aren't merged into one
    // update.
    void Press(InputDevice& device, const char* control) {
        Input::Current().Report(device, control, Vector2(1, 0));
        game.RunFrames(1);
        Input::Current().Report(device, control, Vector2());
        game.RunFrames(1);
    }
};

}  // namespace

TEST_F(InputKinds, FollowTheDeviceThatIsUsed) {
    Input& input = Input::Current();
    const std::pair<const char*, Helper::InputType> gamepads[] = {
        {"SwitchProControllerHID", Helper::InputType::Switch},
        {"DualShock4GamepadHID", Helper::InputType::DualShock},
        {"DualSenseGamepad", Helper::InputType::DualSense},
        {"XInputController", Helper::InputType::Xbox},
        {"Old stick", Helper::InputType::GenericGamepad}};
    for (const auto& [model, type] : gamepads) {
        Press(input.Connect(DeviceKind::Gamepad, model), "buttonSouth");
        EXPECT_EQ(Helper::Instance()->inputType, type) << model;
    }
    // The gamepads have raised the counter already. Two keyboard keys in a row add 1, not 2,
    // because the second one leaves the input type as it is.
    changes = 0;
    Press(*input.Find(DeviceKind::Keyboard), "space");
    Press(*input.Find(DeviceKind::Keyboard), "enter");
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(Helper::Instance()->controlIconsType(), Helper::ControlIconsType::KeyboardWASD);
    input.keyboardLayout["a"] = "q";  // as in France
    EXPECT_EQ(Helper::Instance()->controlIconsType(), Helper::ControlIconsType::KeyboardArrowKeys);
    // The player's setting wins over the keyboard that was used last, and the input type for the
    // icons follows the chosen set.
    UserSettingsDataManager::Instance()->userSettingsData().controlIconsOverrideTypeIndex = 3;
    EXPECT_EQ(Helper::Instance()->controlIconsType(), Helper::ControlIconsType::Playstation);
    EXPECT_EQ(Helper::Instance()->inputTypeForControlIcons(), Helper::InputType::DualSense);
}

TEST_F(InputKinds, HeldDirectionsMoveTheSelectionAgainAndAgain) {
    EventSystem::Current()->Select(Scenes::FindObject("A"));
    // The waits add up: the checks come 0.05, 0.45, 0.55 and 0.65 seconds after the press. So the
    // first step is immediate, the second comes after about half a second, and the third within
    // another 0.1.
    auto selected = [&](double seconds) {
        game.RunSeconds(seconds);
        return EventSystem::Current()->Selected()->Name();
    };
    Input::Current().Press("Down");
    EXPECT_EQ(selected(0.05), "B");
    EXPECT_EQ(selected(0.4), "B");
    EXPECT_EQ(selected(0.1), "C");
    EXPECT_EQ(selected(0.1), "D");

    Input::Current().Release("Down");
    game.RunFrames(1);
    EventSystem::Current()->Select(Scenes::FindObject("A"));
    Input::Current().Press("Down");
    // No frame sees the key down, so the step to B has to come from the recorded press and not
    // from the key's state.
    Input::Current().Release("Down");  // within a frame
    EXPECT_EQ(selected(0.05), "B");
}
