/*
 * Reads a dialogue entry from JSON in either of two forms: an object fills the listed fields,
 * anything else is read as dialogueString alone and leaves the other fields as they were.
 */
#include "ui/text/DialogueData.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(DialogueData, dialogueString, horizontalAlignment, verticalAlignment,
              endWithPlayerInput, autoEndDelay)

void DialogueData::ReadFrom(const engine::Json& from, engine::References& references) {
    if (from.IsObject())
        ClassInfo().ReadFields(from, this, references);
    else
        dialogueString.ReadFrom(from, references);
}

}  // namespace Plotwright
