/*
 * Looks up a class by its configured name, finds an instance of it and hands that to the
 * controller, one frame after the component's first step. Either lookup failing logs an error and
 * changes nothing.
 */
#include "core/ui_states/UIStateSetter.h"

#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Scene.h"

namespace Plotwright {

ENGINE_FIELDS(UIStateSetter, uiStateClassName)

engine::Routine UIStateSetter::SetUIStateNextFrame() {
    co_await engine::NextFrame();
    SetUIState();
}

void UIStateSetter::SetUIState() {
    const engine::Class* stateClass = engine::Class::Find(uiStateClassName);
    if (!stateClass)
        return engine::LogError(
            "UIStateSetter.SetUIState failed. uiStateClassName is not a recognized Class. "
            "uiStateClassName: " +
                uiStateClassName,
            this);
    engine::Component* state = engine::Scenes::FindComponent(*stateClass);
    if (!state)
        return engine::LogError(
            "UIStateSetter.SetUIState failed. Could not find an instance of type " +
                std::string(stateClass->name),
            this);
    // Ignores the minimum wait, so that a change accepted just before can't get this one refused.
    UIStateController::Instance()->SetUIState(state, false, true);
}

}  // namespace Plotwright
