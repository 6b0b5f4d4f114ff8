#pragma once

#include <array>
#include <string>
#include <vector>

#include "core/saving/GameVariable.h"
#include "cutscene/variables/PlatformMatchInfo.h"
#include "cutscene/variables/SupportedGameVariableTypes.h"

namespace Plotwright {

class CustomExpressionSubdomain;

// A value that no game variable holds, such as a random number or the scene's name, under a name
// for expressions. A domain computes it from the parameters; see CustomExpressionDomain.h for what
// there is. An expression has it in place, "[RandomIntRange(1, 6)]"; a list of them says
// {"varRefName": "$dice", "type": "RandomIntRange", "numParameter1": 1, "numParameter2": 6}.
class CustomExpressionVariable {
    ENGINE_RECORD(CustomExpressionVariable)

    CustomExpressionVariable() = default;
    CustomExpressionVariable(const std::string& varRefName, std::string domainName,
                             ComparisonType comparisonType)
        : CustomExpressionVariable(varRefName, 0, std::move(domainName), comparisonType) {}
    CustomExpressionVariable(const std::string& varRefName, int enumTypeIndex,
                             std::string domainName, ComparisonType comparisonType)
        : domainName(std::move(domainName)),
          comparisonType(comparisonType),
          enumTypeIndex(enumTypeIndex),
          varRefName(GetValidatedName(varRefName)) {}

    // What "RandomIntRange(1, 6)" stands for; it has that name. `error` says what is wrong with it.
    static CustomExpressionVariable FromCall(const std::string& call, std::string& error);

    // --- Which value it is
    std::string domainName;
    ComparisonType comparisonType = ComparisonType::Number;
    int enumTypeIndex = 0;  // which of the domain's values of this kind it is
    bool MatchesLookupInfo(const std::string& domain, ComparisonType kind, int typeIndex) const;

    // --- What it is called; the name begins with "$".
    std::string varRefName = "$";
    static std::string GetValidatedName(const std::string& tryName);
    std::string GetValidatedName() const { return GetValidatedName(varRefName); }
    void SetVarRefName(const std::string& newName) { varRefName = GetValidatedName(newName); }

    // --- Parameters; each expression type reads its own.
    int intParameter1 = 0, intParameter2 = 0, intParameter3 = 0;
    float numParameter1 = 0, numParameter2 = 0, numParameter3 = 0;
    std::string stringParameter1, stringParameter2, stringParameter3;
    bool boolParameter1 = false, boolParameter2 = false, boolParameter3 = false;
    engine::Ref<engine::Object> objectParameter1, objectParameter2, objectParameter3;
    PlatformMatchInfo platformMatchInfo;

    // --- Value. A variable that no domain computes logs an error and gives the kind's default.
    float EvaluateNum() const;
    std::string EvaluateString() const;
    bool EvaluateBool() const;
    engine::Vector3 EvaluateVector() const;
    GameVariable::Value EvaluateToObject() const;  // a value of its own kind
    std::string EvaluateToString() const;

    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    const CustomExpressionSubdomain* GetSubdomain() const;  // null when there is no such domain
    // The same, but a missing domain is logged as an error of that function.
    const CustomExpressionSubdomain* SubdomainFor(const std::string& function) const;

    bool SetType(const std::string& expressionType);
    bool SetParameter(std::string_view fieldName, std::string_view value, std::string& error);

    std::string m_type;  // in files: names domain, kind and expression type at once
};

}  // namespace Plotwright
