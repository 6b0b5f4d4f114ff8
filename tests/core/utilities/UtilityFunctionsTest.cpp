/*
 * Holds the free functions of UtilityFunctions to tables of input and expected result, with many
 * cases at the edges: empty input, text outside ASCII, indexes just past the end. Functions that
 * need nothing but their arguments are called directly, while those that depend on the platform,
 * the window, the log or the scenes get a TestGame first. Bad input shows in two ways: indexes and
 * modes out of range throw std::out_of_range, while text that can't be parsed gives an empty
 * result and a logged error.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/utilities/Enums.h"
#include "core/utilities/FunctionParams.h"
#include "core/utilities/Lists.h"
#include "core/utilities/Numbers.h"
#include "core/utilities/Platform.h"
#include "core/utilities/SceneObjects.h"
#include "core/utilities/Screen.h"
#include "core/utilities/Text.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Window.h"

using namespace engine;
using namespace Plotwright;
using namespace Plotwright::UtilityFunctions;

TEST(UtilityFunctions, RemapClampsOnlyWhenAsked) {
    EXPECT_FLOAT_EQ(Remap(5, 0, 10, 0, 1, false), 0.5f);
    // 15 lies half a range beyond 0 to 10, so it goes to 1.5, and to 1 when clamped.
    EXPECT_FLOAT_EQ(Remap(15, 0, 10, 0, 1, false), 1.5f);
    EXPECT_FLOAT_EQ(Remap(15, 0, 10, 0, 1, true), 1);
    // Without the clamp this would be 1.5, half a range below 2.
    EXPECT_FLOAT_EQ(Remap(-5, 0, 10, 2, 3, true), 2);
}

TEST(UtilityFunctions, ApproximatelyPassesOverRounding) {
    // The tolerance has to grow with the numbers: a difference of 0.0000005 is passed over beside
    // 1, while 1e-30 counts beside 0.
    EXPECT_TRUE(Approximately(Vector2{1, 1}, {1.0000005f, 1}));
    EXPECT_TRUE(Approximately(Vector2{}, {}));
    EXPECT_FALSE(Approximately(Vector2{}, {1e-30f, 0}));
    EXPECT_FALSE(Approximately(Vector2{1, 1}, {1, 1.00001f}));
}

TEST(UtilityFunctions, AngleToTurnsFromTheRightUpwards) {
    // Angles are in degrees, with 0 to the right and positive ones towards greater y. Straight
    // left is 180 and not -180, and two equal points give 0.
    const std::pair<Vector2, float> cases[] = {{{2, 0}, 0},     {{0, 3}, 90}, {{0, -1}, -90},
                                               {{-1, 0}, 180},  {{}, 0},      {{1, 1}, 45},
                                               {{-1, -1}, -135}};
    // Away from the origin, so that the result has to come from the difference of the points.
    const Vector2 pos{5, -7};
    for (auto [way, angle] : cases) EXPECT_NEAR(AngleTo(pos, pos + way), angle, 1e-4) << angle;
}

TEST(UtilityFunctions, OnlyNumbersAreNumeric) {
    // The type held decides. int8_t is a signed char, which C++ keeps apart from char, so it
    // counts here while '1' below doesn't.
    for (const std::any& number : {std::any(1), {int8_t{1}}, {uint64_t{1}}, {1.f}, {1.0}})
        EXPECT_TRUE(IsNumericType(number)) << number.type().name();
    for (const std::any& other : {std::any(), {'1'}, {true}, {std::string("1")}, {LogLevel::Log}})
        EXPECT_FALSE(IsNumericType(other)) << other.type().name();
}

namespace {
// Has two names for the value 2, a negative value, and an order of declaration that isn't the
// order of the values.
enum class Side { Left = 4, Right = 2, Behind = -1, Down = 2 };
ENUM_NAMES(Side, Left, Right, Behind, Down)
}  // namespace

TEST(UtilityFunctions, KnowsTheValuesOfEnumerationsAndMasks) {
    using enum Side;
    // The order is that of the unsigned values, which puts -1 last. Both names of 2 give an entry,
    // though the comparison can't tell which of them comes first.
    EXPECT_EQ(EnumEnumerable<Side>(), (std::vector{Right, Down, Left, Behind}));
    // 6 is 4 | 2, and all the bits asked for have to be in it. 0 asks for none and passes; 3 is 2
    // | 1 and fails for the 1.
    EXPECT_TRUE(EnumMaskIncludes(Side(6), Right));
    EXPECT_TRUE(EnumMaskIncludes(Side(6), Side(0)));
    EXPECT_FALSE(EnumMaskIncludes(Side(6), Side(1)));
    EXPECT_FALSE(EnumMaskIncludes(Side(6), Side(3)));
}

TEST(UtilityFunctions, EachPlatformIsOfOneKindAtMost) {
    // An empty kind means that all three questions are answered with no, as for XboxOne, while
    // GameCoreXboxOne is a console.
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
    // LetterboxedIntScale takes the greatest whole factor that fits both ways. 1920 / 544 is about
    // 3.5 and 1080 / 416 about 2.6, so the factor is 2 and the picture 1088 x 832. Half of what is
    // left goes before it: (1920 - 1088) / 2 = 416 and (1080 - 832) / 2 = 124.
    const struct {
        int width, height;
        ScreenScalingMode mode;
        // FitToScreen rounds down. At 1080 x 1920 the factor is 1080 / 544, which makes the height
        // 825.9 and so 825; the margin (1920 - 825) / 2 = 547.5 becomes 547.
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
    // The window still has the 500 x 400 of the last case, which is smaller than the picture, so
    // not even a factor of 1 fits. That is also why the last rectangle is empty and lies at the
    // middle, 250, 200.
    EXPECT_EQ(MaxIntScaleAtCurrentResolution(544, 416), 0);
    EXPECT_EQ(MaxIntScaleAtResolution(1920, 1080, 544, 416), 2);
    // A value that names no mode has to throw and not fall back to one of them.
    EXPECT_THROW(PixelRectAtCurrentResolution(544, 416, ScreenScalingMode(3)), std::out_of_range);
}

TEST(UtilityFunctions, SubstringToIndexCountsUnitsAndTakesBothEnds) {
    // The end index is included, so 2 to 4 are three characters.
    EXPECT_EQ(SubstringToIndex("abcdef", 2, 4), "cde");
    // The units are those of UTF-16: é is unit 0, and the clef takes units 1 and 2 as a surrogate
    // pair.
    EXPECT_EQ(SubstringToIndex("é𝄞è", 1, 2), "𝄞");
    // An empty string comes back whatever the indexes are, even with the end before the start.
    EXPECT_EQ(SubstringToIndex("", 7, 3), "");
    EXPECT_THROW(SubstringToIndex("abc", 1, 3), std::out_of_range);
    EXPECT_THROW(SubstringToIndex("abc", -1, 1), std::out_of_range);
    // Caught by hand because the message is compared too, not just the type.
    try {
        SubstringToIndex("abc", 2, 1);
        FAIL();
    } catch (const std::out_of_range& error) {
        EXPECT_STREQ(error.what(),
                     "SubstringToIndex; endIndex (1) is < startIndex (2). string value:\nabc");
    }
}

TEST(UtilityFunctions, LineBreaksAreOfOneStyle) {
    using enum LineEndingStyle;
    // A carriage return with its line feed is one break, and so is a lone carriage return.
    EXPECT_EQ(NormalizeLineEndings("a\r\nb\rc\nd\r"), "a\nb\nc\nd\n");
    EXPECT_EQ(NormalizeLineEndings("a\r\nb\rc\nd", WindowsCRLF), "a\r\nb\r\nc\r\nd");
    // The raw string holds backslashes and letters, not breaks. Only the written form of the
    // chosen style is turned into a break: by default each \n, which leaves the \r before it as
    // text, and with WindowsCRLF only the whole \r\n.
    EXPECT_EQ(ToMultilineString(R"(a\nb\r\n)"), "a\nb\\r\n");
    EXPECT_EQ(ToMultilineString(R"(a\nb\r\n)", WindowsCRLF), "a\\nb\r\n");
}

TEST(UtilityFunctions, BreaksLinesBehindBlanks) {
    // A break goes behind a blank, which stays at the end of its line and may lie just past the
    // limit: in "été é" it is the fourth character with a limit of 3. Characters are counted and
    // not bytes, of which été has five.
    const struct {
        std::string text;
        // Zero lines or a negative width leave the text alone. So does a first word that is too
        // long: "aaaaaaa bbb" isn't broken at its later blank either.
        int maxCharsPerLine, maxLines;
        std::string expected;
    } cases[] = {{"aaa bbb ccc", 4, 1, "aaa \n\nbbb ccc"},
                 {"aaa bbb ccc", 5, 9, "aaa \nbbb \nccc"},
                 {"aaa bbb ccc", 4, 0, "aaa bbb ccc"},
                 {"aaaaaaa bbb", 4, 3, "aaaaaaa bbb"},
                 {"été é", 3, 1, "été \né"},
                 {"a b", -4, 1, "a b"}};
    for (const auto& each : cases)
        EXPECT_EQ(
            InjectLinebreaksByCharactersPerLine(each.text, each.maxCharsPerLine, each.maxLines),
            each.expected);
}

TEST(UtilityFunctions, TrimEnclosingTakesOneLayer) {
    // Quotes go only as a pair at both ends. A lone quote is first and last character at once and
    // has to stay.
    const std::pair<std::string, std::string> cases[] = {
        {"'", "'"}, {"''", ""}, {"''a''", "'a'"}, {"'a", "'a"}, {"", ""}};
    for (const auto& [text, trimmed] : cases) EXPECT_EQ(TrimEnclosing(text, '\''), trimmed) << text;
}

TEST(UtilityFunctions, CountsLinesAndWords) {
    EXPECT_EQ(CountLines({"a", "", "b\nc"}), 3);
    const std::pair<std::string, int> cases[] = {
        {"", 0},    {"Hi", 0},    {"Hi there", 2},  {"a b", 2},        {"   ", 1},
        {"(a)", 1}, {"1 + 1", 2}, {"a  (b)\n…", 3}, {"été à Nîmes", 3}};
    for (const auto& [text, words] : cases) EXPECT_EQ(CountWords({text}), words) << text;
    EXPECT_EQ(CountWords({"Hello world", "a b"}), 4);
    // The sum over the inner lists is 4 + 0 + 2.
    const std::vector<std::vector<std::string>> arrays{{"Hello world", "a b"}, {}, {"a b"}};
    EXPECT_EQ(CountWords(arrays), 6);
}

TEST(UtilityFunctions, ReadsAFunctionCall) {
    const struct {
        // The name keeps its blanks, as " f " shows, while parameters lose theirs. What stands
        // behind the closing parenthesis is dropped.
        std::string text, name;
        // Empty parentheses give no parameters, but between commas or behind the last one an empty
        // parameter counts. Quotes around a parameter go together with their backslashes, while a
        // backslash elsewhere, as in a\b, stays.
        std::vector<std::string> params;
    } cases[] = {{"Jump", "Jump", {}},
                 {"\"Jump\"", "Jump", {}},
                 {"f()", "f", {}},
                 {" f ( ) x", " f ", {}},
                 {"Move(1, 2.5 , a b)", "Move", {"1", "2.5", "a b"}},
                 {"f(a,,b)", "f", {"a", "", "b"}},
                 {"f(g(a), \"b\", )", "f", {"g(a)", "b", ""}},
                 {R"(f(\"a\", \\"b\\", \""c"\", a\b))", "f", {"a", "b", "c", R"(a\b)"}}};
    for (const auto& [text, name, params] : cases) {
        auto call = ParseFunctionNameAndParams(text);
        // Has to stop the test, since the lines below look into the optional.
        ASSERT_TRUE(call) << text;
        EXPECT_EQ(call->functionName, name) << text;
        EXPECT_EQ(call->functionParams, params) << text;
    }
}

TEST(UtilityFunctions, ReportsWhatIsNoFunctionCall) {
    TestGame game;
    // Blank text is no call either, but here no error is expected.
    EXPECT_FALSE(ParseFunctionNameAndParams(" \n"));
    // The last text has both parentheses, so only their order can be reported.
    const std::pair<std::string, std::string> cases[] = {
        {"f)a", "parameters error. Found a closing parantheses with no opening parantheses"},
        {"f(a", "parameters error. Found an opening parantheses with no closing parantheses"},
        {"(a)", "name error. The function has parameters but no name"},
        {"a)b(c", "parameters error. Found a closing parantheses before the opening one"}};
    for (const auto& [text, reason] : cases) {
        EXPECT_FALSE(ParseFunctionNameAndParams(text));
        game.ExpectError("Parse function " + reason + "; input: " + text);
    }
}

TEST(UtilityFunctions, ReadsFunctionParams) {
    TestGame game;
    // Each text is read as an int, a float and a bool, and none of them is all three, so every
    // case has a parameter that fails.
    game.log.quiet = true;
    const struct {
        std::string text;
        // An int may have a sign and blanks around it, but no exponent. 99999999999 is too great
        // for it and gives nothing instead of a cut-off number, while a float takes it.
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
    // Takes away what the table has logged, so that the errors expected below come from the calls
    // below.
    game.log.lines.clear();

    std::optional<std::string> key;
    // Starts with a value to show that a failed parse empties the target and doesn't leave the old
    // 5.
    std::optional<int> missing = 5;
    ParseFunctionParams({" a ", "x", "y"}, {&key, &missing});
    // A string is taken as it stands, with the blanks that a number would lose.
    EXPECT_EQ(key, " a ");
    // The x fails because it is no int, and the y because there is no third target for it.
    game.ExpectError("Failed to parse function param[1]; string value: x; Type: int. Type must be");
    game.ExpectError("Failed to parse function param[2]; string value: y; ");
    EXPECT_EQ(missing, std::nullopt);

    // With true as the last argument a parameter that isn't given becomes the default of its type,
    // here 0.
    ParseFunctionParams({"a"}, {&key, &missing}, true);
    EXPECT_EQ(missing, 0);
    ParseFunctionParams({"a", "7", "too many"}, {&key, &missing}, true);
    EXPECT_EQ(missing, 7);
    // Without any parameters the targets are emptied instead: the 7 from the call before must not
    // stay, nor does it become 0.
    ParseFunctionParams({}, {&key, &missing}, true);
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
    // Three elements have six orders, so each should come about 1000 times. The standard deviation
    // is the root of 6000 * 1/6 * 5/6, about 29, so chance alone will hardly ever go beyond 150.
    for (const auto& [order, count] : orders) EXPECT_NEAR(count, 1000, 150);
}

TEST(UtilityFunctions, MovesWithinAListOrNotAtAll) {
    const struct {
        // The second index is the place in the finished list: taking b out of abcd leaves acd, and
        // at index 3 it comes last.
        int from, to;
        std::string expected;
    } cases[] = {{1, 3, "acdb"}, {3, 0, "dabc"}, {2, 2, "abcd"}};
    for (const auto& [from, to, expected] : cases) {
        std::vector<char> list{'a', 'b', 'c', 'd'};
        MoveWithinList(list, from, to);
        EXPECT_EQ(std::string(list.begin(), list.end()), expected);
    }
    std::vector<int> list{1, 2};
    // 2 is the size of the list, and not allowed as a target either: moving to the end means the
    // last index.
    for (auto [from, to] : {std::pair{0, 2}, {2, 0}, {-1, 0}, {0, -1}})
        EXPECT_THROW(MoveWithinList(list, from, to), std::out_of_range);
    // Shows that the indexes are checked before an element is taken out.
    EXPECT_EQ(list, (std::vector{1, 2}));
}

TEST(UtilityFunctions, WritesListsForLogs) {
    const std::vector<int> numbers{1, 2, 3};
    EXPECT_EQ(ListToStringWithElements(numbers, false), "{'1', '2', '3'}");
    EXPECT_EQ(ListToStringWithElements(numbers, true), "1, \n2, \n3");
    // An empty element still gets its separator, unlike an empty list, which has a text of its
    // own.
    EXPECT_EQ(ListToStringWithElements(std::vector<std::string>{"", "a"}, true), ", \na");
    EXPECT_EQ(ListToStringWithElements(std::vector<int>(), true), "{Empty}");
    // Here the separator follows the last element too.
    EXPECT_EQ(ArrayToStringRaw(std::vector<std::string>{"a", "b"}, " "), "a b ");

    TestGame game;
    game.Load("Map", R"([{"name": "A"}, {"name": "B"}])");
    // The null in the middle has to be left out together with its separator, which gives two
    // commas below and not three.
    const std::vector<Ref<SceneObject>> objects{Scenes::FindObject("A"), nullptr,
                                                Scenes::FindObject("B")};
    EXPECT_EQ(ArrayToStringRaw(objects, ","), "A,B,");
}

TEST(UtilityFunctions, FindsComponentsByWhereTheyAre) {
    TestGame game;
    Scene& map = game.Load("Map", R"([{"name": "Off", "active": false, "RectTransform": {}}])");
    game.Load("Kept", R"([{"name": "Kept", "RectTransform": {}}])", Scenes::Mode::Added);
    Scenes::KeepAcrossLoads(Scenes::FindObject("Kept"));
    EXPECT_EQ(GetComponentOfTypeInScene<RectTransform>(map), nullptr);
    EXPECT_TRUE(GetComponentsOfTypeInScene<RectTransform>(map).empty());
    EXPECT_EQ(FindObjectsOfTypeAll<RectTransform>().size(), 1u);
    EXPECT_EQ(GetAllObjectsOnlyInScene().size(), 2u);

    SceneObject* off = map.Find("Off");
    auto* rect = off->GetComponent<RectTransform>();
    // Nothing else changes between the searches, so it was the inactive object that kept the
    // component from being found above.
    off->SetActive(true);
    EXPECT_EQ(GetComponentOfTypeInScene<RectTransform>(map), rect);
    EXPECT_EQ(GetComponentIndex(off, rect), 0);
    // The component belongs to another object, which gives -1 just as a null object does.
    EXPECT_EQ(GetComponentIndex(Scenes::FindObject("Kept"), rect), -1);
    EXPECT_EQ(GetComponentIndex(nullptr, rect), -1);
    EXPECT_EQ(GetComponentsOfTypeCount<RectTransform>(off), 1);
    EXPECT_EQ(GetComponentsOfTypeCount<Canvas>(off), 0);
    // -1 tells that there is no object, where 0 tells of an object without such a component.
    EXPECT_EQ(GetComponentsOfTypeCount<Canvas>(nullptr), -1);
}

TEST(UtilityFunctions, FindsAComponentAtTheTopOfAScene) {
    TestGame game;
    // The first root has the component only on its child. As Controller is expected, the search
    // has to look at the roots themselves and pass over what is below them.
    Scene& scene = game.Load("Map", R"([{"children": [{"RectTransform": {}}]},
        {"name": "Controller", "RectTransform": {}}])");
    auto* found = GetComponentOfTypeInGameObjectArray<RectTransform>(scene.Roots());
    EXPECT_EQ(found->Name(), "Controller");
}
