/*
 * Checks the values that a text can compute in brackets: custom variables with a type and
 * parameters, and calls written straight into the text. Most tests load a small scene whose Sign
 * holds a text and a list of variables, then evaluate the text with that list. The others build
 * variables by hand, to try the range of random numbers, the choice by kind and the errors for
 * what can't be computed. The last test is on the platform lists that such a variable can match
 * against.
 */
#include <gtest/gtest.h>

#include <set>

#include "TestGame.h"
#include "cutscene/variables/CustomExpressionDomain.h"
#include "cutscene/variables/ExpressionData.h"
#include "engine/data/Fields.h"

using namespace Plotwright;
using engine::RuntimePlatform;

namespace {

// Carries a text and its variables through the scene loader, so that both are read as any
// component's fields are.
class Sign : public engine::Component {
    ENGINE_CLASS(Sign, engine::Component)
public:
    ExpressionData text;
    CustomVariablesCollection variables;
};
ENGINE_FIELDS(Sign, text, variables)

// Has numbers only, and none of them.
class EmptyDomain : public CustomExpressionDomain, public CustomExpressionSubdomain {
    std::string GetDomainName() const override { return "Empty"; }
    // The domain is its own subdomain for numbers. It overrides nothing for strings, so asking it
    // for one finds no subdomain.
    const CustomExpressionSubdomain* GetNumSubdomain() const override { return this; }
    std::span<const engine::EnumValue> ExpressionTypes() const override { return {}; }
    std::vector<std::string_view> Parameters(int) const override { return {}; }
};

// Both arguments are pasted into the JSON as they stand: the text within quotes, the variables as
// the inside of a list, which may be empty.
std::string ReadSign(TestGame& game, const std::string& text, const std::string& variables) {
    game.Load("Inn", R"([{"name": "Sign", "position": [2, 3], "scale": 2, "Sign": {"text": ")" +
                         text + R"(", "variables": [)" + variables + "]}}]");
    const Sign& sign = *engine::Scenes::FindComponent<Sign>();
    return sign.text.EvaluateString({.customVariables = &sign.variables});
}

}  // namespace

// The first variable is called "x" without the dollar sign and is still found as "[$x]". Where no
// object is given, the name of its type is "null" and its scale is (0, 0, 0), although the Sign's
// own scale is 2. The test's platform is Android, so "!Android" is false.
TEST(CustomExpression, KnowsTheScene) {
    TestGame game;
    const std::pair<const char*, const char*> cases[] = {
        {R"({"varRefName": "x", "type": "ActiveSceneName"})", "Inn"},
        {R"({"varRefName": "$x", "type": "StageObjectName", "objectParameter1": "Sign"})", "Sign"},
        {R"({"varRefName": "$x", "type": "StageObjectTypeName", "boolParameter1": true})", "null"},
        {R"({"varRefName": "$x", "type": "ActiveSceneIsName", "stringParameter1": "Inn"})", "True"},
        {R"({"varRefName": "$x", "type": "IsPlatform", "platformMatchInfo": "!Android"})", "False"},
        {R"({"varRefName": "$x", "type": "TransformPosition", "objectParameter1": "Sign"})",
         "(2, 3, 0)"},
        {R"({"varRefName": "$x", "type": "TransformScale"})", "(0, 0, 0)"}};
    for (auto [variable, value] : cases) EXPECT_EQ(ReadSign(game, "[$x]", variable), value);
}

// The variables are part of the ExpressionData itself, so "[$x]" is found though EvaluateString is
// handed no collection.
TEST(CustomExpression, MayStandBesideTheValueThatUsesIt) {
    TestGame game;
    game.Load("Inn", R"([{"name": "Sign", "position": [2, 3], "Sign": {"text": {
        "value": "[ActiveSceneName()]: [$x]", "customVariables": [
            {"varRefName": "x", "type": "TransformPosition", "objectParameter1": "Sign"},
            {"varRefName": "y", "type": "TransformPosition", "objectParameter1": "Sign"}]}}}])");
    EXPECT_EQ(engine::Scenes::FindComponent<Sign>()->text.EvaluateString({}), "Inn: (2, 3, 0)");
}

TEST(CustomExpression, DrawsEveryNumberOfItsRange) {
    TestGame game;
    CustomExpressionVariable dice("dice", 0, "Plotwright", ComparisonType::Number);
    // The lower bound loses its fraction, 1.9 becoming 1, and the upper bound 3 can be drawn as
    // well.
    dice.numParameter1 = 1.9f;
    dice.numParameter2 = 3;
    std::set<float> drawn;
    // If the three numbers are equally likely, the chance that 100 draws miss one of them is about
    // 10 to the power of -17, so the test doesn't fail by bad luck.
    for (int i = 0; i < 100; ++i) drawn.insert(dice.EvaluateNum());
    EXPECT_EQ(drawn, (std::set<float>{1, 2, 3}));
}

// A place that takes whole or broken numbers is offered the dice but not the scene's name. Names
// come back with the dollar sign that a text needs. Types without any kind sets no limit, so both
// are offered.
TEST(CustomExpression, IsOfferedWhereItsKindFits) {
    CustomVariablesCollection variables;
    variables.customVariables = {{"dice", "Plotwright", ComparisonType::Number},
                                 {"scene", "Plotwright", ComparisonType::String}};
    using Types = SupportedGameVariableTypes;
    EXPECT_EQ(
        variables.GetAvailVariableNames(Types({GameVariableType::Int, GameVariableType::Float})),
        std::vector<std::string>{"$dice"});
    EXPECT_EQ(variables.GetAvailVariableNames(Types()).size(), 2u);
}

TEST(CustomExpression, SaysWhatNothingComputes) {
    TestGame game;
    CustomExpressionsDomainManager::AddDomain(std::make_unique<EmptyDomain>());
    // A missing subdomain logs an error and gives the empty string.
    EXPECT_EQ(CustomExpressionVariable("$x", "Empty", ComparisonType::String).EvaluateString(), "");
    game.ExpectError(
        "CustomExpressionVariable.EvaluateString: Failed to GetSubdomain; domainName: Empty");
    // The subdomain exists here but doesn't know type 7, which is reported differently and counts
    // as 0.
    CustomExpressionVariable("$x", 7, "Plotwright", ComparisonType::Number).EvaluateNum();
    game.ExpectError(
        "Evaluation for CustomExpressionVariable of type 7 has not yet been implemented. Returning "
        "\"0\" by default.");
    // A text that is nothing but the variable and one that has other words around it bring
    // different errors. In the second the unknown variable leaves a gap and the rest is kept: "a
    // ".
    EXPECT_EQ(ReadSign(game, "[$y]", ""), "");
    game.ExpectError("Could not find CustomExpressionVariable string named \"$y\"");
    EXPECT_EQ(ReadSign(game, "a [$y]", ""), "a ");
    game.ExpectError("available to evaluate in a list of 0 custom variable(s)");
}

// Spaces around the commas don't matter, and "!" turns an entry round. An entry can be a platform,
// a whole family such as PlayStation, which takes in PS4, or the number of a platform.
TEST(PlatformMatchInfo, MatchesWhenOneEntryDoes) {
    TestGame game;
    struct {
        const char* list;
        RuntimePlatform platform;
        bool matches;
    } cases[] = {{"Android, PS5", RuntimePlatform::PS5, true},
                 {"Android, PS5", RuntimePlatform::PS4, false},
                 {"!Android", RuntimePlatform::Android, false},
                 {"!Android", RuntimePlatform::PS4, true},
                 {"PlayStation", RuntimePlatform::PS4, true},
                 {"!Xbox", RuntimePlatform::GameCoreXboxOne, false},
                 {"13", RuntimePlatform::LinuxPlayer, true}};
    for (auto& each : cases)
        EXPECT_EQ(PlatformMatchInfo(each.list, ',').IsRuntimePlatformMatch(each.platform),
                  each.matches)
            << each.list;
    // Without an argument the game's own platform is matched, which is Android. The token fails
    // all the same, so upper and lower case count.
    EXPECT_FALSE(PlatformMatchInfo("android", ',').IsRuntimePlatformMatch());
    game.ExpectError("PlatformMatchInfo(): Unrecognized platform token: \"android\"");
}
