/*
 * Maps a fixed pool of slots onto a longer list through one number, the rows scrolled past. The
 * Focus methods settle that offset, redraw the slots and only then select one, since drawing
 * decides which slots are interactable and where their links lead. Slots report back through their
 * events, which keep the selected cell up to date, while the frame step notices that the selection
 * has gone elsewhere. Waking has to come first: it numbers the slots and makes the helpers that
 * the links point to.
 */
#include "ui/slots/VerticalSlotsGenericMenu.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Selectable.h"
#include "ui/CanvasGroupFader.h"
#include "ui/slots/SlotUIElement.h"

namespace Plotwright {

ENGINE_FIELDS(VerticalSlotsGenericMenu, upArrow, downArrow, startAxis, numColumns, topLoopOption,
              bottomLoopOption, leftLoopOption, rightLoopOption, setHorizontalNavigation,
              setVerticalNavigation, autoFindSlotElements, slotElements, allowEmptySlotSelection)

// --- Coming and going

void VerticalSlotsGenericMenu::WakeStep() {
    // The grid calculations divide by the column count, so zero or less becomes 1 before they run.
    numColumns = std::max(numColumns, 1);
    if (std::exchange(startAxis, GridAxis::Horizontal) == GridAxis::Vertical)
        engine::LogError(
            "The vertical start axis is not supported: it would take a menu that scrolls "
            "horizontally. The horizontal one is used",
            this);
    if (autoFindSlotElements) {
        slotElements.clear();
        for (SlotUIElement* slot : Owner()->GetComponentsInChildren<SlotUIElement>())
            slotElements.emplace_back(slot);
    }
    // Null entries keep their place, so a slot's index is its position in the pool, which the
    // handlers and FrameStep rely on. It is set before OnAwake, so that a derived slot can use it
    // there.
    for (size_t i = 0; i < slotElements.size(); ++i) {
        if (!slotElements[i]) continue;
        slotElements[i]->slotElementIndex = static_cast<int>(i);
        slotElements[i]->OnAwake();
    }
    CheckGrid();
    MakeHelpers();
}

// Only reports. Ten slots in 3 columns count as 4 rows, and SlotAt gives null for the two cells
// that are left over.
void VerticalSlotsGenericMenu::CheckGrid() const {
    if (slotElements.size() % static_cast<size_t>(numColumns) == 0) return;
    engine::LogError(Name() +
                         ": error with column grid layout. The size of the grid accounting for "
                         "columns exceeds the number of available slotElements",
                     this);
}

void VerticalSlotsGenericMenu::EnableStep() {
    for (SlotUIElement* slot : slotElements) {
        if (!slot) continue;
        slot->OnSelectAction.Subscribe(this, &VerticalSlotsGenericMenu::OnSlotElementSelected);
        slot->OnSubmitAction.Subscribe(this, &VerticalSlotsGenericMenu::OnSlotElementSubmitted);
    }
}

void VerticalSlotsGenericMenu::DisableStep() {
    for (SlotUIElement* slot : slotElements) {
        if (!slot) continue;
        slot->OnSelectAction.Unsubscribe(this);
        slot->OnSubmitAction.Unsubscribe(this);
    }
    // Being disabled ends the session as well, so that FocusLastSessionDisplay can return to this
    // slot and offset.
    RememberSession();
}

void VerticalSlotsGenericMenu::FirstFrameStep() {
    RefreshSlotUIElements(RefreshSlotsMode::KeepScrollPos);
}

void VerticalSlotsGenericMenu::FrameStep() {
    const engine::EventSystem* events = engine::EventSystem::Current();
    if (m_curSelectedElement == -1 || !events) return;
    const SlotUIElement* slot = slotElements[static_cast<size_t>(m_curSelectedElement)];
    if (slot && events->Selected() != slot->Owner()) RememberSession();
}

void VerticalSlotsGenericMenu::RememberSession() {
    // A second call, as when the menu is disabled after the selection has moved off, keeps what
    // the first one stored. The selected column and row are not reset: the helpers' handlers still
    // start from them once the selection has left the slot.
    if (m_curSelectedElement == -1) return;
    m_lastSessionSelectedElement = std::exchange(m_curSelectedElement, -1);
    m_lastSlotOffsetValueY = m_slotValueOffsetY;
}

void VerticalSlotsGenericMenu::OnSlotElementSelected(int dataIndex, int elementIndex) {
    m_curSelectedElement = elementIndex;
    // Slots fill the grid row by row: with 3 columns, element 7 is in column 1 of row 2. The cell
    // is stored before the event, so listeners already see it.
    curSelectedColumn = elementIndex % numColumns;
    curSelectedRow = elementIndex / numColumns;
    OnSelectAction.Raise(dataIndex, elementIndex);
}

void VerticalSlotsGenericMenu::OnSlotElementSubmitted(int dataIndex, int elementIndex) {
    OnSubmitAction.Raise(dataIndex, elementIndex);
}

// --- The grid

SlotUIElement* VerticalSlotsGenericMenu::SlotAt(int column, int row) const {
    // A negative sum turns into a huge size_t, so the one comparison covers both ends.
    const auto index = static_cast<size_t>(column + numColumns * row);
    return index < slotElements.size() ? slotElements[index].Get() : nullptr;
}

int VerticalSlotsGenericMenu::DataIndexAt(int column, int row) const {
    // With 3 columns and 2 rows scrolled past, column 1 of row 0 shows value 1 + 3 * 2 = 7. If
    // there are only 7 values, the cell is empty. The count is the one from the last drawing, so
    // it has to be read anew first if the list may have changed.
    const int index = column + numColumns * (row + m_slotValueOffsetY);
    return index >= 0 && index < m_valuesCount ? index : -1;
}

bool VerticalSlotsGenericMenu::IsOpen(int column, int row) const {
    return allowEmptySlotSelection || DataIndexAt(column, row) != -1;
}

bool VerticalSlotsGenericMenu::CanScrollDown() const {
    // An empty last cell means that the list ends within the window. With 6 slots at offset 0 the
    // last cell is value 5, so a seventh value makes this true.
    const int last = DataIndexAt(numColumns - 1, slotGridRowCount() - 1);
    return last != -1 && last + 1 < m_valuesCount;
}

bool VerticalSlotsGenericMenu::IsAtEnd(int column, int row) const {
    const bool isLastSlot = column == numColumns - 1 && row == slotGridRowCount() - 1;
    // The second test serves menus whose empty slots can be selected: an empty cell has index -1,
    // so the first test fails there for any list with values.
    return DataIndexAt(column, row) + 1 == m_valuesCount || (isLastSlot && !CanScrollDown());
}

int VerticalSlotsGenericMenu::MaxOffset(int valuesCount) const {
    // Ten values in 3 columns take 4 rows, so 2 rows of slots can scroll by 2. A list that fits
    // gives 0.
    return std::max(RowsFor(valuesCount) - slotGridRowCount(), 0);
}

int VerticalSlotsGenericMenu::GetDataIndexAtElementIndex(int elementIndex) const {
    if (elementIndex < 0 || elementIndex >= static_cast<int>(slotElements.size())) return -1;
    const SlotUIElement* slot = slotElements[static_cast<size_t>(elementIndex)];
    return slot ? slot->m_curValueIndex : -1;
}

SlotUIElement* VerticalSlotsGenericMenu::lastSessionSelectedSlotUIElement() const {
    // Before any session the index is -1, which as a size_t lies beyond the pool and gives null.
    const auto index = static_cast<size_t>(m_lastSessionSelectedElement);
    return index < slotElements.size() ? slotElements[index].Get() : nullptr;
}

// --- Drawing

void VerticalSlotsGenericMenu::RefreshSlotUIElements(RefreshSlotsMode mode) {
    // FocusDataIndex bounds the offset when the list has become shorter. It needs an event system;
    // without one nothing is drawn here.
    if (mode == RefreshSlotsMode::KeepScrollPos)
        // The row of the first slot, whose own index may be a stale one or stand for no value.
        FocusDataIndex(m_slotValueOffsetY * numColumns, SelectSelectableMode::NoSelectionChange);
    else
        RebuildSlotUIElements(mode);
}

void VerticalSlotsGenericMenu::RebuildSlotUIElements(RefreshSlotsMode mode) {
    // The other two modes are alike here: the offset stays as the caller set it, even past the
    // last full page.
    if (mode == RefreshSlotsMode::ResetScrollPos) m_slotValueOffsetY = 0;
    // Comes before the loops, because DataIndexAt, IsOpen and CanScrollDown go by this count.
    m_valuesCount = GetValuesCount();
    const int count = static_cast<int>(slotElements.size());
    for (int i = 0; i < count; ++i) {
        const int column = i % numColumns, row = i / numColumns;
        SlotUIElement* slot = SlotAt(column, row);
        const int dataIndex = DataIndexAt(column, row);
        if (!slot)
            engine::LogError("Null SlotUIElement at slot grid (" + std::to_string(column) + ", " +
                                 std::to_string(row) + ") and index " + std::to_string(i),
                             this);
        else if (dataIndex == -1)
            slot->RefreshDisplayAsUnused(allowEmptySlotSelection);
        else
            slot->RefreshDisplay(dataIndex);
    }
    // The links depend on the offset and the count, so each drawing renews them: the last row, for
    // one, leads to the scroll helper only while more values follow.
    for (int i = 0; i < count; ++i) UpdateNavigationAtGridPos(i % numColumns, i / numColumns);
    if (upArrow) upArrow->isVisible = m_slotValueOffsetY > 0;
    if (downArrow) downArrow->isVisible = CanScrollDown();
}

// --- Selecting

bool VerticalSlotsGenericMenu::ParkOnEmptyMenu(int valuesCount, SelectSelectableMode mode) {
    // When true is returned, the slots have been drawn as unused and the caller stops. The helper
    // that gets the selection has neither links nor a handler, so moves lead nowhere from it.
    if (valuesCount > 0 || allowEmptySlotSelection) return false;
    RebuildSlotUIElements(RefreshSlotsMode::KeepScrollPos);
    UIStaticFunctions::SelectSelectable(this, emptyMenuSelectable, mode);
    return true;
}

void VerticalSlotsGenericMenu::SelectCell(int column, int row, SelectSelectableMode mode) {
    if (const SlotUIElement* slot = SlotAt(column, row))
        UIStaticFunctions::SelectSelectable(this, slot->selectable(), mode);
}

bool VerticalSlotsGenericMenu::FocusDataIndex(int dataIndex, SelectSelectableMode mode) {
    if (!engine::EventSystem::Current()) return false;
    const int count = GetValuesCount();
    if (ParkOnEmptyMenu(count, mode)) return false;
    // Of an empty list that can be selected, the first slot.
    dataIndex = std::clamp(dataIndex, 0, std::max(count - 1, 0));
    // With 3 columns, 2 rows of slots and 10 values, value 9 lies in row 3 but the offset stops at
    // 2. It then shows in row 3 - 2 = 1 of the window, not at the top.
    m_slotValueOffsetY = std::min(dataIndex / numColumns, MaxOffset(count));
    RebuildSlotUIElements(RefreshSlotsMode::KeepScrollPos);
    if (mode == SelectSelectableMode::NoSelectionChange) return true;
    curSelectedColumn = dataIndex % numColumns;
    curSelectedRow = dataIndex / numColumns - m_slotValueOffsetY;
    SelectCell(curSelectedColumn, curSelectedRow, mode);
    return true;
}

bool VerticalSlotsGenericMenu::FocusDataIndexWithFixedOffset(int dataIndex, int newOffsetY,
                                                             SelectSelectableMode mode) {
    if (!engine::EventSystem::Current()) return false;
    const int count = GetValuesCount(), slots = static_cast<int>(slotElements.size());
    if (ParkOnEmptyMenu(count, mode)) return false;
    dataIndex = std::clamp(dataIndex, 0, std::max(count - 1, 0));
    int offset = std::max(newOffsetY, 0);
    // With 3 columns and 6 slots, offset 0 shows values 0 to 5. Value 7 is 2 beyond, which rounds
    // up to one row, so the offset becomes 1 and the value lands in slot 4. A list that fits the
    // pool skips this and takes the offset as given.
    if (count > slots) {
        const int first = numColumns * offset, last = first + slots - 1;
        if (dataIndex < first) offset -= RowsFor(first - dataIndex);
        if (dataIndex > last) offset += RowsFor(dataIndex - last);
    }
    const int element = dataIndex - numColumns * offset;
    // Value 1 of a list of 4 with offset 2 and 3 columns would be slot -5. The offset and the
    // slots are left as they were.
    if (element < 0 || element >= slots) {
        engine::LogError(
            "focus element index out of range; focusElementIndex: " + std::to_string(element) +
                "; slotElements.Length: " + std::to_string(slots),
            this);
        return false;
    }
    m_slotValueOffsetY = offset;
    RebuildSlotUIElements(RefreshSlotsMode::KeepScrollPos);
    SelectCell(element % numColumns, element / numColumns, mode);
    return true;
}

bool VerticalSlotsGenericMenu::FocusSlotElementIndex(int slotElementIndex, bool setOffsetY,
                                                     int newOffsetY, SelectSelectableMode mode) {
    if (!engine::EventSystem::Current()) return false;
    if (ParkOnEmptyMenu(GetValuesCount(), mode)) return false;
    if (setOffsetY) m_slotValueOffsetY = std::max(newOffsetY, 0);
    RebuildSlotUIElements(RefreshSlotsMode::KeepScrollPos);
    // With 4 values in 6 slots at offset 0, slot 5 leads back to slot 3. A negative index finds
    // nothing and returns false, though the slots have been redrawn by then.
    int element = std::min(slotElementIndex, static_cast<int>(slotElements.size()) - 1);
    while (element >= 0 && !IsOpen(element % numColumns, element / numColumns)) --element;
    if (element < 0) return false;
    SelectCell(element % numColumns, element / numColumns, mode);
    return true;
}

bool VerticalSlotsGenericMenu::FocusDataIndexWithExistingFixedOffset(int dataIndex,
                                                                     int fallbackOffsetY,
                                                                     SelectSelectableMode mode) {
    const auto slot = std::ranges::find_if(slotElements, [&](const SlotUIElement* element) {
        // Unused slots are passed over because they keep an old index, which could match.
        return element && !element->unused && element->m_curValueIndex == dataIndex;
    });
    if (slot == slotElements.end())
        return FocusDataIndexWithFixedOffset(dataIndex, fallbackOffsetY, mode);
    RebuildSlotUIElements(RefreshSlotsMode::KeepScrollPos);
    UIStaticFunctions::SelectSelectable(this, (*slot)->selectable(), mode);
    return true;
}

bool VerticalSlotsGenericMenu::FocusLastSessionDisplay(SelectSelectableMode mode) {
    // Brings back the place, not the value: after a change of the list another value may show
    // there. Without an earlier session the index is -1 and the answer false.
    return FocusSlotElementIndex(m_lastSessionSelectedElement, true, m_lastSlotOffsetValueY, mode);
}

}  // namespace Plotwright
