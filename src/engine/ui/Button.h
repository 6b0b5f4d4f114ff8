#pragma once

#include "engine/kernel/Event.h"
#include "engine/ui/Selectable.h"

namespace engine {

// A control that does something when it is clicked, or submitted while it is selected.
class Button : public Selectable, public PointerClickHandler, public SubmitHandler {
    ENGINE_CLASS(Button, Selectable)

public:
    Event<> onClick;

    void OnPointerClick(PointerEvent& event) override;
    void OnSubmit() override;
};

}  // namespace engine
