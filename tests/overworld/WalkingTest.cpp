/*
 * Checks how characters move over the grid: the pace of walking, what stops a step, the arc and
 * length of jumps, and the walking frames and drawing order. The tests give keys or SetMovement
 * and Jump calls, then count frames at sixty a second and compare cells or world positions. Map
 * rows count downward while world y grows upward, so row r of a map with h rows lies at y = h - 1
 * - r.
 */
#include <gtest/gtest.h>

#include "MapGame.h"
#include "engine/input/Input.h"
#include "overworld/camera/CameraController.h"
#include "overworld/characters/CharacterAnimator.h"

using namespace Plotwright;
using engine::Vector2Int;

namespace {

struct WalkingGame : MapGame {
    // The frames, counted from that of the key press, in which the player has come to another cell.
    std::vector<int> ArrivalsWhileHolding(const char* key, int frames) {
        engine::Input::Current().Press(key);
        // The frame of the key press itself is frame 0 and isn't counted in the loop.
        RunFrames(1);
        std::vector<int> arrivals;
        Vector2Int before = Player().intPosition();
        for (int frame = 1; frame <= frames; ++frame) {
            RunFrames(1);
            const Vector2Int cell = Player().LastStationaryRPGPosition();
            // std::exchange stores the new cell and returns the old one, so one arrival is noted
            // only once.
            if (std::exchange(before, cell) != cell) arrivals.push_back(frame);
        }
        engine::Input::Current().Press(key, 0);
        return arrivals;
    }
};

}  // namespace

TEST(Walking, KeepsItsPaceSideways) {
    WalkingGame game;
    // Ten steps from cell 2 end at 12, and one more that has begun still fits before the edge at
    // 13.
    game.Draw(101, std::vector<std::string>(14, std::string(14, '.')));
    game.Enter(101);
    game.Player().TeleportToPosition({2, 2});
    // One cell in 16 frames is 60 / 16 = 3.75 cells a second. Downward, each cell takes 17 frames.
    EXPECT_EQ(game.ArrivalsWhileHolding("Player/Right", 170),
              (std::vector{17, 33, 49, 65, 81, 97, 113, 129, 145, 161}));
    // Lets a step that was begun before the key was released come to its end.
    game.RunFrames(20);
    game.Player().TeleportToPosition({2, 2});
    EXPECT_EQ(game.ArrivalsWhileHolding("Player/Down", 171),
              (std::vector{17, 34, 51, 68, 85, 102, 119, 136, 153, 170}));
}

TEST(Walking, EndsAtWhatIsInTheWay) {
    WalkingGame game;
    game.Draw(101, {"@.#.", ".A..", ".. ."});
    game.WriteEvent(101, "A",
                    R"("displayPriority": "SameAsCharacters", "spriteInfo": ["Baker", 0])");
    game.Enter(101);
    using enum CharacterController::SetMovementFlags;
    auto step = [&](int x, int y) {
        float result = game.Player().SetMovement({x, y}, ValidateMovement);
        // Longer than one step takes, so that each call starts from a character at rest.
        game.RunFrames(20);
        return result;
    };
    EXPECT_EQ(step(0, -1), CharacterController::InvalidSetMovement) << "the map's edge";
    EXPECT_GT(step(1, 0), 0);
    EXPECT_EQ(game.Cell(), Vector2Int(1, 0));
    EXPECT_EQ(step(1, 0), CharacterController::InvalidSetMovement) << "a rock";
    EXPECT_EQ(step(0, 1), CharacterController::InvalidSetMovementByEvent);
    EXPECT_EQ(game.Player().eventStateData().spriteInfo.rpgDir4(), RPGDir4::Down) << "it turns";
    // The target (0, 1) is free and so is (0, 0), but the baker stands at (1, 1). One blocked cell
    // beside the diagonal is enough to refuse the step.
    EXPECT_EQ(step(-1, 1), CharacterController::InvalidSetMovementByEvent)
        << "a step aslant needs a way around the corner";
}

TEST(Walking, JumpsInAnArcThatTheCameraDoesNotFollow) {
    MapGame game;
    game.Draw(101, std::vector<std::string>(20, std::string(30, '.')));
    game.Enter(101);
    game.Player().TeleportToPosition({12, 10});
    game.RunFrames(1);
    const float ground = game.Player().Owner()->Position().y;
    EXPECT_FLOAT_EQ(game.Player().Jump({3, -1}, true), 18 / 60.f);
    // The cell changes when the jump begins, while the picture is still on its way. Code that asks
    // for the cell must not expect the place where the player is seen.
    EXPECT_EQ(game.Cell(), Vector2Int(15, 9)) << "it counts as there";
    EXPECT_EQ(game.Player().eventStateData().spriteInfo.rpgDir4(), RPGDir4::Right);
    game.RunFrames(9);
    // Halfway through 18 frames: half of the one row climbed is 0.5, and the arc adds 81 / 64,
    // about 1.27. The camera gets only the 0.5.
    EXPECT_NEAR(game.Player().Owner()->Position().y, ground + 0.5f + 81 / 64.f, 1e-3);
    EXPECT_NEAR(CameraController::Instance()->GetScreenCenterWorldPosition().y, ground + 0.5f,
                1e-3);
    game.RunFrames(10);
    EXPECT_TRUE(game.Player().IsStandingStill());
    // Row 9 of 20 lies at y = 19 - 9 = 10.
    EXPECT_EQ(game.Player().Owner()->Position(), engine::Vector3(15, 10));
    // Who falls far comes down sooner than who climbs as far.
    EXPECT_FLOAT_EQ(game.Player().Jump({0, 10}, false), 32 / 60.f);
    game.RunFrames(9);
    // The jump takes 32 frames and only 9 have passed. The teleport has to end it, or the next
    // frame would pull player and camera back to the arc.
    game.Player().TeleportToPosition({14, 8});
    game.RunFrames(1);
    EXPECT_EQ(CameraController::Instance()->GetScreenCenterWorldPosition(),
              (engine::Vector2{14, 11}));
    game.Player().TeleportToPosition({12, 0});
    EXPECT_FLOAT_EQ(game.Player().Jump({0, 18}, false), 44 / 60.f);
}

TEST(Walking, ShowsAFrameForEachStepAndStandsStillAgain) {
    MapGame game;
    game.Draw(101, {"@....", "A...."});
    game.WriteEvent(101, "A", R"("displayPriority": "SameAsCharacters", "spriteInfo": ["Baker", 0],
        "walkAnimation": true, "moveSpeed": "Normal")");
    game.Enter(101);
    const auto& look = game.Event("A").eventStateData().spriteInfo;
    auto& controller = *game.Event("A").characterController;
    controller.SetMovement({1, 0}, CharacterController::None);
    game.RunFrames(9);
    EXPECT_EQ(look.frame(), 1);
    game.RunFrames(7);
    EXPECT_EQ(look.frame(), 2);
    game.RunFrames(30);
    EXPECT_TRUE(game.Event("A").characterAnimator->IsDisplayingIdleFrame());
    // Two rows below each other: who is further down is drawn later.
    const auto order = [](EventBehaviour& somebody) {
        return somebody.characterAnimator->spriteRenderer()->sortingOrder;
    };
    EXPECT_LT(order(*PlayerEventBehaviour::Instance()), order(game.Event("A")));
    // The event has walked to (1, 1), so both are now in the same row, and there the player is
    // drawn above it.
    game.Player().TeleportToPosition({3, 1});
    game.RunFrames(1);
    EXPECT_GT(order(*PlayerEventBehaviour::Instance()), order(game.Event("A")));
}
