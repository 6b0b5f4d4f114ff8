#pragma once

#include <cstdint>

namespace engine {

class Mixer;

// The machine's sound output. It pulls the mixer on a thread of its own.
class SoundDevice {
public:
    explicit SoundDevice(Mixer& mixer);
    ~SoundDevice();

    // Once a frame: when the device is lost, another one takes its place as soon as there is one.
    // Until then this is false, and nothing pulls the mixer.
    bool Keep();

private:
    bool Open();

    Mixer& m_mixer;
    uint32_t m_device = 0;  // SDL's number; 0 while there is none
    double m_nextTry = 0;
};

}  // namespace engine
