/*
 * Checks how a rectangle's anchors, pivot and offsets become a place in the world, and how a place
 * set from outside finds its way back into the anchored position. Each test starts from a freshly
 * loaded canvas with a stretched child, which holds a corner box, and an inactive child, which
 * holds a strip along its top edge. The tests then resize the window, move an object or change its
 * parent, and compare sizes, world positions and anchored positions.
 */
#include "engine/ui/RectTransform.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/ui/Canvas.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

constexpr std::string_view scene = R"([{
    "name": "Canvas", "RectTransform": {}, "Canvas": {"referenceSize": [400, 200]},
    "children": [
        {"name": "Stretched", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [-20, 0]},
         "children": [{"name": "Corner", "RectTransform": {
             "anchorMin": [1, 0], "anchorMax": [1, 0], "pivot": [1, 0],
             "anchoredPosition": [-5, 5], "sizeDelta": [30, 10]}}]},
        {"name": "Hidden", "active": false, "RectTransform": {"sizeDelta": [60, 40]},
         "children": [{"name": "Inner", "RectTransform": {"anchorMin": [0, 1], "anchorMax": [1, 1]}}]}
    ]
}])";

// Anchored positions worked out from a world position carry rounding errors, so they are compared
// with a tolerance.
bool IsNear(Vector2 a, Vector2 b) { return (a - b).Length() < 0.001f; }

struct RectTransformTest : testing::Test {
    TestGame game;
    // Must stay below game, which its initializer uses: members are initialized in the order of
    // their declaration.
    Scene& loaded = game.Load("Rects", scene);
    RectTransform& Rect(std::string_view path) {
        return *loaded.Find("Canvas/" + std::string(path))->GetComponent<RectTransform>();
    }
};

}  // namespace

TEST_F(RectTransformTest, FollowsItsParentAndTheWindow) {
    RectTransform& corner = Rect("Stretched/Corner");
    game.game.window->Resize(800, 600);
    game.RunFrames(1);
    // The canvas is 400 x 300 now, and each of its units two pixels.
    EXPECT_EQ(Rect("Stretched").Size(), (Vector2{380, 300}));
    // The stretched parent is 20 units narrower than the canvas, 10 on each side, which is 20
    // pixels; the corner's own -5 takes another 10. Its 5 units upward are 10 pixels.
    EXPECT_EQ(corner.Owner()->Position(), (Vector3{800 - 20 - 10, 10}));
    Rect("Stretched").SetOffsets({0, 100}, {0, 0});
    // Without the side margins only the corner's own 10 pixels remain, and the lower edge raised
    // by 100 units gives 200 + 10.
    EXPECT_EQ(corner.Owner()->Position(), (Vector3{800 - 10, 210}));
    EXPECT_EQ(corner.AnchoredPosition(), (Vector2{-5, 5}));
}

TEST_F(RectTransformTest, IsPlacedWhileInactive) {
    EXPECT_EQ(Rect("Hidden/Inner").Size(), (Vector2{60, 0}));
    // The strip is anchored to the top edge of a parent 40 high, so it lies 20 above the parent's
    // middle.
    EXPECT_EQ(Vector2(Rect("Hidden/Inner").Owner()->local.position), (Vector2{0, 20}));
}

TEST_F(RectTransformTest, GoesAlongWhenItsObjectIsMoved) {
    RectTransform& corner = Rect("Stretched/Corner");
    SceneObject& object = *corner.Owner();
    const Vector3 before = object.Position();
    corner.SetAnchoredPosition({-4.5f, 5.5f});
    const Vector3 exact = object.Position();
    // Moves the box away again, so that the anchored position found below can only come from
    // SetPosition().
    corner.SetAnchoredPosition({-4, 6});
    object.SetPosition(exact);  // as when a snap to whole pixels is undone
    EXPECT_TRUE(IsNear(corner.AnchoredPosition(), {-4.5f, 5.5f}));
    object.SetPosition(before);
    SceneObject* copy = Copy(&object);
    EXPECT_EQ(copy->Position(), before);
    EXPECT_TRUE(IsNear(copy->GetComponent<RectTransform>()->AnchoredPosition(), {-5, 5}));
}

TEST_F(RectTransformTest, KeepsItsPlaceInTheWorldOrInItsNewParent) {
    RectTransform& corner = Rect("Stretched/Corner");
    const Vector3 before = corner.Owner()->Position();
    corner.Owner()->SetParent(Rect("Hidden").Owner());
    EXPECT_EQ(corner.Owner()->Position(), before);
    // The change of parent kept the place in the world and so altered the anchored position; it is
    // set anew here, because with false the next change keeps that one instead.
    corner.SetAnchoredPosition({-5, 5});
    corner.Owner()->SetParent(Rect("Stretched").Owner(), false);
    EXPECT_EQ(corner.Owner()->Position(), before);
}
