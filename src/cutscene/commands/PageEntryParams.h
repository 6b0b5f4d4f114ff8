#pragma once

#include <string>

#include "cutscene/variables/ExpressionData.h"
#include "engine/data/Enum.h"

namespace Plotwright {

enum class PageEntryType { Default, String, Number, StringAndNumber };
ENUM_NAMES(PageEntryType, Default, String, Number, StringAndNumber)

// Tells the entries of a page apart: a run that asks for the number 3 begins at the entry that has
// it. Authored files write just the number or the text.
class PageEntryParams {
    ENGINE_RECORD(PageEntryParams)

    PageEntryType pageEntryType = PageEntryType::Default;
    ExpressionData stringExpression, numExpression;

    std::string GetStringParam(const VariableScope& scope) const {
        return stringExpression.EvaluateString(scope);
    }
    float GetNumParam(const VariableScope& scope) const { return numExpression.EvaluateNum(scope); }
    // Whether the values that both ask for are equal now.
    bool Matches(const PageEntryParams& other, const VariableScope& scope) const;
    // Whether both are written alike.
    static bool DataEquals(const PageEntryParams& params1, const PageEntryParams& params2);
    // "Number: 5", for messages.
    std::string GetDisplayString() const;

    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
