/*
 * Reads expressions the way a content file holds them and evaluates them as text, number, bool or
 * vector. Reading turns variable names into ids, and evaluating puts in the current values, so one
 * expression can give new results as variables change. Input that can't be read yields a fallback
 * value and an error, which a test names right after the step.
 */
#include "cutscene/variables/ExpressionData.h"

#include <gtest/gtest.h>

#include <cmath>
#include <locale>

#include "VariablesGame.h"
#include "engine/data/Fields.h"

using namespace Plotwright;
using engine::Vector3;

namespace {

// As a file has it.
ExpressionData Read(const std::string& text) {
    // The name given here is the one that reading errors carry, as in "Expression.json:1".
    engine::JsonDocument document(text, "Expression.json");
    ExpressionData expression;
    engine::References references;
    ExpressionData::ClassInfo().Read(document.root(), &expression, references);
    return expression;
}

// Adds the quotes but escapes nothing, so the text must not hold a quote or a backslash of its
// own.
ExpressionData Text(const std::string& text) { return Read("\"" + text + "\""); }

}  // namespace

TEST(Expression, PutsVariablesIntoATextThatIsReadAsAnyKind) {
    VariablesGame game;
    EXPECT_EQ(Text("Hello [Global.name]").EvaluateString({}), "Hello Bob");
    // The stored text has ids, the set's 12 and the variable's 6, in place of the names.
    EXPECT_EQ(Text("Hello [Global.name]").contents(), "Hello [12.6]");
    EXPECT_EQ(Text("at [Global.place]").EvaluateString({}), "at (1.5, -2.5, 3)");
    // A tag that stands alone gives the variable's display form, which cuts the decimals: 1.5
    // becomes 1 and -2.5 becomes -2. Inside a longer text the full values are used.
    EXPECT_EQ(Text("[Global.place]").EvaluateString({}), "(1, -2, 3)");
    EXPECT_FALSE(Text("![Global.isOpen]").EvaluateBool({}));
    EXPECT_EQ(Text("([Global.gold], 2)").EvaluateVector({}), Vector3(10, 2, 0));

    ExpressionData twice = Text("2*[Global.gold]");
    EXPECT_EQ(twice.EvaluateNum({}), 20);
    game["gold"].SetNumValue(-3, true);
    EXPECT_EQ(twice.EvaluateNum({}), -6);
    // The value goes in as a unit: 5-(-3)^2 is 5-9, so -4. Pasted as bare characters, the minus
    // would not be squared along with the 3.
    EXPECT_EQ(Text("5-[Global.gold]^2").EvaluateNum({}), -4);
    EXPECT_EQ(Text("[Global.gold] gold").EvaluateString({}), "-3 gold");
    game["gold"].SetNumValue(100'000, true);
    // Large numbers are written out in full, not as 1e+05.
    EXPECT_EQ(Text("[Global.gold] gold").EvaluateString({}), "100000 gold");
}

TEST(Expression, ReadsWhatWasPutInOnlyOnce) {
    VariablesGame game;
    // The value is the variable's own tag. If inserted text were searched again, this would
    // replace itself without end.
    game["name"].SetStringValue("[12.6]", false);
    EXPECT_EQ(Text("<[Global.name]>").EvaluateString({}), "<[12.6]>");
    // An empty value leaves nothing between the tags, and the search must still find the second
    // one.
    game["name"].SetStringValue("", false);
    EXPECT_EQ(Text("[Global.name][Global.gold]").EvaluateString({}), "10");
}

TEST(Expression, TakesValuesAsTheyAre) {
    TestGame game;
    EXPECT_EQ(Read("7").EvaluateNum({}), 7);
    EXPECT_TRUE(Read("true").EvaluateBool({}));
    EXPECT_EQ(Read("[1, 2]").EvaluateVector({}), Vector3(1, 2));
    EXPECT_EQ(Read("\"7\"").EvaluateNum({}), 7);
    EXPECT_TRUE(Read("1").EvaluateBool({}));
    EXPECT_EQ(Read("true").EvaluateNum({}), 1);
}

TEST(Expression, HoldsAllThatItNeeds) {
    TestGame game;
    game.Load("Inn", R"([{"name": "Sign", "position": [2, 3]}])");
    // Equal bounds make the random functions predictable. The scene loaded above supplies the name
    // "Inn".
    EXPECT_EQ(Text("[RandomIntRange(4, 4)] in the [ActiveSceneName()]").EvaluateString({}),
              "4 in the Inn");
    // 7 % 4 is 3 and ceil(0.5) is 1, together 4.
    EXPECT_EQ(Text("7 % 4 + ceil([RandomFloatRange(0.5, 0.5)])").EvaluateNum({}), 4);
    EXPECT_FALSE(Text("[IsPlatform('PS5, Xbox')]").EvaluateBool({}));
    // The custom variable names no object whose position it should take, so the result is the zero
    // vector and not the position of the sign.
    EXPECT_EQ(Read(R"({"value": "[$here]", "customVariables": [
                  {"varRefName": "here", "type": "TransformPosition"}]})")
                  .EvaluateVector({}),
              Vector3());
}

TEST(Expression, SaysOnceWhatCannotBeRead) {
    VariablesGame game;
    const std::pair<const char*, const char*> formulas[] = {{"5 +", "\"5 +\" can't be computed"},
                                                            {"1,5", "it has 2 results"},
                                                            {"gold", "\"gold\" can't be computed"}};
    for (auto [formula, error] : formulas) {
        ExpressionData expression = Text(formula);
        // Evaluates three times while a single error is named below, since a formula that is asked
        // for each frame must not fill the log. A number that can't be computed comes back as NaN.
        for (int frame = 0; frame < 3; ++frame) EXPECT_TRUE(std::isnan(expression.EvaluateNum({})));
        game.ExpectError(error);
    }
    EXPECT_FALSE(Text("yes").EvaluateBool({}));
    game.ExpectError("bool.TryParse failed for final expression string: \"yes\"");
    // A vector needs two or three parts, each of them a number. Otherwise the result is zero.
    for (const char* place : {"1,2,3,4", "(1)", "1,x"}) {
        EXPECT_EQ(Text(place).EvaluateVector({}), Vector3());
        game.ExpectError("string to Vector2 or Vector3 parsing failed");
    }
    // A lone tag takes the value straight from the variable, so a wrong type gives 0 here and not
    // the NaN of a broken formula.
    EXPECT_EQ(Text("[Global.name]").EvaluateNum({}), 0);
    game.ExpectError(
        "ExpressionData: EvaluateNum (InputType.GameVariable): input game variable is not a number "
        "type and cannot be evaluated as a number. Returning a default value of 0");
    // Nothing is evaluated here: an unknown name is already reported while reading, where the file
    // and line are known.
    Text("Hello [Global.nobody]");
    game.ExpectError("Expression.json:1: Could not find a GameVariable with the name \"nobody\"");
}

TEST(Expression, KeepsBracketsThatAreNoTag) {
    TestGame game;
    EXPECT_EQ(Text("a[").EvaluateString({}), "a[");
    std::string error;
    auto mode = ExpressionData::ParseVariablesMode::ReplaceContentsWithCurValue;
    // An empty pair of brackets is plain text. The index in the error counts from 0, so the
    // bracket before "a" is at 3, and the text comes back unchanged.
    EXPECT_EQ(ExpressionData::ParseForVariables("[] [a", mode, nullptr, &error), "[] [a");
    EXPECT_EQ(error,
              "Expression parsing error: unclosed variable expression. '[' at char index 3 does "
              "not have a closing ']'");
}

TEST(Expression, ComputesAlikeInEveryLanguage) {
    struct Comma : std::numpunct<char> {
        char do_decimal_point() const override { return ','; }
    };
    TestGame game;
    // The locale takes over the facet and deletes it. The setting is global to the process, so it
    // must be put back for the tests that follow; EXPECT_EQ doesn't leave the function on failure,
    // so the last line is still reached.
    std::locale before = std::locale::global(std::locale(std::locale(), new Comma));
    EXPECT_EQ(Text("1.5 * 2").EvaluateNum({}), 3);
    std::locale::global(before);
}

TEST(Expression, NeverBringsAVariableWhatCannotBeSaved) {
    VariablesGame game;
    // These give NaN, infinity and a number above 2147483647, the largest that a 32-bit int can
    // hold. Each is refused and gold keeps its 10.
    for (const char* formula : {"0/0", "1/0", "3e9"}) {
        game["gold"].SetNumValue(Text(formula).EvaluateNum({}), true);
        game.ExpectError("GameVariable \"gold\": Cannot set numValue to ");
    }
    EXPECT_EQ(game["gold"].numValue(), 10);
    game["place"].SetVectorValue({0, std::nanf(""), 0}, true);
    game.ExpectError("GameVariable \"place\": Cannot set vectorValue to (0, nan, 0)");
    // One bad component refuses the whole vector: x is still 1.5, not the 0 that came with it.
    EXPECT_EQ(game["place"].vectorValue().x, 1.5f);
}
