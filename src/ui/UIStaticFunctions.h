#pragma once

#include "engine/data/Enum.h"
#include "engine/kernel/Routine.h"

namespace engine {
class Button;
class Component;
class Selectable;
}  // namespace engine

namespace Plotwright {

// Helpers for what the player selects.
struct UIStaticFunctions {
    enum class SelectSelectableMode { Instant, EndOfFrame, NextFrame, NoSelectionChange };
    MEMBER_ENUM_NAMES(SelectSelectableMode, Instant, EndOfFrame, NextFrame, NoSelectionChange)

    // Clears the selection and selects the control, or none. One that is selected already hears of
    // it anew. A later time is waited for by a routine of `runner`.
    static void SelectSelectable(engine::Component* runner, engine::Selectable* selectableToSelect,
                                 SelectSelectableMode mode);
    // At once, or at the frame's end when it is called from a change of the selection.
    static void SelectSelectableAutoChooseMode(engine::Component* runner,
                                               engine::Selectable* selectableToSelect);

    static engine::Routine SetSelectedGameObjectNull(SelectSelectableMode mode);
    static engine::Routine InvokeOnClickNextFrame(engine::Button* button);
};

}  // namespace Plotwright
