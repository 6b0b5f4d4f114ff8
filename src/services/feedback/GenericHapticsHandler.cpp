/*
 * Mixes the rumble clips that are playing into two motor values and writes them to the player's
 * gamepad. Starting a clip adds an entry with its own progress and modifiers; each fixed step
 * moves the entries on, then the output asks for the mix of each motor. The gamepad is looked up
 * anew at each output, and a change clears the old one.
 */
#include "services/feedback/GenericHapticsHandler.h"

#include <algorithm>
#include <cmath>

#include "engine/kernel/Time.h"
#include "services/feedback/HapticsWrapper.h"
#include "services/feedback/SpectrumHapticsController.h"
#include "services/input/InputSystemHelper.h"

namespace Plotwright {

using BlendMode = HapticClip::BlendMode;

void GenericHapticsHandler::StartHapticClip(HapticClip& hapticClip, bool loop,
                                            const HapticClip::SharedModifiers& sharedModifiers) {
    // The step divides by the duration, so a clip without one must never get in. The same clip may
    // be added again and then plays twice at once.
    if (hapticClip.genericRumbleData.duration > 0)
        activeClips.push_back({&hapticClip, sharedModifiers, loop});
}

void GenericHapticsHandler::StopHapticClip(HapticClip& hapticClip) {
    // Ends each play of this clip, not just the latest.
    std::erase_if(activeClips,
                  [&](const auto& active) { return active.hapticClip == &hapticClip; });
}
void GenericHapticsHandler::StopAllLoops() {
    std::erase_if(activeClips, [](const auto& active) { return active.loop; });
}
void GenericHapticsHandler::StopAll() { activeClips.clear(); }

void GenericHapticsHandler::FixedUpdate_PlaybackPosition() {
    std::erase_if(activeClips, [](ActiveClipData& active) {
        if (!active.hapticClip) return true;  // it was destroyed
        const auto& data = active.hapticClip->genericRumbleData;
        // Progress is a share of the clip: a step of 0.02 seconds in a clip of 2 seconds adds 0.01
        // at normal speed and pitch.
        active.progress += engine::Time::fixedDelta / data.duration * data.speedMultiplier *
                           active.sharedModifiers.pitch;
        if (active.progress < 1) return false;
        // A loop keeps its overshoot, so 1.03 goes on at 0.03 and the rhythm doesn't drift.
        active.progress = std::fmod(active.progress, 1.0f);
        return !active.loop;
    });
}

void GenericHapticsHandler::FixedUpdate_Output(bool playHaptics) {
    engine::InputDevice* gamepad = FindActiveGamepad();
    if (!gamepad) return;
    // With haptics off the motors are still written, as zero, or they would keep their last value.
    const float intensity = playHaptics ? HapticsWrapper::Instance()->rumbleIntensity() : 0;
    gamepad->feedback.lowMotor = intensity > 0 ? intensity * GetFrequency(true) : 0;
    gamepad->feedback.highMotor = intensity > 0 ? intensity * GetFrequency(false) : 0;
}

void GenericHapticsHandler::SetLightBarColor(engine::Color color) {
    if (engine::InputDevice* gamepad = FindActiveGamepad()) gamepad->feedback.lightBar = color;
}

void GenericHapticsHandler::ResetControllerFeatures() {
    if (activeGamepad) activeGamepad->feedback = {};
    activeGamepad = nullptr;
}

// When the player turns to another device, the one before falls silent.
engine::InputDevice* GenericHapticsHandler::FindActiveGamepad() {
    engine::InputDevice* found = nullptr;
    if (InputSystemHelper::HasInstance()) {
        const InputSystemHelper& input = *InputSystemHelper::Instance();
        // For any other kind of input found stays null, which silences the last gamepad below.
        if (InputSystemHelper::IsPhysicalGamepad(input.inputType)) found = input.lastDevice;
    }
    if (found != activeGamepad) ResetControllerFeatures();
    return activeGamepad = found;
}

BlendMode GenericHapticsHandler::ActiveClipData::GetCombinationMethod(bool isLow) const {
    // Each motor has its own mode, so a clip can be exclusive on one and blend in on the other.
    const auto& data = hapticClip->genericRumbleData;
    return isLow ? data.lowFrequencyBlendMode : data.highFrequencyBlendMode;
}

float GenericHapticsHandler::ActiveClipData::GetFrequency(bool isLow) const {
    const auto& data = hapticClip->genericRumbleData;
    const float motor = isLow ? data.lowFrequencyMotor.At(progress) * data.lowFrequencyIntensity
                              : data.highFrequencyMotor.At(progress) * data.highFrequencyIntensity;
    return motor * data.intensity * sharedModifiers.intensity;
}

float GenericHapticsHandler::GetFrequency(bool isLow) const {
    const ActiveClipData* exclusive = nullptr;
    // The lowest priority wins, and the earlier start among equals. An exclusive clip shuts out
    // all others and the spectrum too.
    for (const ActiveClipData& active : activeClips)
        if (active.GetCombinationMethod(isLow) == BlendMode::Exclusive &&
            (!exclusive || active.hapticClip->genericRumbleData.priority <
                               exclusive->hapticClip->genericRumbleData.priority))
            exclusive = &active;
    if (exclusive) return exclusive->GetFrequency(isLow);

    float sum = SpectrumHapticsController::MotorOutput(isLow), most = 0;
    for (const ActiveClipData& active : activeClips) {
        const float value = active.GetFrequency(isLow);
        if (active.GetCombinationMethod(isLow) == BlendMode::Additive)
            sum = std::min(sum + value, 1.0f);
        else
            most = std::max(most, value);
    }
    // Additive values 0.3 and 0.4 with a silent spectrum make 0.7; a Max clip at 0.9 then lifts
    // the motor to 0.9, not to 1.6.
    return std::max(sum, most);
}

}  // namespace Plotwright
