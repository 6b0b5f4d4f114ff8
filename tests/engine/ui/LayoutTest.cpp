/*
 * Checks how layout groups, size fitters and layout elements size and place the children of one
 * object. Lay() loads a scene whose Group is 200 x 100, and Places() turns the children's
 * rectangles into one string, so that a whole arrangement is compared at once. Some tests look
 * right after loading. Others change a component, then run frames or call UpdateLayout() before
 * they look again, since a changed field alone moves nothing.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/SizeFitter.h"

using namespace engine;

namespace {

// "x,y wxh" of each child, from the parent's upper left corner.
std::string Places(const SceneObject& parent) {
    std::string places;
    const Rect area = parent.GetComponent<RectTransform>()->Area();
    for (const SceneObject* child : parent.Children()) {
        if (!child->IsActive()) continue;
        const Rect own = child->GetComponent<RectTransform>()->Area();
        // Read only after both Area() calls: asking for a rectangle can lay out a group that was
        // passed over while hidden, and that moves the child.
        const Vector3 at = child->local.position;
        char text[64];
        std::snprintf(text, sizeof text, "%g,%g %gx%g | ", at.x + own.x - area.x,
                      area.Top() - at.y - own.Top(), own.width, own.height);
        places += text;
    }
    return places;
}

struct LayoutTest : testing::Test {
    TestGame game;
    // Both group and more are bare JSON members; more is put in front of group, so unless it is
    // empty it must end with a comma.
    SceneObject& Lay(std::string_view group, std::string_view children,
                     std::string_view more = "") {
        Scene& scene = game.Load(
            "Layout", "[{\"name\": \"Group\", \"RectTransform\": {\"sizeDelta\": [200, 100]}, " +
                          std::string(more) + std::string(group) + ", \"children\": [" +
                          std::string(children) + "]}]");
        return *scene.Find("Group");
    }
};

// The last box wishes for no height and the first two for no width, so a group that controls that
// side may give them 0.
constexpr std::string_view threeBoxes = R"(
    {"RectTransform": {"sizeDelta": [40, 20]}, "LayoutElement": {"preferredHeight": 30}},
    {"RectTransform": {"sizeDelta": [60, 10]}, "LayoutElement": {"minHeight": 10, "flexibleHeight": 1}},
    {"name": "Last", "RectTransform": {"sizeDelta": [20, 30]}, "LayoutElement": {"minWidth": 50}})";

}  // namespace

TEST_F(LayoutTest, GroupsPlaceTheirChildren) {
    // With spacing 5 and top padding 7 the tops are 7, 7 + 20 + 5 = 32 and 32 + 10 + 5 = 47. At
    // the lower right the boxes are 60 high together and start at 100 - 60 = 40. Where the group
    // controls the height, the first box gets its preferred 30, the flexible second the remaining
    // 70, and the last nothing.
    struct Case {
        std::string_view group, places;
    } cases[] = {
        {R"("VerticalLayoutGroup": {"spacing": 5, "padding": {"left": 3, "top": 7}})",
         "3,7 40x20 | 3,32 60x10 | 3,47 20x30 | "},
        {R"("VerticalLayoutGroup": {"childAlignment": "LowerRight"})",
         "160,40 40x20 | 140,60 60x10 | 180,70 20x30 | "},
        {R"("VerticalLayoutGroup": {"controlsChildHeight": true})",
         "0,0 40x30 | 0,30 60x70 | 0,100 20x0 | "},
        {R"("VerticalLayoutGroup": {"controlsChildWidth": true, "expandsChildWidth": true})",
         "0,0 200x20 | 0,20 200x10 | 0,30 200x30 | "},
        {R"("HorizontalLayoutGroup": {"spacing": 10, "childAlignment": "MiddleCenter"})",
         "30,40 40x20 | 80,45 60x10 | 150,35 20x30 | "},
        {R"("GridLayoutGroup": {"cellSize": [90, 25], "spacing": [10, 5]})",
         "0,0 90x25 | 100,0 90x25 | 0,30 90x25 | "},
    };
    // The centred row is 40 + 60 + 20 + 2 * 10 = 140 wide, so it starts at (200 - 140) / 2 = 30.
    // Two grid cells take 90 + 10 + 90 = 190 of the 200, which sends the third to a new row at 25
    // + 5 = 30.
    for (const Case& each : cases)
        EXPECT_EQ(Places(Lay(each.group, threeBoxes)), each.places) << each.group;
}

TEST_F(LayoutTest, FittersFollowWhatIsInsideAtOnce) {
    SceneObject& group =
        Lay(R"("VerticalLayoutGroup": {"controlsChildWidth": true, "spacing": 4})", threeBoxes,
            R"("SizeFitter": {"width": "Preferred", "height": "Preferred"}, )");
    RectTransform& rect = *group.GetComponent<RectTransform>();
    // The width is the last box's minimum of 50, which counts as its preferred width too; the
    // height is 20 + 10 + 30 and two gaps of 4.
    EXPECT_EQ(rect.Size(), (Vector2{50, 68}));
    group.Find("Last")->SetActive(false);
    group.Children()[0]->GetComponent<LayoutElement>()->preferredWidth = 70;
    UpdateLayout();
    // The inactive box takes its gap along: 20 + 4 + 10 = 34.
    EXPECT_EQ(rect.Size(), (Vector2{70, 34}));
    EXPECT_EQ(Places(group), "0,0 70x20 | 0,24 0x10 | ");
}

TEST_F(LayoutTest, OneWithinTheOtherSettlesInOneGo) {
    const std::string inner = R"({"SizeFitter": {"width": "Preferred", "height": "Preferred"},
        "HorizontalLayoutGroup": {"spacing": 1}, "children": [)" +
                              std::string(threeBoxes) + "]}";
    SceneObject& group =
        Lay(R"("VerticalLayoutGroup": {"spacing": 2}, "SizeFitter": {"height": "Preferred"})",
            inner + "," + inner);
    // Each inner row fits itself to 40 + 1 + 60 + 1 + 20 = 122 by 30 before the outer group stacks
    // them, so the second lies at 30 + 2 = 32.
    EXPECT_EQ(Places(group), "0,0 122x30 | 0,32 122x30 | ");
    EXPECT_EQ(group.GetComponent<RectTransform>()->Size().y, 62);
}

TEST_F(LayoutTest, TheHighestPriorityIsHeard) {
    SceneObject& group = Lay(R"("VerticalLayoutGroup": {"padding": {"left": 50, "top": 50}})", "");
    LayoutElement& element = *group.AddComponent<LayoutElement>();
    element.preferredWidth = 20;
    EXPECT_EQ(WishOf(group, Axis::Horizontal).preferred, 50);  // at least the group's minimum
    EXPECT_EQ(WishOf(group, Axis::Vertical).preferred, 50);
    element.minWidth = 10;
    // With a minimum of its own the element outvotes the group's minimum of 50 as well, so its
    // preferred 20 stands.
    EXPECT_EQ(WishOf(group, Axis::Horizontal).preferred, 20);
    element.layoutPriority = -1;
    EXPECT_EQ(WishOf(group, Axis::Horizontal).preferred, 50);
}

TEST_F(LayoutTest, LeavesWhatIsMovedAloneUntilItComesOutDifferently) {
    SceneObject& group = Lay(R"("VerticalLayoutGroup": {})", threeBoxes);
    group.Children()[1]->local.position.x += 7;
    game.RunFrames(2);
    // The group does not put the box back, since its own result is the same as before.
    EXPECT_EQ(Places(group), "0,0 40x20 | 7,20 60x10 | 0,30 20x30 | ");
    group.GetComponent<VerticalLayoutGroup>()->padding.left = 1;
    game.RunFrames(1);
    // Now the result differs, and the shift by 7 is overwritten as well: 1, not 8.
    EXPECT_EQ(Places(group), "1,0 40x20 | 1,20 60x10 | 1,30 20x30 | ");
}

TEST_F(LayoutTest, WhatIsHiddenIsLaidOutOnceItShowsOrSomeoneAsks) {
    const std::string_view row = R"("HorizontalLayoutGroup": {})";
    SceneObject& group = Lay(row, threeBoxes, R"("CanvasGroup": {"alpha": 0}, )");
    const SceneObject* last = group.Find("Last");
    EXPECT_EQ(last->local.position.x, 0);
    EXPECT_EQ(Places(group), "0,0 40x20 | 40,0 60x10 | 100,0 20x30 | ");

    group.GetComponent<HorizontalLayoutGroup>()->spacing = 5;
    game.RunFrames(1);
    // Still the place from the earlier spacing: the centre of the last box is 100 + 10 from the
    // left edge, thus 10 right of the group's middle. Two gaps of 5 make it 20 once the group
    // shows.
    EXPECT_EQ(last->local.position.x, 10);
    group.GetComponent<CanvasGroup>()->alpha = 0.1f;
    game.RunFrames(1);
    EXPECT_EQ(last->local.position.x, 20);
}
