/*
 * Passes a click on a row's button on to its box, by writing the row's choiceIndex into
 * confirmedChoiceIndex.
 */
#include "ui/text/DialogueChoiceSubcontainer.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

// dialogueContainer and choiceIndex are not listed here, so code has to set both on a row before
// it is clicked.
ENGINE_FIELDS(DialogueChoiceSubcontainer, typer, button)

void DialogueChoiceSubcontainer::WakeStep() {
    if (button) button->onClick.Subscribe(this, &DialogueChoiceSubcontainer::ConfirmChoice);
}

void DialogueChoiceSubcontainer::ConfirmChoice() {
    if (!dialogueContainer)
        return engine::LogError("DialogueChoiceSubcontainer " + Name() +
                                    " does not have a DialogueContainer assigned. Cannot process "
                                    "ConfirmChoice OnClick event",
                                this);
    dialogueContainer->confirmedChoiceIndex = choiceIndex;
}

}  // namespace Plotwright
