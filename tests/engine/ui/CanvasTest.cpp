/*
 * Draws small scenes and judges them by what reaches the picture: pixel colours in the first test,
 * the number of draw calls in the second. Both change components after the frame has run and read
 * the picture again without running another, so the reading itself must take up the change.
 */
#include "engine/ui/Canvas.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Painter.h"
#include "engine/picture/Picture.h"
#include "engine/ui/Image.h"
#include "engine/window/Window.h"

using namespace engine;

namespace {

constexpr Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1};

}  // namespace

// The camera stands at (100, 0) and sees 8 x 4 units of the world in 80 x 40 pixels.
TEST(Canvas, LiesOverTheWindowOrBeforeACamera) {
    Options options;
    options.windowWidth = 80;
    options.windowHeight = 40;
    TestGame game(options);
    Scene& scene = game.Load("Canvases", R"([
        {"name": "Camera", "position": [100, 0], "Camera": {"halfHeight": 2, "background": [0, 0, 1]}},
        {"name": "Near", "Canvas": {"referenceSize": [20, 20], "camera": "Camera"}, "children": [
            {"name": "Red", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [1, 0.5]}, "Image": {"color": [1, 0, 0]}}]},
        {"name": "Over", "Canvas": {}, "children": [
            {"name": "Green", "RectTransform": {"anchorMin": [0, 0], "anchorMax": [0, 1], "sizeDelta": [20, 0]},
             "Image": {"color": [0, 1, 0]}}]}
    ])");
    game.RunFrames(1);
    // The canvas keeps its reference height of 20 and widens to the window's shape, 20 * 80 / 40 =
    // 40. Red fills its lower half.
    EXPECT_EQ(scene.Find("Near/Red")->GetComponent<RectTransform>()->Size(), (Vector2{40, 10}));
    // Moved after the frame: the near canvas must follow the camera by the time the picture is
    // read, or red would be missing below.
    scene.Find("Camera")->local.position.x = 50;
    Bitmap seen = game.game.picture->Read();
    EXPECT_EQ(seen.ColorAt(5, 5), green);
    EXPECT_EQ(seen.ColorAt(15, 5), red);
    EXPECT_EQ(seen.ColorAt(15, 35), blue);
}

// Behind the ground lies an image that takes a call of its own: it is drawn by subtracting.
TEST(Canvas, SparesWhatAGroundCovers) {
    Options options;
    options.windowWidth = options.windowHeight = 40;
    TestGame game(options);
    // Written before the scene is loaded, which names it as a material.
    game.WriteContent("Dark.glsl",
                      "#pragma blend subtract\nvec4 Paint(vec4 color) { return color; }");
    // The ground reaches over the whole window, but its mask cuts it to the room, 30 x 30. Hidden,
    // 20 x 20, lies within that.
    Scene& scene = game.Load("Screens", R"([
        {"name": "Below", "Canvas": {}, "children": [{"name": "Hidden", "RectTransform": {"at": [5, 5, 20, 20]},
            "Image": {"material": "Dark.glsl"}}]},
        {"name": "Screen", "Canvas": {"sortingOrder": 1}, "CanvasGroup": {}, "children": [
            {"name": "Room", "RectTransform": {"at": [5, 5, 30, 30]}, "Mask": {}, "children": [
                {"name": "Ground", "RectTransform": {"at": [-5, -5, 40, 40]}, "Image": {"color": [1, 0, 0]}}]}]}
    ])");
    auto& screen = *scene.Find("Screen");
    auto& hidden = *scene.Find("Below/Hidden")->GetComponent<RectTransform>();
    auto& ground = *scene.Find("Screen/Room/Ground")->GetComponent<Image>();
    const Painter& painter = *game.game.painter;
    // The painter's counter runs on, so the difference is what one reading took.
    auto calls = [&] {
        const int before = painter.DrawCalls();
        game.game.picture->Read();
        return painter.DrawCalls() - before;
    };
    // The first reading is thrown away, so that what happens just once stays out of the number to
    // compare with.
    calls();
    const int covered = calls();
    // Each change is undone before the next, so that a higher count has a single cause.
    screen.GetComponent<CanvasGroup>()->alpha = 0.95f;
    EXPECT_GT(calls(), covered) << "it fades";
    screen.GetComponent<CanvasGroup>()->alpha = 1;
    // 31 is wider than the room's 30, so some of it shows wherever it stands.
    hidden.SetSizeDelta({31, 20});
    EXPECT_GT(calls(), covered) << "it looks out at the side";
    hidden.SetSizeDelta({20, 20});
    // Back at its old size it is left out again: the choice isn't kept from an earlier reading.
    EXPECT_EQ(calls(), covered);
    screen.GetComponent<Canvas>()->takesPointers = false;
    EXPECT_GT(calls(), covered) << "a curtain";
    screen.GetComponent<Canvas>()->takesPointers = true;
    // Comes last, as it isn't undone.
    ground.material = Asset::Load<Material>("Dark.glsl");
    EXPECT_GT(calls(), covered) << "nobody knows what a material leaves open";
}
