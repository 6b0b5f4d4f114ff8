/*
 * Takes the newest stretch of sound, from a source or from the whole mix, fades it by the window,
 * transforms it with KISS FFT and scales the result. The stretch has twice as many samples as
 * there are bins, since a real transform of n samples gives n / 2 + 1 waves. The last of these is
 * left out.
 */
#include "engine/sound/Spectrum.h"

#include <kiss_fftr.h>

#include <cmath>
#include <memory>
#include <numbers>
#include <vector>

#include "engine/kernel/Game.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"

namespace engine {
namespace {

// How much counts what stands at that place, 0 to 1, of the stretch.
float Weight(SpectrumWindow window, float place) {
    auto wave = [place](int times) {
        return std::cos(2 * std::numbers::pi_v<float> * static_cast<float>(times) * place);
    };
    switch (window) {
        case SpectrumWindow::Triangle:
            return 1 - std::abs(2 * place - 1);
        case SpectrumWindow::Hamming:
            return 0.54f - 0.46f * wave(1);
        case SpectrumWindow::Hanning:
            return 0.5f - 0.5f * wave(1);
        case SpectrumWindow::Blackman:
            return 0.42f - 0.5f * wave(1) + 0.08f * wave(2);
        case SpectrumWindow::BlackmanHarris:
            return 0.35875f - 0.48829f * wave(1) + 0.14128f * wave(2) - 0.01168f * wave(3);
        default:
            return 1;
    }
}

}  // namespace

void ReadSpectrum(const SoundSource* source, int channel, SpectrumWindow window,
                  std::span<float> bins) {
    if (bins.empty()) return;
    std::vector<float> sound(2 * bins.size());
    if (source)
        source->CopyOutput(channel, sound);
    else
        Game::Current().sound->mixer.CopyOutput(channel, sound);

    float sum = 0;
    for (size_t i = 0; i < sound.size(); ++i) {
        float weight = Weight(window, static_cast<float>(i) / static_cast<float>(sound.size()));
        sound[i] *= weight;
        sum += weight;
    }
    std::vector<kiss_fft_cpx> waves(bins.size() + 1);
    std::unique_ptr<kiss_fftr_state, void (*)(void*)> transform(
        kiss_fftr_alloc(static_cast<int>(sound.size()), 0, nullptr, nullptr), kiss_fftr_free);
    kiss_fftr(transform.get(), sound.data(), waves.data());
    // A sine of amplitude 1 in the middle of a bin reaches about half the sum of the weights, so
    // doubling and dividing by that sum gives back 1, whatever the window.
    for (size_t i = 0; i < bins.size(); ++i) bins[i] = 2 * std::hypot(waves[i].r, waves[i].i) / sum;
}

}  // namespace engine
