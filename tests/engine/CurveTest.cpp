/*
 * Samples curves built in code and curves read from JSON, where a curve is one number or a list of
 * keys.
 */
#include "engine/math/Curve.h"

#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/data/Fields.h"

using namespace engine;

namespace {

Curve Read(std::string text) {
    JsonDocument document(std::move(text), "curve");
    References references;
    Curve curve;
    TypeOf<Curve>().Read(document.root(), &curve, references);
    return curve;
}

}  // namespace

TEST(Curve, RunsThroughItsKeysAndStaysBeyondThem) {
    Curve line = Curve::Line({1, 10}, {3, 20});
    EXPECT_FLOAT_EQ(line.At(0), 10);
    EXPECT_FLOAT_EQ(line.At(1.5f), 12.5f);
    EXPECT_FLOAT_EQ(line.At(4), 20);
    Curve ease = Curve::EaseInOut({0, 1}, {1, 0});
    EXPECT_FLOAT_EQ(ease.At(0.25f), 1 - 0.15625f);  // 3t² - 2t³
    EXPECT_FLOAT_EQ(ease.At(0.5f), 0.5f);
    EXPECT_EQ(Curve().At(1), 0);
}

TEST(Curve, IsAuthoredAsKeysJoinedByStraightLines) {
    TestGame game;
    EXPECT_EQ(Read("[[0, 1], [2, 5]]"), Curve::Line({0, 1}, {2, 5}));
    EXPECT_EQ(Read("0.5"), Curve::Flat(0.5f));
    // Two more numbers in a key give its slopes; with 0 at both ends the line becomes the same
    // ease as above, 3/16 - 2/64 = 0.15625 at a quarter.
    EXPECT_FLOAT_EQ(Read("[[0, 0, 0, 0], [1, 1, 0, 0]]").At(0.25f), 0.15625f);

    // The key with seven numbers is dropped, and its neighbours are joined directly.
    EXPECT_EQ(Read("[[0, 1], [1, 2, 3, 4, 5, 6, 7], [2, 5]]"), Curve::Line({0, 1}, {2, 5}));
    game.ExpectError("curve:1: expected a key");
}
