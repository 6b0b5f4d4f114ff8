#pragma once

#include <map>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "services/input/InputWrapperAction.h"

namespace Plotwright {

// Tells the interface what the player decides: submits, cancels and moves follow the game's own
// actions, whether a device or a control on the screen presses them. A held direction repeats, but
// only in the list in which it began.
class UIEventDirectExecutor : public GameManagementBehaviour<UIEventDirectExecutor> {
    ENGINE_CLASS(UIEventDirectExecutor, engine::Component)

public:
    float moveRepeatDelay = 0.5f, moveRepeatRate = 0.1f;  // seconds, also while the game is paused
    InputWrapperAction submitAction{}, cancelAction{};
    std::vector<InputWrapperAction> moveActions;

protected:
    void FrameStep() override;

private:
    struct MoveActionState {
        double lastTriggeredTimestamp = -1;
        int triggersThisPress = 0;
        bool goesOn = true;  // else something has opened since, which isn't meant
    };
    std::map<engine::MoveDirection, MoveActionState> _moveActionStates;
};

}  // namespace Plotwright
