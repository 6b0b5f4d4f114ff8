#pragma once

#include <utility>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/kernel/Event.h"
#include "engine/ui/Handlers.h"
#include "ui/UIStaticFunctions.h"

namespace engine {
class Selectable;
}

namespace Plotwright {

class CanvasGroupFader;
class SlotUIElement;

// A list or grid of any length. A fixed pool of slots shows a window onto it, which scrolls by
// whole rows. A derived menu says how many values there are, and its slots draw them.
//
// Moving past an edge selects one of seven hidden helpers, whose handler scrolls the window and
// then selects a slot. A finger can drag the rows, too, and the mouse's wheel turns them.
class VerticalSlotsGenericMenu : public engine::Component,
                                 public engine::DragHandler,
                                 public engine::ScrollHandler {
    ENGINE_CLASS(VerticalSlotsGenericMenu, engine::Component)

public:
    using SelectSelectableMode = UIStaticFunctions::SelectSelectableMode;

    enum class GridAxis { Horizontal, Vertical };
    MEMBER_ENUM_NAMES(GridAxis, Horizontal, Vertical)
    // What lies beyond the first and the last value.
    enum class LoopOptionsVertical { DontLoop, Loop };
    MEMBER_ENUM_NAMES(LoopOptionsVertical, DontLoop, Loop)
    enum class LoopOptionsHorizontal { DontLoop, Loop, ChangeRow };
    MEMBER_ENUM_NAMES(LoopOptionsHorizontal, DontLoop, Loop, ChangeRow)

    engine::Ref<CanvasGroupFader> upArrow, downArrow;  // shown while there is more that way
    GridAxis startAxis = GridAxis::Horizontal;         // only this one is supported
    int numColumns = 1;
    LoopOptionsVertical topLoopOption{}, bottomLoopOption{};
    LoopOptionsHorizontal leftLoopOption{}, rightLoopOption{};
    bool setHorizontalNavigation = true, setVerticalNavigation = true;
    bool autoFindSlotElements = true;  // among the menu's children
    std::vector<engine::Ref<SlotUIElement>> slotElements;
    bool allowEmptySlotSelection = false;  // slots without a value can be selected, too

    // With the value's index and the slot's.
    engine::Event<int, int> OnSubmitAction, OnSelectAction;

    virtual int GetValuesCount() const = 0;

    // --- Drawing all slots anew, after the list has changed
    enum class RefreshSlotsMode {
        KeepScrollPos,  // as far as the last page stays full
        ResetScrollPos,
        KeepScrollPosUnbounded
    };
    void RefreshSlotUIElements(RefreshSlotsMode mode);
    virtual void RebuildSlotUIElements(RefreshSlotsMode mode);

    // --- Selecting. They say false when there is no such value.
    // Scrolls the value's row to the top, as far as the last page stays full.
    virtual bool FocusDataIndex(int dataIndex, SelectSelectableMode mode);
    // Scrolls from the given offset only as far as it takes to show the value.
    virtual bool FocusDataIndexWithFixedOffset(int dataIndex, int newOffsetY,
                                               SelectSelectableMode mode);
    // The slot, or the nearest one before it that has a value.
    virtual bool FocusSlotElementIndex(int slotElementIndex, bool setOffsetY, int newOffsetY,
                                       SelectSelectableMode mode);
    // Without scrolling when a slot shows the value already.
    virtual bool FocusDataIndexWithExistingFixedOffset(int dataIndex, int fallbackOffsetY,
                                                       SelectSelectableMode mode);
    // Where the player was when he left the menu.
    bool FocusLastSessionDisplay(SelectSelectableMode mode);

    // --- What is selected; -1 when nothing is
    int m_curSelectedElement = -1;
    int curSelectedColumn = 0, curSelectedRow = 0;
    int m_slotValueOffsetY = 0;  // rows above the first one that shows
    int m_lastSessionSelectedElement = -1, m_lastSlotOffsetValueY = 0;
    int GetDataIndexAtElementIndex(int elementIndex) const;
    int curSelectedDataIndex() const { return GetDataIndexAtElementIndex(m_curSelectedElement); }
    std::pair<int, int> curSelectedDataIndexAndElementIndex() const {
        return {curSelectedDataIndex(), m_curSelectedElement};
    }
    int lastSessionSelectedDataIndex() const {
        return GetDataIndexAtElementIndex(m_lastSessionSelectedElement);
    }
    SlotUIElement* lastSessionSelectedSlotUIElement() const;

    void OnDrag(engine::PointerEvent& event) override;
    void OnScroll(engine::PointerEvent& event) override;

    int slotGridColumnCount() const { return numColumns; }
    int slotGridRowCount() const { return RowsFor(static_cast<int>(slotElements.size())); }

protected:
    void WakeStep() override;
    void EnableStep() override;
    void DisableStep() override;
    void FirstFrameStep() override;
    void FrameStep() override;

    // An override calls these first.
    virtual void OnSlotElementSelected(int dataIndex, int elementIndex);
    virtual void OnSlotElementSubmitted(int dataIndex, int elementIndex);

private:
    using Handler = void (VerticalSlotsGenericMenu::*)();

    // --- The grid: slots fill it row by row
    int RowsFor(int count) const { return (count + numColumns - 1) / numColumns; }
    int MaxOffset(int valuesCount) const;
    SlotUIElement* SlotAt(int column, int row) const;
    int DataIndexAt(int column, int row) const;  // -1 for an empty cell
    bool IsOpen(int column, int row) const;      // has a value, or may be selected without
    bool CanScrollDown() const;
    bool IsAtEnd(int column, int row) const;  // no value follows
    void CheckGrid() const;

    // --- Where moves lead to, in VerticalSlotsNavigation.cpp
    void MakeHelpers();
    engine::Selectable* MakeHelper(engine::SceneObject* parent, const char* helperName,
                                   Handler handler);
    void UpdateNavigationAtGridPos(int column, int row);
    engine::Selectable* Above(int column, int row) const;
    engine::Selectable* Below(int column, int row) const;
    engine::Selectable* LeftOf(int column, int row) const;
    engine::Selectable* RightOf(int column, int row) const;
    void OnScrollUp();
    void OnScrollDown();
    void OnLoopTopToBottom();
    void OnLoopBottomToTop();
    void OnPreviousRow();
    void OnNextRow();
    void ScrollTo(int offset, int column, int row);
    void ScrollBy(float rows);
    engine::Selectable* GetAvailableSelectableInRow(int startColumn, int row) const;

    bool ParkOnEmptyMenu(int valuesCount, SelectSelectableMode mode);
    void SelectCell(int column, int row, SelectSelectableMode mode);
    void RememberSession();

    int m_valuesCount = 0;  // when the slots were last drawn
    float m_scrolled = 0;   // part of a row, by a finger or the wheel
    engine::Ref<engine::Selectable> emptyMenuSelectable, loopTopToBottomSelectable,
        loopBottomToTopSelectable, scrollUpSelectable, scrollDownSelectable,
        prevRowLeftToRightSelectable, nextRowRightToLeftSelectable;
};

}  // namespace Plotwright
