// Where moves within and past the edges of a slot menu lead to.

#include <algorithm>

#include "engine/kernel/Log.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Selectable.h"
#include "ui/navigation/OnSelectableSelectListener.h"
#include "ui/slots/SlotUIElement.h"
#include "ui/slots/VerticalSlotsGenericMenu.h"

namespace Plotwright {

using engine::Selectable;

// Has to run before the first drawing, whose links point to these helpers. The one for an empty
// menu gets no handler, so the selection can rest on it, while the others pass it on to a slot.
void VerticalSlotsGenericMenu::MakeHelpers() {
    using Menu = VerticalSlotsGenericMenu;
    auto* parent = engine::SceneObject::Create("HelperSelectables", Owner());
    emptyMenuSelectable = MakeHelper(parent, "EmptyMenuSelectable", nullptr);
    loopTopToBottomSelectable = MakeHelper(parent, "LoopTopToBottom", &Menu::OnLoopTopToBottom);
    loopBottomToTopSelectable = MakeHelper(parent, "LoopBottomToTop", &Menu::OnLoopBottomToTop);
    scrollUpSelectable = MakeHelper(parent, "ScrollUp", &Menu::OnScrollUp);
    scrollDownSelectable = MakeHelper(parent, "ScrollDown", &Menu::OnScrollDown);
    prevRowLeftToRightSelectable = MakeHelper(parent, "LoopLeftToRight", &Menu::OnPreviousRow);
    nextRowRightToLeftSelectable = MakeHelper(parent, "LoopRightToLeft", &Menu::OnNextRow);
}

Selectable* VerticalSlotsGenericMenu::MakeHelper(engine::SceneObject* parent,
                                                 const char* helperName, Handler handler) {
    auto* object = engine::SceneObject::Create(helperName, parent);
    auto* helper = object->AddComponent<Selectable>();
    // The handler leads on from a helper, not the player's next move.
    UIStaticFunctions::SetSelectableNavigationMode(helper, Selectable::Navigation::Mode::None);
    auto& selected = object->AddComponent<OnSelectableSelectListener>()->OnSelectAction;
    if (handler) selected.Subscribe(this, handler);
    return helper;
}

// --- The links of one slot

void VerticalSlotsGenericMenu::UpdateNavigationAtGridPos(int column, int row) {
    const SlotUIElement* slot = SlotAt(column, row);
    if (!slot || !slot->selectable()) return;
    const bool isVertical = setVerticalNavigation, isHorizontal = setHorizontalNavigation;
    UIStaticFunctions::SetSelectableNavigation(
        slot->selectable(), Above(column, row), Below(column, row), LeftOf(column, row),
        RightOf(column, row), isVertical, isVertical, isHorizontal, isHorizontal);
}

Selectable* VerticalSlotsGenericMenu::Above(int column, int row) const {
    // With a single row of slots, moves up and down neither scroll nor loop.
    if (slotGridRowCount() == 1) return nullptr;
    // Unlike Below, this needs no IsOpen: values fill the grid from the front, so the cell above
    // one with a value has a value too.
    if (row > 0) {
        const SlotUIElement* slot = SlotAt(column, row - 1);
        return slot ? slot->selectable() : nullptr;
    }
    // Hidden rows come before looping, which is for the list's real top.
    if (m_slotValueOffsetY > 0) return scrollUpSelectable;
    return topLoopOption == LoopOptionsVertical::Loop ? loopTopToBottomSelectable.Get() : nullptr;
}

Selectable* VerticalSlotsGenericMenu::Below(int column, int row) const {
    const int rows = slotGridRowCount();
    if (rows == 1) return nullptr;
    // With 4 values in 3 columns, column 1 of row 0 has nothing below it. As that is not the
    // window's last row, the move can only loop or end.
    if (row < rows - 1 && IsOpen(column, row + 1)) {
        const SlotUIElement* slot = SlotAt(column, row + 1);
        return slot ? slot->selectable() : nullptr;
    }
    if (row == rows - 1 && CanScrollDown()) return scrollDownSelectable;
    return bottomLoopOption == LoopOptionsVertical::Loop ? loopBottomToTopSelectable.Get()
                                                         : nullptr;
}

Selectable* VerticalSlotsGenericMenu::LeftOf(int column, int row) const {
    if (numColumns == 1) return nullptr;
    if (column > 0) {
        const SlotUIElement* slot = SlotAt(column - 1, row);
        return slot ? slot->selectable() : nullptr;
    }
    // Stays within the row. Where only two of three cells have a value, the move from column 0
    // leads to column 1.
    if (leftLoopOption == LoopOptionsHorizontal::Loop)
        return GetAvailableSelectableInRow(numColumns - 1, row);
    // At the list's very start there is a previous row only if the top loops. OnPreviousRow counts
    // on this and logs an error otherwise.
    const bool isAtTop = row == 0 && m_slotValueOffsetY == 0;
    const bool leadsOn = !isAtTop || topLoopOption == LoopOptionsVertical::Loop;
    return leftLoopOption == LoopOptionsHorizontal::ChangeRow && leadsOn
               ? prevRowLeftToRightSelectable.Get()
               : nullptr;
}

Selectable* VerticalSlotsGenericMenu::RightOf(int column, int row) const {
    if (numColumns == 1) return nullptr;
    if (column < numColumns - 1 && IsOpen(column + 1, row)) {
        const SlotUIElement* slot = SlotAt(column + 1, row);
        return slot ? slot->selectable() : nullptr;
    }
    if (rightLoopOption == LoopOptionsHorizontal::Loop) {
        const SlotUIElement* slot = SlotAt(0, row);
        return slot ? slot->selectable() : nullptr;
    }
    // The last value may sit in mid-row: with 4 values in 3 columns it is in column 0 of row 1,
    // and ChangeRow leads on from there only if the bottom loops.
    const bool leadsOn = !IsAtEnd(column, row) || bottomLoopOption == LoopOptionsVertical::Loop;
    return rightLoopOption == LoopOptionsHorizontal::ChangeRow && leadsOn
               ? nextRowRightToLeftSelectable.Get()
               : nullptr;
}

// --- What the helpers do

// The nearest slot to the left that can be selected.
Selectable* VerticalSlotsGenericMenu::GetAvailableSelectableInRow(int startColumn, int row) const {
    for (int column = startColumn; column >= 0; --column)
        if (const SlotUIElement* slot = SlotAt(column, row); slot && IsOpen(column, row))
            return slot->selectable();
    return nullptr;
}

void VerticalSlotsGenericMenu::ScrollTo(int offset, int column, int row) {
    // The offset is not bounded here, so callers pass one that suits the list.
    m_slotValueOffsetY = offset;
    RebuildSlotUIElements(RefreshSlotsMode::KeepScrollPos);
    // This is the wanted cell. If the row is shorter, a slot further left is selected, and its
    // select event then stores the real column.
    curSelectedColumn = column;
    curSelectedRow = row;
    // The helpers' handlers run within a select event, so the next selection is put off to the end
    // of the frame.
    UIStaticFunctions::SelectSelectable(this, GetAvailableSelectableInRow(column, row),
                                        SelectSelectableMode::EndOfFrame);
}

void VerticalSlotsGenericMenu::OnScrollUp() {
    // The cell stays and the window moves, so the selection goes up one row in the list.
    ScrollTo(std::max(m_slotValueOffsetY - 1, 0), curSelectedColumn, curSelectedRow);
}

void VerticalSlotsGenericMenu::OnScrollDown() {
    // With 7 values in 2 rows of 3, moving down from column 2 shows value 6 alone in the last row,
    // and the selection falls back to column 0.
    ScrollTo(m_slotValueOffsetY + 1, curSelectedColumn, curSelectedRow);
}

void VerticalSlotsGenericMenu::OnLoopTopToBottom() {
    // A short list does not reach the last row of slots: 2 values in 3 columns take one row, so
    // the target is row 0. An empty list gives 0 rows, which the lower bound below turns into row
    // 0.
    const int count = GetValuesCount(), rows = std::min(RowsFor(count), slotGridRowCount());
    ScrollTo(MaxOffset(count), curSelectedColumn, std::max(rows - 1, 0));
}

void VerticalSlotsGenericMenu::OnLoopBottomToTop() { ScrollTo(0, curSelectedColumn, 0); }

void VerticalSlotsGenericMenu::OnPreviousRow() {
    const int last = numColumns - 1;
    // Tries the row above in the window, then a hidden one, which scrolls into row 0, and last the
    // end of the list.
    if (curSelectedRow > 0) return ScrollTo(m_slotValueOffsetY, last, curSelectedRow - 1);
    if (m_slotValueOffsetY > 0) return ScrollTo(m_slotValueOffsetY - 1, last, 0);
    if (topLoopOption != LoopOptionsVertical::Loop)
        return engine::LogError("Should't be possible to get here", this);
    // Set first, because OnLoopTopToBottom takes its column from here and so ends on the list's
    // last open slot.
    curSelectedColumn = last;
    OnLoopTopToBottom();
}

void VerticalSlotsGenericMenu::OnNextRow() {
    // IsAtEnd goes by this count, and the list may have changed since the last drawing.
    m_valuesCount = GetValuesCount();
    const int lastRow = slotGridRowCount() - 1;
    if (!IsAtEnd(curSelectedColumn, curSelectedRow)) {
        // From the last row the window moves by one and the row stays; from any other the offset
        // stays and the row moves.
        const bool scrolls = curSelectedRow == lastRow;
        return ScrollTo(m_slotValueOffsetY + scrolls, 0, scrolls ? lastRow : curSelectedRow + 1);
    }
    if (bottomLoopOption != LoopOptionsVertical::Loop)
        return engine::LogError("Should't be possible to get here", this);
    // Goes to the first value, whereas OnLoopBottomToTop keeps the column.
    ScrollTo(0, 0, 0);
}

// --- Pointers

void VerticalSlotsGenericMenu::OnDrag(engine::PointerEvent& event) {
    if (!event.IsDrag() || slotElements.empty()) return;
    // The first slot, which must not be null, stands for the height of all rows.
    const auto& slot = engine::RectTransform::Of(*slotElements.front()->Owner());
    // Both points are taken into the slot's own space, so the way is in the same units as its
    // size: 30 along a slot 60 high is half a row.
    const engine::Vector2 way =
        slot.FromWindow(event.position) - slot.FromWindow(event.position - event.delta);
    if (slot.Size().y > 0) ScrollBy(way.y / slot.Size().y);
}

// The sign is turned because a positive wheel value leads towards the start of the list, where
// offsets are smaller.
void VerticalSlotsGenericMenu::OnScroll(engine::PointerEvent& event) { ScrollBy(-event.scroll.y); }

// The selection stays where it is when another menu has it.
void VerticalSlotsGenericMenu::ScrollBy(float rows) {
    m_scrolled += rows;
    // Parts of a row add up: 0.6 twice makes 1.2, which scrolls one row and keeps 0.2. The cast
    // cuts towards zero, so both directions behave alike.
    const int whole = static_cast<int>(m_scrolled);
    m_scrolled -= static_cast<float>(whole);
    // Whole rows beyond an end are dropped, not saved up, so turning back takes effect without
    // delay.
    const int offset = std::clamp(m_slotValueOffsetY + whole, 0, MaxOffset(GetValuesCount()));
    if (offset == m_slotValueOffsetY) return;
    if (m_curSelectedElement != -1) return ScrollTo(offset, curSelectedColumn, curSelectedRow);
    m_slotValueOffsetY = offset;
    RebuildSlotUIElements(RefreshSlotsMode::KeepScrollPos);
}

}  // namespace Plotwright
