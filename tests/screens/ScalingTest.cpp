/*
 * Runs small games in windows of chosen sizes and checks how the picture is scaled into them and
 * when a turned screen is reported. A test changes the window or a scaling setting, lets frames
 * run or draws the picture, and then reads the scaler's view, the interface's corners or the drawn
 * pixels. Views are in window pixels, while the camera's size is in map units.
 */
#include <gtest/gtest.h>

#include "Folders.h"
#include "GameWithManagers.h"
#include "engine/data/Files.h"
#include "engine/picture/Camera.h"
#include "engine/picture/PictureFixture.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Window.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/scaling/OrientationChangeDetector.h"
#include "screens/scaling/PixelPerfectFitToScreen.h"
#include "screens/scaling/ScaledCanvasLetterboxer.h"

using namespace engine;
using namespace Plotwright;
using enum ScreenScalingMode;

TEST(Scaling, FitsTheMapAndTheInterfaceOntoTheSamePartOfTheScreen) {
    GameWithManagers game;
    game.Load(
        "Map",
        R"([{"Camera": {}, "PixelPerfectFitToScreen": {"upscalingStrategy": "BilinearFilter"}}])");
    game.RunFrames(2);
    EXPECT_EQ(Scenes::FindComponent<Camera>()->View().Size(), (Vector2{17, 13}));
    // A reference into the live user settings, so the assignment in the loop changes the mode the
    // game reads.
    ScreenScalingMode& mode =
        RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().screenScalingMode;
    // The views follow from 17 by 13 units. At 1920 x 1080 the full height gives 1080 * 17 / 13 =
    // 1412 of width, and (1920 - 1412) / 2 = 254 on either side. The whole-number scale takes 64
    // pixels a unit there, 1088 x 832. A window of 400 x 300 gets the plain fit of 392 x 300.
    struct {
        int width, height;
        ScreenScalingMode mode;
        Rect view;
    } cases[]{
        {1920, 1080, FitToScreen, {254, 0, 1412, 1080}},
        {1920, 1080, LetterboxedIntScale, {416, 124, 1088, 832}},
        {1920, 1080, StretchToFill, {0, 0, 1920, 1080}},
        {1080, 1920, FitToScreen, {0, 547, 1080, 825}},
        {400, 300, LetterboxedIntScale, {4, 0, 392, 300}},  // too small for that
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(EnumName(each.mode) + std::to_string(each.width));
        mode = each.mode;
        game.game.window->Resize(each.width, each.height);
        game.RunFrames(2);
        EXPECT_EQ(Scenes::FindComponent<PixelPerfectFitToScreen>()->GameView(), each.view);
        const RectTransform& content = *ScaledCanvasLetterboxer::Instance()->contentView;
        const Vector2 low = content.ToWindow(content.Area().Position());
        const Vector2 high = content.ToWindow({content.Area().Right(), content.Area().Top()});
        EXPECT_NEAR(low.x, each.view.x, 1);
        EXPECT_NEAR(low.y, each.view.y, 1);
        EXPECT_NEAR(high.x, each.view.Right(), 1);
        EXPECT_NEAR(high.y, each.view.Top(), 1);
    }
}

// Stripes of a pixel each, two and a half times as wide.
TEST(Scaling, KeepsPixelsEvenUnlessTheyAreToBlur) {
    Options options;
    options.windowWidth = 10;
    options.windowHeight = 5;
    PictureGame game(options);
    Bitmap stripes(4, 2);
    for (int x = 0; x < 4; ++x)
        for (int y = 0; y < 2; ++y) stripes.SetColor(x, y, x % 2 ? Color::White() : Color::Black());
    game.Write("stripes.png", stripes);
    std::string shader;
    ASSERT_TRUE(ReadFile(tests::ContentFolder() / "shaders/Upscale.glsl", shader));
    game.WriteContent("Upscale.glsl", shader);
    game.Load("Map", R"([{"Camera": {}, "PixelPerfectFitToScreen": {
        "nativePixelResWidth": 4, "nativePixelResHeight": 2, "PPU": 32, "upscaleMaterial": "Upscale.glsl"}},
        {"SpriteRenderer": {"sprite": "stripes.png"}}])");
    auto& screen = *Scenes::FindComponent<PixelPerfectFitToScreen>();
    using enum PixelPerfectFitToScreen::InitialRenderUpscalingStrategy;
    // Stripes stay flat here. The scale is 2.5, so column 2 covers 0.8 to 1.2 in native pixels,
    // half black and half white, hence 0.5, while columns 0 and 1 stay black.
    const std::vector even{0.0f, 0.0f, 0.5f, 1.0f, 1.0f, 0.0f, 0.0f, 0.5f, 1.0f, 1.0f};
    // Here the centre of a column decides: column 4 lies at 4.5 / 2.5 - 0.5 = 1.3, between stripe
    // 1, white, and stripe 2, black, hence 0.7.
    const std::vector blurred{0.0f, 0.1f, 0.5f, 0.9f, 0.7f, 0.3f, 0.1f, 0.5f, 0.9f, 1.0f};
    auto expect = [&](const std::vector<float>& columns) {
        const Bitmap drawn = game.Draw();
        for (int x = 0; x < 10; ++x)
            EXPECT_NEAR(drawn.ColorAt(x, 2).r, columns[static_cast<size_t>(x)], 0.02f) << x;
    };
    for (const auto strategy : {ShaderBased, UpscaleThenDownscale, BilinearFilter}) {
        SCOPED_TRACE(EnumName(strategy));
        screen.upscalingStrategy = strategy;
        expect(strategy == BilinearFilter ? blurred : even);
    }
    // Without its material the shader strategy still draws, but blurred like the bilinear one, and
    // it reports an error.
    screen.upscalingStrategy = ShaderBased;
    screen.upscaleMaterial = nullptr;
    expect(blurred);
    game.ExpectError("Cannot use ShaderBased upscaling without a passed-in upscaleMaterial!");
}

TEST(Scaling, TellsWhenTheScreenIsTurned) {
    TestGame game;
    game.Load("Boot", R"([{"GameManagementController": {}, "OrientationChangeDetector": {}}])");
    int turns = 0;
    auto* detector = OrientationChangeDetector::Instance();
    detector->OnScreenOrientationChange.Subscribe(detector, [&] { ++turns; });
    // The turns are to 200 x 300 and back to 300 x 200. 250 x 300 is a new size but still upright,
    // so it must not count.
    for (auto [width, height] : {std::pair(300, 200), {200, 300}, {250, 300}, {300, 200}}) {
        game.game.window->Resize(width, height);
        game.RunFrames(2);
    }
    EXPECT_EQ(turns, 2);
}
