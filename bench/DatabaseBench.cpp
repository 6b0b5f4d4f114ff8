// Finding a record by its id, and reading all of the game's rules at the start.

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <memory>
#include <vector>

#include "Bench.h"
#include "database/records/StatesDatabase.h"
#include "engine/kernel/Template.h"

namespace {

using namespace Plotwright;

constexpr int count = 64;

struct Number {
    int value = 1;
};

void TwoArrayAccesses(benchmark::State& state) {
    std::vector<std::vector<std::unique_ptr<Number>>> all(1);
    for (int i = 0; i < count; ++i) all[0].push_back(std::make_unique<Number>());
    auto* tables = &all;
    size_t table = 0;
    for (auto _ : state)
        for (size_t id = 0; id < count; ++id) {
            // As below, nothing is known from the lookup before.
            benchmark::DoNotOptimize(tables);
            benchmark::DoNotOptimize(table);
            benchmark::DoNotOptimize(tables->at(table).at(id).get());
        }
    state.SetItemsProcessed(state.iterations() * count);
}
BENCHMARK(TwoArrayAccesses)->Repetitions(4);

void RecordById(benchmark::State& state) {
    engine::Game game(BenchOptions());
    game.RunFrame();
    auto* root = engine::SceneObject::Create("Root");
    root->AddComponent<GameManagementController>();
    auto* states = engine::SceneObject::Create("States", root)->AddComponent<StatesDatabase>();
    states->statesCollection = new StatesCollection;
    for (int id = 1; id < count; ++id) states->statesCollection->states.Make(id);
    for (auto _ : state)
        for (int id = 0; id < count; ++id) {
            benchmark::DoNotOptimize(states);
            benchmark::DoNotOptimize(states->GetElement(id));
        }
    state.SetItemsProcessed(state.iterations() * count);
}
BENCHMARK(RecordById)->Repetitions(4);
// Two accesses, and two looks whether the table is there.
const Limit lookupLimit("RecordById", 2, "TwoArrayAccesses");

// It happens before the first picture, of whose time it may take a small part.
void ReadRules(benchmark::State& state) {
    // With a window, though off any screen: only then the loader thread opens the sounds.
    setenv("SDL_VIDEODRIVER", "offscreen", false);
    setenv("SDL_AUDIODRIVER", "dummy", false);
    engine::Options options = BenchOptions();
    options.headless = false;
    for (auto _ : state) {
        state.PauseTiming();
        engine::Game game(options);
        state.ResumeTiming();
        engine::Asset::Load<engine::Template>("templates/Database.json");
        state.PauseTiming();
        game.assets->DestroyAll();
        state.ResumeTiming();
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(ReadRules)->Repetitions(4);
const Limit rulesLimit("ReadRules", 0.15, "FirstFrame");

}  // namespace
