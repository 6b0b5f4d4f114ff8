/*
 * Checks a menu that shows many values through a few slots in two columns. The slots stay where
 * they are and the menu shifts an offset, counted in rows, so the value in a slot is the offset
 * times two plus the slot's place. The fixture builds a menu with a chosen number of values and
 * slots, and the tests move the selection, the wheel or the finger and compare the data index, the
 * offset and the arrows.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/data/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/RectTransform.h"
#include "ui/CanvasGroupFader.h"
#include "ui/slots/SlotUIElement.h"
#include "ui/slots/VerticalSlotsGenericMenu.h"

using namespace engine;
using namespace Plotwright;
using Mode = UIStaticFunctions::SelectSelectableMode;

namespace {

// The menu leaves the number of values to its subclass, and here it is a plain field. It can be
// set from the scene's JSON and changed during a test, after which the menu has to be refreshed.
class NumbersMenu : public VerticalSlotsGenericMenu {
    ENGINE_CLASS(NumbersMenu, VerticalSlotsGenericMenu)

public:
    int count = 0;
    int GetValuesCount() const override { return count; }
};
ENGINE_FIELDS(NumbersMenu, count)

struct SlotsMenu : testing::Test {
    TestGame game;
    NumbersMenu* menu = nullptr;
    EventSystem* events = nullptr;

    // A menu of two columns with the given fields besides.
    void Make(int count, int slots, const std::string& fields) {
        // The extra fields are followed directly by upArrow, so they must be empty or end in a
        // comma. Making a second menu also replaces both pointers, which would otherwise point
        // into the scene before.
        std::string children;
        for (int i = 0; i < slots; ++i) children += R"({"Button": {}, "SlotUIElement": {}},)";
        game.Load("Menu", R"([{"name": "Events", "EventSystem": {}},
            {"name": "Up", "CanvasGroupFader": {}}, {"name": "Down", "CanvasGroupFader": {}},
            {"name": "Menu", "NumbersMenu": {"numColumns": 2, "count": )" +
                              std::to_string(count) + ", " + fields + R"(
                "upArrow": "Up", "downArrow": "Down"}, "children": [)" +
                              children + "]}]");
        game.RunFrames(1);
        menu = Scenes::FindComponent<NumbersMenu>();
        events = EventSystem::Current();
    }
    // A frame runs after each move so that the menu can follow the selection before the index is
    // read. A space follows each number, the last one too, and the expected strings end in one for
    // that reason.
    std::string Move(MoveDirection direction, int times) {
        std::string shown;
        for (int i = 0; i < times; ++i) {
            events->Move(direction);
            game.RunFrames(1);
            shown += std::to_string(menu->curSelectedDataIndex()) + " ";
        }
        return shown;
    }
    bool IsShown(const char* arrow) {
        return Scenes::FindObject(arrow)->GetComponent<CanvasGroupFader>()->isVisible;
    }
};

}  // namespace

TEST_F(SlotsMenu, LeadsRoundAllValues) {
    Make(7, 4, R"("topLoopOption": "Loop", "bottomLoopOption": "Loop",
                  "leftLoopOption": "ChangeRow", "rightLoopOption": "ChangeRow",)");
    // Seven values make the rows 0 1, 2 3, 4 5 and 6, of which two fit into the four slots. The
    // menu must therefore scroll on the way and jump between its ends.
    menu->FocusDataIndex(0, Mode::Instant);
    EXPECT_EQ(Move(MoveDirection::Right, 7), "1 2 3 4 5 6 0 ");
    // From 0 the way up goes round to the last row, which holds 6 alone, and then climbs the left
    // column.
    EXPECT_EQ(Move(MoveDirection::Up, 4), "6 4 2 0 ");
    EXPECT_EQ(Move(MoveDirection::Left, 1), "6 ");
    EXPECT_EQ(Move(MoveDirection::Down, 1), "0 ");
}

TEST_F(SlotsMenu, StopsAtItsEndsUnlessItLoops) {
    Make(7, 6, R"("leftLoopOption": "ChangeRow", "rightLoopOption": "ChangeRow",)");
    menu->FocusDataIndex(0, Mode::Instant);
    EXPECT_EQ(Move(MoveDirection::Up, 1), "0 ");
    // ChangeRow leads sideways into the next row, but without the loop options there is no row
    // before 0 and none after 6, so the selection stays.
    EXPECT_EQ(Move(MoveDirection::Left, 1), "0 ");
    EXPECT_EQ(Move(MoveDirection::Down, 4), "2 4 6 6 ");
    EXPECT_EQ(Move(MoveDirection::Right, 1), "6 ");
    EXPECT_EQ(Move(MoveDirection::Up, 1), "4 ");
    // Value 5 is in the right column of the third row. The last row has no right neighbour to 6,
    // which is why the next move down keeps 5.
    EXPECT_EQ(Move(MoveDirection::Right, 1), "5 ");
    EXPECT_EQ(Move(MoveDirection::Down, 1), "5 ");  // nothing stands below it
}

TEST_F(SlotsMenu, ScrollsNoFurtherThanItsLastPage) {
    Make(10, 6, "");
    EXPECT_TRUE(menu->FocusDataIndex(9, Mode::Instant));
    // Ten values make five rows and six slots show three, so the offset can be 2 at most. Value 9
    // then stands in slot 9 - 2 * 2 = 5.
    EXPECT_EQ(menu->m_slotValueOffsetY, 2);
    EXPECT_EQ(menu->m_curSelectedElement, 5);
    EXPECT_TRUE(IsShown("Up") && !IsShown("Down"));

    // Seven values make four rows, so the last page has offset 1. The unbounded mode keeps 2
    // nevertheless, and the bounded one goes back to 1.
    menu->count = 7;
    menu->RefreshSlotUIElements(VerticalSlotsGenericMenu::RefreshSlotsMode::KeepScrollPosUnbounded);
    EXPECT_EQ(menu->m_slotValueOffsetY, 2);
    menu->RefreshSlotUIElements(VerticalSlotsGenericMenu::RefreshSlotsMode::KeepScrollPos);
    EXPECT_EQ(menu->m_slotValueOffsetY, 1);
    // With offset 1 this slot stands for index 2 + 5 = 7, one past the last value, so it cannot be
    // used.
    EXPECT_FALSE(menu->slotElements[5]->selectable()->IsInteractable());

    EXPECT_TRUE(menu->FocusDataIndexWithFixedOffset(1, 1, Mode::Instant));
    EXPECT_EQ(menu->m_slotValueOffsetY, 0);
    EXPECT_EQ(menu->curSelectedDataIndex(), 1);
}

TEST_F(SlotsMenu, FollowsTheWheelAndTheFinger) {
    Make(10, 6, "");
    menu->FocusDataIndex(0, Mode::Instant);
    PointerEvent event;
    // One notch down moves by a row, which in two columns takes the selection from 0 to 2.
    event.scroll = {0, -1};
    menu->OnScroll(event);
    game.RunFrames(1);
    EXPECT_EQ(menu->curSelectedDataIndex(), 2);
    // Nine notches would go far past the end, but the offset stops at the last page, 2.
    event.scroll = {0, -9};
    menu->OnScroll(event);
    EXPECT_EQ(menu->m_slotValueOffsetY, 2);

    // Dragging is measured by the height of a slot, here 20. One drag of 15 is too short for a
    // row, while two add up to 30 and move the list by one, so the rest of a drag must be kept
    // between events.
    RectTransform::Of(*menu->slotElements[0]->Owner()).SetSize({100, 20});
    event.position = {0, -50};
    event.delta = {0, -15};
    menu->OnDrag(event);
    EXPECT_EQ(menu->m_slotValueOffsetY, 2);
    menu->OnDrag(event);
    EXPECT_EQ(menu->m_slotValueOffsetY, 1);
}

TEST_F(SlotsMenu, RemembersWhereThePlayerLeftIt) {
    Make(10, 4, "");
    // Starts at a value that is no valid index, so a submit that is not heard would show.
    int heard = -1;
    menu->OnSubmitAction.Subscribe(menu, [&](int dataIndex, int) { heard = dataIndex; });
    menu->FocusDataIndex(5, Mode::Instant);
    events->Submit();
    EXPECT_EQ(heard, 5);
    // Selecting something outside the menu leaves it without a current value, reported as -1.
    events->Select(Scenes::FindObject("Up"));
    game.RunFrames(1);
    EXPECT_EQ(menu->curSelectedDataIndex(), -1);
    // This moves the display away from the remembered place without touching the selection, so the
    // return to 5 below has something to restore.
    menu->FocusDataIndex(0, Mode::NoSelectionChange);
    EXPECT_TRUE(menu->FocusLastSessionDisplay(Mode::Instant));
    EXPECT_EQ(menu->curSelectedDataIndex(), 5);
}

TEST_F(SlotsMenu, MayBeEmpty) {
    Make(0, 4, "");
    // With no values there is nothing to focus, yet the selection goes to an object for this case,
    // so moving on from there remains possible.
    EXPECT_FALSE(menu->FocusDataIndex(0, Mode::Instant));
    EXPECT_EQ(events->Selected()->Name(), "EmptyMenuSelectable");

    Make(0, 4, R"("allowEmptySlotSelection": true, "topLoopOption": "Loop", "bottomLoopOption":
                  "Loop", "leftLoopOption": "ChangeRow", "rightLoopOption": "ChangeRow",)");
    EXPECT_TRUE(menu->FocusDataIndex(0, Mode::Instant));
    // Going round a list of no rows is the edge case here: the moves must neither shift the offset
    // nor lead the selection out of the slots.
    for (auto direction : {MoveDirection::Left, MoveDirection::Right, MoveDirection::Up})
        for (int i = 0; i < 5; ++i) {
            Move(direction, 1);
            EXPECT_EQ(menu->m_slotValueOffsetY, 0);
            EXPECT_TRUE(events->Selected()->GetComponent<SlotUIElement>());
        }
}

TEST_F(SlotsMenu, ReportsAGridWithAGap) {
    // Five slots in two columns leave the last row half filled, which the menu reports under its
    // object's name.
    Make(1, 5, "");
    game.ExpectError("Menu: error with column grid layout");
}
