#pragma once

#include <vector>

#include "engine/input/InputDevice.h"
#include "services/feedback/HapticClip.h"

namespace Plotwright {

// Plays rumble clips on the gamepad that the player used last, and lights its light bar.
class GenericHapticsHandler {
public:
    virtual ~GenericHapticsHandler() = default;

    void StartHapticClip(HapticClip& hapticClip, bool loop,
                         const HapticClip::SharedModifiers& sharedModifiers);
    virtual void StopHapticClip(HapticClip& hapticClip);
    virtual void StopAllLoops();
    virtual void StopAll();
    virtual void SetPaused(bool) {}
    virtual void SetLightBarColor(engine::Color color);
    virtual void ButtonPressFeedback(bool /*pressed*/) {}  // a button on the screen
    void ResetControllerFeatures();                        // the gamepad as it was

    // --- Each fixed step: the clips go on, then the motors follow them.
    void FixedUpdate_PlaybackPosition();
    virtual void FixedUpdate_Output(bool playHaptics);

    struct ActiveClipData {
        engine::Ref<HapticClip> hapticClip;
        HapticClip::SharedModifiers sharedModifiers;
        bool loop = false;
        float progress = 0;  // 1 is its end

        HapticClip::BlendMode GetCombinationMethod(bool isLow) const;
        float GetFrequency(bool isLow) const;
    };
    std::vector<ActiveClipData> activeClips;  // as they were started
    // What all clips together, and the spectrum, make of a motor: the slow one when isLow.
    float GetFrequency(bool isLow) const;

private:
    engine::InputDevice* FindActiveGamepad();

    engine::InputDevice* activeGamepad = nullptr;
};

}  // namespace Plotwright
