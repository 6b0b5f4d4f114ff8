// What playing sounds costs the main thread. Without a device it also mixes them, which the
// device's own thread does otherwise.

#include <benchmark/benchmark.h>

#include <chrono>

#include "Bench.h"
#include "engine/kernel/Asset.h"
#include "services/audio/AudioPool.h"

namespace {

using namespace Plotwright;

struct BenchGame {
    BenchGame() : game(BenchOptions()) {
        game.RunFrame();
        auto* root = engine::SceneObject::Create("Root");
        root->AddComponent<GameManagementController>();
        pool = engine::SceneObject::Create("Pool", root)->AddComponent<AudioPool>();
        sound.SetSingleAudioClip(engine::Asset::Load<engine::SoundClip>("sound/menu/Accept.ogg"));
        // Asks for as many sounds as the pool allows, so that the frames measured later run with
        // it as full as it gets.
        for (int i = 0; i < pool->maxPoolSize; ++i) pool->Play(&sound, true);
        for (int i = 0; i < 10; ++i) game.RunFrame();
    }
    engine::Game game;
    AudioPool* pool;
    AudioClipPreset sound;
};

void ThirtyPlayingSounds(benchmark::State& state) {
    BenchGame bench;
    // Read after the game is built and has run some frames with the sounds, so what starting them
    // allocates isn't counted.
    const size_t before = Allocations();
    const auto start = std::chrono::steady_clock::now();
    for (auto _ : state) bench.game.RunFrame();
    const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - start;
    if (Allocations() > before) state.SkipWithError("playing sounds took memory from the heap");
    // At 60 frames a second, 2 % of a frame is 0.02 / 60 s, about 0.33 ms. The time is that of the
    // whole RunFrame, not of the pool alone.
    if (taken.count() / static_cast<double>(state.iterations()) > 0.02 / 60)
        state.SkipWithError("they take more than 2 % of a frame");
}
BENCHMARK(ThirtyPlayingSounds);

void StartedSounds(benchmark::State& state) {
    BenchGame bench;
    auto replaceOne = [&] {
        bench.pool->activePool().front()->StopPlayRoutine();
        // With 25 characters the tag is too long for the inline buffer of the usual std::string,
        // so a fresh string made of it would show up in the count.
        bench.pool->Play(&bench.sound, true, 0, 0.5f, false, "a tag that is long enough");
        bench.game.RunFrame();
    };
    // A hundred replacements beforehand let containers reach their size before the counting
    // begins.
    for (int i = 0; i < 100; ++i) replaceOne();
    const size_t before = Allocations();
    for (auto _ : state) replaceOne();
    if (Allocations() > before) state.SkipWithError("a started sound took memory from the heap");
}
BENCHMARK(StartedSounds);

}  // namespace
