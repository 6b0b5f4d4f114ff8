/*
 * Checks how conditions are read and evaluated. Some are lists of elements put together by hand,
 * which try out the grouping and the order of evaluation; the others are JSON text, read through
 * the class info of ConditionalData just as a file would be. Both kinds end in
 * ConditionalData::Evaluate, and a helper for each returns its result. The variables they name
 * belong to the VariablesGame, so each test makes one before it evaluates anything.
 */
#include <gtest/gtest.h>

#include "VariablesGame.h"
#include "cutscene/variables/ConditionalData.h"
#include "engine/data/Fields.h"

using namespace Plotwright;
using Element = ConditionalDataElement;
using ElementType = Element::ElementType;

namespace {

Element Compare(ExpressionData left, ExpressionData right) {
    Element element;
    element.comparisonType = ComparisonType::Bool;
    element.leftExpression = std::move(left);
    element.rightExpression = std::move(right);
    return element;
}
Element Constant(bool value) {
    return Compare(ExpressionData::ConstantBoolExpression(value),
                   ExpressionData::ConstantBoolExpression(true));
}
// Logs an error when it is evaluated.
Element Missing() {
    // The reference points to a variable that isn't there. An element that should be passed over
    // can thus be caught: if it is evaluated after all, an error is in the log.
    return Compare(ExpressionData::GameVariableExpression(GameVariableReference(12, 99)),
                   ExpressionData::ConstantBoolExpression(true));
}

bool Evaluate(std::vector<Element> elements) {
    ConditionalData condition;
    condition.elements = std::move(elements);
    return condition.Evaluate({});
}

// As a file has it.
bool Evaluate(const std::string& text) {
    // The name given here is what the errors show as the place, as in "Condition.json:1: ...".
    engine::JsonDocument document(text, "Condition.json");
    ConditionalData condition;
    engine::References references;
    ConditionalData::ClassInfo().Read(document.root(), &condition, references);
    return condition.Evaluate({});
}

}  // namespace

// The list is flat: AllTrue and AnyTrue open a group, EndGroup closes it, and outside of any group
// all elements must hold. As soon as a result is settled, the rest of its group is passed over,
// including the groups inside it.
TEST(Condition, LooksOnlyAtWhatDecides) {
    VariablesGame game;
    const Element all(ElementType::AllTrue), any(ElementType::AnyTrue), end(ElementType::EndGroup);
    const Element yes = Constant(true), no = Constant(false), missing = Missing();
    // "yes" settles the outer group, so the inner one with the missing variable is skipped up to
    // its own end, and "no" is skipped too. The last element, y, then decides.
    for (bool y : {false, true})
        EXPECT_EQ(Evaluate({any, yes, all, missing, end, no, end, Constant(y)}), y);
    // The type is spelled out because empty braces would fit both overloads of Evaluate. A
    // condition without elements holds, as does an empty group of AllTrue.
    EXPECT_TRUE(Evaluate(std::vector<Element>()));
    EXPECT_TRUE(Evaluate({all, end}));
    EXPECT_FALSE(Evaluate({any, no, no, end}));
    EXPECT_FALSE(Evaluate({no, any, missing, end}));
    EXPECT_TRUE(Evaluate({yes, end, no}));  // the end of a group that has no beginning
    // Groups left open end with the list: the inner one is false for its "no", and so neither
    // entry of the outer one holds.
    EXPECT_FALSE(Evaluate({any, no, all, yes, no}));
}

TEST(Condition, IsWrittenAsPeopleReadIt) {
    VariablesGame game;
    // Gold is 10, luck 0.5 and the name Bob. A leading "!" turns round the whole comparison, so
    // "![Global.gold] < 10" holds. "~=" lets 0.0005 pass but not 0.002. An "&&" within quotes is
    // plain text. round(2.5) gives 3, and 10 % 4 equals floor(2.9), both being 2. A bare list
    // means that all its entries must hold. Each entry of "any" stays a group of its own: "true &&
    // false" doesn't hold although it contains a true.
    const std::pair<const char*, bool> cases[] = {
        {R"("[Global.gold] >= 10")", true},
        {R"("[Global.gold] > 5 + 5")", false},
        {R"("[Global.gold] != 10")", false},
        {R"("![Global.gold] < 10")", true},
        {R"("[Global.luck] ~= 0.5005")", true},
        {R"("[Global.luck] ~= 0.502")", false},
        {R"("[Global.isOpen]")", true},
        {R"("![Global.isOpen]")", false},
        {R"("[Global.isOpen] == false")", false},
        {R"("[Global.name] == 'Bob'")", true},
        {R"("[Global.name] == Bob")", true},
        {R"("[Global.name] starts with B")", true},
        {R"("[Global.name] contains 'b > a'")", false},
        {"\"[Global.place] == (1.5, -2.5, 3)\"", true},
        {R"("[Global.gold] > 5 && [Global.luck] > 5")", false},
        {R"("[Global.gold] < 5 || [Global.luck] < 5 && [Global.isOpen]")", true},
        {R"("([Global.isOpen] || [Global.gold] < 5) && [Global.luck] > 5")", false},
        {R"-("!([Global.isOpen] && [Global.gold] < 5)")-", true},
        {R"-("![Global.isOpen] || !([Global.gold] < 5 || [Global.luck] == 0.5)")-", false},
        {R"("([Global.gold] + 4) * 3 == 42 && [Global.name] == 'a && b' || [Global.isOpen]")",
         true},
        {R"-("[Global.gold] % 4 == floor(2.9) && [RandomIntRange(3, 3)] == round(2.5)")-", true},
        {R"(["[Global.isOpen]", "[Global.gold] == 1"])", false},
        {R"({"any": [false, {"all": [true, "[Global.gold] == 10"]}]})", true},
        {R"({"any": ["true && false", "false && true"]})", false},
        {R"({"customVariables": [{"varRefName": "$dice", "type": "RandomIntRange",
                                  "numParameter1": 2, "numParameter2": 2}],
             "all": ["[$dice] == 2", "[$dice] + 1 == 3"]})",
         true}};
    for (auto [text, holds] : cases) EXPECT_EQ(Evaluate(text), holds) << text;
}

// The texts are read but not evaluated, so these mistakes come to light on loading. The part
// quoted in a message shows where the text was split: "=>" is cut at ">", which leaves
// "[Global.gold] =" as the left side.
TEST(Condition, ReportsWhatCannotBeCompared) {
    VariablesGame game;
    const std::pair<const char*, const char*> cases[] = {
        {R"("[Global.gold] == 'Bob'")", "Condition.json:1: compares a Number with a String"},
        {R"("[Global.name] > 'Bob'")", "a String can't be compared with \">\""},
        {R"("[Global.gold] ==")", "one side of the comparison is missing"},
        {R"({"some": []})", "a condition has no \"some\""},
        {R"("[Global.gold] = 5")", "Condition.json:1: \"[Global.gold] = 5\" isn't understood"},
        {R"("[Global.gold] => 5")", "\"[Global.gold] =\" isn't understood"},
        {R"("1 < [Global.gold] < 5")", "\"[Global.gold] < 5\" isn't understood"},
        {R"("5")", "\"5\" isn't true or false"},
        {R"("[Global.gold]")", "isn't true or false"},
        {R"("[Global.gold] > 5 +")", "\"5 +\" can't be read as a Number: "},
        {R"("[Global.gold] > 5 && ")", "one side of the comparison is missing"},
        {R"("([Global.gold] > 5")", "a quote, bracket or parenthesis isn't closed"},
        {R"("[$dice] > 5")", "there is no custom variable \"$dice\""},
        {R"("[Dice(6)] > 5")", "there is no value \"Dice\""},
        {R"("[RandomIntRange(6)] > 5")", "RandomIntRange takes 2 values in parentheses"}};
    for (auto [text, error] : cases) {
        engine::JsonDocument document(text, "Condition.json");
        ConditionalData condition;
        engine::References references;
        ConditionalData::ClassInfo().Read(document.root(), &condition, references);
        game.ExpectError(error);
    }
    // An unknown way to compare strings counts as false, and notComparison then turns that into
    // true. Both evaluations log the error, hence the loop that expects it twice.
    Element element(ElementType::Compare);
    element.comparisonType = ComparisonType::String;
    element.stringComparison = StringComparisonType::Empty3;
    EXPECT_FALSE(Evaluate({element}));
    element.notComparison = true;
    EXPECT_TRUE(Evaluate({element}));
    for (int i = 0; i < 2; ++i) game.ExpectError("Invalid StringComparisonType; value1: ");
    // An element that opens a group has no value by itself. Evaluated alone it gives false and
    // logs an error.
    EXPECT_FALSE(Element(ElementType::AllTrue).Evaluate({}));
    game.ExpectError("non-evaluation ElementType. elementType: AllTrue");
}
