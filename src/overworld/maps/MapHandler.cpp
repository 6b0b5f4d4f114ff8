/*
 * Builds the map's events when it wakes, answers questions about cells, tiles and events, and
 * gives the events their turns. m_tileEvents and m_eventCells share one index, the event's id, and
 * have to grow and change together. Searches by cell go through the second list, searches for
 * tiles through the two tile maps that PlaceStep finds. RunStart comes before StartCutscenes, once
 * for each map; from then on FrameStep lets the events act in every frame that no battle holds up.
 */
#include "overworld/maps/MapHandler.h"

#include <algorithm>
#include <cmath>

#include "battle/BattleController.h"
#include "core/utilities/Lists.h"
#include "database/assets/GraphicsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Time.h"
#include "engine/math/Truncate.h"
#include "engine/picture/MapObject.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/events/MapEventData.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/maps/MapSceneController.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

using engine::Vector2;
using engine::Vector2Int;

ENGINE_FIELDS(MapHandler, map, defaultForegroundTile, eventTemplate, parallaxData, autoBGM, autoBGS,
              disableDashing, ignoreRegionFootstepHaptics, adjacentMapIds, adjacentMapGVRefs)

MapHandler* MapHandler::Instance() {
    const MapSceneController* scene = MapSceneController::Instance();
    return scene ? scene->mapHandler.Get() : nullptr;
}

void MapHandler::ReadFrom(const engine::Json& from, engine::References& references) {
    ClassInfo().ReadFields(from, this, references);
    MapLoadingManager::ReportMissingMaps(from["adjacentMapIds"]);
    // Asked while reading, where the author can still be told which file lacks it: MakeTileEvents
    // has nothing to copy without the template.
    if (map && !eventTemplate)
        from.Report("it belongs to the object \"Map\", which templates/Map.json brings");
}

// --- Coming and going

void MapHandler::PlaceStep() {
    // Any group name puts a tile map above the player, and none puts it below. If several are of
    // one kind, the last one found is the one that GetTile asks.
    for (auto* tiles : Owner()->GetComponentsInChildren<engine::TileMap>(true)) {
        tiles->map = map;
        (tiles->group.empty() ? m_belowPlayerMap : m_abovePlayerMap) = tiles;
    }
}

void MapHandler::WakeStep() {
    // Both steps below read from the map, so neither may run without one.
    if (!map) return engine::LogError("A map needs a `map` from the map editor", this);
    ReadRegions();
    MakeTileEvents();
}

void MapHandler::EnableStep() {
    RPGSavegameDataManager::Instance()->PrepareCurSaveData.Subscribe(
        this, &MapHandler::PushMapEventSaveData);
    for (const GameVariableReference& reference : adjacentMapGVRefs)
        if (GameVariable* variable = reference.gameVariable({.self = Owner()}))
            variable->NumValueUpdated.Subscribe(
                this, [this](GameVariable&, float previous, float value) {
                    // Cut to whole numbers in the same way as in GetCurAdjacentMapIds, so that
                    // both mean the same map by a value.
                    MapLoadingManager::Instance()->AdjacentMapVariableChanged(
                        engine::Truncate(previous), engine::Truncate(value));
                });
}

void MapHandler::DisableStep() {
    if (SavegameDataManager::HasInstance())
        SavegameDataManager::Instance()->PrepareCurSaveData.Unsubscribe(this);
    // The references must still lead to the variables that EnableStep found, so adjacentMapGVRefs
    // should stay as it is while the map is enabled.
    for (const GameVariableReference& reference : adjacentMapGVRefs)
        if (GameVariable* variable = reference.gameVariable({.self = Owner()}))
            variable->NumValueUpdated.Unsubscribe(this);
}

// --- What was painted

void MapHandler::ReadRegions() {
    for (const engine::TiledMap::Layer& layer : map->layers) {
        // Each such layer writes over the one before, with 0 where it is bare, so of several only
        // the last counts.
        if (layer.group != "regions") continue;
        m_regionInfo.resize(layer.cells.size());
        std::ranges::transform(layer.cells, m_regionInfo.begin(), [this](uint32_t cell) {
            const engine::Tile* tile = map->TileOf(cell);
            return tile ? tile->number : 0;
        });
    }
}

void MapHandler::MakeTileEvents() {
    // An address of "maps/Town.json" gives the folder "maps/Town/", where each event has a file by
    // its name.
    const std::string folder = map->Address().substr(0, map->Address().rfind('.')) + "/";
    for (const engine::MapObject* object : map->objects) {
        if (object->layer != "events") continue;
        auto* data = engine::Asset::Load<MapEventData>(folder + object->name + ".json");
        if (!data) {
            const std::string event = "the event at " + std::to_string(object->cell.x) + ", " +
                                      std::to_string(object->cell.y);
            engine::LogError(object->name.empty()
                                 ? map->Address() + ": " + event + " has no name"
                                 : "There is no " + folder + object->name + ".json for " + event,
                             this);
            // Only this event is left out; its slot stays empty and the others are still made.
            continue;
        }
        auto id = static_cast<size_t>(object->number);
        // Numbers may come in any order and with gaps: number 5 as the first makes six slots.
        // Taking the larger size keeps a later, smaller number from cutting off events made
        // before.
        m_tileEvents.resize(std::max(m_tileEvents.size(), id + 1));
        // Slots in a gap get a cell that isn't on the map, so no search by cell stops at them.
        m_eventCells.resize(m_tileEvents.size(), CharacterController::InvalidPosition);
        // The copy gets its data, place and slot before SetParent joins it to the map, so that
        // from then on the event knows its page data and the map knows the event.
        engine::SceneObject* made = engine::CopyUnborn(eventTemplate->Original());
        made->name = object->name;
        auto* event = made->GetComponent<TileEventBehaviour>();
        event->SetUp(*object, *data, mapId);
        made->local.position = engine::Vector3(TranslateRURUrezaToStagePosition(object->cell));
        m_tileEvents[id] = event;
        m_eventCells[id] = object->cell;
        made->SetParent(Owner(), false);
    }
}

// --- Places

Vector2 MapHandler::TranslateRURUrezaToStagePosition(Vector2Int cell) const {
    return RURUrezaUtils::MapPositionToWorldPosition(cell, height());
}
Vector2Int MapHandler::TranslateStageToRURUrezaPosition(Vector2 world) const {
    return RURUrezaUtils::WorldPositionToMapPosition(world, height());
}
Vector2 MapHandler::TranslateWithoutRounding(Vector2 position) const {
    // Turns rows counted from the top into heights counted from the bottom: on a map 10 high, 2.5
    // becomes 6.5, and 6.5 becomes 2.5 again.
    return {position.x, static_cast<float>(height() - 1) - position.y};
}
bool MapHandler::IsValidPosition(Vector2Int cell) const {
    return cell.x >= 0 && cell.y >= 0 && cell.x < width() && cell.y < height();
}
Vector2Int MapHandler::GetClosestValidPosition(Vector2Int cell) const {
    // Needs a map of at least one cell, as std::clamp asks for a lower bound that isn't above the
    // upper one.
    return {std::clamp(cell.x, 0, width() - 1), std::clamp(cell.y, 0, height() - 1)};
}

Vector2Int MapHandler::StartCell(const engine::TiledMap& map) {
    const engine::MapObject* start = map.FindObject("Start");
    // Without a "Start" the middle serves, rounded down: column 10 on a map 21 wide.
    return start ? start->cell : Vector2Int{map.width / 2, map.height / 2};
}

int MapHandler::GetRegionInfo(Vector2Int cell) const {
    // Row by row, as ReadRegions stored them: on a map 20 wide, cell (3, 2) is at 43. Without
    // regions the list is empty and the answer is 0.
    auto index = static_cast<size_t>(width() * cell.y + cell.x);
    return index < m_regionInfo.size() ? m_regionInfo[index] : 0;
}
int MapHandler::GetRegionInfo(Vector2 world) const {
    return GetRegionInfo(TranslateStageToRURUrezaPosition(world));
}

// --- Tiles

namespace {

enum class Passage { Skip, Pass, Block };  // Skip: what lies below decides

Passage PassageOf(const RPGTile* tile, RPGDir4 direction) {
    // Blocking is asked first: a tile with IgnorePassableData leaves the choice to what lies below
    // only in directions in which it is passable itself.
    if (!tile || !tile->IsPassable(direction)) return Passage::Block;
    return tile->IgnorePassableData() ? Passage::Skip : Passage::Pass;
}

// The tile that the event shows, if it shows one.
RPGTile* TileShownBy(const TileEventBehaviour& event) {
    const CharacterGraphicSpriteInfo& look = event.eventStateData().spriteInfo;
    if (!look.isExplicitTilesetGraphic() || look.IsEmptySprite()) return nullptr;
    // Null as well if the graphic isn't an RPGTile; CanMoveInOutOfTile then takes the event as one
    // that has no say.
    return dynamic_cast<RPGTile*>(
        GraphicsDatabase::Instance()->GetExplicitTile(look.graphicIndexedStringKey()));
}

}  // namespace

RPGTile* MapHandler::GetTile(Vector2 world, int layer, bool checkAbovePlayerLayer) const {
    engine::Vector3 origin = Owner()->Position();
    // Rounded down rather than cut off, since left of the origin -0.5 belongs to column -1, not to
    // column 0.
    int x = static_cast<int>(std::floor(world.x - origin.x));
    int y = static_cast<int>(std::floor(world.y - origin.y));
    auto tileOf = [&](const engine::TileMap* tiles) {
        return tiles ? dynamic_cast<RPGTile*>(tiles->GetTile(x, y, layer)) : nullptr;
    };
    // On the same layer, a tile above the player wins over the one below.
    RPGTile* above = checkAbovePlayerLayer ? tileOf(m_abovePlayerMap) : nullptr;
    return above ? above : tileOf(m_belowPlayerMap);
}

MapHandler::HighestRPGTileData MapHandler::GetHighestTile(Vector2 world, int minTileLayer,
                                                          int maxTileLayer,
                                                          bool checkAbovePlayerLayer,
                                                          bool checkIgnorePassableData) const {
    auto [lower, upper] = std::minmax(minTileLayer, maxTileLayer);
    // The two bounds may come in either order and reach too far: 9 and -1 search the layers from 5
    // down to 0.
    for (int layer = std::min(upper, 5); layer >= std::max(lower, 0); --layer) {
        RPGTile* tile = GetTile(world, layer, checkAbovePlayerLayer);
        if (tile && !(checkIgnorePassableData && tile->IgnorePassableData()))
            return {defaultForegroundTile, tile, layer};
    }
    // Nothing found: zPosition stays -1, so GetTerrainId falls back on the default tile.
    return {defaultForegroundTile};
}

int MapHandler::HighestRPGTileData::GetTerrainId() const {
    if (const RPGTile* tile = UseHighestTile() ? highestTile : defaultTile)
        return tile->GetTerrainId();
    engine::LogWarning("No tiles to get Terrain Id. Return default of 0.");
    return 0;
}

bool MapHandler::HighestRPGTileData::IsPassable(RPGDir4 direction) const {
    if (UseHighestTile()) return highestTile->IsPassable(direction);
    // The highest tile decides alone only from layer 3 on. Further down, the default tile has to
    // let pass as well, and if either is lacking the way is blocked.
    return defaultTile && highestTile && defaultTile->IsPassable(direction) &&
           highestTile->IsPassable(direction);
}

bool MapHandler::CanMoveInOutOfTile(Vector2 world, TileLayer minTileLayer, TileLayer maxTileLayer,
                                    RPGDir4 direction) const {
    EventsHolder events;
    // Events come before painted tiles, and among them the lowest id that decides. So an event
    // showing a passable bridge opens the way over water painted beneath it.
    int count = GetAllTileEvents(TranslateStageToRURUrezaPosition(world), events);
    for (int i = 0; i < count; ++i) {
        const TileEventBehaviour& event = *events[static_cast<size_t>(i)];
        if (event.eventStateData().through) continue;
        if (const RPGTile* tile = TileShownBy(event))
            if (Passage passage = PassageOf(tile, direction); passage != Passage::Skip)
                return passage == Passage::Pass;
    }
    for (int layer = static_cast<int>(maxTileLayer); layer >= static_cast<int>(minTileLayer);
         --layer) {
        const RPGTile* tile = GetTile(world, layer, true);
        // The default tile stands in for the empty place on any layer, not just the foreground. If
        // it is passable without IgnorePassableData, an empty upper layer settles the matter and
        // those below aren't asked. Without a default tile, empty layers are passed over.
        if (!tile && !(tile = defaultForegroundTile)) continue;
        if (Passage passage = PassageOf(tile, direction); passage != Passage::Skip)
            return passage == Passage::Pass;
    }
    // Where every layer was empty or left the choice to the next, nobody gets through.
    return false;
}

// --- Events

TileEventBehaviour* MapHandler::GetTileEventById(int eventId) const {
    auto slot = static_cast<size_t>(eventId);
    return eventId > 0 && slot < m_tileEvents.size() ? m_tileEvents[slot].Get() : nullptr;
}

void MapHandler::OnTileEventMoved(const TileEventBehaviour& event, Vector2Int cell) {
    // Compares the event itself, not just its id, so that one of another map with the same id
    // can't move a cell in this list.
    if (GetTileEventById(event.eventId) == &event)
        m_eventCells[static_cast<size_t>(event.eventId)] = cell;
}

// Calls `visit` with each event on the cell until it says false.
template <class Visitor>
void MapHandler::VisitEventsAt(Vector2Int cell, const Visitor& visit) const {
    // Starts at 1 because slot 0 is nobody's. The cell is compared first, and only then is the
    // event looked at, which may be gone though its cell is still listed.
    for (size_t id = 1; id < m_eventCells.size(); ++id)
        if (m_eventCells[id] == cell && m_tileEvents[id] && !visit(*m_tileEvents[id])) return;
}

int MapHandler::GetAllTileEvents(Vector2Int cell, EventsHolder& holder) const {
    size_t count = 0;
    VisitEventsAt(cell, [&](TileEventBehaviour& event) {
        holder[count++] = &event;
        // Ends the search once the holder is full, so an eleventh event on the cell is never
        // written past its end.
        return count < holder.size();
    });
    return static_cast<int>(count);
}

TileEventBehaviour* MapHandler::GetFirstTileEventAtMapPos(Vector2Int cell) const {
    TileEventBehaviour* first = nullptr;
    VisitEventsAt(cell, [&](TileEventBehaviour& event) {
        first = &event;
        return false;
    });
    return first;
}

int MapHandler::GetFirstEventIdAtMapPos(Vector2Int cell) const {
    const TileEventBehaviour* event = GetFirstTileEventAtMapPos(cell);
    return event ? event->eventId : -1;
}

TileEventBehaviour* MapHandler::GetFirstBlockingTileEvent(bool isPlayerMovement,
                                                          Vector2Int cell) const {
    TileEventBehaviour* blocking = nullptr;
    VisitEventsAt(cell, [&](TileEventBehaviour& event) {
        if (!event.CanPassThroughEvent(isPlayerMovement)) blocking = &event;
        return !blocking;
    });
    return blocking;
}

// --- Frame by frame

void MapHandler::RunStart() {
    // Lets the start happen once: if a savegame was restored earlier, FirstFrameStep finds the
    // frame set and leaves the map alone.
    if (m_startFrame) return;
    m_startFrame = engine::Time::FrameCount();
    for (TileEventBehaviour* event : m_tileEvents)
        if (event) event->RunStart();
    // A loop of its own, so that all events have started before the conditions of any autorun are
    // gathered.
    for (const TileEventBehaviour* event : m_tileEvents)
        if (event && event->triggerSwitcher && event->triggerSwitcher->ContainsAutorunTriggers())
            event->triggerSwitcher->AddGVRefsInvolvedInConditionsToSet(
                CachedAutorunConditionRelevantGvRefSet);
}

void MapHandler::StartCutscenes() {
    for (TileEventBehaviour* event : m_tileEvents)
        if (event) event->StartCutscene();
    // Gives the first turns at once. FrameStep skips the start frame, or the events would have two
    // turns in it.
    UpdateTileEvents();
}

void MapHandler::FirstFrameStep() {
    if (m_startFrame) return;
    RunStart();
    StartCutscenes();
}

void MapHandler::FrameStep() {
    const auto* battle = BattleSystem::BattleController::Instance();
    if (m_startFrame != engine::Time::FrameCount() && !battle->InBattleSequence() &&
        !battle->tileEventTriggerLock)
        UpdateTileEvents();
}

void MapHandler::UpdateTileEvents() {
    struct Turn {
        // A Ref, since a cutscene begun by one event may remove another that still waits for its
        // turn in this frame; it is asked again before each run.
        engine::Ref<TileEventBehaviour> event;
        int runsSeen = -1;  // when its page was looked for
    };
    std::vector<Turn> turns;
    const PlayerController* player = PlayerController::Instance();
    // Without a player, nearness is measured from the world's origin.
    const Vector2 middle = player ? Vector2(player->Owner()->Position()) : Vector2();
    for (size_t id = 1; id < m_tileEvents.size(); ++id) {
        TileEventBehaviour* event = m_tileEvents[id];
        // Hundreds may rest. Whoever does stands still, so that the list of cells tells enough.
        if (!event ||
            (event->rests() && !TileEventBehaviour::IsNear(
                                   TranslateRURUrezaToStagePosition(m_eventCells[id]), middle)))
            continue;
        // Asked once a frame for each event; whoever takes a turn then goes through all the
        // categories below.
        if (event->TakesTurn()) turns.push_back({event});
    }
    using enum RPGCutsceneTrigger::RPGTriggerCategory;
    // Category by category, not event by event: the parallel processes of all events come before
    // the first autorun, and touch before the action button.
    for (auto category : {ParallelProcess, Autorun, EventTouch, PlayerTouch, ActionButton})
        for (Turn& turn : turns) {
            // Within a frame only the graphs that begin here can change whose page holds.
            const int runs = *CutsceneParser::runsBegun;
            // With 7 runs begun, the -1 makes an event's first look count as a change. In the next
            // category 7 meets 7, and its page needn't be looked for again, unless a graph has
            // begun meanwhile and made it 8.
            const bool mayHaveChanged = std::exchange(turn.runsSeen, runs) != runs;
            if (turn.event) turn.event->RunUpdate(category, mayHaveChanged);
        }
}

// --- Maps beside this one

std::vector<int> MapHandler::GetCurAdjacentMapIds(bool includeVariableIds) const {
    std::vector<int> ids;
    // Keeps each id once, in the order of its first mention: a variable that names a map already
    // in adjacentMapIds adds nothing.
    auto add = [&ids](int id) {
        if (std::ranges::count(ids, id) == 0) ids.push_back(id);
    };
    std::ranges::for_each(adjacentMapIds, add);
    if (includeVariableIds)
        for (const GameVariableReference& reference : adjacentMapGVRefs)
            if (const GameVariable* variable = reference.gameVariable({.self = Owner()}))
                add(engine::Truncate(variable->numValue()));
    return ids;
}

}  // namespace Plotwright
