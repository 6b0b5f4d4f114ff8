#pragma once

#include <string>

#include "cutscene/variables/CustomVariablesCollection.h"
#include "cutscene/variables/GameVariableReference.h"

namespace Plotwright {

// A value that authored content gives: one side of a comparison, what a variable is set to, the
// damage of a skill. A file writes
//
//     7, true, [1, 2]                  the value itself
//     "[Global.gold]"                  a game variable; [self.A] is one of the object that asks
//     "[RandomIntRange(1, 6)]"         a value that no variable holds, see CustomExpressionDomain.h
//     "[Global.gold] / 2 + 1"          a text, in which the values take the tags' places
//
// A text can be read as any kind of value: "Hello, [Party.leader]!", "![Inn.isOpen]", "([x], 3)".
// Numbers may use + - * / % ^, parentheses, and functions such as floor, round, min and sqrt.
//
// What needs a scene object is declared beside the value, under a name:
//     {"value": "[$door]", "customVariables": [
//         {"varRefName": "$door", "type": "TransformPosition", "objectParameter1": "../Door"}]}
class ExpressionData {
    ENGINE_RECORD(ExpressionData)

    enum class InputType { StringExpression, Constant, GameVariable, CustomExpressionVariable };
    MEMBER_ENUM_NAMES(InputType, StringExpression, Constant, GameVariable, CustomExpressionVariable)

    explicit ExpressionData(InputType type = InputType::StringExpression) : inputType(type) {}
    static ExpressionData ConstantNumExpression(float value);
    static ExpressionData ConstantStringExpression(std::string value);
    static ExpressionData ConstantBoolExpression(bool value);
    static ExpressionData ConstantVectorExpression(engine::Vector3 value);
    static ExpressionData GameVariableExpression(GameVariableReference reference);
    static ExpressionData CustomExpressionVariableExpression(const std::string& name);
    // A text as a file has it. `error` says what is wrong with it.
    static ExpressionData FromText(const std::string& text, std::string& error);

    // The value, read as one of these kinds. What can't be read so is an error and gives 0, false,
    // an empty text or the zero vector; a formula that can't be read gives not-a-number, with an
    // error for each new text. Commands pass their context.
    float EvaluateNum(const VariableScope& scope) const;
    bool EvaluateBool(const VariableScope& scope) const;
    std::string EvaluateString(const VariableScope& scope) const;
    engine::Vector3 EvaluateVector(const VariableScope& scope) const;
    // Why it can never be read as this kind; nothing when it can, or when only the game will show.
    std::string ProblemAs(ComparisonType kind) const;

    void ReadFrom(const engine::Json& from, engine::References& references);

    // --- Where the value comes from; the other fields are idle.
    InputType inputType;
    GameVariableReference inputGVRef;
    float inputNum = 0;
    bool inputBool = false;
    std::string inputString;
    engine::Vector3 inputVector;
    std::string customExpressionVariableName;  // with its "$"
    // The text has each game variable as a tag of two ids, [174078220.604378349], and once more as
    // people read it.
    const std::string& contents() const { return m_contents; }
    const std::string& readableContents() const { return m_readableContents; }
    void SetContentsDirect(const std::string& text) { m_contents = m_readableContents = text; }

    // Its own custom variables. Those of whoever asks come with the scope.
    CustomVariablesCollection customVariablesCollection;

    // --- Tags in a text: ExpressionDataText.cpp
    enum class ParseVariablesMode {
        ReplaceContentsWithCurValue,
        ReplaceReadableContentsWithContents,
        ReplaceContentsWithReadableContents,
    };
    // Puts in for each tag what the mode says. When that fails the text comes back as it was, and
    // `errorMessage` says why; it is empty otherwise. Without a list of custom variables their tags
    // are errors.
    static std::string ParseForVariables(const std::string& origString, ParseVariablesMode mode,
                                         const CustomVariablesCollection::List* customVariables,
                                         std::string* errorMessage = nullptr);
    static std::string EvaluateCustomVariableString(
        std::string_view tag, const CustomVariablesCollection::List* customVariables);
    // Empty, with an error, when there is no such variable.
    static std::string GetObjValueStringFromVarTag(std::string_view tag);

private:
    // The text with its variables' values, among them the custom ones of that kind.
    std::string FinalContents(ComparisonType kind, const VariableScope& scope) const;
    float EvaluateFormula(const VariableScope& scope) const;
    bool EvaluateTruth(const VariableScope& scope) const;
    engine::Vector3 EvaluatePlace(const VariableScope& scope) const;
    template <class T>
    T InputValue(ComparisonType kind, const VariableScope& scope, auto ofGameVariable,
                 T (CustomExpressionVariable::*ofCustomVariable)() const) const;
    // None, with an error, when there is none of that kind.
    const GameVariable* InputVariable(ComparisonType kind, const VariableScope& scope) const;
    const CustomExpressionVariable* InputCustomVariable(ComparisonType kind,
                                                        const VariableScope& scope) const;
    // Its own custom variables and those of the scope that can be read as this kind.
    CustomVariablesCollection::List CustomVariables(ComparisonType kind,
                                                    const VariableScope& scope) const;
    bool HasCustomVariables(const VariableScope& scope) const;
    std::optional<ComparisonType> KnownKind() const;
    std::string ExampleContents() const;

    std::string m_contents, m_readableContents;
    mutable std::string m_lastFinalContents;  // the formula that was computed last
    mutable float m_lastNumResult = 0;
    mutable bool m_hasLastResult = false;
};

}  // namespace Plotwright
