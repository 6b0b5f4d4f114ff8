// The music follows Dezur's strength: its pitch is set anew in each frame, and the mixer bends it.

#include <algorithm>

#include "battle/BattleController.h"
#include "battle/boss/ManifestationOfDezur.h"
#include "engine/kernel/Random.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"
#include "overworld/rpg/RPGAudioPool.h"

namespace Plotwright {

// A null clip and a clip that isn't playing both end in nullptr, so one test in each caller leaves
// the pitch alone in either case.
AudioPoolElement* ManifestationOfDezur::FindPlaying(const engine::SoundClip* clip) {
    return clip ? RPGAudioPool::Instance()->GetAudioPoolElementPlayingClip(clip) : nullptr;
}

void ManifestationOfDezur::UpdateMusicPitchByHp(const engine::SoundClip* clip,
                                                const engine::Curve& curve, float share) {
    if (AudioPoolElement* music = FindPlaying(clip)) music->audioSource->pitch = curve.At(share);
}

void ManifestationOfDezur::UpdatePhase2Form1() {
    AudioPoolElement* music = FindPlaying(phase2Form1MusicClip);
    if (!music) return;
    float& pitch = music->audioSource->pitch;
    // Until someone is on this list the pitch is held at 1 and the timer below stands still.
    if (BattleSystem::BattleController::Instance()->killedByDezurBoss.empty()) {
        pitch = 1;
        return;
    }
    phase2ConsumedIntervalTimer -= engine::Time::Delta();
    if (phase2ConsumedIntervalTimer <= 0) {
        // Adding to the timer keeps what it overshot by: at -0.01, a drawn interval of 2 leaves
        // 1.99.
        phase2ConsumedIntervalTimer +=
            engine::RandomForLooks::Range(phase2ConsumedMinInterval, phase2ConsumedMaxInterval);
        phase2ConsumedTargetPitch =
            engine::RandomForLooks::Range(phase2ConsumedMinPitch, phase2ConsumedMaxPitch);
    }
    // A long frame may reach the target but not pass it: speed 5 over 0.3 s gives 1.5, which is
    // cut to 1.
    const float share =
        std::clamp(phase2ConsumedPitchMoveSpeed * engine::Time::Delta(), 0.0f, 1.0f);
    pitch = engine::Mix(pitch, phase2ConsumedTargetPitch, share);
}

void ManifestationOfDezur::UpdatePhase2Form2() {
    AudioPoolElement* music = FindPlaying(phase2Form2MusicClip);
    if (!music) return;
    // As phase2TrickCurveTime runs from 1 down to 0, the offset curve is read from its start to
    // its end. At rest the curve's end value is still added.
    music->audioSource->pitch = phase2Form2MusicPitchByHp.At(normalizedHP()) +
                                phase2TrickPitchOffsetCurve.At(1 - phase2TrickCurveTime);
    // With no duration the step is a whole 1, which also avoids dividing by zero.
    const float step =
        phase2TrickCurveDuration > 0 ? engine::Time::Delta() / phase2TrickCurveDuration : 1;
    phase2TrickCurveTime = std::max(phase2TrickCurveTime - step, 0.0f);
}

void ManifestationOfDezur::UpdatePhase3(const engine::SoundClip* clip, const engine::Curve& curve,
                                        float hpMin, float hpMax) {
    AudioPoolElement* music = FindPlaying(clip);
    if (!music || m_isEnding) return;
    float& pitch = music->audioSource->pitch;
    // This is the share of health lost within the form: from 5000 down to 1000, 4000 HP gives 1 -
    // 3000 / 4000 = 0.25. The two bounds must differ.
    const float target = curve.At(1 - (Hp() - hpMin) / (hpMax - hpMin));
    pitch = engine::MoveTowards(pitch, target, pitchMoveSpeed * engine::Time::Delta());
    TentacleHead* head = GetDezurTentacleHead();
    if (head && clip == phase3Form2MusicClip) head->simulationSpeed = pitch;
}

}  // namespace Plotwright
