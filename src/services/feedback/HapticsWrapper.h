#pragma once

#include <memory>

#include "core/managers/GameManagementBehaviour.h"
#include "services/feedback/GenericHapticsHandler.h"

namespace Plotwright {

// What the player feels: rumble, the light bar, and the tick of a button on the screen. It depends
// on the platform (--platform) which device that reaches. While the game stands still all of it is
// silent, and clips go on later from where they were.
class HapticsWrapper : public GameManagementBehaviour<HapticsWrapper> {
    ENGINE_CLASS(HapticsWrapper, engine::Component)

public:
    void PlayHapticClip(HapticClip* hapticClip, bool loop = false,
                        const HapticClip::SharedModifiers& sharedModifiers = {});
    void StopHapticClip(HapticClip* hapticClip);
    void StopAllLoops() { handler().StopAllLoops(); }
    void StopAllHaptics() { handler().StopAll(); }
    void SetPaused(bool setPaused);

    // The player's light intensity applies to it.
    void SetLightBarColor(engine::Color color);
    void ButtonPressFeedback(bool pressed) { handler().ButtonPressFeedback(pressed); }

    // By the player's settings, 0 or 1.
    float rumbleIntensity() const;
    bool CanUpdateHaptics() const;

protected:
    void DisableStep() override;
    void FixedStep() override;
    void FrameStep() override;

private:
    GenericHapticsHandler& handler();  // also for who asks before this one has woken

    std::unique_ptr<GenericHapticsHandler> m_handler;
    bool isPaused = false;
};

}  // namespace Plotwright
