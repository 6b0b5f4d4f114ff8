#pragma once

#include <atomic>
#include <cstdint>

union SDL_Event;

namespace engine {

class Mixer;

// The machine's sound output. It pulls the mixer on a thread of its own.
class SoundDevice {
public:
    explicit SoundDevice(Mixer& mixer);
    ~SoundDevice();

    // Once a frame: opens the device, and another one when it is lost. False when there is none,
    // and then nothing pulls the mixer.
    bool Keep();

private:
    void Open();
    static int OnEvent(void* self, SDL_Event* event);

    Mixer& m_mixer;
    uint32_t m_device = 0;
    std::atomic<bool> m_mayOpen = true;  // something has changed since it last failed
};

}  // namespace engine
