// Walks the world as its tiles and events lie, from wherever the player can arrive.

#include <gtest/gtest.h>

#include <map>
#include <set>

#include "Folders.h"
#include "TestGame.h"
#include "commands/SetMoveRouteCommand.h"
#include "commands/VyraPlatformingEvent.h"
#include "core/saving/SavegameDataManager.h"
#include "core/ui_states/UIStateController.h"
#include "cutscene/commands/CutsceneGraph.h"
#include "database/events/CommonEventsDatabase.h"
#include "engine/data/Type.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/rpg/RPGGameManager.h"
#include "overworld/rpg/RURUrezaUtils.h"

using namespace Plotwright;

namespace {

constexpr int village = 2;   // has a bed, a smithy and a shrine
constexpr int morning = 34;  // the story is over there, and nobody goes back

// The order of the members is the sorting order, by which places serve as keys in the maps and
// sets below.
struct Place {
    int map, x, y;
    auto operator<=>(const Place&) const = default;

    // A step's y runs against the map's, hence the minus: if Up is (0, 1), it leads from y 5 to y
    // 4. After adds its jump as it is.
    Place Beside(RPGDir4 direction) const {
        const engine::Vector2Int step = RPGDirExtensions::ToStageVector2Int(direction);
        return {map, x + step.x, y - step.y};
    }
    Place After(engine::Vector2Int jump) const { return {map, x + jump.x, y + jump.y}; }
};

using Directions = std::set<RPGDir4>;
constexpr RPGDir4 everyDirection[] = {RPGDir4::Down, RPGDir4::Left, RPGDir4::Right, RPGDir4::Up};

// What an event does to where the player is.
struct Way {
    std::vector<Place> transfers;
    std::vector<engine::Vector2Int> jumps;
    bool isPit = false;  // nobody steps there without falling
    Directions locked;   // nobody walks there any more until the map is left
};

class World {
public:
    std::multimap<Place, Way> ways;          // by the event's place
    std::map<std::string, Place> transfers;  // by the file and line of their commands

    // The game lives only as long as the reading. What is kept are plain values, so the tests can
    // ask when it has long gone. Errors logged meanwhile fail the test that first asked for the
    // world.
    World() {
        engine::Options options;
        options.content = tests::ContentFolder();
        options.scene = "Boot";
        TestGame game(options);
        game.RunSeconds(20);  // the splash lets nothing else in
        SavegameDataManager::Instance()->PrepareNewGame();
        for (const std::string& name : engine::Scenes::Names())
            if (const int map = RURUrezaUtils::GetMapIdFromName(name); map > 0) {
                // Read takes the map that the handler holds, so the map must be entered first.
                Enter(map, game);
                Read(*MapHandler::Instance());
            }
        // These have no place on a map, so their Way is thrown away; only the transfers that
        // Follow notes by command remain, for the check of destinations.
        for (const auto& event :
             CommonEventsDatabase::Instance()->commonEventsCollection->commonEvents)
            if (Way way; event && event->graph) Follow(*event->graph, way);
    }

    // A place counts if at least one step can be taken from it; a cell closed on all four sides
    // doesn't.
    bool CanStandAt(const Place& place) const { return m_steps.contains(place); }

    // Of all places that can be reached from these, those from which one doesn't come back to the
    // village. Where directions are locked, leaving the map will do.
    std::set<Place> Traps(const std::set<Place>& from, const Directions& locked) const {
        // Two searches. The first goes forward from the start and notes for each place where it
        // was reached from. The second goes back along those notes from the places that lead on,
        // and strikes out what it meets. With ways from A to B, from B to the village and from A
        // to C, the village, B and A are struck out and C is left as a trap.
        std::map<Place, std::vector<Place>> reachedFrom;
        // Makes an empty entry, which marks the place as already found.
        for (const Place& place : from) reachedFrom[place];
        std::vector<Place> open(from.begin(), from.end()), leadsOn;
        while (!open.empty()) {
            const Place here = open.back();
            open.pop_back();
            // With locks, the map of the first place stands for all, so the starts must share one
            // map. The search goes no further from here, as what lies beyond doesn't matter.
            if (here.map == village || (!locked.empty() && here.map != from.begin()->map)) {
                leadsOn.push_back(here);
                continue;
            }
            for (const Place& next : Next(here, locked)) {
                // Has to be asked before the next line, which makes the entry.
                if (!reachedFrom.contains(next)) open.push_back(next);
                reachedFrom[next].push_back(here);
            }
        }
        std::set<Place> traps;
        for (const auto& [place, before] : reachedFrom) traps.insert(place);
        while (!leadsOn.empty()) {
            const Place place = leadsOn.back();
            leadsOn.pop_back();
            // Already struck out, which ends the search where ways form a circle.
            if (!traps.erase(place)) continue;
            const std::vector<Place>& before = reachedFrom[place];
            leadsOn.insert(leadsOn.end(), before.begin(), before.end());
        }
        return traps;
    }

private:
    // --- Where one gets

    std::vector<Place> Next(const Place& here, const Directions& locked) const {
        // m_steps.at throws for a place where nobody can stand. The filter at the end keeps such
        // places out of the result; for the starts of a search the caller must see to it.
        std::vector<Place> next;
        for (RPGDir4 direction : m_steps.at(here))
            if (!locked.contains(direction)) next.push_back(AfterAFall(here.Beside(direction)));
        for (const Way* way : WaysAt(here, locked)) {
            next.insert(next.end(), way->transfers.begin(), way->transfers.end());
            // A pit's jump is taken on stepping in, through AfterAFall, and not from beside it.
            if (!way->isPit)
                for (engine::Vector2Int jump : way->jumps) next.push_back(here.After(jump));
        }
        std::erase_if(next,
                      [this](const Place& to) { return !CanStandAt(to) || to.map == morning; });
        return next;
    }

    // A pit at 5,3 with a fall of 4 puts the player at 5,7. There is a first jump to read, since
    // WayOf marks a pit only where the fall distance is above 0 and has then set one.
    Place AfterAFall(const Place& place) const {
        for (auto [at, end] = ways.equal_range(place); at != end; ++at)
            if (at->second.isPit) return place.After(at->second.jumps[0]);
        return place;
    }

    // What the player can start from there.
    std::vector<const Way*> WaysAt(const Place& here, const Directions& locked) const {
        std::vector<const Way*> found;
        auto find = [&](const Place& place) {
            for (auto [at, end] = ways.equal_range(place); at != end; ++at)
                found.push_back(&at->second);
        };
        // An event can be started from its own cell or from beside it, but not towards a locked
        // direction. The pointers stay good because the ways don't change once the constructor is
        // done.
        find(here);
        for (RPGDir4 direction : everyDirection)
            if (!locked.contains(direction)) find(here.Beside(direction));
        return found;
    }

    // --- Reading the maps

    static void Enter(int map, TestGame& game) {
        TransferPlayerData there;
        there.map = map;
        RPGGameManager& manager = *RPGGameManager::Instance();
        UIStateController::Instance()->SetUIState(nullptr, false, true);
        manager.LoadScene(manager.GetTransferPlayerTransitionParams(0, there));
        // One frame runs before the first question, then as many as the load takes.
        do game.RunFrames(1);
        while (manager.inSceneLoadProcess());
    }

    void Read(const MapHandler& map) {
        // Must hold the whole map's events before the steps below are judged, for a taken cell
        // loses the steps into it and out of it. Its event is still found from the cells beside
        // it.
        std::set<Place> taken;
        for (const TileEventBehaviour* event : map.tileEvents()) {
            if (!event) continue;
            const engine::Vector2Int cell = event->mapTransform->mapPosition();
            const Place place = {map.mapId, cell.x, cell.y};
            if (StaysInTheWay(*event)) taken.insert(place);
            ways.emplace(place, WayOf(*event));
        }
        const PlayerController& player = *PlayerController::Instance();
        for (int x = 0; x < map.width(); ++x)
            for (int y = 0; y < map.height(); ++y)
                for (RPGDir4 direction : everyDirection) {
                    // CanMoveThroughTile counts rows from the other end: in a map 10 high, y 0 is
                    // row 9.
                    const Place from = {map.mapId, x, y}, to = from.Beside(direction);
                    if (!taken.contains(from) && !taken.contains(to) &&
                        map.IsValidPosition({to.x, to.y}) &&
                        player.CanMoveThroughTile({x, map.height() - 1 - y}, direction))
                        m_steps[from].insert(direction);
                }
    }

    // Who has another page may be gone one day, and who moves makes room.
    static bool StaysInTheWay(const TileEventBehaviour& event) {
        return !event.triggerSwitcher && !event.CanPassThroughEvent(true) &&
               event.curPageData()->moveType == AutonomousMovementType::Fixed;
    }

    Way WayOf(const TileEventBehaviour& event) {
        Way way;
        Follow(*event.cutsceneGraph->cutsceneScheme, way);
        // The numbers of a fall or a leap are put into its commands only when they run.
        if (const auto* platforming = event.Owner()->GetComponent<VyraPlatformingEvent>()) {
            const PlatformingEventData& data = platforming->data;
            // These replace the jumps found in the graph, and a motorcycle jump replaces the fall.
            if (data.fallDistance > 0) way.jumps = {{0, data.fallDistance}};
            if (data.motorcycleJumpVector.x != 0) way.jumps = {data.motorcycleJumpVector};
            way.isPit = data.fallDistance > 0 && event.singleCutsceneTrigger;
        }
        return way;
    }

    // Also through the common events that the graph calls.
    void Follow(const CutsceneScheme& graph, Way& way) {
        // Conditions aren't weighed: a transfer, jump or lock counts wherever it stands among the
        // commands.
        for (const Command* command : graph.Commands()) {
            const std::string_view kind = Command::ShortNameOf(command->GetClass());
            if (kind == "TransferPlayer") {
                const auto& to = FieldOf<TransferPlayerData>(*command, "transferPlayerData");
                const engine::Vector2Int cell = to.locationData.pos;
                if (!to.locationData.IsDirect()) continue;
                way.transfers.push_back({to.map, cell.x, cell.y});
                // Several events may lead to the same command through a common event; emplace
                // keeps one entry for it.
                transfers.emplace(command->place, way.transfers.back());
            } else if (kind == "CallCommonEvent") {
                const int id = FieldOf<RecordId<Table::CommonEvents>>(*command, "commonEvent");
                if (const CommonEvent* event = CommonEventsDatabase::Instance()->GetCommonEvent(id))
                    Follow(*event->cutsceneGraph->cutsceneScheme, way);
            } else if (kind == "LockPlayerInput") {
                for (auto [direction, field] : {std::pair(RPGDir4::Down, "lockDownInput"),
                                                {RPGDir4::Left, "lockLeftInput"},
                                                {RPGDir4::Right, "lockRightInput"},
                                                {RPGDir4::Up, "lockUpInput"}})
                    if (FieldOf<bool>(*command, field)) way.locked.insert(direction);
            } else if (const auto* route = dynamic_cast<const SetMoveRouteCommand*>(command)) {
                if (route->moveRoute.targetEventType != MoveRoute::TargetEventType::Player)
                    continue;
                for (const MoveRouteData& move : route->moveRoute.moveRouteData)
                    if (move.commandType == MoveRouteCommandType::Jump)
                        way.jumps.push_back(move.vector2IntValue);
            }
        }
    }

    template <class T>
    static const T& FieldOf(const Command& command, std::string_view name) {
        // The cast isn't checked: T must be the type that the field is declared with, and the
        // command's class must have a field of that name.
        return *static_cast<const T*>(command.GetClass().FindField(name)->In(&command));
    }

    std::map<Place, Directions> m_steps;  // from everywhere that one can stand
};

const World& TheWorld() {
    // Built on the first call and shared by both tests, since building it means entering the maps
    // one by one.
    static const World world;
    return world;
}

std::string Text(const std::set<Place>& places) {
    // Two places may give " Map2:5,7 Map2:5,8"; none give "", which the test for a way back
    // compares with.
    std::string text;
    for (auto [map, x, y] : places)
        text += " Map" + std::to_string(map) + ":" + std::to_string(x) + "," + std::to_string(y);
    return text;
}

}  // namespace

TEST(Content, EveryTransferLeadsToWhereOneCanStand) {
    for (const auto& [writtenAt, place] : TheWorld().transfers)
        EXPECT_TRUE(TheWorld().CanStandAt(place))
            << writtenAt << " leads into a wall:" << Text({place});
}

TEST(Content, FromEveryPlaceAWayLeadsBack) {
    std::set<Place> arrivals;
    // Destinations where nobody can stand are left to the test above; the search would throw on
    // them.
    for (const auto& [writtenAt, place] : TheWorld().transfers)
        if (TheWorld().CanStandAt(place) && place.map != morning) arrivals.insert(place);
    EXPECT_EQ(Text(TheWorld().Traps(arrivals, {})), "");
    for (const auto& [place, way] : TheWorld().ways) {
        // Starts on the event's own cell with the locks already on, where reaching another map is
        // enough.
        if (way.locked.empty() || !TheWorld().CanStandAt(place)) continue;
        EXPECT_EQ(Text(TheWorld().Traps({place}, way.locked)), "") << "behind" << Text({place});
    }
}
