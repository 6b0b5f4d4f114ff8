/*
 * Checks that an object is moved onto a grid of 1/32 unit for drawing only, and gets its exact
 * position back afterwards. The tests look at the position from a beforeDrawing handler, which
 * runs between the snap and the restore. They also cover nested objects, rectangles on a canvas,
 * and moves made by others in the middle of a frame.
 */
#include "core/components/SnapToPixelGrid.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UserInterface.h"

using namespace engine;
using namespace Plotwright;

namespace {

struct PixelGrid : testing::Test {
    // Where the object stands while this frame is drawn.
    Vector3 DrawnAt(SceneObject& object) {
        Vector3 place;
        game.game.ui->beforeDrawing.Subscribe(&object, [&] { place = object.Position(); });
        game.RunFrames(1);
        // The handler writes to the local variable place, so it must be gone before this method
        // returns.
        game.game.ui->beforeDrawing.Unsubscribe(&object);
        return place;
    }
    TestGame game;
};

}  // namespace

TEST(SnapToPixelGrid, RoundsAsItIsTold) {
    using enum MathExt::RoundMode;
    const Vector3 place{1.3f, -1.3f, 2};  // at pixel 41.6, -41.6, 64
    const std::pair<MathExt::RoundMode, Vector3> cases[] = {
        {Floor, {41, -42, 64}}, {Ceil, {42, -41, 64}}, {Nearest, {42, -42, 64}}};
    for (const auto& [mode, expected] : cases)
        EXPECT_EQ(SnapToPixelGrid::RoundToPixels(place, mode) * 32, expected) << EnumName(mode);
}

TEST_F(PixelGrid, DrawsAnObjectOnWholePixelsAndPutsItBack) {
    // Halves go down: 0.015625 * 32 = 0.5 becomes 0, and -0.5 becomes -1, which is -0.03125. Just
    // past the half, 0.016 * 32 = 0.512 becomes 1. The depth is rounded too: 5.9 * 32 = 188.8
    // becomes 189, which is 5.90625.
    const std::pair<Vector3, Vector3> cases[] = {
        {{1.01f, 2, 0}, {1, 2, 0}},
        {{0.015625f, -0.015625f, 0}, {0, -0.03125f, 0}},
        {{0.016f, -0.016f, 5.9f}, {0.03125f, -0.03125f, 5.90625f}}};
    SceneObject& object = *game.Make<SnapToPixelGrid>().Owner();
    for (const auto& [exact, drawn] : cases) {
        object.SetPosition(exact);
        EXPECT_EQ(DrawnAt(object), drawn);
        EXPECT_EQ(object.Position(), exact);
    }
}

TEST_F(PixelGrid, AnObjectInASnappedOneDoesNotDrift) {
    Scene& scene = game.Load("Boat", R"([{"name": "Boat", "position": [0.3, 0.7],
        "SnapToPixelGrid": {}, "children": [{"name": "Sailor", "position": [0.11, 0.13],
        "SnapToPixelGrid": {}}]}])");
    SceneObject &boat = *scene.Find("Boat"), &sailor = *boat.Find("Sailor");
    game.RunFrames(100);
    // The comparison is exact, since even a tiny error in each restore would add up over 100
    // frames.
    EXPECT_EQ(boat.local.position, Vector3(0.3f, 0.7f));
    EXPECT_EQ(sailor.local.position, Vector3(0.11f, 0.13f));
}

TEST_F(PixelGrid, AnObjectStaysOnTheGridWhenItsParentIsSnappedLater) {
    Scene& scene = game.Load("Boat", R"([{"name": "Boat", "position": [0.3, 0.7],
        "SnapToPixelGrid": {}, "children": [{"name": "Sailor", "position": [0.11, 0.13],
        "SnapToPixelGrid": {}}]}])");
    SceneObject &boat = *scene.Find("Boat"), &sailor = *boat.Find("Sailor");
    // Switching the boat off and on makes its snap start after the sailor's, yet the sailor must
    // still be rounded from the snapped boat.
    boat.GetComponent<SnapToPixelGrid>()->SetEnabled(false);
    boat.GetComponent<SnapToPixelGrid>()->SetEnabled(true);
    // The boat goes from pixel (9.6, 22.4) to (10, 22). The sailor adds (3.52, 4.16), giving
    // (13.52, 26.16), so (14, 26). Rounded from the exact boat it would stand at (13, 27).
    EXPECT_EQ(DrawnAt(sailor), Vector3(14 / 32.f, 26 / 32.f));
}

TEST_F(PixelGrid, ARectangleStandsOnWholeUnitsOfItsCanvas) {
    Scene& scene = game.Load("Menu", R"([{"name": "Canvas", "Canvas": {}, "children": [
        {"name": "Cursor", "RectTransform": {"anchoredPosition": [10.5, -3.5]},
         "SnapToPixelGrid": {"positionMode": "RectTransform"}}]}])");
    SceneObject& cursor = *scene.Find("Canvas/Cursor");
    const auto& rect = *cursor.GetComponent<RectTransform>();
    const Vector3 exact = cursor.Position();
    // In this mode the anchored position is rounded to whole units, not to 1/32: 10.5 becomes 10
    // and -3.5 becomes -4, half a unit down each.
    EXPECT_EQ(DrawnAt(cursor), exact + Vector3(-0.5f, -0.5f));
    EXPECT_EQ(rect.AnchoredPosition(), (Vector2{10.5f, -3.5f}));
}

TEST_F(PixelGrid, WhatMovesAnObjectAfterTheSnapWins) {
    SceneObject& object = *game.Make<SnapToPixelGrid>().Owner();
    object.SetPosition({0.01f, 0});
    // This move comes after the snap. Restoring (0.01, 0) regardless would undo it, so the restore
    // has to give way.
    game.game.ui->beforeDrawing.Subscribe(&object, [&] { object.SetPosition({5, 5}); });
    game.RunFrames(1);
    EXPECT_EQ(object.Position(), Vector3(5, 5));
}

TEST_F(PixelGrid, BothHalvesCanBeSwitchedOff) {
    auto& snap = game.Make<SnapToPixelGrid>();
    SceneObject& object = *snap.Owner();
    snap.updateAutomatically = false;
    object.SetPosition({0.01f, 0});
    EXPECT_EQ(DrawnAt(object), Vector3(0.01f, 0));
    snap.restorePosAutomatically = false;
    // Snapping by hand moves 0.01 to 0, and with the restore switched off the object stays there
    // after the frame.
    snap.RunUpdate();
    game.RunFrames(1);
    EXPECT_EQ(object.Position(), Vector3());
}
