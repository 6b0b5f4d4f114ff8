#pragma once

#include <string>

#include "engine/kernel/Component.h"

namespace Plotwright {

// Names the UI state that its scene starts in.
class UIStateSetter : public engine::Component {
    ENGINE_CLASS(UIStateSetter, engine::Component)

public:
    std::string uiStateClassName;

    void SetUIState();

protected:
    void FirstFrameStep() override { StartRoutine(SetUIStateNextFrame()); }

private:
    engine::Routine SetUIStateNextFrame();
};

}  // namespace Plotwright
