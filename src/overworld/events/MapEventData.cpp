#include "overworld/events/MapEventData.h"

#include "cutscene/commands/GraphReader.h"
#include "engine/data/Fields.h"

namespace Plotwright {

using engine::Json;

ENGINE_FIELDS(MapEventPage::CommandsText)
ENGINE_FIELDS(MapEventPage, condition, moveRoute, starts, duringCutscenes, debugImpassableIfInvincible,
              commands)
ENGINE_FIELDS(MapEventData, pages, called, cullUpdatesByPlayerPos, adjacentMapIds)

namespace {

bool NamesSelfSwitch(const Json& from) {
    if (from.IsText()) {
        const std::string_view text = from.Text();
        return text.find("self.") != text.npos || text == "self_switch";
    }
    if (from.IsList() || from.IsObject())
        for (Json value : from)
            if (NamesSelfSwitch(value)) return true;
    return false;
}

}  // namespace

void MapEventPage::ReadFrom(const Json& from, engine::References& references) {
    walkAnimation = true;
    moveSpeed = MoveSpeed::x2Slower;
    moveFrequency = MoveFrequency::Normal;
    // Somebody who can be seen stands in the way; a mere place doesn't.
    if (from["spriteInfo"]) displayPriority = DisplayPriority::SameAsCharacters;
    if (from["moveRoute"]) moveType = AutonomousMovementType::Custom;
    moveRoute.repeatAction = true;
    ClassInfo().ReadFields(from, this, references);
    if (moveType == AutonomousMovementType::Random) MoveBy("random_autonomous_movement");
    if (moveType == AutonomousMovementType::Approach) MoveBy("approach_autonomous_movement");
}

void MapEventPage::MoveBy(const char* script) {
    MoveRouteData command;
    command.commandType = MoveRouteCommandType::Script;
    command.stringValue = script;
    moveRoute.moveRouteData = {std::move(command)};
}

bool MapEventData::IsAddress(const std::string& address) {
    return address.starts_with("maps/") && address.find('/', 5) != address.npos &&
           address.ends_with(".json");
}

void MapEventData::ReadJson(const Json& content) {
    Asset::ReadJson(content);
    hasSelfSwitches = NamesSelfSwitch(content);
    MakeGraph();
}

void MapEventData::MakeGraph() {
    std::vector<GraphPage> graphPages;
    for (MapEventPage& page : pages) {
        graphPages.push_back({"Page " + std::to_string(graphPages.size() + 1), page.commands.text});
        page.commands = {};
    }
    if (called.text)
        for (Json commands : called.text)
            graphPages.push_back({std::string(commands.key()), commands});
    called = {};
    graph = new CutsceneScheme;
    graph->name = Name();
    graph->standsInPlace = true;
    engine::References none;
    ReadGraph(graphPages, *graph, none);
}

}  // namespace Plotwright
