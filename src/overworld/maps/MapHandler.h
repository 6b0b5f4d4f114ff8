#pragma once

#include <array>
#include <optional>
#include <vector>

#include "cutscene/variables/GameVariableReference.h"
#include "database/assets/SoundEffect.h"
#include "database/events/ParallaxBackgroundData.h"
#include "database/records/Tileset.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Template.h"
#include "engine/picture/TileMap.h"
#include "overworld/events/TileEventBehaviour.h"

namespace Plotwright {

// The layers of a map's tiles, the lowest first. Characters ask the first four for their way.
enum class TileLayer { Background, Layer1, Layer2, Foreground, Layer4, Region };

// A map: its cells, who stands on them, and which other maps lie beside it. Cells are counted from
// the upper left one, (0, 0). The map stands at the world's origin, where a cell is a unit large
// and y grows upward.
class MapHandler : public engine::Component {
    ENGINE_CLASS(MapHandler, engine::Component)

public:
    // The one that the player is on; none outside of maps.
    static MapHandler* Instance();

    int mapId = 0;  // by its scene's name

    // --- Authored
    engine::Ref<engine::TiledMap> map;            // as it is painted in the map editor
    engine::Ref<RPGTile> defaultForegroundTile;   // where a layer has no tile
    engine::Ref<engine::Template> eventTemplate;  // what every event of the map is made of
    ParallaxBackgroundData parallaxData;
    engine::Ref<SoundEffect> autoBGM, autoBGS;  // begin with the map; none: what plays goes on
    bool disableDashing = false;
    std::vector<int> ignoreRegionFootstepHaptics;          // steps on these regions aren't felt
    std::vector<int> adjacentMapIds;                       // stay loaded while the player is here
    std::vector<GameVariableReference> adjacentMapGVRefs;  // variables that name more of them

    void ReadFrom(const engine::Json& from, engine::References& references);

    // --- Places
    int width() const { return map ? map->width : 0; }
    int height() const { return map ? map->height : 0; }
    engine::Vector2 TranslateRURUrezaToStagePosition(engine::Vector2Int cell) const;
    engine::Vector2Int TranslateStageToRURUrezaPosition(engine::Vector2 world) const;
    // The same both ways, between cells too.
    engine::Vector2 TranslateWithoutRounding(engine::Vector2 position) const;
    bool IsValidPosition(engine::Vector2Int cell) const;
    engine::Vector2Int GetClosestValidPosition(engine::Vector2Int cell) const;
    // Where the player stands when the game begins right here: at "Start" in the map editor.
    static engine::Vector2Int StartCell(const engine::TiledMap& map);
    // The region's number, as painted with the sheet Regions in a group "regions"; 0: none.
    int GetRegionInfo(engine::Vector2Int cell) const;
    int GetRegionInfo(engine::Vector2 world) const;

    // --- Tiles, by places in the world
    RPGTile* GetTile(engine::Vector2 world, int layer, bool checkAbovePlayerLayer) const;
    struct HighestRPGTileData {
        RPGTile* defaultTile = nullptr;
        RPGTile* highestTile = nullptr;
        int zPosition = -1;  // the highest one's layer

        bool UseHighestTile() const { return zPosition > 2 && highestTile; }
        int GetTerrainId() const;
        bool AreTilesNull() const { return !defaultTile && !highestTile; }
        bool IsPassable(RPGDir4 direction) const;
    };
    HighestRPGTileData GetHighestTile(engine::Vector2 world, int minTileLayer, int maxTileLayer,
                                      bool checkAbovePlayerLayer,
                                      bool checkIgnorePassableData) const;
    // Whether somebody may leave the place in that direction, or come in from there.
    bool CanMoveInOutOfTile(engine::Vector2 world, TileLayer minTileLayer, TileLayer maxTileLayer,
                            RPGDir4 direction) const;

    // --- Events, always by rising id
    using TileEvents = std::vector<engine::Ref<TileEventBehaviour>>;
    const TileEvents& tileEvents() const { return m_tileEvents; }  // by id; slots may be empty
    TileEventBehaviour* GetTileEventById(int eventId) const;
    // Those on the cell, up to as many as the holder has room for; gives their number.
    static constexpr size_t mostEventsAtCell = 10;
    using EventsHolder = std::array<TileEventBehaviour*, mostEventsAtCell>;
    int GetAllTileEvents(engine::Vector2Int cell, EventsHolder& holder) const;
    int GetFirstEventIdAtMapPos(engine::Vector2Int cell) const;  // -1: none
    TileEventBehaviour* GetFirstTileEventAtMapPos(engine::Vector2Int cell) const;
    TileEventBehaviour* GetFirstBlockingTileEvent(bool isPlayerMovement,
                                                  engine::Vector2Int cell) const;
    bool IsEventBlocking(bool isPlayerMovement, engine::Vector2Int cell) const {
        return GetFirstBlockingTileEvent(isPlayerMovement, cell);
    }
    // Every event tells when it counts as on another cell.
    void OnTileEventMoved(const TileEventBehaviour& event, engine::Vector2Int cell);

    // --- Maps beside this one
    std::vector<int> GetCurAdjacentMapIds(bool includeVariableIds) const;

    // --- Savegame: MapHandlerSaving.cpp
    void SetOverrideParallaxData(const ParallaxBackgroundData& data);  // another background
    void PushMapEventSaveData();
    void PullMapEventSaveData();

    // A change of one of these may let an autorun of this map begin.
    std::vector<GameVariableReference> CachedAutorunConditionRelevantGvRefSet;

    // Both run in the map's first frame, or earlier by whoever restores it from a savegame: the
    // events take on their pages, and what starts by itself does so.
    void RunStart();
    void StartCutscenes();

protected:
    void PlaceStep() override;
    void WakeStep() override;
    void EnableStep() override;
    void DisableStep() override;
    void FirstFrameStep() override;
    void FrameStep() override;

private:
    void MakeTileEvents();
    void ReadRegions();
    template <class Visitor>
    void VisitEventsAt(engine::Vector2Int cell, const Visitor& visit) const;
    void UpdateTileEvents();

    engine::Ref<engine::TileMap> m_belowPlayerMap, m_abovePlayerMap;
    std::vector<int> m_regionInfo;  // by cell, row by row; empty on a map without regions
    // By id. The first slot is nobody's; it is there on a map without events, too, or its savegame
    // would pass for that of a new game.
    TileEvents m_tileEvents = TileEvents(1);
    std::vector<engine::Vector2Int> m_eventCells{{}};  // the same: one list to look through

    bool m_hasOverrideParallaxData = false;
    std::optional<int64_t> m_startFrame;
};

}  // namespace Plotwright
