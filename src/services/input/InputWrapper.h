#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "core/containers/SDictionary.h"
#include "core/managers/GameManagementBehaviour.h"
#include "engine/input/InputAction.h"
#include "engine/kernel/PerGame.h"
#include "services/input/InputWrapperAction.h"

namespace Plotwright {

// The one place where the game asks for input. Other code can override what the devices say, as the
// touch buttons do, or lock an action for a while.
class InputWrapper : public GameManagementBehaviour<InputWrapper> {
    ENGINE_CLASS(InputWrapper, engine::Component)

public:
    using Action = InputWrapperAction;

    SDictionary<Action, engine::Ref<engine::InputAction>> actions =
        SDictionary<Action, engine::Ref<engine::InputAction>>::OfEnum();
    std::vector<Action> lockedInputs;  // they read as not pressed, unless overridden

    // --- Asking. What was let go within the frame that it was pressed in counts as pressed in it.
    static bool IsActionPressed(Action action, bool pressedThisFrame);
    // The same for a command graph, which may stand still until the player has that button.
    static bool IsActionPressedForGraph(Action action, bool pressedThisFrame);
    static bool GraphAsksForInput();
    static engine::Vector2 GetMovementVector();
    static engine::Vector2Int GetMovementVectorInt();  // each part -1, 0 or 1

    // --- Overriding: until it is cleared, an override counts in place of the devices.
    struct ActionStateOverride {
        bool pressed = false;
        engine::Vector2 vector;
        int frameLastPressed = -1;  // the frame in which it was last set to pressed
    };
    static void SetWrapperActionStateOverride(Action action, bool pressed, engine::Vector2 vector,
                                              bool clearAtEndOfFrame);
    static void ClearWrapperActionStateOverride(Action action);
    static std::optional<ActionStateOverride> GetWrapperActionStateOverride(Action action);
    static bool WrapperActionStateIsOverridden(Action action);

    // Locks the action for so many seconds of real time. A lock that is in place isn't made longer.
    void LockInput(Action action, float seconds);

    static Action WrapperActionThatWrapsAction(const engine::InputAction* action);
    std::string GetActionDataString(Action action) const;  // its value, for debug displays

private:
    engine::Routine ClearAtEndOfFrame(Action action);
    engine::Routine Lock(Action action, float seconds);
    const engine::InputAction* Wrapped(Action action) const;

    std::map<Action, ActionStateOverride> _actionStateOverrides;
    std::optional<double> m_lastAskedByGraph;  // in real time
    inline static engine::PerGame<std::map<Action, engine::Routine>> CLEAR_AT_END_OF_FRAME_ROUTINES;
};

}  // namespace Plotwright
