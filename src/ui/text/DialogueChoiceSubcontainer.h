#pragma once

#include "engine/ui/Button.h"
#include "ui/text/DialogueContainer.h"
#include "ui/text/TextTyper.h"

namespace Plotwright {

// A row of a choice box.
class DialogueChoiceSubcontainer : public engine::Component {
    ENGINE_CLASS(DialogueChoiceSubcontainer, engine::Component)

public:
    engine::Ref<TextTyper> typer;
    engine::Ref<engine::Button> button;
    engine::Ref<DialogueContainer> dialogueContainer;  // that it belongs to
    int choiceIndex = 0;

    void ConfirmChoice();

protected:
    void WakeStep() override;
};

}  // namespace Plotwright
