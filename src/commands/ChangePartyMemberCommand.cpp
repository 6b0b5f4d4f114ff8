#include "battlers/ActorManager.h"
#include "cutscene/commands/Command.h"
#include "database/records/RecordId.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// Lets an actor join the party or leave it.
class ChangePartyMemberCommand : public Command {
    ENGINE_CLASS(ChangePartyMemberCommand, Command)

public:
    RecordId<Table::Actors> actorIndex;
    bool add = false;         // otherwise they leave
    bool initialize = false;  // whoever was in the party before begins anew

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = add ? "Add" : "Remove";
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        if (actorIndex == 0) AddEditorError("it has to name an actor");
    }
    void OnCommandStart(CutsceneContext&) override {
        ActorManager::Instance()->SetActorIsInParty(actorIndex, add, initialize);
    }
};
COMMAND_FIELDS(ChangePartyMemberCommand, dataColor, actorIndex, add, initialize)

}  // namespace Plotwright
