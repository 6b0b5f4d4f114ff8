/*
 * Evaluates a flat list of elements as nested groups. Evaluate treats the whole list as one group
 * of which all must hold, and EvaluateElementsList calls itself for each group that begins inside.
 * All these calls move one shared index forward. As soon as a group's result is settled, SkipGroup
 * takes the index behind its end without evaluating the rest.
 */
#include "cutscene/variables/ConditionalData.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

using ElementType = ConditionalDataElement::ElementType;

ENGINE_FIELDS(ConditionalDataElement, elementType, comparisonType, notComparison, numberComparison,
              stringComparison, vectorComparison, leftExpression, rightExpression)
ENGINE_FIELDS(ConditionalData, elements, customVariablesCollection)

bool ConditionalDataElement::Evaluate(const VariableScope& scope) const {
    constexpr float nearEnough = 0.001f;
    if (elementType != ElementType::Compare) {
        engine::LogError(
            "Cannot Evaluate a ConditionalDataElement with a non-evaluation ElementType. "
            "elementType: " +
            engine::EnumName(elementType));
        return false;
    }
    const ExpressionData &left = leftExpression, &right = rightExpression;
    switch (comparisonType) {
        case ComparisonType::Number: {
            float first = left.EvaluateNum(scope), second = right.EvaluateNum(scope);
            // "!=" between two bools turns the result round when notComparison is set: a
            // comparison that holds gives true != true, so false.
            return notComparison !=
                   ComparisonHelper::CompareFloat(first, second, numberComparison, nearEnough);
        }
        case ComparisonType::String: {
            std::string first = left.EvaluateString(scope), second = right.EvaluateString(scope);
            return notComparison !=
                   ComparisonHelper::CompareString(first, second, stringComparison);
        }
        case ComparisonType::Bool: {
            bool first = left.EvaluateBool(scope), second = right.EvaluateBool(scope);
            return notComparison != (first == second);
        }
        case ComparisonType::Vector: {
            engine::Vector3 first = left.EvaluateVector(scope),
                            second = right.EvaluateVector(scope);
            return notComparison != ComparisonHelper::CompareVector3(first, second,
                                                                     vectorComparison, nearEnough,
                                                                     nearEnough, nearEnough);
        }
    }
    return true;
}

bool ConditionalData::Evaluate(const VariableScope& scope) const {
    int index = 0;
    return EvaluateElementsList(index, true, scope);
}

// The scope is a copy, so setting customVariables leaves the caller's scope as it was.
bool ConditionalData::EvaluateElementsList(int& index, bool isAndGroup, VariableScope scope) const {
    if (elements.empty()) return EMPTY_ELEMENTS_EVAL;
    scope.customVariables = &customVariablesCollection;
    int budget = 100'000;  // against endless lists
    while (index < static_cast<int>(elements.size())) {
        // The index moves on first, so a nested call starts at the first element inside its group.
        const ConditionalDataElement& element = elements[static_cast<size_t>(index++)];
        if (budget-- == 0) {
            ++index;
            break;
        }
        if (element.elementType == ElementType::EndGroup) break;
        bool holds =
            element.elementType == ElementType::Compare
                ? element.Evaluate(scope)
                : EvaluateElementsList(index, element.elementType == ElementType::AllTrue, scope);
        // The first false settles an "all" group and the first true an "any" group; that value is
        // the group's result.
        if (holds != isAndGroup) {
            // Without this the caller would take the remaining elements for its own.
            SkipGroup(index, budget);
            return holds;
        }
    }
    // Nothing settled the group, so an "all" group holds and an "any" group doesn't, even with no
    // elements in it.
    return isAndGroup;
}

// Moves on behind the end of the group that the index is in.
void ConditionalData::SkipGroup(int& index, int& budget) const {
    // Starts at 1 for the group itself. With AnyTrue, Compare, EndGroup, EndGroup ahead, the count
    // goes 2, 2, 1, 0.
    int openGroups = 1;
    while (openGroups > 0 && index < static_cast<int>(elements.size()) && budget-- > 0) {
        ElementType type = elements[static_cast<size_t>(index++)].elementType;
        if (type == ElementType::EndGroup) --openGroups;
        if (type == ElementType::AllTrue || type == ElementType::AnyTrue) ++openGroups;
    }
}

}  // namespace Plotwright
