/*
 * Keeps an ordered list of controls and tells each shown one which control comes before and after
 * it. Begin fills the list, sees to it that the controls report being shown or hidden, listens to
 * those reports and sets the first links. Later reports lead to RefreshSelectableNavigation, which
 * rebuilds m_active from selectables and passes neighbours to Link, where the subclasses choose
 * the directions.
 */
#include "ui/navigation/LayoutGroupNavigationHelper.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/ui/Selectable.h"
#include "ui/OnSetActiveEvent.h"

namespace Plotwright {

using engine::Selectable;

ENGINE_FIELDS(LayoutGroupNavigationHelper, selectables, autoFindSelectables)
ENGINE_FIELDS(VerticalLayoutGroupNavigationHelper, immediateChildrenOnly, loopTopToBottom,
              loopBottomToTop)
ENGINE_FIELDS(HorizontalLayoutGroupNavigationHelper, loopLeftToRight, loopRightToLeft)

void LayoutGroupNavigationHelper::Begin() {
    // Runs once, from the first frame or from an earlier SetSelectedUIElementToFirst, whichever
    // comes first.
    if (std::exchange(started, true)) return;
    if (autoFindSelectables) selectables.clear();
    // Has to come before the loop below, since it adds the reporters that the loop subscribes to.
    RefreshSelectablesFromChildren();
    for (auto* reporter : Owner()->GetComponentsInChildren<OnSetActiveEvent>())
        reporter->OnSetActive.Subscribe(this, &LayoutGroupNavigationHelper::HandleSetActiveEvent);
    RefreshSelectableNavigation();
}

// A list filled by hand is kept as it is, and null entries in it are logged but stay. The links
// don't change until RefreshSelectableNavigation runs.
void LayoutGroupNavigationHelper::RefreshSelectablesFromChildren() {
    if (autoFindSelectables) {
        selectables.clear();
        for (Selectable* control : Owner()->GetComponentsInChildren<Selectable>())
            if (IsWanted(*control)) selectables.emplace_back(control);
    }
    for (size_t i = 0; i < selectables.size(); ++i) {
        if (!selectables[i])
            engine::LogError("Null selectable reference in " + std::string(GetClass().ShortName()) +
                                 ", index " + std::to_string(i),
                             this);
        else if (!selectables[i]->Owner()->GetComponent<OnSetActiveEvent>())
            selectables[i]->Owner()->AddComponent<OnSetActiveEvent>();
    }
}

// With A, B and C in the list and B hidden, A and C become neighbours. A single shown control that
// loops is linked to itself. Hidden controls keep their old links.
void LayoutGroupNavigationHelper::RefreshSelectableNavigation() {
    m_active.clear();
    for (Selectable* control : selectables)
        if (control && control->Owner()->IsActiveItself()) m_active.push_back(control);
    for (size_t i = 0; i < m_active.size(); ++i) {
        Selectable* previous = i > 0 ? m_active[i - 1] : LoopsToLast() ? m_active.back() : nullptr;
        Selectable* next = i + 1 < m_active.size() ? m_active[i + 1]
                           : LoopsToFirst()        ? m_active.front()
                                                   : nullptr;
        Link(*m_active[i], previous, next);
    }
}

// At once, for whoever selects a row in the same frame, and again in the late step, for whatever
// else was shown or hidden until then.
void LayoutGroupNavigationHelper::HandleSetActiveEvent() {
    // Hiding ten rows in one frame thus costs two refreshes, not ten.
    if (!std::exchange(updatedThisFrame, true)) RefreshSelectableNavigation();
}

void LayoutGroupNavigationHelper::LateStep() {
    if (std::exchange(updatedThisFrame, false)) RefreshSelectableNavigation();
}

void LayoutGroupNavigationHelper::SetSelectedUIElementToFirst(
    UIStaticFunctions::SelectSelectableMode mode) {
    // Fills m_active if the first frame hasn't come yet; otherwise there would be nothing to
    // select.
    Begin();
    if (GetFirstActive()) UIStaticFunctions::SelectSelectable(this, GetFirstActive(), mode);
}

Selectable* LayoutGroupNavigationHelper::GetFirstActive() const {
    return m_active.empty() ? nullptr : m_active.front();
}
Selectable* LayoutGroupNavigationHelper::GetLastActive() const {
    return m_active.empty() ? nullptr : m_active.back();
}
Selectable* LayoutGroupNavigationHelper::GetFirstInactiveOrActive() const {
    // The entry itself may be null, in a list filled by hand.
    return selectables.empty() ? nullptr : selectables.front().Get();
}
Selectable* LayoutGroupNavigationHelper::GetLastInactiveOrActive() const {
    return selectables.empty() ? nullptr : selectables.back().Get();
}

bool VerticalLayoutGroupNavigationHelper::IsWanted(const Selectable& control) const {
    return !immediateChildrenOnly || control.Owner()->Parent() == Owner();
}

void VerticalLayoutGroupNavigationHelper::Link(Selectable& control, Selectable* previous,
                                               Selectable* next) const {
    // Left and right stay untouched, so they can be set elsewhere.
    control.navigation.up = previous;
    control.navigation.down = next;
}

void HorizontalLayoutGroupNavigationHelper::Link(Selectable& control, Selectable* previous,
                                                 Selectable* next) const {
    control.navigation.left = previous;
    control.navigation.right = next;
}

}  // namespace Plotwright
