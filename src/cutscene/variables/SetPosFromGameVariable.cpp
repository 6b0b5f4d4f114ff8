#include "cutscene/variables/SetPosFromGameVariable.h"

#include "cutscene/variables/GameVariableSet.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(SetPosFromGameVariable, setOnStart, gameVarReference)

void SetPosFromGameVariable::FirstFrameStep() {
    if (!setOnStart) return;
    // The set may be of the same scene and not have its saved values yet.
    GameVariableSet* set = gameVarReference.gameVariableSet();
    if (set && !set->startHasRun()) set->RunStart();
    RefreshPosition();
}

void SetPosFromGameVariable::RefreshPosition() {
    if (const GameVariable* place = gameVarReference.gameVariable())
        Owner()->SetPosition(place->vectorValue());
}

}  // namespace Plotwright
