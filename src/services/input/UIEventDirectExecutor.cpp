#include "services/input/UIEventDirectExecutor.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"
#include "engine/ui/EventSystem.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {

ENGINE_FIELDS(UIEventDirectExecutor, moveRepeatDelay, moveRepeatRate, submitAction, cancelAction,
              moveActions)

void UIEventDirectExecutor::FrameStep() {
    auto* events = Owner()->GetComponent<engine::EventSystem>();
    if (!events || !InputWrapper::HasInstance()) return;
    if (InputWrapper::IsActionPressed(submitAction, true)) events->Submit();
    if (InputWrapper::IsActionPressed(cancelAction, true)) events->Cancel();
    for (InputWrapperAction action : moveActions) {
        const auto direction = InputWrapperActionExtensions::ImpliedMoveDirection(action);
        MoveActionState& state = _moveActionStates[direction];
        const bool isHeld = InputWrapper::IsActionPressed(action, false);
        // On a slow computer a key may be let go and pressed again between two frames.
        if (!isHeld || InputWrapper::IsActionPressed(action, true)) state.triggersThisPress = 0;
        if (!isHeld) continue;
        const double now = engine::Time::UnscaledNow(), held = now - state.lastTriggeredTimestamp;
        const float wait = state.triggersThisPress == 1 ? moveRepeatDelay : moveRepeatRate;
        if (state.triggersThisPress == 0)
            state.isForMenu = events->Selected();
        else if (!state.isForMenu || held < wait)
            continue;
        state.lastTriggeredTimestamp = now;
        ++state.triggersThisPress;
        events->Move(direction);
    }
}

}  // namespace Plotwright
