#pragma once

#include <algorithm>
#include <atomic>
#include <cstdint>
#include <vector>

namespace engine {

// Decoded sound. Of a long one only a part is there: its values are then a ring that is filled
// ahead of the voice that plays it.
struct Samples {
    Samples(int channels, int rate, int64_t frames)
        : channels(channels),
          rate(rate),
          frames(frames),
          values(static_cast<size_t>((frames + 1) * channels)) {}

    const int channels;  // 1 or 2
    const int rate;      // frames a second; a frame has a value for each channel
    const int64_t frames;
    std::vector<float> values;  // the first frame once more behind the last, to run on from there

    float* At(int64_t frame) { return values.data() + frame * channels; }
    const float* At(int64_t frame) const { return values.data() + frame * channels; }
    void CloseRound() { std::copy_n(At(0), channels, At(frames)); }

    bool isRing = false;
    std::atomic<int64_t> filled = 0;    // frames written so far, counted through all rounds
    std::atomic<bool> isWhole = false;  // no more will come
};

}  // namespace engine
