#pragma once

#include <memory>

#include "engine/sound/Mixer.h"

namespace engine {

class SoundClip;
class SoundStream;

// One sounding of a clip. Its position follows the game's clock; a voice of the mixer makes it
// heard, whenever there is one for it.
class Playback {
public:
    Playback();
    ~Playback();
    Playback(const Playback&) = delete;
    Playback& operator=(const Playback&) = delete;

    double Frame() const { return m_frame; }  // of the clip
    int Voice() const { return m_voice; }

    // Once a frame: how it is heard from now on, and then the time that has passed. The tone's
    // speed counts in the clip's own frames.
    void BeHeard(const SoundClip& clip, Mixer::Tone tone, bool loops);
    // False when it is over. The frame in which it comes to its end is still a part of it.
    bool Advance(const SoundClip& clip, double seconds, float pitch, bool loops);
    // Gives up its voice; the position stays. What is long, as music is, can be let ring out.
    void Hush(bool ringsOut = false);
    void BeginAnew(double frame = 0);

private:
    void TakeVoice(const SoundClip& clip, bool backwards);

    double m_frame = 0;
    bool m_hasEnded = false;
    int m_voice = Mixer::none;
    std::unique_ptr<SoundStream> m_stream;  // of a long clip
};

}  // namespace engine
