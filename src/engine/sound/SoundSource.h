#pragma once

#include <memory>
#include <span>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/kernel/Component.h"
#include "engine/math/Curve.h"
#include "engine/sound/Playback.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundGroup.h"

namespace engine {

class SoundListener;

// How a source's loudness falls with its distance: like in nature, evenly, or by its own curve.
enum class Rolloff { Logarithmic, Linear, Custom };
ENUM_NAMES(Rolloff, Logarithmic, Linear, Custom)

// Plays a clip, and others over it.
class SoundSource : public Component {
    ENGINE_CLASS(SoundSource, Component)

public:
    // --- How it sounds. All of it may change while it plays.
    Ref<SoundGroup> group;
    float volume = 1;  // 0 to 1
    float pitch = 1;   // -3 to 3, and so is the speed; below 0 it plays backwards
    float pan = 0;     // -1 is left, 1 is right
    bool mute = false;
    bool loop = false;
    int priority = 128;  // when too many play at once, those with the lowest numbers are heard
    bool playOnAwake = true;

    // --- What it plays
    SoundClip* Clip() const { return clip; }
    void SetClip(SoundClip* newClip);  // another one stops it

    // From its position on; from the beginning when it is playing already.
    void Play();
    void Pause();
    void Resume();  // only what was paused
    void Stop();
    bool IsPlaying() const { return m_isUnderWay && !m_isPaused; }
    // Plays a clip over whatever else this source plays. The other calls and the position are only
    // about the source's own clip, but pausing and stopping are about everything.
    void PlayOneShot(SoundClip* other, float loudness = 1);

    // Follows the game's clock, whatever the device does: above 0 from the frame after the start,
    // and 0 again once a clip that doesn't loop has ended.
    float Position() const;  // in seconds
    void SetPosition(float seconds);
    int PositionInSamples() const;
    void SetPositionInSamples(int sample);
    // The newest samples of what its clip sounds like here, before pan and group.
    void CopyOutput(int channel, std::span<float> newest) const;

    // --- Where it is heard from
    float spatialBlend = 0;  // 0: the same from everywhere; 1: as far away as its object is
    Rolloff rolloff = Rolloff::Logarithmic;
    float minDistance = 1, maxDistance = 500;  // the loudness falls between them
    float spread = 0;                          // in degrees; at 180 it has no direction
    // By the distance, 1 being maxDistance.
    Curve customRolloff = Curve::EaseInOut({0, 1}, {1, 0});
    Curve spatialBlendCurve, spreadCurve;  // in place of the numbers, once they have two keys

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    friend class Sound;
    struct OneShot {
        Ref<SoundClip> clip;
        float loudness;
        std::unique_ptr<Playback> playback;
    };

    void Advance(double seconds, const SoundListener* listener, int& voicesLeft);
    void SetFrame(double frame);
    bool CanPlay(const SoundClip* sound) const;

    Ref<SoundClip> clip;
    Playback m_main;
    bool m_isUnderWay = false, m_isPaused = false;
    std::vector<OneShot> m_oneShots;
};

}  // namespace engine
