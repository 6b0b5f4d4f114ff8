#pragma once

#include <span>

#include "engine/data/Enum.h"

namespace engine {

class SoundSource;

// How the ends of the stretch of sound that is looked at are faded: the more, the less one
// frequency spills into others far from it, and the more into its neighbours.
enum class SpectrumWindow { Rectangular, Triangle, Hamming, Hanning, Blackman, BlackmanHarris };
ENUM_NAMES(SpectrumWindow, Rectangular, Triangle, Hamming, Hanning, Blackman, BlackmanHarris)

// How loud each frequency is in what the source plays now, or, without one, in all that is heard.
// The bins share the frequencies from 0 to 22050 Hz evenly; a sine wave gives its amplitude.
void ReadSpectrum(const SoundSource* source, int channel, SpectrumWindow window,
                  std::span<float> bins);

}  // namespace engine
