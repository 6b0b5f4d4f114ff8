/*
 * Sets up a game on a chosen platform, connects a gamepad to it and makes that the device in use,
 * ready for tests to read its feedback.
 */
#pragma once

#include <algorithm>

#include "GameWithManagers.h"
#include "engine/input/Input.h"

// The real game with a gamepad in the player's hands.
class FeedbackGame : public GameWithManagers {
public:
    explicit FeedbackGame(engine::RuntimePlatform platform = engine::RuntimePlatform::LinuxPlayer)
        : GameWithManagers(On(platform)),
          pad(game.input->Connect(engine::DeviceKind::Gamepad, "DualSenseGamepad")) {
        // Feedback goes to the device used last, so without this press the pad could stay silent.
        Use("<Gamepad>/buttonNorth");
    }
    void Use(const char* control) {
        game.input->Press(control);
        RunFrames(1);
        game.input->Release(control);
        RunFrames(2);
    }

    engine::InputDevice& pad;

private:
    static engine::Options On(engine::RuntimePlatform platform) {
        engine::Options options;
        options.platform = platform;
        return options;
    }
};
