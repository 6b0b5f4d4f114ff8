/*
 * Adds a state to the enemies that EnemyTargets finds for enemyIndex, or removes it from them. The
 * same flag, operationIsAdd, chooses the direction for the run and for the editor's label. If no
 * enemy is found, the command reports an error.
 */
#include "commands/EnemyTargets.h"
#include "cutscene/commands/Command.h"
#include "database/records/StatesDatabase.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// Puts an enemy into a state, or takes it out of one.
class ChangeEnemyStateCommand : public Command {
    ENGINE_CLASS(ChangeEnemyStateCommand, Command)

public:
    int enemyIndex = 0;           // place in the troop, from 0; -1: all of them
    bool operationIsAdd = false;  // otherwise it takes the state away
    RecordId<Table::States> stateIndex;
    bool shouldDisplayMessage = true;

    void PropertyDefinition(Properties& properties) const override {
        const StateData* state = StatesDatabase::Instance()->GetElement(stateIndex);
        // The label tells two failures apart: "Null" is an id that the database accepts but that
        // has no record, "Error" an id that it doesn't accept.
        std::string name = state                                             ? state->name
                           : StatesDatabase::Instance()->ValidId(stateIndex) ? "Null"
                                                                             : "Error";
        properties.infoString = (operationIsAdd ? "Add [" : "Remove [") + name + "]";
    }

    void OnCommandStart(CutsceneContext& context) override {
        const std::vector<BattleSystem::Enemy*> enemies = EnemyTargets(enemyIndex);
        for (BattleSystem::Enemy* enemy : enemies) {
            if (operationIsAdd)
                enemy->AddState(stateIndex, shouldDisplayMessage);
            else
                enemy->RemoveState(stateIndex, shouldDisplayMessage);
        }
        // The loop did nothing if the list was empty, so only then is the error put together. The
        // state is looked up just for its text and may be null, in which case its index is named.
        if (!enemies.empty()) return;
        const StateData* state = StatesDatabase::Instance()->GetElement(stateIndex);
        AddRuntimeError(
            context,
            "ChangeEnemyStateCommand could not find the specified enemy in BattleController. "
            "enemyIndex: " +
                std::to_string(enemyIndex) + "; StateData: " +
                (state ? state->name : "null (index " + std::to_string(stateIndex) + ")"));
    }
};
COMMAND_FIELDS(ChangeEnemyStateCommand, dataColor, enemyIndex, operationIsAdd, stateIndex,
               shouldDisplayMessage)

}  // namespace Plotwright
