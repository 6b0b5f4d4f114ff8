#pragma once

#include "services/feedback/GenericHapticsHandler.h"

namespace Plotwright {

// On a phone, clips are kept in time but nothing rumbles, neither the phone nor a gamepad. Only the
// buttons on the screen are felt.
class AndroidHapticsHandler : public GenericHapticsHandler {
public:
    void StopHapticClip(HapticClip& hapticClip) override;
    void StopAllLoops() override;
    void StopAll() override;
    void SetPaused(bool paused) override;
    void ButtonPressFeedback(bool pressed) override;
    void SetLightBarColor(engine::Color) override {}
    void FixedUpdate_Output(bool) override {}
};

}  // namespace Plotwright
