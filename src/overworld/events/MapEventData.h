#pragma once

#include <optional>
#include <string>
#include <vector>

#include "cutscene/commands/CutsceneScheme.h"
#include "cutscene/variables/ConditionalData.h"
#include "database/events/EventPageData.h"
#include "database/events/PlatformingEventData.h"
#include "engine/data/Json.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

// What an event is and does while its condition holds. Of several such pages the last one counts.
class MapEventPage : public EventPageData {
    ENGINE_RECORD(MapEventPage, EventPageData)

    enum class Starts { ActionButton, PlayerTouch, EventTouch, Autorun, Parallel, OnStart };
    MEMBER_ENUM_NAMES(Starts, ActionButton, PlayerTouch, EventTouch, Autorun, Parallel, OnStart)

    ConditionalData condition;  // none: it always holds
    // What it does by itself, again and again. Each moveType but Custom and Fixed has a script.
    MoveRoute moveRoute;
    Starts starts = Starts::ActionButton;
    bool duringCutscenes = false;  // a Parallel page goes on while the player watches one
    bool debugImpassableIfInvincible = false;  // see RPGCutsceneTrigger

    // Kept only until the event's graph is made of it.
    struct CommandsText {
        ENGINE_RECORD(CommandsText)
        engine::Json text;
        void ReadFrom(const engine::Json& from, engine::References&) { text = from; }
    };
    CommandsText commands;

    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    void MoveBy(const char* script);
};

// What a map event is. The map's object layer "events" has its place and its name, and the file of
// that name in the map's folder this; docs/maps.md tells all that it may say.
//
//     maps/Map001/Snuff.json
//     {"pages": [{"spriteInfo": ["Snuff", 0], "commands": [{"ShowText": ["Good evening."]}]}]}
class MapEventData : public engine::Asset {
    ENGINE_CLASS(MapEventData, engine::Asset)

public:
    // Whether the content file is one: it lies in a map's folder.
    static bool IsAddress(const std::string& address);

    std::vector<MapEventPage> pages;
    // The event jumps, falls or climbs as a common event says, in place of commands of its own.
    std::optional<PlatformingEventData> platforming;
    // Lists of commands that the pages run by their names.
    MapEventPage::CommandsText called;
    // The event rests while the player is far away, until it has changed.
    bool cullUpdatesByPlayerPos = false;
    // It also moves by itself where the camera doesn't show it.
    bool ignoreOffscreenHalt = false;
    // Stay loaded while a cutscene of the event goes on on other maps.
    std::vector<int> adjacentMapIds;

    // The commands of all pages: that of the first one is the graph's page 0.
    engine::Ref<CutsceneScheme> graph;
    bool hasSelfSwitches = false;  // some text in it names one

private:
    void ReadJson(const engine::Json& content) override;
    void MakeGraph();
};

}  // namespace Plotwright
