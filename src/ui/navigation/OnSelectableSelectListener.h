#pragma once

#include "engine/kernel/Event.h"
#include "engine/ui/Handlers.h"

namespace Plotwright {

// Tells when its object is selected.
class OnSelectableSelectListener : public engine::Component, public engine::SelectHandler {
    ENGINE_CLASS(OnSelectableSelectListener, engine::Component)

public:
    engine::Event<> OnSelectAction;

    void OnSelect() override { OnSelectAction.Raise(); }
};

}  // namespace Plotwright
