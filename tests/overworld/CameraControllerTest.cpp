/*
 * Checks where the map camera looks while the player walks, during scrolling and shaking, and on
 * maps smaller than the view, as well as the background it draws. The fixture enters a map of 40 x
 * 30 cells with the player near its middle. Place() is the world point in the centre of the
 * screen, and nearly every expectation compares it with the player's cell. Cells count their rows
 * downward while the world counts upward, so row 15 of 30 lies at 29 - 15 = 14.
 */
#include "overworld/camera/CameraController.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "MapGame.h"
#include "battle/screen/BattleBackRadialBlur.h"
#include "engine/kernel/SceneLoader.h"
#include "engine/picture/Camera.h"
#include "overworld/maps/MapLoadingManager.h"

using namespace Plotwright;
using engine::Vector2;

namespace {

struct MapCamera : testing::Test {
    MapGame game;
    CameraController* camera;

    MapCamera() {
        // Larger than the view in both directions, so that the camera has room to follow and edges
        // to stop at.
        game.Draw(101, std::vector<std::string>(30, std::string(40, '.')));
        game.Enter(101);
        camera = CameraController::Instance();
        LookFrom({20, 15});
    }
    // The world's y grows upward: the last row's is 0.
    void LookFrom(engine::Vector2Int cell) {
        game.Player().TeleportToPosition(cell);
        game.RunFrames(1);
    }
    Vector2 Place() const { return camera->GetScreenCenterWorldPosition(); }
    void Walk(engine::Vector2Int step, int count) {
        for (int i = 0; i < count; ++i) {
            game.Player().SetMovement(step, CharacterController::None);
            // Each step gets its own frames, so that it is finished before the next is asked for.
            game.RunFrames(18);
        }
    }
};

}  // namespace

TEST_F(MapCamera, DrawsForWhoeverBlursItsPicture) {
    auto& blur = game.Make<BattleSystem::BattleBackRadialBlur>();
    // The texture has to be there before RadialBlur(), which makes it the target of the map's
    // camera.
    blur.renderTexture = new engine::RenderTexture(8, 8);
    blur.RadialBlur(80, 4);
    EXPECT_EQ(camera->Owner()->GetComponent<engine::Camera>()->target, blur.renderTexture);
}

TEST_F(MapCamera, FollowsWithinTheMap) {
    EXPECT_EQ(Place(), (Vector2{20, 14}));
    LookFrom({1, 29});
    // The player is at (1, 0) in the world, but the view reaches 8 cells to either side of its
    // middle and 6 up and down, so its centre stops at (8, 6). At the other corner it is 39 - 8 =
    // 31 and 29 - 6 = 23.
    EXPECT_EQ(Place(), (Vector2{8, 6}));
    LookFrom({39, 0});
    EXPECT_EQ(Place(), (Vector2{31, 23}));
}

TEST_F(MapCamera, StaysWhereItScrolledUntilThePlayerComesThere) {
    camera->StartScrolling({RPGDir4::Right, 3, MoveSpeed::x4Faster});
    // Refused with an error while the first scroll runs, so the camera ends 3 cells further, at
    // 23, and not at 29 or 32.
    camera->StartScrolling({RPGDir4::Right, 9, MoveSpeed::x4Faster});
    game.ExpectError("Cannot begin camera scroll routine while another");
    game.RunSeconds(1);
    EXPECT_FALSE(camera->IsScrolling());
    EXPECT_EQ(Place(), (Vector2{23, 14}));
    Walk({1, 0}, 2);
    // The player is at 22 and has not reached the camera's 23 yet. With the next three steps he
    // passes it, and the camera goes along to 25.
    EXPECT_EQ(Place(), (Vector2{23, 14}));
    Walk({1, 0}, 3);
    EXPECT_EQ(Place(), (Vector2{25, 14})) << "it follows again";
    Walk({-1, 0}, 1);
    EXPECT_EQ(Place(), (Vector2{24, 14}));
}

TEST_F(MapCamera, ScrollsNoFurtherThanTheMap) {
    LookFrom({11, 15});
    camera->StartScrolling({RPGDir4::Left, 5, MoveSpeed::x4Faster});
    game.RunSeconds(1);
    EXPECT_FALSE(camera->IsScrolling());
    // Five cells to the left of 11 would be 6, but the edge of the map holds the centre at 8. The
    // saved offset is the way really gone, 8 - 11 = -3.
    EXPECT_EQ(Place(), (Vector2{8, 14}));
    EXPECT_EQ(camera->GetCameraSaveData().scrollOffset, (Vector2{-3, 0}));
}

TEST_F(MapCamera, ShakesAndEndsInTheMiddle) {
    camera->StartShaking(5, 5, 0.5f, true);
    float furthest = 0;
    for (int frame = 0; frame < 60; ++frame) {
        game.RunFrames(1);
        // Measured as a distance from the resting place, so a swing to either side counts; the
        // height must not change in any frame.
        furthest = std::max(furthest, std::abs(Place().x - 20));
        EXPECT_EQ(Place().y, 14);
    }
    EXPECT_NEAR(furthest, 5 / 12.f, 1e-5);
    EXPECT_FALSE(camera->IsShaking());
    EXPECT_EQ(Place(), (Vector2{20, 14}));
}

TEST_F(MapCamera, ASmallRoomStandsStillInTheMiddle) {
    game.Draw(102, std::vector<std::string>(30, std::string(10, '.')));
    // Map 102 is drawn after the game has entered 101, so the scene files are looked for again and
    // the loading manager is woken anew before anyone can go there.
    game.game.scenes->FindFiles();
    MapLoadingManager::Instance()->OnAwake();
    game.Go(102, {0, 15});
    camera = CameraController::Instance();
    for (int x : {0, 4, 5, 9}) {
        LookFrom({x, 15});
        // Ten columns have their middle between cells 4 and 5, at 4.5, wherever the player stands.
        // The height is that of the large map, so only the width is fixed.
        EXPECT_EQ(Place(), (Vector2{4.5f, 14})) << x;
    }
}

TEST_F(MapCamera, TheBackgroundIsThatOfItsMap) {
    // Ends with an open key: what is appended has to begin with the value of parallaxData.
    const std::string beside = R"("adjacentMapIds": [102, 103], "parallaxData": )";
    game.Draw(102, {"..."}, beside + R"({"parallaxGraphicName": "Smoke", "loopHorizontal": true,
        "autoScrollHorizontal": 30})");
    game.Draw(103, {"..."}, beside + R"({"parallaxGraphicName": "WaxFall"})");
    game.game.scenes->FindFiles();
    MapLoadingManager::Instance()->OnAwake();
    // Asks for the camera and its material at each call, since a pointer kept from before a
    // transfer could belong to the map that was left.
    const auto background = [] { return CameraController::Instance()->parallaxRenderer->material; };
    game.Go(102);
    game.Run(R"({"TintParallax": ["Multiply", "#ff0000"]})");
    game.RunSeconds(1);
    EXPECT_NE(background()->textureOffset, Vector2());
    EXPECT_EQ(background()->GetInt("_TintBlend"), 1);
    for (int map : {103, 102}) {
        game.Go(map);
        EXPECT_EQ(background()->GetInt("_TintBlend"), 0) << map;
        // Only Smoke scrolls by itself, so its offset is no longer zero, while WaxFall stays at
        // zero. The tint given on the first visit is gone on both maps, also on the return to 102.
        EXPECT_EQ(background()->textureOffset == Vector2(), map == 103);
    }
}
