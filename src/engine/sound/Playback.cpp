#include "engine/sound/Playback.h"

#include <algorithm>
#include <cmath>

#include "engine/kernel/Game.h"
#include "engine/sound/Samples.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundStream.h"

namespace engine {
namespace {

Mixer& mixer() { return Game::Current().sound->mixer; }

}  // namespace

Playback::Playback() = default;
Playback::~Playback() { Hush(); }

void Playback::BeginAnew(double frame) {
    Hush();
    m_frame = frame;
    m_hasEnded = false;
}

void Playback::BeHeard(const SoundClip& clip, Mixer::Tone tone, bool loops) {
    if (!clip.IsReady()) return;
    bool backwards = tone.speed < 0;
    if (m_stream && m_stream->IsBackwards() != backwards) Hush();
    if (m_voice == Mixer::none) TakeVoice(clip, backwards);
    if (m_voice == Mixer::none) return;
    tone.speed *= static_cast<float>(clip.Rate()) / Mixer::rate;
    if (m_stream) {
        m_stream->ReadAhead(mixer().Frame(m_voice), loops);
        tone.speed = std::abs(tone.speed);  // the stream is in the order in which it is heard
    }
    mixer().Change(m_voice, tone, loops);
}

void Playback::TakeVoice(const SoundClip& clip, bool backwards) {
    auto last = static_cast<double>(clip.Frames() - 2);  // from there it can run either way
    bool fadesIn = m_frame > 0 && m_frame < last;
    if (auto decoded = clip.Decoded()) {
        m_voice = mixer().Start(std::move(decoded), std::min(m_frame, last), fadesIn);
    } else {
        auto stream = std::make_unique<SoundStream>(clip, static_cast<int64_t>(m_frame), backwards);
        m_voice = mixer().Start(stream->Ring(), 0, fadesIn);
        if (m_voice != Mixer::none) m_stream = std::move(stream);
    }
}

bool Playback::Advance(const SoundClip& clip, double seconds, float pitch, bool loops) {
    if (m_hasEnded) return false;
    if (!clip.IsReady()) return true;  // it begins as soon as it can be heard
    auto length = static_cast<double>(clip.Frames());
    m_frame += seconds * pitch * clip.Rate();
    if (loops) {
        m_frame -= std::floor(m_frame / length) * length;
    } else if (m_frame < 0 || m_frame >= length) {
        m_frame = std::clamp(m_frame, 0.0, length);
        m_hasEnded = true;
    }
    return true;
}

void Playback::Hush(bool ringsOut) {
    if (m_voice == Mixer::none) return;
    // The device is a moment behind the clock, so what has ended is still to be heard.
    constexpr double ringOutTime = 0.6;  // down to silence, and half of that is still heard
    m_hasEnded ? mixer().LetEnd(m_voice)
               : mixer().Stop(m_voice, ringsOut && m_stream ? ringOutTime : 0);
    m_voice = Mixer::none;
    m_stream.reset();
}

}  // namespace engine
