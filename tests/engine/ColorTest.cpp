/*
 * Checks colours turned into hue, saturation and brightness and back, then a gradient read from
 * JSON and sampled at and between its keys.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/data/Fields.h"
#include "engine/math/Gradient.h"
#include "engine/math/Hsv.h"

using namespace engine;

TEST(Hsv, GoesAroundTheColourWheelAndBack) {
    // Hue is a fraction of the circle, so yellow is 1/6. Brightness, the largest channel, may
    // exceed 1.
    const std::pair<Color, Hsv> cases[] = {{{0, 0, 0}, {0, 0, 0}},
                                           {{0.5f, 0.5f, 0.5f}, {0, 0, 0.5f}},
                                           {{1, 0, 0}, {0, 1, 1}},
                                           {{1, 1, 0}, {1 / 6.f, 1, 1}},
                                           {{0, 0.5f, 0}, {1 / 3.f, 1, 0.5f}},
                                           {{0, 1, 1}, {0.5f, 1, 1}},
                                           {{0, 0, 2}, {2 / 3.f, 1, 2}},
                                           {{1, 0, 0.5f}, {11 / 12.f, 1, 1}},
                                           {{1, 0.5f, 0.5f}, {0, 0.5f, 1}}};
    for (const auto& [color, hsv] : cases) {
        const Hsv converted = Hsv::Of(color);
        EXPECT_FLOAT_EQ(converted.hue, hsv.hue);
        EXPECT_FLOAT_EQ(converted.saturation, hsv.saturation);
        EXPECT_FLOAT_EQ(converted.brightness, hsv.brightness);
        const Color back = hsv.ToColor();
        EXPECT_NEAR(back.r, color.r, 1e-6);
        EXPECT_NEAR(back.g, color.g, 1e-6);
        EXPECT_NEAR(back.b, color.b, 1e-6);
    }
    // Where no channel is above 0, saturation must be 0 rather than a quotient by zero or by a
    // negative number.
    for (Color below : {Color{0, -1, -0.5f}, Color{-0.5f, -1, -1}})
        EXPECT_EQ(Hsv::Of(below).saturation, 0);
    // Hue wraps around: 1 is red again, and -0.5 is the same as 0.5.
    EXPECT_EQ((Hsv{1, 1, 1}.ToColor()), (Color{1, 0, 0}));
    EXPECT_EQ((Hsv{-0.5f, 1, 1}.ToColor()), (Color{0, 1, 1}));
}

TEST(Gradient, RunsEvenlyFromKeyToKey) {
    TestGame game;
    JsonDocument document(R"([[1, "#ff0000"], [3, {"r": 0, "g": 1, "a": 0}], [3, "#000000"]])", "");
    References references;
    Gradient gradient;
    TypeOf<Gradient>().Read(document.root(), &gradient, references);
    EXPECT_EQ(gradient.At(0), (Color{1, 0, 0}));
    // This is a quarter of the way from 1 to 3. Blue rises to 0.25 because the second key leaves b
    // out, which then counts as 1.
    EXPECT_EQ(gradient.At(1.5f), (Color{0.75f, 0.25f, 0.25f, 0.75f}));
    EXPECT_EQ(gradient.At(3), Color::Black());
    EXPECT_EQ(Gradient().At(1), Color::White());
}
