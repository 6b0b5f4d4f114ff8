// A large map full of events, a tenth of whom walk about near the player.

#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "Bench.h"
#include "Folders.h"
#include "core/saving/SavegameDataManager.h"
#include "engine/kernel/Scene.h"
#include "engine/kernel/Template.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/maps/MapHandler.h"

using namespace engine;
using namespace Plotwright;
namespace fs = std::filesystem;

namespace {

constexpr int side = 200, events = 1000, walkers = 100;

void WriteMap(const fs::path& content) {
    std::ofstream map(content / "maps/Map101.tmj");
    map << R"({"width": 200, "height": 200, "tilewidth": 32, "tileheight": 32,
        "tilesets": [{"firstgid": 1, "source": "../art/tiles/Roadside.tsj"}],
        "layers": [{"type": "tilelayer", "data": [257)";
    for (int i = 1; i < side * side; ++i) map << ", 257";
    map << R"(]}, {"type": "objectgroup", "name": "events", "objects": [)";
    for (int i = 0; i < events; ++i) {
        // The walkers stand around the map's middle, the others all over it.
        const int x = i < walkers ? 95 + i % 10 : i * 7 % side, y = i < walkers ? 95 + i / 10 : i / 5;
        map << (i ? ", " : "") << R"({"name": "Somebody", "id": )" << i + 1 << ", \"x\": " << x * 32
            << ", \"y\": " << y * 32 << "}";
    }
    map << "]}]}";
}

Options MapOptions() {
    Options options = BenchOptions();
    const fs::path game = options.content, content = fs::temp_directory_path() / "walking-bench";
    fs::remove_all(content);
    fs::create_directories(content / "maps/Map101");
    fs::create_directories(content / "scenes");
    for (const auto& folder : fs::directory_iterator(game))
        if (!fs::exists(content / folder.path().filename()))
            fs::create_symlink(fs::absolute(folder), content / folder.path().filename());
    std::ofstream(content / "scenes/Stage.json") << "[]";
    std::ofstream(content / "scenes/Map101.json") << R"({"name": "Map", "template": "templates/Map.json",
        "children": [{"name": "Map", "MapHandler": {"map": "maps/Map101.tmj"}}]})";
    std::ofstream(content / "maps/Map101/Somebody.json")
        << R"({"pages": [{"spriteInfo": ["Baker", 0], "through": true, "walkAnimation": true,
                          "displayPriority": "SameAsCharacters", "moveSpeed": "Normal"}]})";
    WriteMap(content);
    options.content = content;
    options.scene = "Stage";
    return options;
}

// A frame with all of them, without the picture.
void LivelyMap(benchmark::State& state) {
    Game game(MapOptions());
    Asset::Load<Template>("templates/GameManagement.json")->Create();
    Scenes::Load("Map101");
    for (int i = 0; i < 10; ++i) game.RunFrame();
    const MapHandler* map = MapHandler::Instance();
    if (!map) return state.SkipWithError("the map isn't there");
    int step = 0;
    for (auto _ : state) {
        for (int id = 1; id <= walkers; ++id)
            map->GetTileEventById(id)->characterController->SetMovement(
                {step / 2000 % 2 ? 1 : -1, 0}, CharacterController::ValidateMovement);
        ++step;
        game.RunFrame();
    }
}
BENCHMARK(LivelyMap)->Unit(benchmark::kMicrosecond);

void EmptyMap(benchmark::State& state) {
    Game game(MapOptions());
    Asset::Load<Template>("templates/GameManagement.json")->Create();
    for (auto _ : state) game.RunFrame();
}
BENCHMARK(EmptyMap)->Unit(benchmark::kMicrosecond);

}  // namespace
