// What the mixer adds to the arithmetic that no mixer can avoid.

#include <benchmark/benchmark.h>

#include <cmath>
#include <random>
#include <vector>

#include "Bench.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Samples.h"

using namespace engine;

namespace {

// Mixes 30 voices of the same noise into stereo buffers of 512 frames, once by hand and once
// through Mixer. MovingTone gives both sides equal tones for the same voice and buffer, so the
// difference in time is what the mixer does besides interpolating and adding.
const Limit mixLimit("MixedVoices", 1.5, "BareInterpolation");

constexpr int voices = 30;
constexpr size_t bufferFrames = 512;

std::shared_ptr<Samples> MakeNoise() {
    auto samples = std::make_shared<Samples>(1, Mixer::rate, Mixer::rate);
    std::minstd_rand random;
    for (float& value : samples->values) value = static_cast<float>(random()) / (1u << 31) - 0.5f;
    samples->CloseRound();
    return samples;
}

// Another one for each voice and buffer.
Mixer::Tone MovingTone(int voice, int buffer) {
    // Phase 0 gives volume 0.5, no pan and speed 1. Later the gains stay within 0 and 1.8, the
    // speed within 0.5 and 1.5.
    float phase = 0.1f * static_cast<float>(buffer) + static_cast<float>(voice);
    float volume = 0.5f + 0.4f * std::sin(phase), pan = std::sin(phase * 0.7f);
    return {volume * (1 - pan), volume * (1 + pan), 1 + 0.5f * std::sin(phase * 1.3f)};
}

void BareInterpolation(benchmark::State& state) {
    auto samples = MakeNoise();
    const float* values = samples->values.data();
    std::vector<float> stereo(2 * bufferFrames);
    std::vector<uint64_t> positions(voices);
    int buffer = 0;
    for (auto _ : state) {
        ++buffer;
        std::ranges::fill(stereo, 0.0f);
        for (int voice = 0; voice < voices; ++voice) {
            Mixer::Tone tone = MovingTone(voice, buffer);
            uint64_t position = positions[voice];
            // Positions have 32 bits of index and 32 of fraction: 2.25 is index 2 and fraction
            // 0.25, and speed 1 adds 2^32.
            auto speed = static_cast<uint64_t>(tone.speed * 0x1p32f);
            // At speed 1.5 a buffer moves on by 768 samples, so with 1,024 left the inner loop can
            // read at[1] without a check for each sample.
            if ((position >> 32) + 2 * bufferFrames > Mixer::rate) position = 0;
            for (size_t i = 0; i < stereo.size(); i += 2) {
                const float* at = values + (position >> 32);
                float fraction = static_cast<float>(position & 0xffffffff) * 0x1p-32f;
                float value = at[0] + (at[1] - at[0]) * fraction;
                stereo[i] += value * tone.left;
                stereo[i + 1] += value * tone.right;
                position += speed;
            }
            positions[voice] = position;
        }
        benchmark::DoNotOptimize(stereo.data());
        benchmark::ClobberMemory();
    }
}
BENCHMARK(BareInterpolation)->Repetitions(5);

void MixedVoices(benchmark::State& state) {
    Mixer mixer;
    auto samples = MakeNoise();
    for (int voice = 0; voice < voices; ++voice) mixer.Start(samples, 0, false);
    std::vector<float> stereo(2 * bufferFrames);
    int buffer = 0;
    for (auto _ : state) {
        ++buffer;
        for (int voice = 0; voice < voices; ++voice)
            mixer.Change(voice, MovingTone(voice, buffer), true);
        // All voices are changed before the one Send, and Render comes after it, so that each
        // buffer gets its new tones.
        mixer.Send();
        mixer.Render(stereo);
        benchmark::DoNotOptimize(stereo.data());
        benchmark::ClobberMemory();
    }
}
BENCHMARK(MixedVoices)->Repetitions(5);

}  // namespace
