/*
 * Draws small scenes and compares single pixels with the colours expected there. Pictures and
 * settings are written first, then game.Load builds the scene from its text and game.Draw returns
 * what the window shows as a bitmap. Places in it are mostly counted from the middle pixel, 34,
 * 26, with y going upwards. Other tests draw or copy into render textures and read those, or ask a
 * texture directly.
 */
#include "engine/picture/Camera.h"

#include <gtest/gtest.h>

#include "PictureFixture.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/Painter.h"
#include "engine/picture/RenderTexture.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/window/Window.h"

using namespace engine;

// A window of 68 x 52 pixels shows 17 x 13 units at 4 pixels each; the world's origin is its
// middle.
static constexpr auto cameraObject = R"({"name": "Camera", "Camera": {"background": "#000080"}})";

TEST(Camera, DrawsByLayerThenOrderThenDepth) {
    PictureGame game;
    game.WritePlain("red.png", red);
    game.WritePlain("green.png", green);
    game.WritePlain("blue.png", blue);
    auto sprite = [](const char* name, const char* place, const char* more) {
        return std::string(R"({"name": "S", "position": )") + place +
               R"(, "SpriteRenderer": {"sprite": ")" + name + R"(.png")" + more + "}},";
    };
    // Three groups of sprites stand at x 0, 2 and 4, so they show 0, 8 and 16 pixels right of the
    // middle. In each group the rule under test has to win over the weaker ones.
    game.Load("Layers", "[" + std::string(cameraObject) + "," +
                            // By depth: red is nearer.
                            sprite("red", "[0, 0, 1]", "") + sprite("green", "[0, 0, 2]", "") +
                            // By order number, against the depth.
                            sprite("red", "[2, 0, 1]", "") +
                            sprite("green", "[2, 0, 2]", R"(, "sortingOrder": 1)") +
                            // By layer, against the order number.
                            sprite("blue", "[4, 0, 9]", R"(, "sortingLayer": "Player")") +
                            sprite("green", "[4, 0, 2]", R"(, "sortingOrder": 7)") + "]");
    Bitmap drawn = game.Draw();
    EXPECT_EQ(drawn.ColorAt(34, 26), red);
    EXPECT_EQ(drawn.ColorAt(34 + 8, 26), green);
    EXPECT_EQ(drawn.ColorAt(34 + 16, 26), blue);
    EXPECT_NEAR(drawn.ColorAt(0, 0).b, 0.5f, 0.01f) << "the background";
}

TEST(Camera, SpritesFollowTheirPlaceFlipAndPivot) {
    PictureGame game;
    game.WriteFourColors("sheet.png");  // red and green above blue and white, 32 pixels each
    game.WriteContent("sheet.png.json", R"({"columns": 2, "rows": 2, "pivot": [0, 0]})");
    game.Load("Places", "[" + std::string(cameraObject) + R"(,
        {"name": "Part", "position": [1, 1], "SpriteRenderer": {"sprite": "sheet.png#2"}},
        {"name": "Turned", "position": [-2, 0], "rotation": [0, 0, 90],
         "SpriteRenderer": {"sprite": "sheet.png#0"}},
        {"name": "Flipped", "position": [4, -4], "SpriteRenderer":
            {"sprite": "sheet.png", "flipX": true, "color": "#ffffff80"}}])");
    Bitmap drawn = game.Draw();
    // Parts are counted in rows from the upper left, so #2 is the lower left one, blue. With the
    // pivot in its corner it begins at 34 + 4, 26 + 4, and 5 is just inside.
    EXPECT_EQ(drawn.ColorAt(34 + 5, 26 + 5), blue);
    EXPECT_EQ(drawn.ColorAt(34 - 8 - 1, 26 + 1), red) << "a quarter turn puts it left of its pivot";
    EXPECT_EQ(drawn.ColorAt(34 - 8 + 1, 26 + 1).r, 0);
    // flipX mirrors around the pivot, so the picture reaches to the left of 34 + 16, with white
    // now on its left side. Half of white over a background without red gives 0.5.
    Color lowerLeft = drawn.ColorAt(34 + 16 - 7, 26 - 16 + 1),
          lowerRight = drawn.ColorAt(34 + 16 - 1, 26 - 16 + 1);
    EXPECT_NEAR(lowerLeft.r, 0.5f, 0.01f) << "white, half transparent";
    EXPECT_NEAR(lowerRight.r, 0, 0.01f) << "blue";
}

TEST(Camera, ShowsNothingOfTheNextSpriteOnASheetBetweenPixels) {
    PictureGame game;
    game.WriteFourColors("sheet.png");
    game.WriteContent("sheet.png.json", R"({"columns": 2, "rows": 2})");
    game.Load("Between", R"([{"name": "Camera", "Camera": {"halfHeight": 0.8125}},
        {"name": "S", "position": [15, 12], "SpriteRenderer": {"sprite": "sheet.png#0"}},
        {"name": "S", "position": [15, 13], "SpriteRenderer": {"sprite": "sheet.png#0"}},
        {"name": "S", "position": [16, 12], "SpriteRenderer": {"sprite": "sheet.png#0"}},
        {"name": "S", "position": [16, 13], "SpriteRenderer": {"sprite": "sheet.png#0"}}])");
    auto* camera = Scenes::FindComponent<Camera>();
    for (int quarters = 0; quarters < 16; ++quarters) {  // of a pixel
        // The view is 2 * 0.8125 = 1.625 units high on 52 pixels, so a unit is 32 pixels and 1 /
        // 128 of a unit a quarter of a pixel.
        float way = float(quarters) / 128;
        camera->Owner()->SetPosition({15.375f + way, 12.375f + way, 0});
        Bitmap drawn = game.Draw();
        for (int i = 0; i < 68 * 52; ++i) {
            Color color = drawn.ColorAt(i % 68, i / 68);
            // Green or blue from the neighbours on the sheet, even mixed in slightly, would be a
            // third colour. Black shows where the view reaches beyond the four sprites.
            ASSERT_TRUE(color == red || color == Color::Black()) << quarters << ", " << i;
        }
    }
}

TEST(Camera, DrawsOnDemandIntoATextureWhichCanBeCopied) {
    PictureGame game;
    game.WritePlain("red.png", red);
    game.Load("Snapshot", "[" + std::string(cameraObject) +
                              R"(,{"name": "S", "SpriteRenderer": {"sprite": "red.png"}}])");
    auto* camera = Scenes::FindComponent<Camera>();
    // 17 x 13 has the proportions of the window at one pixel to a unit, so the sprite in the
    // middle falls on pixel 8, 6.
    auto* small = new RenderTexture(17, 13);
    int drawn = 0;
    camera->AfterDraw.Subscribe(camera, [&] { ++drawn; });
    camera->target = small;
    camera->Draw();
    camera->Draw();
    EXPECT_EQ(drawn, 2);
    EXPECT_EQ(small->Read().ColorAt(8, 6), red);
    auto* large = new RenderTexture(34, 26);
    game.game.painter->Copy(*small, large, {0, 0, 34, 26});
    // At double size, pixel 17, 13 comes from 17 / 2 = 8 and 13 / 2 = 6, rounded down.
    EXPECT_EQ(large->Read().ColorAt(17, 13), red);
    EXPECT_EQ(large->Read().ColorAt(14, 13), small->Read().ColorAt(7, 6));
}

TEST(Painter, ASmoothCopyDoesntMixOppositeEdges) {
    PictureGame game;
    game.WriteFourColors("colors.png");
    auto *smooth = new RenderTexture(2, 2, true), *large = new RenderTexture(16, 16);
    game.game.painter->Copy(*Asset::Load<Texture>("colors.png"), smooth, {0, 0, 2, 2});
    game.game.painter->Copy(*smooth, large, {0, 0, 16, 16});
    // The corner pixels lie further out than the centres of the four small pixels. A copy that
    // wrapped around would mix in the opposite edge there, while one held at the edge keeps the
    // colours pure.
    EXPECT_EQ(large->Read().ColorAt(0, 15), red);
    EXPECT_EQ(large->Read().ColorAt(15, 15), green);
    EXPECT_NEAR(large->Read().ColorAt(8, 15).r, 0.5f, 0.1f);
}

TEST(SpriteRenderer, APatternStandsInForMissingAndBrokenPictures) {
    PictureGame game;
    game.WriteContent("broken.png", "no picture");
    game.Load("Missing", "[" + std::string(cameraObject) + R"(,
        {"name": "Missing", "SpriteRenderer": {"sprite": "missing.png"}},
        {"name": "Broken", "position": [2, 0], "SpriteRenderer": {"sprite": "broken.png"}}])");
    game.ExpectError("there is no Sprite \"missing.png\"");
    game.ExpectError("broken.png");
    Bitmap drawn = game.Draw();
    // Squares of the pattern meet in the middle of the sprite, with black to the right and magenta
    // to the left.
    for (int x : {34, 34 + 8}) {
        EXPECT_EQ(drawn.ColorAt(x, 26), Color::Black());
        EXPECT_EQ(drawn.ColorAt(x - 1, 26), (Color{1, 0, 1, 1}));
    }
}

TEST(Texture, SurvivesAFileThatShrinksWhileTheGameRuns) {
    PictureGame game;
    game.WritePlain("red.png", red);
    auto* texture = Asset::Load<Texture>("red.png");
    // The new picture has just 8 x 8 pixels, so 31, 31 lies outside it, and the question must
    // still be answered with the old alpha.
    game.Write("red.png", Bitmap(8, 8));
    EXPECT_EQ(texture->AlphaAt(31, 31), 1);
    game.ExpectError("red.png: its size has changed");
}

TEST(QuadRenderer, MovesItsPictureByTheTextureOffset) {
    PictureGame game;
    game.WriteFourColors("colors.png");
    game.WriteContent("Plain.glsl", "vec4 Paint(vec4 color) { return color; }");
    game.WriteContent("Back.json", R"({"shader": "Plain.glsl", "mainTexture": "colors.png"})");
    game.Load("Back", "[" + std::string(cameraObject) + R"(, {"name": "Back",
        "position": [0, 0, 832], "scale": [2, 2, 1], "QuadRenderer": {"material": "Back.json"}}])");
    EXPECT_EQ(game.Draw().ColorAt(34 - 1, 26 + 1), red);
    // Load gives back the material the renderer already uses, so the change shows in the next
    // drawing. An offset of 0.5 moves the picture left by half its width, which brings green to
    // where red was.
    Asset::Load<Material>("Back.json")->textureOffset = {0.5f, 0};
    EXPECT_EQ(game.Draw().ColorAt(34 - 1, 26 + 1), green);
    EXPECT_EQ(game.Draw().ColorAt(34 + 1, 26 + 1), red) << "what left at one edge comes back";
}
