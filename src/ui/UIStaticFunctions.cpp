#include "ui/UIStaticFunctions.h"

#include "engine/ui/EventSystem.h"
#include "engine/ui/Selectable.h"

namespace Plotwright {
namespace {

using Mode = UIStaticFunctions::SelectSelectableMode;

engine::Routine Select(engine::Ref<engine::Selectable> control, Mode mode) {
    if (mode == Mode::NoSelectionChange) co_return;
    if (mode == Mode::EndOfFrame) co_await engine::EndOfFrame();
    if (mode == Mode::NextFrame) co_await engine::NextFrame();
    engine::EventSystem* events = engine::EventSystem::Current();
    if (!events) co_return;
    events->Select(nullptr);
    if (control) events->Select(control->Owner());
}

}  // namespace

void UIStaticFunctions::SelectSelectable(engine::Component* runner,
                                         engine::Selectable* selectableToSelect,
                                         SelectSelectableMode mode) {
    runner->StartRoutine(Select(selectableToSelect, mode));
}

}  // namespace Plotwright
