/*
 * Plays a haptic clip whose intensities and speed follow the distance to a target. FollowDistance
 * turns the distance into a number from 0 to 1, reads the settings' curves there and writes the
 * results into the clip's rumble data, once before a play starts and again on each frame. Starting
 * and stopping go through HapticsWrapper. Delayed plays are routines that end in the plain Play,
 * so they read the loop flag and modifiers when the wait is over, not when it was asked for.
 */
#include "services/feedback/HapticSource3D.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundListener.h"
#include "services/feedback/HapticsExt.h"
#include "services/feedback/HapticsWrapper.h"

namespace Plotwright {

ENGINE_FIELDS(HapticSource3D::Settings, hapticModifiers, originOffset, distanceUseX, distanceUseY,
              distanceUseZ, minDistance, maxDistance, intensity, intensityLow, intensityHigh, pitch,
              pan, panSignMethod)
ENGINE_FIELDS(HapticSource3D, target, hapticClip, playOnEnable, loop, settings)

HapticSource3D::Settings HapticSource3D::Settings::Default2D() {
    Settings settings;
    settings.distanceUseZ = false;
    return settings;
}

void HapticSource3D::EnableStep() {
    if (playOnEnable) Play();
}

void HapticSource3D::DisableStep() {
    // The wrapper may already be gone when a scene is torn down, and then there is nothing to
    // stop.
    if (HapticsWrapper::HasInstance()) Stop();
}

void HapticSource3D::Play(bool loops, const HapticClip::SharedModifiers& modifiers) {
    // The distance goes in before the clip starts, so that its first output doesn't use values
    // left from an earlier place.
    FollowDistance();
    HapticsWrapper::Instance()->PlayHapticClip(hapticClip.value(), loops, modifiers);
}

void HapticSource3D::Stop() {
    if (HapticClip* playing = hapticClip.rawValueObject())
        HapticsWrapper::Instance()->StopHapticClip(playing);
}

void HapticSource3D::PlayDelayed_Frames(int frameDelay) {
    StartDelayed(PlayAfterFrames(frameDelay));
}
void HapticSource3D::PlayDelayed_Seconds(float seconds) { StartDelayed(PlayAfterSeconds(seconds)); }

void HapticSource3D::StartDelayed(const engine::Routine& play) {
    // The handle is about to be overwritten. Without this stop the earlier routine would run on
    // with nothing left to cancel it, and both would play.
    delayedPlayRoutine.Stop();
    delayedPlayRoutine = play;
    StartRoutine(delayedPlayRoutine);
}

engine::Routine HapticSource3D::PlayAfterFrames(int frames) {
    // With 0 or fewer frames the loop never waits, and the clip plays as soon as the routine runs.
    for (; frames > 0; --frames) co_await engine::NextFrame();
    Play();
}

engine::Routine HapticSource3D::PlayAfterSeconds(float seconds) {
    co_await engine::WaitSeconds(seconds);
    Play();
}

const engine::SceneObject* HapticSource3D::FindTarget() const {
    if (target) return target;
    const auto& listeners = engine::Game::Current().sound->listeners;
    // Without a target of its own the source follows the listener that is last in the list.
    return listeners.empty() ? nullptr : listeners.back()->Owner();
}

float HapticSource3D::GetNormalizedDistance() const {
    const engine::SceneObject* to = FindTarget();
    // An empty or reversed range would divide by 0 or turn the scale round. It counts as distance
    // 0, the near end of the curves, and so does a missing target.
    if (!to || settings.maxDistance <= settings.minDistance) return 0;
    engine::Vector3 way = to->Position() - origin();
    if (!settings.distanceUseX) way.x = 0;
    if (!settings.distanceUseY) way.y = 0;
    if (!settings.distanceUseZ) way.z = 0;
    // With a minimum of 10 and a maximum of 100, a target 55 away gives 45 / 90 = 0.5. Nearer than
    // 10 gives a negative number, which the clamp lifts to 0.
    const float distance =
        (way.Length() - settings.minDistance) / (settings.maxDistance - settings.minDistance);
    return std::clamp(distance, 0.0f, 1.0f);
}

float HapticSource3D::GetPanMultiplier() const {
    using enum Settings::PanSignMethod;
    const engine::SceneObject* to = FindTarget();
    if (!to) return 0;
    const engine::Vector3 way = to->Position() - origin();
    // A target at exactly 0 on the axis falls on the side of the negative ones. At x = 3 from the
    // origin XAxis gives -1 and XAxisInverted 1.
    auto away = [](float along) { return along > 0 ? -1.0f : 1.0f; };
    switch (settings.panSignMethod) {
        case XAxis:
            return away(way.x);
        case XAxisInverted:
            return -away(way.x);
        case YAxis:
            return away(way.y);
        case YAxisInverted:
            return -away(way.y);
        case ZAxis:
            return away(way.z);
        case ZAxisInverted:
            return -away(way.z);
        default:
            return 0;
    }
}

void HapticSource3D::FollowDistance() {
    HapticClip* clip = FindTarget() ? hapticClip.value() : nullptr;
    // Without a target or a clip nothing is written, so the clip keeps the values it had last.
    if (!clip) return;
    const float distance = GetNormalizedDistance();
    HapticsExt::OverwriteWithModifiers(clip->genericRumbleData, settings.intensity.At(distance),
                                       settings.intensityLow.At(distance),
                                       settings.intensityHigh.At(distance),
                                       settings.pitch.At(distance));
}

}  // namespace Plotwright
