// Finding one's way in play scripts; docs/play-scripts.md explains the words.

#include <deque>
#include <map>
#include <stdexcept>

#include "battlers/InBattle.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/input/Input.h"
#include "engine/input/ScriptStatements.h"
#include "engine/kernel/PerGame.h"
#include "engine/kernel/PlayScript.h"
#include "engine/kernel/Scene.h"
#include "engine/ui/RectTransform.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "services/input/InputSystemHelper.h"
#include "ui/touch/OnScreenStickCustom.h"

namespace Plotwright {
namespace {

using engine::PlayScript;
using engine::Vector2Int;
using Cell = std::pair<int, int>;
using Progress = PlayScript::Progress;

// The search tries the directions in this order, so of several equally short ways it takes the one
// that begins with the earliest entry. The names are also the controls that Hold presses.
constexpr std::array<std::pair<RPGDir4, const char*>, 4> directions = {{{RPGDir4::Down, "Down"},
                                                                        {RPGDir4::Left, "Left"},
                                                                        {RPGDir4::Right, "Right"},
                                                                        {RPGDir4::Up, "Up"}}};

Vector2Int Beside(Vector2Int cell, RPGDir4 direction) {
    return RPGDirExtensions::Translate(direction, cell, true);
}

// The edges of the map are checked first, so a search built on this can't run off it. With
// mindsEvents false a cell that an event blocks counts as free, but CanMoveThroughTile still has
// its say.
bool CanStep(const PlayerController& player, Vector2Int from, RPGDir4 direction,
             bool mindsEvents = true) {
    const MapHandler& map = *player.map();
    const Vector2Int to = Beside(from, direction);
    if (to.x < 0 || to.y < 0 || to.x >= map.width() || to.y >= map.height()) return false;
    // The two checks count rows from opposite ends: on a map 10 high, row 2 goes to
    // CanMoveThroughTile as 7, while IsEventBlockingTile gets the row as it is.
    return player.CanMoveThroughTile({from.x, map.height() - 1 - from.y}, direction) &&
           !(mindsEvents && player.IsEventBlockingTile(to));
}

// The first step of the shortest way to the cell. One that nobody can stand on is gone up to.
std::optional<RPGDir4> FirstStep(const PlayerController& player, Vector2Int from, Vector2Int to,
                                 bool mindsEvents) {
    // A breadth-first search. Each reached cell keeps the direction in which its way left the
    // start, so nothing has to be traced back at the end. The start itself has no entry, which is
    // why it is treated apart below.
    std::map<Cell, RPGDir4> firstSteps;
    std::deque<Vector2Int> open = {from};
    while (!open.empty()) {
        const Vector2Int cell = open.front();
        open.pop_front();
        for (auto [direction, name] : directions) {
            const Vector2Int next = Beside(cell, direction);
            const RPGDir4 first = cell == from ? direction : firstSteps.at({cell.x, cell.y});
            // This comes before CanStep, so that a blocked goal still yields a way to the cell
            // beside it.
            if (next == to) return first;
            if (next == from || !CanStep(player, cell, direction, mindsEvents)) continue;
            // Only the first arrival at a cell is entered and queued. It came by a shortest way,
            // and the search ends once the cells within reach are used up.
            if (firstSteps.emplace(Cell{next.x, next.y}, first).second) open.push_back(next);
        }
    }
    return {};
}

// --- By keys, or by touch once the script has touched something

constexpr int stickFinger = 0, acceptingFinger = 1;

bool PlaysByTouch() {
    return InputSystemHelper::Instance()->inputType == InputSystemHelper::InputType::Touch;
}

void PushStick(std::optional<RPGDir4> wanted) {
    const engine::SceneObject& place =
        *engine::Scenes::FindObject("GameManagement/Touch controls/Controls/Movable/Stick");
    const auto& ring = *place.GetComponent<engine::RectTransform>();
    // None while a message lies over it; whoever wants to walk waits until it is back.
    const auto* stick = place.GetComponentInChildren<OnScreenStickCustom>();
    const bool isPushed = stick && stick->isPressed();
    engine::Input& input = engine::Input::Current();
    // A finger that went down before the stick was there has to be lifted, or the touch below
    // wouldn't count as a new one.
    if (!wanted || !isPushed) input.Lift(stickFinger);  // it may have come too early
    if (!wanted || !stick) return;
    const engine::Vector2 middle = ring.Area().Center();
    const Vector2Int way = RPGDirExtensions::ToStageVector2Int(*wanted);
    const engine::Vector2 edge = middle + ring.Size() * engine::Vector2(way.x, way.y) * 0.5f;
    // The finger goes down in the middle and is then drawn to the edge. A stick that is already
    // held only gets the second touch, so it can change direction without being let go.
    if (!isPushed) input.Touch(stickFinger, ring.ToWindow(middle));
    input.Touch(stickFinger, ring.ToWindow(edge));
}

void Hold(std::optional<RPGDir4> wanted) {
    if (PlaysByTouch()) return PushStick(wanted);
    // All four are set on every call, so a change of direction releases the old one, and an empty
    // wish releases them all.
    for (auto [direction, name] : directions)
        engine::Input::Current().Press(name, direction == wanted ? 1 : 0);
}

void Accept(bool isPressed) {
    engine::Input& input = engine::Input::Current();
    if (!PlaysByTouch()) return input.Press("Accept", isPressed ? 1 : 0);
    if (isPressed)
        input.Touch(acceptingFinger, engine::PlaceOfSelected());
    else
        input.Lift(acceptingFinger);
}

// --- Where to

const TileEventBehaviour* FindEvent(const std::string& name) {
    // Empty entries and events without an active page are passed over, so a name can be unknown
    // now and found later in the game.
    for (const TileEventBehaviour* event : MapHandler::Instance()->tileEvents())
        if (event && event->Owner()->name == name && event->GetActivePage() >= 0) return event;
    throw std::runtime_error("nobody on this map is called \"" + name + "\"");
}

// walk 8 6, or walk Baker; go stops where somebody speaks or fights
Progress Walk(const PlayScript::Line& line) {
    // Walk is called anew each frame, so the scene in which the line began has to outlast the
    // call. Once another scene is active the line is done, as its goal belonged to the old map.
    static engine::PerGame<std::string> beganOn;
    const std::string& scene = engine::Scenes::Active()->Name();
    if (line.framesSoFar == 0) *beganOn = scene;
    PlayerController* player = PlayerController::Instance();
    const bool isThere = !player || *beganOn != scene;
    if (isThere) return Hold({}), Progress::Done;

    const bool isBusy =
        CutsceneParsingManager::Instance()->inCutscene() || BattleSystem::InBattle();
    // Time spent busy counts too, and this comes before the waiting below, so a cutscene that
    // never ends also stops the script.
    if (line.secondsSoFar > 120) {
        const auto [x, y] = player->eventBehaviour()->mapTransform->mapPosition();
        throw std::runtime_error("after two minutes the player is still at " + std::to_string(x) +
                                 "," + std::to_string(y) + (isBusy ? ", busy" : ""));
    }
    if (isBusy && line[0] == "go") return Hold({}), Progress::Done;
    // Only a walk gets here while busy. It presses on frames 10, 20 and so on and releases on
    // those between, so each press is a new one; when nothing is going on the button is let go.
    Accept(isBusy && line.framesSoFar % 10 == 0);
    if (isBusy) return Hold({}), Progress::Waits;

    const Vector2Int here = player->eventBehaviour()->mapTransform->mapPosition();
    // Looked up on every frame, so the way follows somebody who moves.
    const TileEventBehaviour* somebody = line.words.size() == 2 ? FindEvent(line[1]) : nullptr;
    const Vector2Int there =
        somebody ? somebody->mapTransform->mapPosition()
                 : Vector2Int{static_cast<int>(line.Number(1)), static_cast<int>(line.Number(2))};
    if (here == there) return Hold({}), Progress::Done;
    std::optional<RPGDir4> step = FirstStep(*player, here, there, true);
    if (!step) step = FirstStep(*player, here, there, false);  // somebody may still make room
    const bool isFacing = player->eventStateData().spriteInfo.rpgDir4() == step;
    const bool isBefore = step && Beside(here, *step) == there;
    // A goal that can't be entered counts as reached from the cell beside it, but only once the
    // player has turned to it and come to rest. If it is free, the walk goes on into it.
    if (isBefore && isFacing && player->IsStandingStill() && !CanStep(*player, here, *step))
        return Hold({}), Progress::Done;
    // Without any way this lets go of everything, and the line waits for one until its time runs
    // out.
    Hold(step);
    return Progress::Waits;
}

[[maybe_unused]] const bool added =
    PlayScript::AddStatement("walk", Walk) && PlayScript::AddStatement("go", Walk);

}  // namespace
}  // namespace Plotwright
