/*
 * Opens SDL's default audio output, whose callback asks the mixer for samples. Keep notices a lost
 * device, closes it and looks for a new one. The device number tells the state: 0 stands for none,
 * and both Keep and the destructor go by it.
 */
#include "engine/sound/SoundDevice.h"

#include <SDL.h>

#include <utility>

#include "engine/kernel/Log.h"
#include "engine/kernel/Time.h"
#include "engine/sound/Mixer.h"

namespace engine {
namespace {

void SayNothing(const char*, int, const char*, int, const char*, ...) {}

// Without a sound card the system's sound library writes eight lines of its own to the terminal.
void SilenceSoundLibrary() {
    void* library = SDL_LoadObject("libasound.so.2");
    void* setHandler = library ? SDL_LoadFunction(library, "snd_lib_error_set_handler") : nullptr;
    if (setHandler) reinterpret_cast<int (*)(decltype(&SayNothing))>(setHandler)(SayNothing);
}

}  // namespace

SoundDevice::SoundDevice(Mixer& mixer) : m_mixer(mixer) {
    SilenceSoundLibrary();
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || !Open())
        LogWarning(std::string("There is no sound output: ") + SDL_GetError());
}

SoundDevice::~SoundDevice() {
    if (m_device) SDL_CloseAudioDevice(m_device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool SoundDevice::Keep() {
    if (m_device && SDL_GetAudioDeviceStatus(m_device) == SDL_AUDIO_STOPPED) {
        LogWarning("The sound output is lost");
        SDL_CloseAudioDevice(std::exchange(m_device, 0));
    }
    if (!m_device && Time::RealNow() >= m_nextTry) {
        // Set before the attempt, so that a failed one too is followed by two seconds of rest.
        m_nextTry = Time::RealNow() + 2;
        if (SDL_GetNumAudioDevices(false) > 0 && Open()) Log("There is a sound output again");
    }
    return m_device;
}

bool SoundDevice::Open() {
    SDL_AudioSpec wanted{};
    wanted.freq = Mixer::rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 512;
    wanted.userdata = &m_mixer;
    wanted.callback = [](void* mixer, Uint8* bytes, int size) {
        // SDL counts bytes, the mixer floats: 512 frames in stereo are 4096 bytes, so 1024 floats.
        static_cast<Mixer*>(mixer)->Render(
            {reinterpret_cast<float*>(bytes), static_cast<size_t>(size) / sizeof(float)});
    };
    // No changes to the wanted format are allowed, so SDL converts where the device differs, and
    // the callback can count on stereo floats at the mixer's rate.
    m_device = SDL_OpenAudioDevice(nullptr, false, &wanted, nullptr, 0);
    if (m_device) SDL_PauseAudioDevice(m_device, false);
    return m_device;
}

}  // namespace engine
