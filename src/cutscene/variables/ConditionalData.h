#pragma once

#include <vector>

#include "cutscene/variables/ComparisonHelper.h"
#include "cutscene/variables/ExpressionData.h"

namespace Plotwright {

// A line of a condition: a comparison, or the beginning or end of a group of lines.
class ConditionalDataElement {
    ENGINE_RECORD(ConditionalDataElement)

    enum class ElementType { Compare, AllTrue, AnyTrue, EndGroup };
    MEMBER_ENUM_NAMES(ElementType, Compare, AllTrue, AnyTrue, EndGroup)

    explicit ConditionalDataElement(ElementType type = ElementType::Compare) : elementType(type) {}

    ElementType elementType;
    ComparisonType comparisonType = ComparisonType::Number;
    bool notComparison = false;  // turns the result round
    FloatComparisonType numberComparison = FloatComparisonType::EqualTo;
    StringComparisonType stringComparison = StringComparisonType::EqualTo;
    VectorComparisonType vectorComparison = VectorComparisonType::EqualTo;
    ExpressionData leftExpression, rightExpression;

    bool Evaluate(const VariableScope& scope) const;  // only for a comparison
};

// Whether something holds: whether a branch is taken, a page of an event is active. A file writes
//
//     "[Global.gold] >= 10"
//     "[Inn.isOpen] && ([Party.name] == 'Anna' || ![self.A])"
//     ["[Inn.isOpen]", "[Global.gold] > 3"]    all of them hold
//     {"any": [..., {"all": [...]}]}           one of them holds; groups may stand in groups
//
// Comparisons: == != > < >= <= ~= (nearly equal), and for texts also: contains, starts with, ends
// with. Each side is an expression (see ExpressionData.h); a text that isn't one stands in single
// quotes. A variable alone holds when it is true. "!" turns round the comparison or the parentheses
// behind it. {"customVariables": [...], "all": [...]} gives the expressions custom variables.
class ConditionalData {
    ENGINE_RECORD(ConditionalData)

    static constexpr bool EMPTY_ELEMENTS_EVAL = true;

    std::vector<ConditionalDataElement> elements;
    CustomVariablesCollection customVariablesCollection;

    // Commands pass their context.
    bool Evaluate(const VariableScope& scope) const;
    // One group, which begins at the index. The index is then behind it.
    bool EvaluateElementsList(int& index, bool isAndGroup, VariableScope scope) const;

    // --- As files have it: ConditionalDataText.cpp
    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    void ReadElements(const engine::Json& from, bool isInAllGroup);
    void SkipGroup(int& index, int& budget) const;
};

}  // namespace Plotwright
