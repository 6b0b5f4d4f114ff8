/*
 * Checks how layers are combined into one colour, from the arithmetic of a single channel up to
 * colours found in the scene. Compose reads layers from JSON text and applies them in turn to a
 * start colour at a given time. A layer merges its source into the result so far, and its
 * modifiers then change chosen channels.
 */
#include <gtest/gtest.h>

#include "TestGame.h"
#include "core/colour/ColorSourceData.h"
#include "core/managers/GameManagementController.h"
#include "engine/data/Fields.h"
#include "engine/ui/CanvasGroup.h"
#include "services/feedback/SpectrumHapticsController.h"

using namespace engine;
using namespace Plotwright;
using namespace Plotwright::ColorHelpers;

namespace {

constexpr Color red{1, 0, 0, 1}, blue{0, 0, 1, 1};

// Written as authors write them: a list of layers.
std::vector<ColorSourceData> Layers(const std::string& text) {
    JsonDocument document(text, "layers");
    EXPECT_EQ(document.error(), "");
    std::vector<ColorSourceData> layers;
    References references;
    TypeOf<std::vector<ColorSourceData>>().Read(document.root(), &layers, references);
    return layers;
}

Color Compose(const std::string& layers, Color start, float time = 0) {
    return CombineColorSourceData(Layers(layers), start, time);
}

void ExpectColor(Color actual, Color expected, const std::string& what) {
    SCOPED_TRACE(what);
    EXPECT_NEAR(actual.r, expected.r, 1e-6);
    EXPECT_NEAR(actual.g, expected.g, 1e-6);
    EXPECT_NEAR(actual.b, expected.b, 1e-6);
    EXPECT_NEAR(actual.a, expected.a, 1e-6);
}

}  // namespace

TEST(ColorLayers, AWholeColourIsMergedWithoutLimits) {
    using enum CombineMode;
    // The weight is held to 0 to 1: -0.5 gives red, 2 gives blue. The looped modes keep the
    // remainder after whole ones, so 0.75 + 0.5 becomes 0.25, 1 becomes 0, and 0 - 1.25 gives
    // -0.25, as the sign stays. They also set alpha to 1, which at weight 0.5 takes 0.2 to 0.6. An
    // undefined mode gives white.
    const struct {
        Color start, input;
        CombineMode mode;
        float weight;
        Color expected;
    } cases[] = {
        {red, blue, Set, 0.5f, {0.5f, 0, 0.5f, 1}},
        {red, blue, Set, -0.5f, red},
        {red, blue, Set, 2, blue},
        {{0.75f, 0.75f, 0.75f, 1}, {0.5f, 0.5f, 0.5f, 1}, Add, 1, {1.25f, 1.25f, 1.25f, 2}},
        {{2, 1, 1, 0.5f}, {2, 0.5f, 0, 0.5f}, Multiply, 1, {4, 0.5f, 0, 0.25f}},
        {{0, 1, 0.5f, 1}, {0.5f, 0.5f, 0, 1}, Subtract, 1, {-0.5f, 0.5f, 0.5f, 0}},
        {{0.75f, 0.5f, 0, 0.2f}, {0.5f, 0.5f, 0, 0}, AddLooped, 1, {0.25f, 0, 0, 1}},
        {{0.25f, 1, 0, 0.2f}, {0.5f, 0, 1.25f, 0}, SubtractLooped, 1, {-0.25f, 0, -0.25f, 1}},
        {{0, 0, 0, 0.2f}, {0, 0, 0, 0}, AddLooped, 0.5f, {0, 0, 0, 0.6f}},
        {{0, 0, 0, 0}, red, CombineMode(9), 1, {1, 1, 1, 1}},
    };
    for (const auto& [start, input, mode, weight, expected] : cases)
        ExpectColor(CombineColors(start, input, mode, weight), expected, EnumName(mode));
}

TEST(ColorLayers, AChannelIsClampedExceptWhereItLoops) {
    using enum CombineMode;
    // Results outside 0 to 1 are cut, as 1.25 to 1 and -0.25 to 0, while the looped modes keep
    // -0.25. An undefined mode gives 0 here, not the 1 of whole colours.
    const struct {
        float start, value;
        CombineMode mode;
        float expected;
    } cases[] = {{0, 1.5f, Set, 1},
                 {0.75f, 0.5f, Add, 1},
                 {0.5f, 0.5f, Multiply, 0.25f},
                 {0.25f, 0.5f, Subtract, 0},
                 {0.75f, 0.5f, AddLooped, 0.25f},
                 {0.25f, 0.5f, SubtractLooped, -0.25f},
                 {0.5f, 0.5f, CombineMode(9), 0}};
    for (const auto& [start, value, mode, expected] : cases)
        EXPECT_FLOAT_EQ(CombineColorComponent(start, value, mode), expected) << EnumName(mode);
}

TEST(ColorLayers, EachTakesItsColourFromItsSource) {
    TestGame game;
    const Color start{0.25f, 0.5f, 0.75f, 1};
    // Time is 0.25 throughout, so the gradient is a quarter of the way to blue. A lerp of 0.5
    // stops halfway between start and red. A curve left out counts as 1, as z does in the RGB
    // case. A hue of 0.5 with a value of 2 gives (0, 2, 2). In the last case red is doubled to (2,
    // 0, 0, 2) before the start colour is added.
    const std::pair<std::string, Color> cases[] = {
        {"[]", start},
        {"[{}]", start},
        {R"([{"colorSource": "Constant", "constantColor": "#ff0000", "colorLerpCurve": 0.5}])",
         {0.625f, 0.25f, 0.375f, 1}},
        {R"([{"colorSource": "Gradient", "gradient": [[0, "#ff0000"], [1, "#0000ff"]]}])",
         {0.75f, 0, 0.25f, 1}},
        {R"([{"colorSource": "RGBCurve", "colorCurveData": {"x": 0, "y": [[0, 0], [1, 2]],
            "a": 0.5}}])",
         {0, 0.5f, 1, 0.5f}},
        {R"([{"colorSource": "HSVCurve", "colorCurveData": {"x": [[0, 0], [0.5, 1]], "z": 2}}])",
         {0, 2, 2, 1}},
        // The second layer sees what the first made, the third what all began with.
        {R"([{"colorSource": "Constant", "constantColor": "#ff0000"},
             {"combineMode": "Add"},
             {"combineMode": "Add", "colorSource": "StartColor"}])",
         {2.25f, 0.5f, 0.75f, 3}},
    };
    for (const auto& [layers, expected] : cases)
        ExpectColor(Compose(layers, start, 0.25f), expected, layers);
}

TEST(ColorLayers, ModifiersChangeTheChannelsOfTheirMask) {
    TestGame game;
    // Red has hue 0, so a hue of 0.5 turns it to cyan. At time 0.25 the curve is halfway down from
    // 1 to 0, which gives a saturation of 0.5. Without a mask, or with an undefined modifier type,
    // the colour stays as it is.
    const struct {
        std::string modifier;
        Color start, expected;
    } cases[] = {
        {R"({"colorParameterMask": "Red", "constantValue1": 0.25})",
         {1, 1, 1, 0.5f},
         {0.25f, 1, 1, 0.5f}},
        {R"({"colorParameterMask": "Hue", "constantValue1": 0.5, "combineMode": "AddLooped"})",
         {1, 0, 0, 0.5f},
         {0, 1, 1, 0.5f}},
        {R"({"colorParameterMask": ["Hue", "Alpha"], "constantValue1": 0.5})",
         red,
         {0, 1, 1, 0.5f}},
        {R"({"colorParameterMask": "Saturation", "modifierType": "ParameterCurve",
             "parameterCurve": [[0, 1], [0.5, 0]]})",
         red,
         {1, 0.5f, 0.5f, 1}},
        {R"({"constantValue1": 0.25})", red, red},
        {R"({"colorParameterMask": "Red", "modifierType": 9})", red, red},
    };
    for (const auto& [modifier, start, expected] : cases)
        ExpectColor(Compose(R"([{"componentModifiers": [)" + modifier + "]}]", start, 0.25f),
                    expected, modifier);
}

TEST(ColorLayers, AModifierMayFollowTheSoundOrChance) {
    TestGame game;
    const std::string sound = R"([{"componentModifiers": [{"colorParameterMask": "Red",
        "modifierType": "SpectrumAudioOutput", "remapCurve": [[0, 1], [1, 0]]}]}])";
    // With no controller red becomes 0, not the 1 that the remap curve gives for 0. With an output
    // of 0.75 the same curve gives 0.25.
    EXPECT_EQ(Compose(sound, Color::White()), (Color{0, 1, 1}));
    game.ExpectError("SpectrumAudioOutput: No SpectrumHapticsControllerInstance!");
    game.Make<GameManagementController>();
    game.Make<SpectrumHapticsController>().compositeMotorOutputMax = 0.75f;
    EXPECT_EQ(Compose(sound, Color::White()), (Color{0.25f, 1, 1}));

    const std::string chance = R"([{"componentModifiers": [{"colorParameterMask": "Red",
        "modifierType": "RandomBetween2Constants", "constantValue1": 0.5}]}])";
    float least = 1, most = 0;
    // The second constant is left out and acts as 1, so red falls between 0.5 and 1. If the draws
    // are evenly spread, a hundred of them almost surely come within 0.05 of both ends.
    for (int i = 0; i < 100; ++i) {
        const float value = Compose(chance, red).r;
        least = std::min(least, value);
        most = std::max(most, value);
    }
    EXPECT_NEAR(least, 0.5f, 0.05f);
    EXPECT_NEAR(most, 1, 0.05f);
}

TEST(ColorLayers, ASourceInTheSceneIsFoundByItsPath) {
    TestGame game;
    Scene& scene = game.Load("Lights", R"([{"name": "Lamp", "children": [
        {"name": "Bulb", "active": false, "CanvasGroup": {}, "CanvasGroupColorSourceBehaviour": {}}, {"name": "Bulb",
        "CanvasGroup": {"alpha": 0.25}, "CanvasGroupColorSourceBehaviour": {}}]}])");
    const auto layer = [](const std::string& path, const std::string& more) {
        return R"([{"colorSource": "ColorSourceBehaviour", "hierarchyPath": ")" + path + "\"" +
               more + "}]";
    };
    // Two children are called Bulb; the first is inactive, so the path leads to the second, whose
    // alpha is 0.25.
    EXPECT_EQ(Compose(layer("Lamp/Bulb", ""), red), (Color{0, 0, 0, 0.25f}));
    EXPECT_EQ(Compose(layer("Lamp/Bulb", R"(, "alphaMode": "Discard")"), red), Color::Black());
    // Alpha 0.25 becomes the weight of the layer: red falls to 0.75, and alpha goes a quarter of
    // the way from 1 to 0.25, which is 0.8125.
    const auto weighted = Layers(layer("Lamp/Bulb", R"(, "alphaAffectsColorLerp": true)"));
    EXPECT_EQ(CombineColorSourceData(weighted, red, 0), (Color{0.75f, 0, 0, 0.8125f}));

    EXPECT_EQ(Compose(layer("Lamp", ""), red), Color::Black());
    game.ExpectError(
        "No ColorSourceBehaviour attached to Game Object \"Lamp\" at hierarchyPath:\n"
        "Lamp");
    // An inactive parent hides its children from the path as well, so the result is black with an
    // error.
    scene.Find("Lamp")->SetActive(false);
    EXPECT_EQ(Compose(layer("Lamp/Bulb", ""), red), Color::Black());
    game.ExpectError("Could not find Game Object at hierarchyPath:\nLamp/Bulb");
}

TEST(ColorLayers, AlphaTurnsIntoBrightness) {
    // The colour is scaled by its alpha and made opaque. The second argument acts as a least
    // brightness: 0.1 is raised to 0.5.
    EXPECT_EQ(ConvertAlphaToBrightness({1, 0, 0, 0.1f}, 0.5f), (Color{0.5f, 0, 0, 1}));
    EXPECT_EQ(GetColorFromAlphaMode({1, 0, 0, 0.5f}, AlphaMode::ConvertToBrightness),
              (Color{0.5f, 0, 0, 1}));
}

TEST(ColorLayers, AChangelogTellsEveryStep) {
    TestGame game;
    ColorChangelog log;
    // Layers are logged at the given indent of 3, and their modifiers follow them one deeper. Mode
    // 9 still makes an entry, with an empty text. The strings are compared letter by letter, so a
    // change of wording must be made here too.
    CombineColorSourceData(Layers(R"([
        {"colorSource": "Constant", "constantColor": "#0000ff",
         "componentModifiers": [{"colorParameterMask": ["Red", "Alpha", "Brightness"]}]},
        {"combineMode": "Multiply",
         "componentModifiers": [{"combineMode": "SubtractLooped"}, {"combineMode": "Multiply"}]},
        {"combineMode": 9}])"),
                           red, 0, &log, 3);
    std::string text;
    for (const auto& entry : log.entries)
        text += std::to_string(entry.indentLevel) + " " + entry.displayString + "\n";
    EXPECT_EQ(text,
              "3 Set to Constant\n"
              "4 Set [RV] to Constant\n"
              "3 Multply by PreviousColor\n"
              "4 Subtract (looped)Constant from []\n"
              "4 Multply [] by Constant\n"
              "3 \n");
    EXPECT_EQ(log.entries[0].color, blue);
    // The entry of a modifier holds the colour after it: red has been set to 1 on top of blue.
    EXPECT_EQ(log.entries[1].color, (Color{1, 0, 1, 1}));
}
