/*
 * Changes the event system's selection through routines, and edits navigation links and rectangle
 * offsets directly. Selections pass through Select, which looks the event system up only after its
 * wait; an answer takes its own path through SelectOnceSeen, which waits for the screens instead
 * of a fixed time. The functions that return a routine leave it to the caller to run it.
 */
#include "ui/UIStaticFunctions.h"

#include "core/ui_states/UIStateController.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"

namespace Plotwright {
namespace {

using Mode = UIStaticFunctions::SelectSelectableMode;

// The control is held by a Ref, as it may vanish during the wait; then the selection just stays
// cleared.
engine::Routine Select(engine::Ref<engine::Selectable> control, Mode mode) {
    if (mode == Mode::NoSelectionChange) co_return;
    if (mode == Mode::EndOfFrame) co_await engine::EndOfFrame();
    if (mode == Mode::NextFrame) co_await engine::NextFrame();
    engine::EventSystem* events = engine::EventSystem::Current();
    if (!events) co_return;
    events->Select(nullptr);
    if (control) events->Select(control->Owner());
}

// Drops the old selection at once, so that it doesn't stay selected while the question is new,
// then asks once a frame whether the wait is over.
engine::Routine SelectOnceSeen(engine::Ref<engine::Selectable> answer) {
    UIStateController& screens = *UIStateController::Instance();
    engine::EventSystem::Current()->Select(nullptr);
    screens.OnQuestionOpened();
    while (screens.HasNewQuestion()) co_await engine::NextFrame();
    // The question may be gone already.
    engine::EventSystem* events = engine::EventSystem::Current();
    // Something selected during the wait is kept, and an answer whose canvas group is at alpha 0
    // isn't selected.
    if (events && !events->Selected() && engine::CanvasGroup::At(*answer->Owner()).alpha > 0)
        events->Select(answer->Owner());
}

}  // namespace

void UIStaticFunctions::SelectAnswer(engine::Component* runner, engine::Selectable* answer) {
    runner->StartRoutine(SelectOnceSeen(answer));
}

void UIStaticFunctions::SelectSelectable(engine::Component* runner,
                                         engine::Selectable* selectableToSelect,
                                         SelectSelectableMode mode) {
    runner->StartRoutine(Select(selectableToSelect, mode));
}

void UIStaticFunctions::SelectSelectableAutoChooseMode(engine::Component* runner,
                                                       engine::Selectable* selectableToSelect) {
    const engine::EventSystem* events = engine::EventSystem::Current();
    // Without an event system this is false; the routine then runs in Instant mode and ends
    // without effect.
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

// --- Navigation

using engine::Selectable;

void UIStaticFunctions::SetSelectableNavigation(Selectable* target, Selectable* up,
                                                Selectable* down, Selectable* left,
                                                Selectable* right) {
    SetSelectableNavigation(target, up, down, left, right, true, true, true, true);
}

// A null neighbour and a false flag differ: with useUp true and up null the link is removed, with
// useUp false the present one stays.
void UIStaticFunctions::SetSelectableNavigation(Selectable* target, Selectable* up,
                                                Selectable* down, Selectable* left,
                                                Selectable* right, bool useUp, bool useDown,
                                                bool useLeft, bool useRight) {
    if (useUp) target->navigation.up = up;
    if (useDown) target->navigation.down = down;
    if (useLeft) target->navigation.left = left;
    if (useRight) target->navigation.right = right;
}

void UIStaticFunctions::SetSelectableNavigationMode(Selectable* target,
                                                    Selectable::Navigation::Mode mode) {
    // Only the mode changes; the four links stay stored.
    target->navigation.mode = mode;
}

void UIStaticFunctions::DisableAllInteractableElements(engine::Canvas* canvas) {
    canvas->takesPointers = false;
    // Replaces each control's whole navigation, links included, so setting the mode back later
    // doesn't restore them.
    Selectable::Navigation none;
    none.mode = Selectable::Navigation::Mode::None;
    for (Selectable* control : canvas->Owner()->GetComponentsInChildren<Selectable>())
        control->navigation = none;
}

// --- Edges

using engine::RectTransform;

// SetOffsets takes both corners, so the three values that aren't meant to change are read and
// passed back.
void UIStaticFunctions::SetRectTransformLeft(RectTransform& rect, float left) {
    rect.SetOffsets({left, rect.OffsetMin().y}, rect.OffsetMax());
}
// Offsets count rightwards and upwards from the anchors, so an inset on the right or at the top is
// negated: a right of 10 is stored as -10.
void UIStaticFunctions::SetRectTransformRight(RectTransform& rect, float right) {
    rect.SetOffsets(rect.OffsetMin(), {-right, rect.OffsetMax().y});
}
void UIStaticFunctions::SetRectTransformTop(RectTransform& rect, float top) {
    rect.SetOffsets(rect.OffsetMin(), {rect.OffsetMax().x, -top});
}
void UIStaticFunctions::SetRectTransformBottom(RectTransform& rect, float bottom) {
    rect.SetOffsets({rect.OffsetMin().x, bottom}, rect.OffsetMax());
}

}  // namespace Plotwright
