/*
 * Passes requests for rumble and light to one platform handler, which is made on first use and
 * kept. Each fixed step first moves the clips' playback position on, if haptics may update, and
 * then lets the handler write its output. Pausing holds back only the first part, so clips keep
 * their position while the output is still called and told that it may not update.
 */
#include "services/feedback/HapticsWrapper.h"

#include "core/colour/CombineColors.h"
#include "core/managers/GameManager.h"
#include "core/saving/UserSettingsDataManager.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Time.h"
#include "services/feedback/AndroidHapticsHandler.h"

namespace Plotwright {

ENGINE_FIELDS(HapticsWrapper)

GenericHapticsHandler& HapticsWrapper::handler() {
    if (m_handler) return *m_handler;
    // The platform is looked at only once. Later calls return the handler made here.
    if (engine::Game::Current().options.platform == engine::RuntimePlatform::Android)
        m_handler = std::make_unique<AndroidHapticsHandler>();
    else
        m_handler = std::make_unique<GenericHapticsHandler>();
    return *m_handler;
}

void HapticsWrapper::PlayHapticClip(HapticClip* hapticClip, bool loop,
                                    const HapticClip::SharedModifiers& sharedModifiers) {
    if (!hapticClip) return engine::LogError("Cannot PlayHapticClip; HapticClip is null!", this);
    handler().StartHapticClip(*hapticClip, loop, sharedModifiers);
}

void HapticsWrapper::StopHapticClip(HapticClip* hapticClip) {
    if (!hapticClip) return engine::LogError("Cannot StopHapticClip; HapticClip is null!", this);
    handler().StopHapticClip(*hapticClip);
}

void HapticsWrapper::SetPaused(bool setPaused) {
    // The flag is kept here as well as passed on, because CanUpdateHaptics reads it on each fixed
    // step.
    isPaused = setPaused;
    handler().SetPaused(setPaused);
}

void HapticsWrapper::SetLightBarColor(engine::Color color) {
    const float intensity =
        UserSettingsDataManager::Instance()->userSettingsData().controllerLightIntensity;
    // The player's setting is squared before it dims the colour: 0.5 leaves 0.25, and 0 and 1 stay
    // as they are.
    handler().SetLightBarColor(
        ColorHelpers::ConvertAlphaToBrightness(color, intensity * intensity));
}

float HapticsWrapper::rumbleIntensity() const {
    return UserSettingsDataManager::Instance()->userSettingsData().hapticsEnabled ? 1 : 0;
}

bool HapticsWrapper::CanUpdateHaptics() const {
    // Without a GameManager haptics count as paused, and the check comes first so that its
    // instance isn't asked for in vain.
    return !isPaused && GameManager::HasInstance() && !GameManager::Instance()->IsPaused();
}

void HapticsWrapper::FixedStep() {
    const bool canUpdate = CanUpdateHaptics();
    if (canUpdate) handler().FixedUpdate_PlaybackPosition();
    handler().FixedUpdate_Output(canUpdate);
}

// There are no fixed steps at time scale 0.
void HapticsWrapper::FrameStep() {
    if (engine::Time::Scale() == 0) handler().FixedUpdate_Output(false);
}

void HapticsWrapper::DisableStep() { handler().ResetControllerFeatures(); }

}  // namespace Plotwright
