// The part of the RPGAnimator that flashes, sounds and is felt.

#include "battle/BattleController.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/animations/RPGAnimator.h"
#include "overworld/rpg/RPG3DAudioPresets.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/flashes/ScreenFlashController.h"
#include "services/feedback/HapticsWrapper.h"
#include "services/feedback/LightbarManager.h"

namespace Plotwright {
namespace {

// The last boss's first form has a colour of its own, which a flash gives back to it.
bool FlashesReturnToTheColorBefore() {
    const auto& battle = *BattleSystem::BattleController::Instance();
    // Holds only while neither the third phase nor the spider battle has begun.
    return battle.inDezurBattle && !battle.inDezurPhase3 && !battle.inDezurSpiderBattle;
}

}  // namespace

// Several timings may name the same frame, and all of them are played, in their order. Haptics of
// an override are tied to frames and not to sounds, so they are played here.
void RPGAnimator::PlayEventsOf(const AnimationData& anim, int frame,
                               const AnimationContext& context) {
    for (const AnimationEvent& event : anim.timings)
        if (event.frame == frame) PlayAnimationEvent(event, context);
    if (!overrideHapticData || ignoreHaptics) return;
    for (const auto& felt : overrideHapticData->frameData)
        if (felt.frame == frame && felt.hapticClip)
            HapticsWrapper::Instance()->PlayHapticClip(felt.hapticClip, false,
                                                       felt.sharedModifiers);
}

void RPGAnimator::PlayAnimationEvent(const AnimationEvent& event, const AnimationContext& context) {
    Flash(event, context);
    // The sound and the lightbar clip are optional, and each plays without the other.
    if (event.se) PlaySound(*event.se);
    if (event.lightbarClip)
        LightbarManager::Instance()->StartClip(
            event.lightbarClip, LightbarManager::DuplicateClipMode::RestartIfAlreadyPlaying);
}

void RPGAnimator::Flash(const AnimationEvent& event, const AnimationContext& context) {
    using enum AnimationEvent::FlashType;
    // Forgets targets that are gone or no longer flash, so the list does not grow with every flash
    // of a long series.
    std::erase_if(m_flashing, [](const SpriteImageFlash* target) {
        return !target || !(target->inColorFlash() || target->inHideFlash());
    });
    // Needs no targets in the context, so it stands outside the loop.
    if (event.flashType == Screen)
        FlashColor(ScreenFlashController::Instance()->GetCurrentFlashElement(), event, false);
    for (SpriteImageFlash* target : context.flashTargets) {
        // The battle is asked only for a Target flash, and a BattleController has to exist then.
        if (event.flashType == Target) FlashColor(target, event, FlashesReturnToTheColorBefore());
        // FlashColor checks for null itself; hiding needs the check here.
        if (event.flashType != HideTarget || !target) continue;
        // Ends a hide flash that is still running, so that two do not work on the same target. A
        // colour flash on it goes on.
        target->StopHideFlash();
        StartRoutine(target->HideFlashRoutine(event.GetDurationInSeconds(), true));
        m_flashing.push_back(target);
    }
}

void RPGAnimator::FlashColor(SpriteImageFlash* target, const AnimationEvent& event,
                             bool overrideEndColor) {
    // Covers both a target that is gone and a missing screen element.
    if (!target) return;
    target->StopColorFlash();
    // The routine belongs to this animator, so StopAllRoutines can cut it short. That is why the
    // target is noted below for EndFlashes.
    StartRoutine(target->ColorFlashRoutine(event.GetDurationInSeconds(), event.flashColor, false,
                                           true, overrideEndColor));
    m_flashing.push_back(target);
}

// A flash that is only stopped would leave its colour.
void RPGAnimator::EndFlashes() {
    // The list is emptied before the loop begins. It does not record which kind of flash a target
    // had, so both are stopped.
    for (SpriteImageFlash* target : std::exchange(m_flashing, {})) {
        if (!target) continue;
        target->StopColorFlash();
        target->StopHideFlash();
    }
}

void RPGAnimator::PlaySound(const SoundEffect& sound) {
    AudioPoolElement* element = RPGAudioPool::Instance()->Play(&sound, RPGSoundType::SE);
    // Play may give no element, and an empty key leaves the sound without any 3D settings.
    if (element && !audio3dPresetKey.empty()) Setup3DSettings(*element);
    // An override replaces the haptics of single sounds, so both are never felt together. A sound
    // without a clip has no name to look up.
    if (overrideHapticData || ignoreHaptics || !sound.audioClip) return;
    const auto* felt = HapticsDatabase::Instance()->audioToHapticClipDictionary.TryGetValue(
        sound.audioClip->Name());
    // The dictionary may have an entry that holds no clip, hence both checks. A volume of 90 and a
    // pitch of 150 are passed on as 0.9 and 1.5.
    if (felt && *felt)
        HapticsWrapper::Instance()->PlayHapticClip(
            *felt, false,
            {static_cast<float>(sound.volume) / 100, static_cast<float>(sound.pitch) / 100});
}

void RPGAnimator::Setup3DSettings(AudioPoolElement& element) const {
    const auto* preset = RPG3DAudioPresets::Instance()->presets.TryGetValue(audio3dPresetKey);
    // An unknown key is logged, and the sound keeps the settings it came with.
    if (!preset)
        return engine::LogError("RPGAnimator.Setup3DSettings; 3d presetKey \"" + audio3dPresetKey +
                                    "\" could not be found in RPG3DAudioPresets.Instance.presets.",
                                this);
    AudioExt::Set3DSettings(*element.audioSource, *preset);
    // Ties the sound to this object's place, moved by audio3dPosOffset.
    element.worldTransform = Owner();
    element.worldTransformOffset = {audio3dPosOffset.x, audio3dPosOffset.y, 0};
}

}  // namespace Plotwright
