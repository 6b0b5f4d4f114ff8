/*
 * Opens the screen on which the player renames an actor, and holds the cutscene until that is
 * done. The command writes its actor and length limit into the shared screen state, lets
 * UIStateController switch to it, and then yields again and again until the menu is inactive and
 * no state change is running.
 */
#include "core/ui_states/UIStateController.h"
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/ParserWaits.h"
#include "database/records/ActorsDatabase.h"
#include "engine/data/Fields.h"
#include "screens/names/NameInputProcessingUIState.h"

namespace Plotwright {

// Lets the player give somebody another name.
class NameInputProcessingCommand : public Command {
    ENGINE_CLASS(NameInputProcessingCommand, Command)

public:
    RecordId<Table::Actors> actorIndex = 1;
    int maxCharacters = 6;

    void PropertyDefinition(Properties& properties) const override {
        const ActorBaseData* actor = ActorsDatabase::Instance()->GetElement(actorIndex);
        properties.infoString = actor ? actor->characterName.value() : "Undefined";
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        if (maxCharacters < 1) AddEditorError("a name needs room: maxCharacters");
    }

    // Of two in a row, the second would come too early for the usual wait between two screens.
    engine::Routine RunCommand(CutsceneContext& context) override {
        NameInputProcessingUIState& screen = *NameInputProcessingUIState::Instance();
        // Both values are set before the switch, because the screen is shared and would otherwise
        // still hold those of an earlier command.
        screen.actorIndex = actorIndex;
        screen.maxCharacters = maxCharacters;
        UIStateController& states = *UIStateController::Instance();
        states.SetUIState(&screen, false, true);
        do co_await ParserYieldNull(context);
        while (screen.nameInputMenuActive || states.IsChangingState());
    }
};
COMMAND_FIELDS(NameInputProcessingCommand, screenEffectsColor, actorIndex, maxCharacters)

}  // namespace Plotwright
