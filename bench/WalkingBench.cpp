// What maps cost while the player walks on them: one full of events, and going from one to another.

#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <fstream>

#include "Bench.h"
#include "Folders.h"
#include "core/saving/SavegameDataManager.h"
#include "engine/kernel/SceneLoader.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/rpg/RPGGameManager.h"

using namespace engine;
using namespace Plotwright;
namespace fs = std::filesystem;

namespace {

const Limit walkingLimit("LivelyMap", 0.1, "FrameTime");
const Limit restingLimit("RestingMap", 0.1, "LivelyMap");
const Limit enteringLimit("EnterMap", 0.48, "FrameTime");  // 8 ms

// Writes a meadow. The first `walkers` events stand around its middle, the others all over it.
void WriteMap(const fs::path& content, const std::string& name, int side, int events, int walkers,
              const std::string& handler = "", bool rest = false) {
    std::ofstream(content / "scenes" / (name + ".json"))
        << R"({"name": "Map", "template": "templates/Map.json", "children": [{"name": "Map",
            "MapHandler": {"map": "maps/)"
        << name << ".tmj\"" << handler << "}}]}";
    fs::create_directories(content / "maps" / name);
    std::ofstream(content / "maps" / name / "Somebody.json")
        << "{\"cullUpdatesByPlayerPos\": " << (rest ? "true" : "false")
        << R"(, "pages": [{"spriteInfo": ["Baker", 0], "through": true, "moveSpeed": "Normal",
                          "commands": [{"Wait": 1}]}, {"condition": "[self.A]"}]})";
    std::ofstream map(content / "maps" / (name + ".tmj"));
    map << "{\"width\": " << side << ", \"height\": " << side
        << R"(, "tilewidth": 32, "tileheight": 32,
        "tilesets": [{"firstgid": 1, "source": "../art/tiles/Roadside.tsj"}],
        "layers": [{"type": "tilelayer", "data": [257)";
    for (int i = 1; i < side * side; ++i) map << ", 257";
    map << R"(]}, {"type": "objectgroup", "name": "events", "objects": [)";
    for (int i = 0; i < events; ++i) {
        const bool walks = i < walkers;
        const int x = walks ? side / 2 - 5 + i % 10 : i * 7 % side;
        const int y = walks ? side / 2 - 5 + i / 10 : i * side / events;
        map << (i ? ", " : "") << R"({"name": "Somebody", "id": )" << i + 1 << ", \"x\": " << x * 32
            << ", \"y\": " << y * 32 << "}";
    }
    map << "]}]}";
}

// The game with maps of its own: a large one, and small ones in a row.
Options MapOptions() {
    Options options = BenchOptions();
    const fs::path content = fs::temp_directory_path() / "walking-bench";
    fs::remove_all(content);
    for (const char* folder : {"maps", "scenes"}) fs::create_directories(content / folder);
    for (const auto& entry : fs::directory_iterator(options.content))
        if (!fs::exists(content / entry.path().filename()))
            fs::create_symlink(fs::absolute(entry), content / entry.path().filename());
    std::ofstream(content / "scenes/Stage.json")
        << R"({"template": "templates/GameManagement.json"})";
    WriteMap(content, "Map101", 200, 1000, 100);
    WriteMap(content, "Map105", 200, 1000, 0, "", true);
    WriteMap(content, "Map106", 200, 0, 0);
    WriteMap(content, "Map102", 60, 50, 0, R"(, "adjacentMapIds": [103])");
    WriteMap(content, "Map103", 60, 50, 0, R"(, "adjacentMapIds": [102, 104])");
    WriteMap(content, "Map104", 60, 50, 0, R"(, "adjacentMapIds": [103])");
    options.content = content;
    options.scene = "Stage";
    return options;
}

// A game that has just begun on a map.
struct MapGame : Game {
    explicit MapGame(const char* map) : Game(MapOptions()) {
        RunFrame();
        SavegameDataManager::Instance()->PrepareNewGame();
        Scenes::Load(map);
        for (int i = 0; i < 20; ++i) RunFrame();
    }
};

// The seconds that a frame takes there, without its picture: the slowest of the quickest tenth,
// which other programs have hardly disturbed.
template <class BeforeFrame>
double FrameOn(const char* mapName, const BeforeFrame& beforeFrame) {
    using Clock = std::chrono::steady_clock;
    MapGame game(mapName);
    std::vector<double> frames;
    for (int frame = 0; frame < 1000; ++frame) {
        beforeFrame(frame);
        const auto begin = Clock::now();
        game.RunFrame();
        frames.push_back(std::chrono::duration<double>(Clock::now() - begin).count());
    }
    std::ranges::nth_element(frames, frames.begin() + 100);
    return frames[100];
}

// What a thousand events add to a frame.
template <class BeforeFrame>
void MeasureEvents(benchmark::State& state, const char* map, const BeforeFrame& beforeFrame) {
    for (auto _ : state) {
        const double empty = FrameOn("Map106", [](int) {});
        state.SetIterationTime(std::max(FrameOn(map, beforeFrame) - empty, 1e-9));
    }
    state.SetItemsProcessed(state.iterations());
}

void LivelyMap(benchmark::State& state) {
    MeasureEvents(state, "Map101", [](int frame) {
        for (int id = 1; id <= 100; ++id)
            MapHandler::Instance()->GetTileEventById(id)->characterController->SetMovement(
                {frame / 500 % 2 ? 1 : -1, 0}, CharacterController::ValidateMovement);
    });
}
BENCHMARK(LivelyMap)->UseManualTime()->Iterations(1)->Repetitions(3);

// The same with events that rest while the player is far away.
void RestingMap(benchmark::State& state) {
    MeasureEvents(state, "Map105", [](int) {});
}
BENCHMARK(RestingMap)->UseManualTime()->Iterations(1)->Repetitions(3);

// The longest frame while the player goes up and down that row, and the maps beside him come and
// go.
void EnterMap(benchmark::State& state) {
    using Clock = std::chrono::steady_clock;
    MapGame game("Map102");
    game.scenes->secondsPerFrame = 0.004;
    TransferPlayerData transfer;
    constexpr int way[] = {103, 104, 103, 102};
    for (size_t step = 0; auto _ : state) {
        transfer.map = way[step++ % 4];
        RPGGameManager::Instance()->LoadScene(
            RPGGameManager::GetTransferPlayerTransitionParams(0, transfer));
        std::chrono::duration<double> longest{};
        for (int i = 0; i < 30; ++i) {
            const auto begin = Clock::now();
            game.RunFrame();
            longest = std::max<std::chrono::duration<double>>(longest, Clock::now() - begin);
        }
        if (!MapHandler::Instance() || MapHandler::Instance()->mapId != transfer.map)
            state.SkipWithError("the player isn't there");
        state.SetIterationTime(longest.count());
    }
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(EnterMap)->UseManualTime()->Iterations(20)->Repetitions(3);

// What a frame may take, at sixty a second.
void FrameTime(benchmark::State& state) {
    for (auto _ : state) state.SetIterationTime(1.0 / 60);
    state.SetItemsProcessed(state.iterations());
}
BENCHMARK(FrameTime)->UseManualTime()->Iterations(1);

}  // namespace
