#pragma once

#include <string>
#include <vector>

#include "GameWithManagers.h"
#include "core/ui_states/UIStateController.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/maps/MapHandler.h"

// The real game on maps that a test draws with letters, a cell each: '.' is open ground, '#' a
// rock, ' ' nothing at all, '@' where the player begins, a digit ground of that region, and a letter
// an event of that name.
struct MapGame : GameWithManagers {
    explicit MapGame(engine::Options options = {}) : GameWithManagers(std::move(options)) {}

    // Writes scenes/Map101.json and what belongs to it. `handler` adds to the MapHandler's fields.
    void Draw(int mapId, const std::vector<std::string>& rows, const std::string& handler = "");
    // What an event of the map is; write it before the map is entered.
    void WriteEvent(int mapId, const std::string& name, const std::string& page);
    // The map is the first scene.
    void Enter(int mapId);
    // Begins a cutscene of these commands, or one beside it.
    Plotwright::CutsceneParser& Run(const std::string& commands, bool isMain = true);
    // From map to map, until all is loaded that should be.
    void Go(int mapId, engine::Vector2Int cell = {});

    Plotwright::PlayerController& Player() { return *Plotwright::PlayerController::Instance(); }
    engine::Vector2Int Cell() {
        return Plotwright::PlayerEventBehaviour::Instance()->mapTransform->mapPosition();
    }
    Plotwright::MapHandler& Map() { return *Plotwright::MapHandler::Instance(); }
    Plotwright::TileEventBehaviour& Event(const std::string& name);

private:
    int m_graphs = 0;
};

// So that tests show cells as numbers.
namespace engine {
inline std::ostream& operator<<(std::ostream& out, Vector2Int cell) {
    return out << '(' << cell.x << ", " << cell.y << ')';
}
}  // namespace engine
