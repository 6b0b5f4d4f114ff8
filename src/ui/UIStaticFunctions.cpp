#include "ui/UIStaticFunctions.h"

#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"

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

void UIStaticFunctions::SelectSelectableAutoChooseMode(engine::Component* runner,
                                                       engine::Selectable* selectableToSelect) {
    const engine::EventSystem* events = engine::EventSystem::Current();
    const bool isSelecting = events && events->IsSelecting();
    SelectSelectable(runner, selectableToSelect, isSelecting ? Mode::EndOfFrame : Mode::Instant);
}

engine::Routine UIStaticFunctions::SetSelectedGameObjectNull(SelectSelectableMode mode) {
    return Select(nullptr, mode);
}

engine::Routine UIStaticFunctions::InvokeOnClickNextFrame(engine::Button* button) {
    const engine::Ref<engine::Button> pressed = button;  // it may be gone by then
    co_await engine::NextFrame();
    if (pressed) pressed->onClick.Raise();
}

}  // namespace Plotwright
