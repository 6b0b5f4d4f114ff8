// The part of the TileEventBehaviour that makes it of what people wrote.

#include "commands/VyraPlatformingEvent.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "engine/kernel/Need.h"
#include "engine/picture/MapObject.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/events/MapEventData.h"
#include "overworld/events/TileEventBehaviour.h"

namespace Plotwright {
namespace {

CutsceneTriggerType TypeOf(MapEventPage::Starts starts) {
    using enum MapEventPage::Starts;
    switch (starts) {
        case ActionButton:
            return RPGCutsceneTriggerType::ActionButton;
        case PlayerTouch:
            return RPGCutsceneTriggerType::PlayerTouch;
        case EventTouch:
            return RPGCutsceneTriggerType::EventTouch;
        case Autorun:
        case Parallel:
            // Autorun and Parallel share this type; AddTrigger tells them apart by runAsParallel.
            return CutsceneTriggerType::OnUpdate;
        case OnStart:
            return CutsceneTriggerType::OnStart;
    }
    return {};
}

RPGCutsceneTrigger* AddTrigger(TileEventBehaviour& event, const MapEventPage& page, int number) {
    auto* trigger = event.Owner()->AddComponent<RPGCutsceneTrigger>();
    // The trigger is driven from outside: the event calls it from StartCutscene, RunUpdate and
    // AnswerPlayer.
    trigger->useExternalExecution = true;
    trigger->triggerType = TypeOf(page.starts);
    trigger->runAsParallel = page.starts == MapEventPage::Starts::Parallel;
    trigger->debugImpassableIfInvincible = page.debugImpassableIfInvincible;
    // All pages share one parser and one graph, which AddPages must have made before. The page
    // number tells the trigger which part of the graph is its own.
    trigger->cutsceneParser = event.cutsceneParser;
    trigger->cutsceneParams.cutsceneGraph = event.cutsceneGraph;
    trigger->cutsceneParams.page = number;
    trigger->cutsceneParams.allowParallelParsingDuringMainParsing = page.duringCutscenes;
    return trigger;
}

// Conditions are asked many times a frame, and a variable is found much faster by its ids.
void NameSelfSwitchesById(ConditionalData& condition, GameVariableSet* selfSwitches) {
    if (!selfSwitches) return;
    for (ConditionalDataElement& element : condition.elements)
        for (ExpressionData* side : {&element.leftExpression, &element.rightExpression}) {
            const std::string name = side->inputGVRef.selfVariableName;
            if (name.empty()) continue;
            // A name that is found gives way to the ids of set and variable, on either side of the
            // comparison. With switch B in the set, "B" becomes the set's id and 2.
            if (const GameVariable* variable = selfSwitches->data().GetGameVariableByName(name))
                side->inputGVRef = {selfSwitches->id(), variable->id()};
            else  // it was reported with its place in the file
                *side = ExpressionData(ExpressionData::InputType::Constant);
        }
}

void AddPages(TileEventBehaviour& event, const MapEventData& data) {
    event.cutsceneGraph = event.Owner()->AddComponent<CutsceneGraph>();
    event.cutsceneGraph->cutsceneScheme = data.graph;
    event.cutsceneParser = event.Owner()->AddComponent<CutsceneParser>();
    std::vector<ConditionSwitchData> conditions;
    for (const MapEventPage& page : data.pages) {
        // The size before the push is the page's index, 0 for the first. Conditions and pages must
        // keep the same order, since ResumeCutsceneAt looks up the trigger by a command's page.
        const int number = static_cast<int>(conditions.size());
        conditions.push_back({"", AddTrigger(event, page, number), page.condition});
        // Works on the copy in the vector, so the map's data keep the names as written.
        NameSelfSwitchesById(conditions.back().conditionalData, event.gameVariableSet);
    }
    // A single page without conditions is always active and needs no switcher; GetActivePage then
    // gives 0. A single page with conditions does need one, because it may be inactive.
    if (conditions.size() == 1 && conditions[0].conditionalData.elements.empty()) {
        event.singleCutsceneTrigger = static_cast<RPGCutsceneTrigger*>(conditions[0].trigger.Get());
        return;
    }
    event.triggerSwitcher = event.Owner()->AddComponent<RPGCutsceneTriggerSwitcher>();
    event.triggerSwitcher->useExternalExecution = true;
    event.triggerSwitcher->conditions = std::move(conditions);
}

GameVariableSet* AddSelfSwitches(engine::SceneObject& object, int setId) {
    auto* set = object.AddComponent<GameVariableSet>();
    set->staticId = set->TrySetDiscreteId(setId);
    for (int id = 1; id <= 4; ++id) {
        GameVariable selfSwitch(GameVariableType::Bool, id);
        // Ids 1 to 4 become A to D: for 3, 'A' + 3 - 1 is 'C'. The order matters, as the switches
        // are later looked up by these ids.
        selfSwitch.name = std::string(1, static_cast<char>('A' + id - 1));
        selfSwitch.saveable = true;
        set->data().gameVariables().push_back(std::move(selfSwitch));
    }
    return set;
}

}  // namespace

void TileEventBehaviour::SetUp(const engine::MapObject& place, MapEventData& data, int mapId) {
    eventId = eventOrder = place.number;
    // Only a pointer is kept, so the data must stay in place while the event uses its pages.
    m_data = &data;
    cullUpdatesByPlayerPos = data.cullUpdatesByPlayerPos;
    adjacentMapIds = data.adjacentMapIds;
    engine::Need<CharacterController>(*Owner()).ignoreOffscreenHalt = data.ignoreOffscreenHalt;
    EventBehaviourStateData state;
    state.SetToDefaultSettings(false);
    // The cell is kept apart from the state, so that saving can tell whether the event has moved,
    // and loading can put it back where the map has it.
    state.mapPosition = m_placeOnMap = place.cell;
    // Empty options mark nothing as changed, which suits an event that has neither pages nor
    // parser yet.
    SetEventStateData(state, {});
    // Needs eventId from above and must come before AddPages, which replaces the switches' names
    // in the conditions by the ids of this set.
    if (data.hasSelfSwitches)
        gameVariableSet = AddSelfSwitches(*Owner(), GetGameVariableSetDiscreteId(mapId, eventId));
    AddPages(*this, data);
    if (data.platforming) Owner()->AddComponent<VyraPlatformingEvent>()->data = *data.platforming;
}

}  // namespace Plotwright
