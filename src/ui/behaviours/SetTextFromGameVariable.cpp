/*
 * Writes the referenced game variable's value into the label on the same object, on the first
 * frame; later changes show only after another RefreshText call.
 */
#include "ui/behaviours/SetTextFromGameVariable.h"

#include "core/saving/GameVariable.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Label.h"

namespace Plotwright {

ENGINE_FIELDS(SetTextFromGameVariable, gameVarReference)

void SetTextFromGameVariable::RefreshText() {
    const GameVariable* variable = gameVarReference.gameVariable();
    auto* label = Owner()->GetComponent<engine::Label>();
    if (variable && label) label->text = ValueText(variable->GetValue());
}

}  // namespace Plotwright
