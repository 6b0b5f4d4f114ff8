#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "cutscene/variables/CustomExpressionVariable.h"

namespace Plotwright {

// The custom variables of a condition, a command or a formula.
class CustomVariablesCollection {
    ENGINE_RECORD(CustomVariablesCollection)

    using List = std::vector<const CustomExpressionVariable*>;

    std::vector<CustomExpressionVariable> customVariables;

    // The variables of one kind, in their order.
    List GetCustomExpressionVariablesOfType(ComparisonType comparisonType) const;
    List customNums() const { return GetCustomExpressionVariablesOfType(ComparisonType::Number); }
    List customStrings() const {
        return GetCustomExpressionVariablesOfType(ComparisonType::String);
    }
    List customBools() const { return GetCustomExpressionVariablesOfType(ComparisonType::Bool); }
    List customVectors() const {
        return GetCustomExpressionVariablesOfType(ComparisonType::Vector);
    }

    // The first variable with that name, or null.
    const CustomExpressionVariable* GetCustomExpressionVariable(std::string_view name) const;
    const CustomExpressionVariable* GetCustomExpressionVariable(std::string_view name,
                                                                ComparisonType kind) const;
    void ClearVariablesOfType(ComparisonType comparisonType);
    // The names of the variables that can stand for a game variable of one of these types.
    std::vector<std::string> GetAvailVariableNames(const SupportedGameVariableTypes& types) const;

    void ReadFrom(const engine::Json& from, engine::References& references);
};

}  // namespace Plotwright
