/*
 * Checks helpers that keep menus usable without a pointer: linking the rows of a list, setting
 * links and edges by hand, and scrolling a selected row into view. The scenes are written as JSON,
 * and each test then changes a row, a link or the selection and reads the result from the
 * components. Some checks come straight after a change without running a frame, since those
 * changes must be in force at once.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "ui/CanvasGroupFader.h"
#include "ui/UIStaticFunctions.h"
#include "ui/navigation/LayoutGroupNavigationHelper.h"

using namespace engine;
using namespace Plotwright;

TEST(LayoutGroupNavigation, SkipsHiddenRows) {
    TestGame game;
    game.Load("Rows", R"([{"name": "Rows", "VerticalLayoutGroupNavigationHelper": {}, "children": [
        {"name": "A", "Selectable": {}}, {"name": "B", "Selectable": {}},
        {"name": "C", "Selectable": {}}, {"name": "D", "Selectable": {}}]}])");
    game.RunFrames(1);
    auto row = [](const char* name) {
        return Scenes::FindObject("Rows")->Find(name)->GetComponent<Selectable>();
    };
    // The ends are joined, so going up from the first row leads to the last and going down from
    // the last leads to the first.
    EXPECT_EQ(row("A")->navigation.up, row("D"));
    EXPECT_EQ(row("D")->navigation.down, row("A"));

    // Hiding a row links its neighbours anew within the call. Otherwise the selection could move
    // to a row that cannot be seen during the same frame.
    row("B")->Owner()->SetActive(false);
    EXPECT_EQ(row("A")->navigation.down, row("C"));  // at once
    // Two hidden rows now lie side by side, and the link from A must pass over both to reach D.
    row("C")->Owner()->SetActive(false);
    game.RunFrames(1);
    EXPECT_EQ(row("A")->navigation.down, row("D"));
    // Showing B again puts it back between A and D without waiting for a frame.
    row("B")->Owner()->SetActive(true);
    EXPECT_EQ(row("A")->navigation.down, row("B"));
}

TEST(UIStaticFunctions, LinkControlsAndMoveEdges) {
    TestGame game;
    game.Load("Scene", R"([{"name": "Canvas", "Canvas": {"referenceSize": [200, 100]}, "children": [
        {"name": "A", "RectTransform": "Fill", "Selectable": {}}, {"name": "B", "Selectable": {}},
        {"name": "Hidden", "active": false, "Selectable": {"navigation": {"up": "../B"}}}]}])");
    auto control = [](const char* name) {
        return Scenes::FindObject("Canvas")->Find(name)->GetComponent<Selectable>();
    };
    Selectable *a = control("A"), *b = control("B");
    UIStaticFunctions::SetSelectableNavigation(a, b, b, a, a);
    // The four flags say which links are written, in the order up, down, left, right. Down becomes
    // a and left is cleared by the null pointer, while up and right keep b and a from the call
    // before.
    UIStaticFunctions::SetSelectableNavigation(a, nullptr, a, nullptr, b, false, true, true, false);
    // A reference, so the checks further down see what later calls do to the same links.
    const Selectable::Navigation& links = a->navigation;
    EXPECT_EQ((std::vector<Selectable*>{links.up, links.down, links.left, links.right}),
              (std::vector<Selectable*>{b, a, nullptr, a}));

    RectTransform& rect = RectTransform::Of(*a->Owner());
    // The rectangle fills its parent, so its edges are distances inwards. Left 10 and bottom 40
    // give the lower corner as they are, while right 20 and top 30 appear negated in the upper
    // corner, which is measured from the parent's far corner.
    UIStaticFunctions::SetRectTransformLeft(rect, 10);
    UIStaticFunctions::SetRectTransformRight(rect, 20);
    UIStaticFunctions::SetRectTransformTop(rect, 30);
    UIStaticFunctions::SetRectTransformBottom(rect, 40);
    EXPECT_EQ(rect.OffsetMin(), Vector2(10, 40));
    EXPECT_EQ(rect.OffsetMax(), Vector2(-20, -30));

    auto* canvas = Scenes::FindComponent<Canvas>();
    // The canvas stops taking pointers and the active control loses its links, but it still counts
    // as interactable. The inactive control keeps its link to B.
    UIStaticFunctions::DisableAllInteractableElements(canvas);
    EXPECT_FALSE(canvas->takesPointers);
    EXPECT_EQ(links.mode, Selectable::Navigation::Mode::None);
    EXPECT_FALSE(links.down);
    EXPECT_TRUE(a->IsInteractable());
    EXPECT_EQ(control("Hidden")->navigation.up, b);
}

TEST(ScrollViewHelper, ShowsTheSelectedRowAndWhereThereIsMore) {
    TestGame game;
    game.Load("List", R"([{"name": "Events", "EventSystem": {}},
        {"name": "Up", "CanvasGroupFader": {}}, {"name": "Down", "CanvasGroupFader": {}},
        {"name": "Canvas", "Canvas": {"referenceSize": [200, 100]}, "children": [
            {"name": "View", "RectTransform": {"sizeDelta": [100, 50]},
             "ScrollView": {"content": "./Content"},
             "ScrollRectExt": {"upArrow": "Up", "downArrow": "Down"},
             "children": [{"name": "Content", "RectTransform": {"sizeDelta": [100, 120],
                "anchorMin": [0, 1], "anchorMax": [0, 1], "pivot": [0, 1]},
                "VerticalLayoutGroup": {}, "children": [
                {"name": "A", "RectTransform": {"sizeDelta": [100, 40]}, "Selectable": {}},
                {"name": "B", "RectTransform": {"sizeDelta": [100, 40]}, "Selectable": {},
                 "ScrollRectExtSelectHandler": {"scrollRectExt": "Canvas/View"}},
                {"name": "C", "RectTransform": {"sizeDelta": [100, 40]}, "Selectable": {}}]}]}]}])");
    game.RunFrames(2);
    auto isShown = [](const char* arrow) {
        // What is read is the state the fader was told to take, not its opacity, so a fade still
        // under way does not matter.
        return Scenes::FindObject(arrow)->GetComponent<CanvasGroupFader>()->isVisible;
    };
    // The list starts at its top, so there is more below and nothing above.
    EXPECT_TRUE(!isShown("Up") && isShown("Down"));
    // The content is 120 high and the view 50. B reaches from 40 to 80 while the view shows 0 to
    // 50, so the content has to move by 30.
    EventSystem::Current()->Select(Scenes::FindObject("Canvas/View/Content/B"));
    game.RunFrames(2);
    // Its lower 30 units were hidden, of 70 altogether.
    const auto* view = Scenes::FindComponent<ScrollView>();
    // The position counts from 1 at the top to 0 at the bottom, so the 30 units are taken away
    // from 1, giving about 0.571.
    EXPECT_NEAR(view->NormalizedPosition().y, 1 - 30.0f / 70, 0.001f);
    // After moving 30 of 70 units there are rows hidden on both sides.
    EXPECT_TRUE(isShown("Up") && isShown("Down"));
}
