/*
 * Writes maps, events and scenes as JSON text into a test's content, then drives the real game on
 * them. Draw and WriteEvent only write files, so they come before Enter, which makes the game look
 * for the files and loads the first scene. After that Run starts cutscenes, Go changes the map,
 * and Event finds what a letter of the drawing has become.
 */
#include "MapGame.h"

#include <cctype>

#include "cutscene/commands/CutsceneGraph.h"
#include "engine/kernel/SceneLoader.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/RPGGameManager.h"
#include "overworld/rpg/RURUrezaUtils.h"

using namespace Plotwright;

// `rows` must not be empty, and its rows have to be equally long: the width is taken from the
// first one, while the cells of all are simply strung together.
void MapGame::Draw(int mapId, const std::vector<std::string>& rows, const std::string& handler) {
    constexpr int ground = 257, rock = 12;  // in the sheet, counted from 1
    const std::string name = RURUrezaUtils::GetFormattedSceneName(mapId);
    // The same number as the `firstgid` of the region tiles below. The digit is added to it, so
    // '3' gives 5004; a cell without a digit gets 0.
    constexpr int firstRegion = 5001;
    std::string cells, regions, events, places;
    // Counts events and places together, so that no id occurs twice on a map.
    int number = 0;
    for (size_t y = 0; y < rows.size(); ++y)
        for (size_t x = 0; x < rows[y].size(); ++x) {
            const char letter = rows[y][x];
            // Letters, digits and '@' have ground under them too.
            const int tile = letter == ' ' ? 0 : letter == '#' ? rock : ground;
            cells += (cells.empty() ? "" : ", ") + std::to_string(tile);
            regions += (regions.empty() ? "" : ", ") +
                       std::to_string(std::isdigit(letter) ? firstRegion + letter - '0' : 0);
            if (letter != '@' && !std::isalpha(letter)) continue;
            std::string& list = letter == '@' ? places : events;
            // Objects are points in the middle of their cell: column 3 of row 1 gives x 112 and y
            // 48.
            list += (list.empty() ? "" : ", ") +
                    ("{\"name\": \"" + (letter == '@' ? "Start" : std::string(1, letter)) +
                     "\", \"id\": " + std::to_string(++number) + ", \"point\": true, \"x\": " +
                     std::to_string(x * 32 + 16) + ", \"y\": " + std::to_string(y * 32 + 16) + "}");
        }
    WriteContent("maps/" + name + ".tmj", "{\"width\": " + std::to_string(rows[0].size()) +
                                              ", \"height\": " + std::to_string(rows.size()) +
                                              R"(, "tilewidth": 32, "tileheight": 32,
        "tilesets": [{"firstgid": 1, "source": "../art/tiles/Roadside.tsj"},
                     {"firstgid": 5001, "source": "../art/tiles/Regions.tsj"}],
        "layers": [{"type": "tilelayer", "name": "ground", "data": [)" +
                                              cells + R"(]},
            {"type": "group", "name": "regions", "layers": [{"type": "tilelayer", "data": [)" +
                                              regions + R"(]}]},
            {"type": "objectgroup", "name": "events", "objects": [)" +
                                              events + R"(]},
            {"type": "objectgroup", "name": "places", "objects": [)" +
                                              places + "]}]}");
    // `handler` lands inside the MapHandler's braces as plain text. It may therefore also close
    // them and open further components, as long as it leaves the last one open.
    WriteContent("scenes/" + name + ".json",
                 R"({"name": "Place", "template": "templates/Map.json", "children": [
        {"name": "Map", "MapHandler": {"map": "maps/)" +
                     name + ".tmj\"" + (handler.empty() ? "" : ", ") + handler + "}}]}");
}

// `page` is the inside of a single page, without its braces.
void MapGame::WriteEvent(int mapId, const std::string& name, const std::string& page) {
    WriteContent("maps/" + RURUrezaUtils::GetFormattedSceneName(mapId) + "/" + name + ".json",
                 "{\"pages\": [{" + page + "}]}");
}

void MapGame::Enter(int mapId) {
    // The files were written after the game had been set up, so they are looked for again before
    // the scene is loaded.
    game.scenes->FindFiles();
    MapLoadingManager::Instance()->OnAwake();
    engine::Scenes::Load(RURUrezaUtils::GetFormattedSceneName(mapId));
    RunFrames(3);
}

CutsceneParser& MapGame::Run(const std::string& commands, bool isMain) {
    // A new address for each call keeps a graph from taking the place of an earlier one.
    const std::string address = "Graph" + std::to_string(++m_graphs) + ".json";
    WriteContent(address, R"({"class": "CutsceneScheme", "Main": [)" + commands + "]}");
    auto* object = engine::SceneObject::Create("Cutscene");
    auto* graph = object->AddComponent<CutsceneGraph>();
    graph->cutsceneScheme = engine::Asset::Load<CutsceneScheme>(address);
    auto* parser = object->AddComponent<CutsceneParser>();
    CutsceneParams params;
    params.cutsceneGraph = graph;
    // A refused cutscene ends the test here, before it can check a game in which nothing ran.
    if (!parser->BeginParsing(params, isMain)) throw std::runtime_error("the cutscene was refused");
    return *parser;
}

// Without `cell` the player arrives at (0, 0). The 30 frames give the change of map time to
// finish.
void MapGame::Go(int mapId, engine::Vector2Int cell) {
    TransferPlayerData transfer;
    transfer.map = mapId;
    transfer.locationData.pos = cell;
    RPGGameManager::Instance()->LoadScene(
        RPGGameManager::GetTransferPlayerTransitionParams(0, transfer));
    RunFrames(30);
}

TileEventBehaviour& MapGame::Event(const std::string& name) {
    // Null entries are skipped. Of several events with one name the first is returned, and a name
    // that isn't found throws, so callers needn't check the result.
    for (TileEventBehaviour* event : Map().tileEvents())
        if (event && event->Name() == name) return *event;
    throw std::runtime_error("no event " + name);
}
