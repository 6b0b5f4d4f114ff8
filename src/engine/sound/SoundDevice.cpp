#include "engine/sound/SoundDevice.h"

#include <SDL.h>

#include <utility>

#include "engine/kernel/Log.h"
#include "engine/sound/Mixer.h"

namespace engine {

SoundDevice::SoundDevice(Mixer& mixer) : m_mixer(mixer) {
    SDL_AddEventWatch(OnEvent, this);
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) Log(std::string("No sound: ") + SDL_GetError());
}

SoundDevice::~SoundDevice() {
    SDL_DelEventWatch(OnEvent, this);
    if (m_device) SDL_CloseAudioDevice(m_device);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool SoundDevice::Keep() {
    if (m_device && SDL_GetAudioDeviceStatus(m_device) == SDL_AUDIO_STOPPED) {
        LogWarning("The sound output was lost");
        SDL_CloseAudioDevice(std::exchange(m_device, 0));
        m_mayOpen = true;
    }
    if (!m_device && m_mayOpen.exchange(false)) Open();
    return m_device;
}

void SoundDevice::Open() {
    SDL_AudioSpec wanted{};
    wanted.freq = Mixer::rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 512;
    wanted.userdata = &m_mixer;
    wanted.callback = [](void* mixer, Uint8* bytes, int length) {
        static_cast<Mixer*>(mixer)->Render(
            {reinterpret_cast<float*>(bytes), static_cast<size_t>(length) / sizeof(float)});
    };
    m_device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (m_device)
        SDL_PauseAudioDevice(m_device, 0);
    else
        Log(std::string("No sound: ") + SDL_GetError());
}

// May be called on any thread.
int SoundDevice::OnEvent(void* self, SDL_Event* event) {
    if (event->type == SDL_AUDIODEVICEADDED && !event->adevice.iscapture)
        static_cast<SoundDevice*>(self)->m_mayOpen = true;
    return 0;
}

}  // namespace engine
