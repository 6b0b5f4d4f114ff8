#include "engine/ui/Button.h"

#include "engine/data/Fields.h"

namespace engine {

ENGINE_FIELDS(Button)

// A click is a submit for all that stands on the object, a menu's slot for example.
void Button::OnPointerClick(PointerEvent&) {
    if (IsInteractable()) Send(Owner(), &SubmitHandler::OnSubmit);
}

void Button::OnSubmit() {
    if (IsInteractable()) onClick.Raise();
}

}  // namespace engine
