#pragma once

#include <functional>
#include <string>

using Wave = std::function<float(int frame)>;
Wave Constant(float value);
Wave Sine(float hertz, int rate = 44100);

// What a WAV file of this wave contains: one channel, in floats.
std::string SoundFileOf(int frames, const Wave& wave, int rate = 44100);
