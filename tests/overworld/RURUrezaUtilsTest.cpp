/*
 * Checks the pure conversions between world and map cells, scene names and map ids, and speeds and
 * directions. They keep no state, so each line stands alone. World y grows upward and map rows
 * count downward, which is why several of them turn y around.
 */
#include "overworld/rpg/RURUrezaUtils.h"

#include <gtest/gtest.h>

using namespace Plotwright;
using Utils = RURUrezaUtils;
using engine::Vector2;
using engine::Vector2Int;

TEST(RURUrezaUtils, PlacesRoundToTheEvenCell) {
    EXPECT_EQ(Utils::WorldPositionToMapPosition({3, 14}, 15), (Vector2Int{3, 0}));
    // Rounding comes before the flip: 2.5 goes to 2 and 9 - 2 = 7. Flipping first would give 6.5,
    // which goes to 6.
    EXPECT_EQ(Utils::WorldPositionToMapPosition({2.5f, 2.5f}, 10), (Vector2Int{2, 7}));
    EXPECT_EQ(Utils::WorldPositionToMapPosition({3.5f, 3.5f}, 10), (Vector2Int{4, 5}));
    EXPECT_EQ(Utils::WorldPositionToMapPosition({2.9f, 2.9f}, 10, MathExt::RoundMode::Floor),
              (Vector2Int{2, 7}));
    EXPECT_EQ(Utils::MapPositionToWorldPosition({0, 0}, 15), (Vector2{0, 14}));
}

TEST(RURUrezaUtils, MapsAreScenesWithNumbers) {
    EXPECT_EQ(Utils::GetFormattedSceneName(7), "Map007");
    EXPECT_EQ(Utils::GetFormattedSceneName(1000), "Map1000");
    EXPECT_EQ(Utils::GetMapIdFromName("Map012"), 12);
    EXPECT_EQ(Utils::GetMapIdFromName("MainMenu"), -1);
    // Too many digits for an int has to give -1 as well, not a number that wrapped around.
    EXPECT_EQ(Utils::GetMapIdFromName("Map99999999999"), -1);
    EXPECT_TRUE(Utils::IsMapSceneName("Map3"));
    EXPECT_FALSE(Utils::IsMapSceneName("Map"));
    EXPECT_FALSE(Utils::IsMapSceneName(""));
}

TEST(RURUrezaUtils, SpeedsAndDirections) {
    EXPECT_EQ(Utils::GetMoveSpeed(MoveSpeed::Undefined), 3.75f);
    // The default pace divided by eight: 3.75 / 8 = 0.46875.
    EXPECT_EQ(Utils::GetMoveSpeed(MoveSpeed::x8Slower), 0.46875f);
    EXPECT_EQ(Utils::GetMoveSpeedEnumMultiplier(MoveSpeed::x4Faster, true), 8);
    EXPECT_EQ(Utils::RPGDir8ToDirIndexer(RPGDir8::LowerRight), -1);
    EXPECT_EQ(Utils::DirIndexerToRPGDir4(4), RPGDir4::Undefined);
    EXPECT_EQ(Utils::VectorToRPGDir4({1, 1}), RPGDir4::Down)
        << "on the grid, where y grows downward";
    EXPECT_EQ(Utils::VectorToRPGDir4({1, -1}), RPGDir4::Up);
    EXPECT_EQ(Utils::CardinalDirectionVectorToRPGDir4({0, 1}, RPGDir4::Left), RPGDir4::Up);
    // A vector that isn't along one axis gives back the second argument.
    EXPECT_EQ(Utils::CardinalDirectionVectorToRPGDir4({1, 1}, RPGDir4::Left), RPGDir4::Left);
    EXPECT_NEAR(Utils::DeprecatedRURUrezaVolumeAdjustment(0.5f), 0.1334f, 1e-4);
}
