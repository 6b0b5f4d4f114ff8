#include <gtest/gtest.h>

#include "GameWithManagers.h"
#include "engine/picture/Camera.h"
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
    game.Load("Map", R"([{"Camera": {}, "PixelPerfectFitToScreen": {}}])");
    game.RunFrames(2);
    EXPECT_EQ(Scenes::FindComponent<Camera>()->View().Size(), (Vector2{17, 13}));
    ScreenScalingMode& mode =
        RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().screenScalingMode;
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

TEST(Scaling, TellsWhenTheScreenIsTurned) {
    TestGame game;
    game.Load("Boot", R"([{"GameManagementController": {}, "OrientationChangeDetector": {}}])");
    int turns = 0;
    auto* detector = OrientationChangeDetector::Instance();
    detector->OnScreenOrientationChange.Subscribe(detector, [&] { ++turns; });
    for (auto [width, height] : {std::pair(300, 200), {200, 300}, {250, 300}, {300, 200}}) {
        game.game.window->Resize(width, height);
        game.RunFrames(2);
    }
    EXPECT_EQ(turns, 2);
}
