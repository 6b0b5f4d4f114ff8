#include "engine/ui/Button.h"

#include "engine/data/Fields.h"

namespace engine {

ENGINE_FIELDS(Button)

void Button::OnPointerClick(PointerEvent&) { OnSubmit(); }

void Button::OnSubmit() {
    if (IsInteractable()) onClick.Raise();
}

}  // namespace engine
