#include "engine/sound/Sound.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/kernel/Time.h"
#include "engine/sound/SoundDevice.h"
#include "engine/sound/SoundSource.h"

namespace engine {
namespace {

// The mixer's other voices are free to fade out.
constexpr int mostHeard = Mixer::voiceCount * 3 / 4;

// They nearly always are in their order already. Unlike stable_sort this takes no memory.
void SortByPriority(std::vector<SoundSource*>& sources) {
    for (auto next = sources.begin(); next != sources.end(); ++next)
        std::rotate(std::ranges::upper_bound(sources.begin(), next, (*next)->priority, {},
                                             &SoundSource::priority),
                    next, next + 1);
}

}  // namespace

Sound::Sound(bool wantsDevice) {
    if (wantsDevice) m_device = std::make_unique<SoundDevice>(mixer);
}

Sound::~Sound() = default;

void Sound::RunFrame() {
    double passed = Time::RealNow() - m_now;
    m_now += passed;
    SortByPriority(sources);
    int voicesLeft = mostHeard;
    for (SoundSource* source : sources)
        source->Advance(passed, listeners.empty() ? nullptr : listeners.back(), voicesLeft);
    mixer.Send();
    if (!m_device || !m_device->Keep()) Render(passed);
}

void Sound::Render(double seconds) {
    std::array<float, 2 * 1024> buffer;
    constexpr double longest = 1;  // of a longer stall nobody misses the rest
    m_owed += std::min(seconds, longest) * Mixer::rate;
    for (auto frames = std::lround(m_owed); frames > 0;) {
        size_t count = std::min<size_t>(frames, buffer.size() / 2);
        mixer.Render({buffer.data(), 2 * count});
        if (recording) recording->Write({buffer.data(), 2 * count});
        frames -= count;
        m_owed -= count;
    }
}

}  // namespace engine
