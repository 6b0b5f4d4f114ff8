// What it takes to read a large map, beside turning its digits into numbers. All of it is to fit
// into a frame together with the game.

#include <benchmark/benchmark.h>

#include <charconv>
#include <filesystem>
#include <fstream>

#include "Bench.h"
#include "engine/picture/TiledMap.h"

using namespace engine;

namespace {

const Limit readLimit("LargeMap", 4, "BareNumbers");

constexpr int side = 150, layers = 6;

std::string CellsOf(int layer) {
    std::string cells;
    for (int i = 0; i < side * side; ++i) cells += std::to_string((i * 7 + layer) % 480 + 1) + ", ";
    cells.resize(cells.size() - 2);
    return cells;
}

void LargeMap(benchmark::State& state) {
    Options options = BenchOptions();
    std::filesystem::path content = std::filesystem::temp_directory_path() / "map-bench";
    std::filesystem::create_directories(content / "scenes");
    std::ofstream(content / "scenes/Stage.json") << "[]";
    {
        std::ofstream map(content / "Large.tmj");
        map << R"({"width": 150, "height": 150, "tilesets": [], "layers": [)";
        for (int i = 0; i < layers; ++i)
            map << (i ? ", " : "") << R"({"type": "tilelayer", "data": [)" << CellsOf(i) << "]}";
        map << "]}";
    }
    options.content = content;
    options.scene = "Stage";
    Game game(options);
    for (auto _ : state) {
        auto* map = Asset::Load<TiledMap>("Large.tmj");
        if (!map || map->layers.size() != layers) state.SkipWithError("the map wasn't read");
        DestroyAtOnce(map);
        state.PauseTiming();
        game.RunFrame();
        state.ResumeTiming();
    }
}
BENCHMARK(LargeMap)->Repetitions(3);

void BareNumbers(benchmark::State& state) {
    std::string text;
    for (int i = 0; i < layers; ++i) text += CellsOf(i) + ", ";
    std::vector<uint32_t> cells;
    for (auto _ : state) {
        cells.clear();
        for (const char *at = text.data(), *end = at + text.size(); at < end; at += 2)
            at = std::from_chars(at, end, cells.emplace_back()).ptr;
        benchmark::DoNotOptimize(cells.data());
    }
}
BENCHMARK(BareNumbers)->Repetitions(3);

}  // namespace
