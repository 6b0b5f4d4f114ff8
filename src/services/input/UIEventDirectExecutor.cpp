/*
 * Polls the game's actions each frame and passes them to the EventSystem on the same owner as
 * submits, cancels and moves. Each direction keeps its own state for repeats, which a new press
 * resets. Without an EventSystem or an InputWrapper the frame does nothing.
 */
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
    const bool isSubmitted = InputWrapper::IsActionPressed(submitAction, true);
    if (isSubmitted) events->Submit();
    if (InputWrapper::IsActionPressed(cancelAction, true)) events->Cancel();
    for (InputWrapperAction action : moveActions) {
        if (!InputWrapper::IsActionPressed(action, false)) continue;
        const auto direction = InputWrapperActionExtensions::ImpliedMoveDirection(action);
        MoveActionState& state = _moveActionStates[direction];
        // Once goesOn is false, it stays so until a new press resets the state.
        if (InputWrapper::IsActionPressed(action, true))
            state = {};
        else if (!events->IsInListOfMove())
            state.goesOn = false;
        const double now = engine::Time::UnscaledNow(), held = now - state.lastTriggeredTimestamp;
        // With a delay of 0.5 and a rate of 0.1, a direction held from second 0 moves at about 0,
        // 0.5, 0.6 and 0.7, as the frames allow.
        const float wait = state.triggersThisPress == 1 ? moveRepeatDelay : moveRepeatRate;
        // What has been submitted may open only when the frame ends, and was meant where it stands.
        const bool isDue = state.triggersThisPress == 0 || (held >= wait && !isSubmitted);
        if (!state.goesOn || !isDue) continue;
        state.lastTriggeredTimestamp = now;
        ++state.triggersThisPress;
        events->Move(direction);
    }
}

}  // namespace Plotwright
