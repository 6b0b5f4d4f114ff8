#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "ui/CanvasGroupFader.h"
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
    EXPECT_EQ(row("A")->navigation.up, row("D"));
    EXPECT_EQ(row("D")->navigation.down, row("A"));

    row("B")->Owner()->SetActive(false);
    EXPECT_EQ(row("A")->navigation.down, row("C"));  // at once
    row("C")->Owner()->SetActive(false);
    game.RunFrames(1);
    EXPECT_EQ(row("A")->navigation.down, row("D"));
    row("B")->Owner()->SetActive(true);
    EXPECT_EQ(row("A")->navigation.down, row("B"));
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
        return Scenes::FindObject(arrow)->GetComponent<CanvasGroupFader>()->isVisible;
    };
    EXPECT_TRUE(!isShown("Up") && isShown("Down"));
    EventSystem::Current()->Select(Scenes::FindObject("Canvas/View/Content/B"));
    game.RunFrames(2);
    // Its lower 30 units were hidden, of 70 altogether.
    const auto* view = Scenes::FindComponent<ScrollView>();
    EXPECT_NEAR(view->NormalizedPosition().y, 1 - 30.0f / 70, 0.001f);
    EXPECT_TRUE(isShown("Up") && isShown("Down"));
}
