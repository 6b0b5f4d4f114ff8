// What it takes to read a large map, and how well that is spread over frames, so that the game goes
// on meanwhile.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <charconv>
#include <chrono>
#include <filesystem>
#include <fstream>

#include "Bench.h"
#include "engine/kernel/SceneLoader.h"
#include "engine/picture/TiledMap.h"

using namespace engine;

namespace {

const Limit readLimit("LargeMap", 8, "BareNumbers");
// The map of cells is read in one go, and is most of what a frame does.
const Limit frameLimit("LongestFrameOfAMap", 0.9, "MapInOneFrame");

constexpr int side = 150, layers = 6, events = 300, commands = 40;

std::string CellsOf(int layer) {
    std::string cells;
    for (int i = 0; i < side * side; ++i) cells += std::to_string((i * 7 + layer) % 480 + 1) + ", ";
    cells.resize(cells.size() - 2);
    return cells;
}

// A scene as a map is: one object with all events, each with a graph of its own.
void WriteMapScene(const std::filesystem::path& file) {
    std::ofstream scene(file);
    scene << R"([{"name": "Map", "TileMap": {"map": "Large.tmj"}, "children": [)";
    for (int event = 0; event < events; ++event) {
        scene << (event ? ",\n" : "")
              << R"({"name": "Event", "CutsceneGraph": {"cutsceneScheme": [)"
              << R"("EntryCommand")";
        for (int i = 0; i < commands; ++i) scene << R"(, {"WaitCommand": {"duration": 0.5}})";
        scene << "]}}";
    }
    scene << "]}]";
}

Options MapOptions() {
    Options options = BenchOptions();
    const std::filesystem::path content = std::filesystem::temp_directory_path() / "map-bench";
    std::filesystem::create_directories(content / "scenes");
    std::ofstream(content / "scenes/Stage.json") << "[]";
    std::ofstream map(content / "Large.tmj");
    map << R"({"width": 150, "height": 150, "tilesets": [], "layers": [)";
    for (int i = 0; i < layers; ++i)
        map << (i ? ", " : "") << R"({"type": "tilelayer", "data": [)" << CellsOf(i) << "]}";
    map << "]}";
    WriteMapScene(content / "scenes/Map.json");
    options.content = content;
    options.scene = "Stage";
    return options;
}

void LargeMap(benchmark::State& state) {
    Game game(MapOptions());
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

// The longest frame until the map is read. It isn't let in: what its events then do is their own.
void ReadMap(benchmark::State& state, double secondsPerFrame) {
    using Clock = std::chrono::steady_clock;
    for (auto _ : state) {
        Game game(MapOptions());
        game.scenes->secondsPerFrame = secondsPerFrame;
        game.RunFrame();
        auto reading = Scenes::Load("Map", Scenes::Mode::Added);
        reading->allowActivation = false;
        std::chrono::duration<double> longest{};
        while (reading->Progress() < 0.9f) {
            const auto begin = Clock::now();
            game.RunFrame();
            longest = std::max<std::chrono::duration<double>>(longest, Clock::now() - begin);
        }
        state.SetIterationTime(longest.count());
    }
    state.SetItemsProcessed(state.iterations());
}
void LongestFrameOfAMap(benchmark::State& state) { ReadMap(state, 0.004); }
void MapInOneFrame(benchmark::State& state) { ReadMap(state, 1e9); }
BENCHMARK(LongestFrameOfAMap)->UseManualTime()->Iterations(5)->Repetitions(3);
BENCHMARK(MapInOneFrame)->UseManualTime()->Iterations(5)->Repetitions(3);

}  // namespace
