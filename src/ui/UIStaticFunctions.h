#pragma once

#include "engine/data/Enum.h"
#include "engine/kernel/Routine.h"
#include "engine/ui/Selectable.h"

namespace engine {
class Button;
class Canvas;
class RectTransform;
}  // namespace engine

namespace Plotwright {

// Helpers for what the player selects, and where it stands.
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

    // Of a question that has just opened, once the player has had time to see it: what he pressed
    // until then was meant for something else.
    static void SelectAnswer(engine::Component* runner, engine::Selectable* answer);

    static engine::Routine SetSelectedGameObjectNull(SelectSelectableMode mode);
    static engine::Routine InvokeOnClickNextFrame(engine::Button* button);

    // --- Where the selection moves to from a control; none: nowhere
    static void SetSelectableNavigation(engine::Selectable* target, engine::Selectable* up,
                                        engine::Selectable* down, engine::Selectable* left,
                                        engine::Selectable* right);
    // Only in the directions that are used.
    static void SetSelectableNavigation(engine::Selectable* target, engine::Selectable* up,
                                        engine::Selectable* down, engine::Selectable* left,
                                        engine::Selectable* right, bool useUp, bool useDown,
                                        bool useLeft, bool useRight);
    static void SetSelectableNavigationMode(engine::Selectable* target,
                                            engine::Selectable::Navigation::Mode mode);
    // Neither a pointer nor the selection gets anywhere on the canvas any more.
    static void DisableAllInteractableElements(engine::Canvas* canvas);

    // --- How far a rectangle's edge stands inside the anchor of that side
    static void SetRectTransformLeft(engine::RectTransform& rect, float left);
    static void SetRectTransformRight(engine::RectTransform& rect, float right);
    static void SetRectTransformTop(engine::RectTransform& rect, float top);
    static void SetRectTransformBottom(engine::RectTransform& rect, float bottom);
};

}  // namespace Plotwright
