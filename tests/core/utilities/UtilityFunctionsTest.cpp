#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/utilities/FunctionParams.h"
#include "core/utilities/Lists.h"
#include "core/utilities/Numbers.h"
#include "core/utilities/Platform.h"
#include "core/utilities/SceneObjects.h"
#include "core/utilities/Screen.h"
#include "core/utilities/Text.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Window.h"

using namespace engine;
using namespace Plotwright;
using namespace Plotwright::UtilityFunctions;

TEST(UtilityFunctions, RemapClampsOnlyWhenAsked) {
    EXPECT_FLOAT_EQ(Remap(5, 0, 10, 0, 1, false), 0.5f);
    EXPECT_FLOAT_EQ(Remap(15, 0, 10, 0, 1, false), 1.5f);
    EXPECT_FLOAT_EQ(Remap(15, 0, 10, 0, 1, true), 1);
    EXPECT_FLOAT_EQ(Remap(-5, 0, 10, 2, 3, true), 2);
}

TEST(UtilityFunctions, ApproximatelyPassesOverRounding) {
    EXPECT_TRUE(Approximately(Vector2{1, 1}, {1.0000005f, 1}));
    EXPECT_TRUE(Approximately(Vector2{}, {}));
    EXPECT_FALSE(Approximately(Vector2{}, {1e-30f, 0}));
    EXPECT_FALSE(Approximately(Vector2{1, 1}, {1, 1.00001f}));
}

TEST(UtilityFunctions, EachPlatformIsOfOneKindAtMost) {
    const std::pair<RuntimePlatform, std::string> cases[] = {
        {RuntimePlatform::Android, "mobile"},          {RuntimePlatform::IPhone, "mobile"},
        {RuntimePlatform::LinuxPlayer, "desktop"},     {RuntimePlatform::PS5, "console"},
        {RuntimePlatform::GameCoreXboxOne, "console"}, {RuntimePlatform::XboxOne, ""}};
    for (const auto& [platform, kind] : cases) {
        Options options;
        options.platform = platform;
        TestGame game(options);
        EXPECT_EQ(IsStandalonePlatform(), kind == "desktop") << kind;
        EXPECT_EQ(IsConsolePlatform(), kind == "console") << kind;
        EXPECT_EQ(IsMobilePlatform(), kind == "mobile") << kind;
    }
}

TEST(UtilityFunctions, ThePictureStandsInTheMiddleOfTheScreen) {
    using enum ScreenScalingMode;
    const struct {
        int width, height;
        ScreenScalingMode mode;
        Rect expected;
    } cases[] = {{1920, 1080, LetterboxedIntScale, {416, 124, 1088, 832}},
                 {1920, 1080, FitToScreen, {254, 0, 1412, 1080}},
                 {1080, 1920, FitToScreen, {0, 547, 1080, 825}},
                 {1920, 1080, StretchToFill, {0, 0, 1920, 1080}},
                 {545, 417, LetterboxedIntScale, {0, 0, 544, 416}},
                 {500, 400, LetterboxedIntScale, {250, 200, 0, 0}}};
    TestGame game;
    for (const auto& [width, height, mode, expected] : cases) {
        game.game.window->Resize(width, height);
        const Rect part = PixelRectAtCurrentResolution(544, 416, mode);
        EXPECT_EQ(part, expected) << part.x << " " << part.y << " " << part.width << " "
                                  << part.height;
    }
    EXPECT_EQ(MaxIntScaleAtCurrentResolution(544, 416), 0);
    EXPECT_EQ(MaxIntScaleAtResolution(1920, 1080, 544, 416), 2);
    EXPECT_THROW(PixelRectAtCurrentResolution(544, 416, ScreenScalingMode(3)), std::out_of_range);
}

TEST(UtilityFunctions, SubstringToIndexCountsUnitsAndTakesBothEnds) {
    EXPECT_EQ(SubstringToIndex("abcdef", 2, 4), "cde");
    EXPECT_EQ(SubstringToIndex("é𝄞è", 1, 2), "𝄞");
    EXPECT_EQ(SubstringToIndex("", 7, 3), "");
    EXPECT_THROW(SubstringToIndex("abc", 1, 3), std::out_of_range);
    EXPECT_THROW(SubstringToIndex("abc", -1, 1), std::out_of_range);
    try {
        SubstringToIndex("abc", 2, 1);
        FAIL();
    } catch (const std::out_of_range& error) {
        EXPECT_STREQ(error.what(),
                     "SubstringToIndex; endIndex (1) is < startIndex (2). string value:\nabc");
    }
}

TEST(UtilityFunctions, LineBreaksBecomeLineFeeds) {
    EXPECT_EQ(NormalizeLineEndings("a\r\nb\rc\nd\r"), "a\nb\nc\nd\n");
    EXPECT_EQ(ToMultilineString(R"(a\nb\r\n)"), "a\nb\\r\n");
}

TEST(UtilityFunctions, CountsLinesAndWords) {
    EXPECT_EQ(CountLines({"a", "", "b\nc"}), 3);
    const std::pair<std::string, int> cases[] = {
        {"", 0},    {"Hi", 0},    {"Hi there", 2},  {"a b", 2},        {"   ", 1},
        {"(a)", 1}, {"1 + 1", 2}, {"a  (b)\n…", 3}, {"été à Nîmes", 3}};
    for (const auto& [text, words] : cases) EXPECT_EQ(CountWords({text}), words) << text;
    EXPECT_EQ(CountWords({"Hello world", "a b"}), 4);
}

TEST(UtilityFunctions, ReadsFunctionParams) {
    TestGame game;
    game.log.quiet = true;
    const struct {
        std::string text;
        std::optional<int> whole;
        std::optional<float> number;
        std::optional<bool> truth;
    } cases[] = {{" 12 ", 12, 12, {}},    {"+3", 3, 3, {}},
                 {"-7", -7, -7, {}},      {"1e3", {}, 1000, {}},
                 {"1,5", {}, {}, {}},     {"99999999999", {}, 99999999999.f, {}},
                 {" tRue", {}, {}, true}, {"nan", {}, {}, {}},
                 {"+-1", {}, {}, {}},     {"", {}, {}, {}}};
    for (const auto& each : cases) {
        std::optional<int> whole;
        std::optional<float> number;
        std::optional<bool> truth;
        ParseFunctionParams({each.text, each.text, each.text}, {&whole, &number, &truth});
        EXPECT_EQ(whole, each.whole) << each.text;
        EXPECT_EQ(number, each.number) << each.text;
        EXPECT_EQ(truth, each.truth) << each.text;
    }
    game.log.lines.clear();

    std::optional<std::string> key;
    std::optional<int> missing = 5;
    ParseFunctionParams({" a ", "x", "y"}, {&key, &missing});
    EXPECT_EQ(key, " a ");
    game.ExpectError("Failed to parse function param[1]; string value: x; Type: int. Type must be");
    game.ExpectError("Failed to parse function param[2]; string value: y; ");
    EXPECT_EQ(missing, std::nullopt);
}

TEST(UtilityFunctions, ShuffleGivesEveryOrderAlike) {
    TestGame game;
    std::map<std::vector<int>, int> orders;
    for (int i = 0; i < 6000; ++i) {
        std::vector<int> list{1, 2, 3};
        Shuffle(list);
        ++orders[list];
    }
    EXPECT_EQ(orders.size(), 6u);
    for (const auto& [order, count] : orders) EXPECT_NEAR(count, 1000, 150);
}

TEST(UtilityFunctions, FindsAComponentAtTheTopOfAScene) {
    TestGame game;
    Scene& scene = game.Load("Map", R"([{"children": [{"RectTransform": {}}]},
        {"name": "Controller", "RectTransform": {}}])");
    auto* found = GetComponentOfTypeInGameObjectArray<RectTransform>(scene.Roots());
    EXPECT_EQ(found->Name(), "Controller");
}
