/*
 * Builds a WAV file in memory from a function of the frame number: the samples first, then the
 * header before them.
 */
#include "SoundFileOf.h"

#include <cmath>
#include <numbers>
#include <vector>

Wave Constant(float value) {
    return [value](int) { return value; };
}

Wave Sine(float hertz, int rate) {
    return [=](int frame) {
        return std::sin(2 * std::numbers::pi_v<float> * hertz * static_cast<float>(frame) /
                        static_cast<float>(rate));
    };
}

std::string SoundFileOf(int frames, const Wave& wave, int rate) {
    std::vector<float> values(frames);
    for (int i = 0; i < frames; ++i) values[i] = wave(i);
    std::string bytes;
    // Each number takes the bytes of its own type, hence the shorts below.
    auto add = [&](auto... numbers) {
        (bytes.append(reinterpret_cast<const char*>(&numbers), sizeof numbers), ...);
    };
    int size = frames * 4;
    bytes += "RIFF";
    // Counts what follows this number: 36 bytes of header and the samples. Two frames make 8
    // bytes, so 44.
    add(36 + size);
    bytes += "WAVEfmt ";
    add(16, short{3}, short{1}, rate, rate * 4, short{4}, short{32});
    bytes += "data";
    add(size);
    return bytes.append(reinterpret_cast<const char*>(values.data()), size);
}
