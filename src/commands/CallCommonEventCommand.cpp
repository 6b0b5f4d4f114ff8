/*
 * Finds a common event by a fixed id or through a number variable, and runs its graph nested in
 * the calling cutscene. RunCommand gets the id, lets FindCommonEvent check it and then waits for
 * the nested run. The two helpers report their own errors and return nothing on failure, so
 * RunCommand only has to stop.
 */
#include "cutscene/commands/CutsceneGraph.h"
#include "cutscene/commands/RunPageCommand.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "database/events/CommonEventsDatabase.h"
#include "database/records/RecordId.h"
#include "engine/data/Fields.h"
#include "engine/math/Truncate.h"
#include "overworld/rpg/NumberedVariables.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "screens/tutorial/TutorialTomeUI.h"

namespace Plotwright {

// Runs a common event, and goes on when that has ended: {"CallCommonEvent": "A rest at the fire"}
class CallCommonEventCommand : public Command {
    ENGINE_CLASS(CallCommonEventCommand, Command)

public:
    RecordId<Table::CommonEvents> commonEventIndex;
    // Decides which of the two fields around it counts; the other one is neither validated nor
    // used to find the event.
    bool callByVariable = false;  // a variable has its id
    int variableIndex = -1;       // that one's place in variables/Numbers.json

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = std::to_string(commonEventIndex);
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        if (callByVariable)
            AddEditorError(ProblemOfNumber(variableIndex));
        else if (commonEventIndex == 0)
            AddEditorError("it has to name a common event");
    }

    engine::Routine RunCommand(CutsceneContext& context) override {
        // Empty only if the variable could not be read. That has been reported by then, so
        // FindCommonEvent is not asked and no second error follows.
        const std::optional<int> id = callByVariable ? IdByVariable(context) : commonEventIndex;
        const CommonEvent* event = id ? FindCommonEvent(*id, context) : nullptr;
        if (!event) co_return;
        // Lives in the coroutine's frame, so it lasts through the nested run and goes when this
        // routine ends or is destroyed. For any other event it stays empty.
        std::optional<TutorialTomeUI::Reading> reading;
        if (id == TutorialTomeUI::commonEventId) reading.emplace();
        CutsceneParams params;
        params.cutsceneGraph = event->cutsceneGraph;
        co_await RunPageCommand::RunNested(*this, context, std::move(params));
    }

private:
    std::optional<int> IdByVariable(const CutsceneContext& context) const {
        GameVariableSet* numbers = GameVariablesManager::Instance()->TryFindGameVariableSet(
            RURUrezaUtils::INT_VARIABLES_GVSETID);
        // A missing set and a missing variable both end up as null here; the error below looks at
        // numbers again to tell them apart.
        const GameVariable* variable =
            numbers ? numbers->data().GetGameVariableAtIndex(variableIndex) : nullptr;
        // The fraction is dropped, so 4.8 calls event 4.
        if (variable) return engine::Truncate(variable->numValue());
        AddRuntimeError(context, numbers ? "Can't CallCommonEvent. There is no variable at " +
                                               std::to_string(variableIndex)
                                         : "CallCommonEventCommand - Could not find int variables "
                                           "set!");
        return {};
    }

    const CommonEvent* FindCommonEvent(int id, const CutsceneContext& context) const {
        const auto& database = *CommonEventsDatabase::Instance();
        const int count = static_cast<int>(database.commonEventsCollection->commonEvents.size());
        // Needed above all for ids from variables, which can hold any number. With 40 events the
        // ids 0 to 39 pass, and 40 is reported.
        if (id < 0 || id >= count) {
            AddRuntimeError(
                context, "Can't CallCommonEvent. Invalid commonEventIndex: " + std::to_string(id));
            return nullptr;
        }
        const CommonEvent* event = database.GetCommonEvent(id);
        // An id in range may still belong to an empty entry or to an event without a graph.
        // RunCommand uses both without another test, so neither may get through.
        if (!event || !event->cutsceneGraph) {
            AddRuntimeError(context,
                            "Can't CallCommonEvent. CutsceneComponents are null at "
                            "commonEventIndex: " +
                                std::to_string(id));
            return nullptr;
        }
        return event;
    }
};
COMMAND_FIELDS(CallCommonEventCommand, terminationColor, commonEventIndex, callByVariable,
               variableIndex)

}  // namespace Plotwright
