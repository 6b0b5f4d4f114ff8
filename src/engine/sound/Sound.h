#pragma once

#include <memory>
#include <vector>

#include "engine/sound/Mixer.h"
#include "engine/sound/SoundRecording.h"

namespace engine {

class SoundDevice;
class SoundListener;
class SoundSource;

// Lets the game's sources be heard: an audio device pulls them from the mixer on its own thread.
// Where there is none, the game's clock does.
class Sound {
public:
    explicit Sound(bool wantsDevice);
    ~Sound();

    // At the beginning of a frame.
    void RunFrame();

    Mixer mixer;
    std::vector<SoundSource*> sources;          // the running ones
    std::vector<SoundListener*> listeners;      // the last one listens
    std::unique_ptr<SoundRecording> recording;  // of what the clock pulls, in a headless run

private:
    void Render(double seconds);

    std::unique_ptr<SoundDevice> m_device;  // null in a headless run
    double m_now = 0;
    double m_owed = 0;  // frames that the clock has yet to pull
};

}  // namespace engine
