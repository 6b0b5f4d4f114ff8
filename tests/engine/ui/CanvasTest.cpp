#include "engine/ui/Canvas.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/picture/Camera.h"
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
    EXPECT_EQ(scene.Find("Near/Red")->GetComponent<RectTransform>()->Size(), (Vector2{40, 10}));
    scene.Find("Camera")->local.position.x = 50;
    Bitmap seen = game.game.picture->Read();
    EXPECT_EQ(seen.ColorAt(5, 5), green);
    EXPECT_EQ(seen.ColorAt(15, 5), red);
    EXPECT_EQ(seen.ColorAt(15, 35), blue);
}
