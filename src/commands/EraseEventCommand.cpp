#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/events/TileEventBehaviour.h"

namespace Plotwright {

// The event of this graph is neither seen nor answers any more, until the map is entered again.
// Where it stood in the way it still does: let it be walked through before.
class EraseEventCommand : public Command {
    ENGINE_CLASS(EraseEventCommand, Command)

public:
    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "EraseEvent";
    }
    void OnCommandStart(CutsceneContext& context) override {
        const CutsceneGraph* graph = context.cutsceneGraph();
        if (auto* event = graph ? graph->Owner()->GetComponent<TileEventBehaviour>() : nullptr)
            event->EraseEvent();
        else
            AddRuntimeError(context,
                            "Cannot run EraseEventCommand. Could not find TileEventBehavior "
                            "attached to CutsceneGraph");
    }
};
COMMAND_FIELDS(EraseEventCommand, terminationColor)

}  // namespace Plotwright
