/*
 * Turns an event's file into its pages and one graph of commands. Reading fills the pages with
 * defaults that depend on what the file says, then looks through the raw content for the event's
 * own switches. Last, the command texts of the pages and the named lists move into the graph, and
 * the pages let go of them.
 */
#include "overworld/events/MapEventData.h"

#include "cutscene/commands/GraphReader.h"
#include "engine/data/Fields.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

using engine::Json;

ENGINE_FIELDS(MapEventPage::CommandsText)
ENGINE_FIELDS(MapEventPage, condition, moveRoute, starts, duringCutscenes,
              debugImpassableIfInvincible, commands)
ENGINE_FIELDS(MapEventData, pages, platforming, called, cullUpdatesByPlayerPos, ignoreOffscreenHalt,
              adjacentMapIds)

namespace {

// A variable is named as "self.A", and within a text as "[self.A]".
bool TextNamesSelfSwitch(const Json& from) {
    // The name counts at the start of a text or right after a bracket: "self.A" and "[self.B]" do,
    // "myself.A" doesn't. "self.E" counts as well, but is reported.
    constexpr std::string_view prefix = "self.";
    const std::string_view text = from.Text();
    bool isFound = text == "self_switch";
    for (size_t at = text.find(prefix); at != text.npos; at = text.find(prefix, at + 1)) {
        if (at > 0 && text[at - 1] != '[') continue;
        isFound = true;
        const std::string_view name = text.substr(at + prefix.size());
        const bool isOneLetter = name.size() == 1 || (name.size() > 1 && name[1] == ']');
        if (!isOneLetter || name[0] < 'A' || name[0] > 'D')
            from.Report("an event's own switches are self.A to self.D");
    }
    return isFound;
}

bool NamesSelfSwitch(const Json& from) {
    // Lists and objects are searched to the end even after a find, because |= still calls the
    // right side, so that each wrong name gets its report.
    if (from.IsText()) return TextNamesSelfSwitch(from);
    bool isFound = false;
    if (from.IsList() || from.IsObject())
        for (Json value : from) isFound |= NamesSelfSwitch(value);
    return isFound;
}

}  // namespace

void MapEventPage::ReadFrom(const Json& from, engine::References& references) {
    // These defaults must be set before ReadFields, which lets the file's own values replace them.
    walkAnimation = true;
    moveSpeed = MoveSpeed::x2Slower;
    moveFrequency = MoveFrequency::Normal;
    // Somebody who can be seen stands in the way; a mere place doesn't.
    if (from["spriteInfo"]) displayPriority = DisplayPriority::SameAsCharacters;
    if (from["moveRoute"]) moveType = AutonomousMovementType::Custom;
    moveRoute.repeatAction = true;
    ClassInfo().ReadFields(from, this, references);
    // Only now is the final moveType known. The script takes the place of any commands that the
    // file's moveRoute had.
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
    // The second slash is searched from behind "maps/": "maps/Map001/Snuff.json" has one,
    // "maps/Snuff.json" doesn't.
    return address.starts_with("maps/") && address.find('/', 5) != address.npos &&
           address.ends_with(".json");
}

void MapEventData::ReadJson(const Json& content) {
    Asset::ReadJson(content);
    MapLoadingManager::ReportMissingMaps(content["adjacentMapIds"]);
    // This takes the whole content, since a switch may be named in a condition as well as in a
    // command.
    hasSelfSwitches = NamesSelfSwitch(content);
    MakeGraph();
}

void MapEventData::MakeGraph() {
    std::vector<GraphPage> graphPages;
    for (MapEventPage& page : pages) {
        // The size is read before the push, so the first page is "Page 1" at index 0.
        graphPages.push_back({"Page " + std::to_string(graphPages.size() + 1), page.commands.text});
        page.commands = {};
    }
    // The named lists follow the pages, so that a page's index in the graph stays its index in
    // `pages`.
    if (called.text)
        for (Json commands : called.text)
            graphPages.push_back({std::string(commands.key()), commands});
    called = {};
    graph = new CutsceneScheme;
    graph->name = Name();
    graph->standsInPlace = true;
    graph->kindOfSelf = ComparisonType::Bool;
    engine::References none;
    ReadGraph(graphPages, *graph, none);
}

}  // namespace Plotwright
