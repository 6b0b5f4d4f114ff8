/*
 * Directions are turned into steps on the grid or the stage and back again, with y growing
 * downwards on the grid and upwards on the stage for RPGDir4.
 */
#include <gtest/gtest.h>

#include "database/records/RPGDir.h"

using namespace Plotwright;
using engine::Vector2Int;

TEST(Directions, GridAndWorldStepsAreTakenApart) {
    EXPECT_EQ(RPGDirExtensions::ToVector2Int(RPGDir4::Down), (Vector2Int{0, 1}));
    EXPECT_EQ(RPGDirExtensions::ToStageVector2Int(RPGDir4::Down), (Vector2Int{0, -1}));
    // The step for RPGDir8 has y = 1 for Down where RPGDir4 has -1, so steps of the two types must
    // not be mixed.
    EXPECT_EQ(RPGDirExtensions::ToStageVector2Int(RPGDir8::Down), (Vector2Int{0, 1}));
    EXPECT_EQ(RPGDirExtensions::Translate(RPGDir4::Down, {4, 4}, false), (Vector2Int{4, 3}));
    EXPECT_EQ(RPGDirExtensions::StageVector2IntToRPGDir4({0, 1}), RPGDir4::Up);
    // The vertical part decides even though the horizontal one is larger: (-3, -1) gives Up.
    EXPECT_EQ(RPGDirExtensions::Vector2IntToRPGDir4({-3, -1}), RPGDir4::Up);
}

TEST(Directions, EachOfTheEightIsFoundAgainFromItsStep) {
    for (const engine::EnumValue& value : EnumValues(RPGDir8())) {
        auto direction = static_cast<RPGDir8>(value.value);
        SCOPED_TRACE(value.name);
        Vector2Int step = RPGDirExtensions::ToStageVector2Int(direction), walked;
        EXPECT_EQ(RPGDirExtensions::Vector2IntToRPGDir8(step), direction);
        // Each way is a list of four-way moves. Walked from (0, 0), it has to end where the single
        // step leads, so the sum starts anew for each way.
        for (const RPGDir8ToRPGDir4Data& way : RPGDirExtensions::ToRPGDir4(direction)) {
            walked = {};
            for (RPGDir4 part : way.directions)
                walked = RPGDirExtensions::Translate(part, walked, true);
            EXPECT_EQ(walked, step);
        }
        Vector2Int back =
            RPGDirExtensions::ToStageVector2Int(RPGDirExtensions::ReverseDirection(direction));
        EXPECT_EQ(back, (Vector2Int{-step.x, -step.y}));
    }
    EXPECT_EQ(RPGDirExtensions::ToRPGDir8(static_cast<RPGDir4>(3)), RPGDir8::Undefined);
}
