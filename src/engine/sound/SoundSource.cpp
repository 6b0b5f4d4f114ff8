/*
 * Keeps what a source plays and hands it on with a loudness for left and right and a speed.
 * Playing, pausing and stopping set flags and positions; Advance then works out the tone from
 * volume, group, pan and the listener's place, and moves the source's own clip and its one-shots
 * on. A source is in the sound's list between EnableStep and DisableStep.
 */
#include "engine/sound/SoundSource.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundListener.h"

namespace engine {
namespace {

// What isn't a number counts as the lowest.
float Within(float value, float low, float high) {
    return value > low ? std::min(value, high) : low;
}

float LoudnessAt(float distance, float near, float far, const SoundSource& source) {
    if (source.rolloff == Rolloff::Custom)
        return Within(source.customRolloff.At(distance / far), 0, 1);
    if (distance <= near) return 1;
    // With near 1 and far 500, a distance of 10 gives 0.1; from 500 on it stays at 0.002 and
    // doesn't reach silence.
    if (source.rolloff == Rolloff::Logarithmic) return near / std::min(distance, far);
    return distance < far ? (far - distance) / (far - near) : 0;
}

// Makes it softer and moves it to one side, as it is heard from there.
void Place(const SoundSource& source, Vector3 listener, float& loudness, float& side) {
    // Both stay above 0 and far isn't below near, so that nothing here or in LoudnessAt is divided
    // by 0.
    float near = std::max(source.minDistance, 0.01f), far = std::max(source.maxDistance, near);
    Vector3 way = source.Owner()->Position() - listener;
    float distance = way.Length();
    auto here = [&](const Curve& curve, float number) {
        return curve.keys.size() > 1 ? curve.At(distance / far) : number;
    };
    float blend = Within(here(source.spatialBlendCurve, source.spatialBlend), 0, 1);
    float spread = here(source.spreadCurve, source.spread) * std::numbers::pi_v<float> / 180;
    // A blend of 0.5 and a loudness of 0.2 at that distance give 1 + 0.5 * -0.8 = 0.6.
    loudness *= 1 + blend * (LoudnessAt(distance, near, far, source) - 1);
    // The cosine falls from 1 at 0 degrees to 0 at 180, which takes the direction away. Dividing
    // by no less than near lets a close source glide through the middle instead of jumping from
    // side to side.
    side += blend * std::cos(spread / 2) * way.x / std::max(distance, near);
}

Mixer::Tone ToneFor(const SoundSource& source, const SoundListener* listener) {
    float loudness = source.mute ? 0 : Within(source.volume, 0, 1), side = source.pan;
    if (source.group) loudness *= source.group->Loudness();
    if (listener && (source.spatialBlend > 0 || source.spatialBlendCurve.keys.size() > 1))
        Place(source, listener->Owner()->Position(), loudness, side);
    side = Within(side, -1, 1);
    // Moving to one side softens the other and makes neither louder: a side of 0.5 gives 0.5 on
    // the left and 1 on the right.
    return {loudness * std::min(1 - side, 1.0f), loudness * std::min(1 + side, 1.0f),
            Within(source.pitch, -3, 3)};
}

}  // namespace

ENGINE_FIELDS(SoundSource, clip, group, volume, pitch, pan, mute, loop, priority, playOnAwake,
              spatialBlend, rolloff, minDistance, maxDistance, spread, customRolloff,
              spatialBlendCurve, spreadCurve)

void SoundSource::EnableStep() {
    Game::Current().sound->sources.push_back(this);
    if (playOnAwake && !IsPlaying()) Play();
}

void SoundSource::DisableStep() {
    Stop();
    std::erase(Game::Current().sound->sources, this);
}

void SoundSource::SetClip(SoundClip* newClip) {
    if (newClip == clip) return;
    Stop();
    clip = newClip;
}

// Not even later: nobody expects a sound from long ago when the source is enabled again.
bool SoundSource::CanPlay(const SoundClip* sound) const {
    if (!sound) return false;
    if (IsEnabled() && Owner()->IsActive()) return true;
    LogWarning("A disabled sound source can't play", this);
    return false;
}

void SoundSource::Play() {
    if (!CanPlay(clip)) return;
    // Otherwise the position stays, so that a paused clip goes on from there and a position set
    // before playing counts.
    if (IsPlaying()) m_main.BeginAnew();
    m_isUnderWay = true;
    m_isPaused = false;
}

void SoundSource::Pause() {
    // An idle source doesn't become paused: PlayOneShot doesn't lift a pause, and Advance would
    // hold its sounds back.
    m_isPaused = m_isUnderWay || !m_oneShots.empty();
    m_main.Hush(true);
    for (OneShot& each : m_oneShots) each.playback->Hush();
}

void SoundSource::Resume() { m_isPaused = false; }

void SoundSource::Stop() {
    m_isUnderWay = m_isPaused = false;
    m_main.Hush(true);
    m_main.BeginAnew();
    m_oneShots.clear();
}

void SoundSource::PlayOneShot(SoundClip* other, float loudness) {
    if (CanPlay(other)) m_oneShots.push_back({other, loudness, std::make_unique<Playback>()});
}

float SoundSource::Position() const {
    return clip ? static_cast<float>(m_main.Frame() / clip->Rate()) : 0;
}
int SoundSource::PositionInSamples() const { return static_cast<int>(m_main.Frame()); }

void SoundSource::SetPosition(float seconds) {
    if (clip) SetFrame(static_cast<double>(seconds) * clip->Rate());
}
void SoundSource::SetPositionInSamples(int sample) { SetFrame(sample); }
void SoundSource::SetFrame(double frame) {
    double length = clip ? static_cast<double>(clip->Frames()) : 0;
    m_main.BeginAnew(frame > 0 ? std::min(frame, length) : 0);
}

void SoundSource::CopyOutput(int channel, std::span<float> newest) const {
    std::ranges::fill(newest, 0.0f);
    if (m_main.Voice() == Mixer::none || mute) return;
    Game::Current().sound->mixer.CopyVoice(m_main.Voice(), channel, newest);
    for (float& value : newest) value *= Within(volume, 0, 1);
}

// Takes everything that it plays on by that time, and lets it be heard while there are voices left.
void SoundSource::Advance(double seconds, const SoundListener* listener, int& voicesLeft) {
    if (!clip && m_isUnderWay) Stop();  // it was destroyed
    if (m_isPaused || (!m_isUnderWay && m_oneShots.empty())) return;
    Mixer::Tone tone = ToneFor(*this, listener);
    auto advance = [&](Playback& playback, SoundClip& played, float loudness, bool loops) {
        Mixer::Tone own{tone.left * loudness, tone.right * loudness, tone.speed};
        // Each playback takes one off the count. When none is left it is hushed but still moves on
        // below, so that it is at the right place once there is a voice for it.
        voicesLeft-- > 0 ? playback.BeHeard(played, own, loops) : playback.Hush();
        return playback.Advance(played, seconds, tone.speed, loops);
    };
    if (m_isUnderWay && !advance(m_main, *clip, 1, loop)) {
        m_isUnderWay = false;
        m_main.BeginAnew();
    }
    std::erase_if(m_oneShots, [&](OneShot& each) {
        return !each.clip || !advance(*each.playback, *each.clip, each.loudness, false);
    });
}

}  // namespace engine
