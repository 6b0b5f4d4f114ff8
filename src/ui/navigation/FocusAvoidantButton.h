#pragma once

#include "engine/kernel/Event.h"
#include "engine/ui/Handlers.h"

namespace Plotwright {

// Something to click that never takes the selection.
class FocusAvoidantButton : public engine::Component, public engine::PointerClickHandler {
    ENGINE_CLASS(FocusAvoidantButton, engine::Component)

public:
    engine::Event<> onClick;

    void OnPointerClick(engine::PointerEvent& event) override {
        if (!event.used) onClick.Raise();
    }
};

}  // namespace Plotwright
