/*
 * Turns the spectrum of a sound source into candle flames and the light they cast. On each frame
 * the heights in m_heights first sink, then Listen lifts those whose band is louder, and the
 * results choose the sprites and the alpha of the lit picture. Without sound the flames sink to
 * nothing.
 */
#include "screens/music/CandleChoir.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"
#include "engine/sound/SoundSource.h"
#include "engine/sound/Spectrum.h"
#include "engine/ui/Image.h"

namespace Plotwright {

ENGINE_FIELDS(CandleChoir, source, flames, flameSprites, litPicture)

namespace {

constexpr float fallSpeed = 2.5f;  // heights a second; they rise at once

// Ears hear steps of the same ratio as alike, in loudness and in pitch.
float HeightOf(float amplitude) {
    // An amplitude of 0.01 is -40 decibels, which gives (-40 + 70) / 45 = 0.67. The floor of 1e-6
    // keeps silence from reaching the logarithm as zero.
    constexpr float quietest = -70, loudest = -25;  // decibels
    const float decibels = 20 * std::log10(std::max(amplitude, 1e-6f));
    return std::clamp((decibels - quietest) / (loudest - quietest), 0.0f, 1.0f);
}

}  // namespace

void CandleChoir::Listen() {
    constexpr float lowest = 60, highest = 5000, everything = 22050;  // Hz
    std::vector<float> bins(2048);
    engine::ReadSpectrum(source, 0, engine::SpectrumWindow::Hanning, bins);
    auto binOf = [&](size_t flame) {
        const float share = static_cast<float>(flame) / static_cast<float>(flames.size());
        // Equal ratios, not equal steps, part the flames: with 20 of them each band begins about
        // 1.25 times as high as the one before.
        const float frequency = lowest * std::pow(highest / lowest, share);
        return static_cast<ptrdiff_t>(frequency / everything * static_cast<float>(bins.size()));
    };
    for (size_t i = 0; i < flames.size(); ++i) {
        const auto begin = bins.begin() + binOf(i);
        // Low bands can be narrower than a bin. With 100 flames the first two both begin in bin 5,
        // so each takes at least one bin, as max_element needs something to look at.
        const auto end = std::max(bins.begin() + binOf(i + 1), begin + 1);
        m_heights[i] = std::max(m_heights[i], HeightOf(*std::max_element(begin, end)));
    }
}

void CandleChoir::FrameStep() {
    // Listen writes by flame index, so the sizes must agree first; new flames start at 0.
    m_heights.resize(flames.size());
    const float fall = fallSpeed * engine::Time::UnscaledDelta();
    for (float& height : m_heights) height = std::max(height - fall, 0.0f);
    if (source->IsPlaying()) Listen();

    // Rounding up keeps sprite 0 for a height of exactly 0. With 5 sprites, 0.3 * 4 = 1.2 shows
    // sprite 2.
    const auto tallest = static_cast<float>(flameSprites.size() - 1);
    for (size_t i = 0; i < flames.size(); ++i)
        flames[i]->sprite = flameSprites[static_cast<size_t>(std::ceil(m_heights[i] * tallest))];
    // Half of them are as bright as it gets.
    const float light = std::accumulate(m_heights.begin(), m_heights.end(), 0.0f);
    litPicture->color.a = std::min(2 * light / static_cast<float>(flames.size()), 1.0f);
}

}  // namespace Plotwright
