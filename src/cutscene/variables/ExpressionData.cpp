/*
 * Turns authored content into a number, bool, text or vector when asked. ReadFrom settles
 * inputType from the form of the JSON, and each Evaluate method branches on it: a constant returns
 * its stored field, a text goes through FinalContents and, unless a text is wanted, is then
 * parsed, and the other two input types go through InputValue to a variable. Custom variables come
 * from the expression itself and from the scope passed to each call. Problems found during
 * evaluation are reported or logged, and the caller still gets a value.
 */
#include "cutscene/variables/ExpressionData.h"

#include <algorithm>
#include <functional>
#include <span>

#include "core/utilities/FromText.h"
#include "core/utilities/ReportOnce.h"
#include "core/utilities/TextForm.h"
#include "cutscene/variables/Formula.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(ExpressionData, inputType, m_contents, m_readableContents, inputGVRef, inputNum,
              inputBool, inputString, inputVector, customExpressionVariableName,
              customVariablesCollection)

namespace {

// What the messages say about each kind of value, by ComparisonType.
struct KindTexts {
    const char *function, *kind, *type, *neutral;
};
// TextsOf indexes this table with the enum's value, so the entries must stay in the order of
// ComparisonType. The string entry has no type text because InputVariable accepts a variable of
// any kind as a string.
constexpr KindTexts kindTexts[] = {
    {"EvaluateNum", "num", "a number type and cannot be evaluated as a number", "0"},
    {"EvaluateString", "string", "", "empty string"},
    {"EvaluateBool", "bool", "a bool type and cannot be evaluated as a bool", "false"},
    {"EvaluateVector", "vector", "a Vector type and cannot be evaluated as a Vector2 or Vector3",
     "Vector3.zero"},
};
const KindTexts& TextsOf(ComparisonType kind) { return kindTexts[static_cast<size_t>(kind)]; }

void ReportInput(ComparisonType kind, const char* inputType, const std::string& problem) {
    ReportOnce(std::string("ExpressionData: ") + TextsOf(kind).function + " (InputType." +
               inputType + "): " + problem);
}

// A vector loses its fractions here, though not in a text around it.
std::string TextOf(const GameVariable& variable) {
    if (variable.GetComparisonType() != ComparisonType::Vector)
        return ValueText(variable.GetValue());
    auto [x, y, z] = variable.vectorIntValue();
    return "(" + TextForm(x) + ", " + TextForm(y) + ", " + TextForm(z) + ")";
}

}  // namespace

// --- Making one

ExpressionData ExpressionData::ConstantNumExpression(float value) {
    // Only the field of the given kind is filled, so the expression should be evaluated as that
    // kind: EvaluateString on this one gives an empty text. Constants read by ReadFrom have their
    // text form as well.
    ExpressionData expression(InputType::Constant);
    expression.inputNum = value;
    return expression;
}
ExpressionData ExpressionData::ConstantStringExpression(std::string value) {
    ExpressionData expression(InputType::Constant);
    expression.inputString = std::move(value);
    return expression;
}
ExpressionData ExpressionData::ConstantBoolExpression(bool value) {
    ExpressionData expression(InputType::Constant);
    expression.inputBool = value;
    return expression;
}
ExpressionData ExpressionData::ConstantVectorExpression(engine::Vector3 value) {
    ExpressionData expression(InputType::Constant);
    expression.inputVector = value;
    return expression;
}
ExpressionData ExpressionData::GameVariableExpression(GameVariableReference reference) {
    ExpressionData expression(InputType::GameVariable);
    expression.inputGVRef = std::move(reference);
    return expression;
}
ExpressionData ExpressionData::CustomExpressionVariableExpression(const std::string& name) {
    ExpressionData expression(InputType::CustomExpressionVariable);
    // InputCustomVariable compares whole names, so the "$" has to be there.
    expression.customExpressionVariableName = name.starts_with('$') ? name : "$" + name;
    return expression;
}

void ExpressionData::ReadFrom(const engine::Json& from, engine::References& references) {
    using Kind = engine::Json::Kind;
    // The type of the field passed in selects the engine's reader for it.
    auto read = [&](auto& value) {
        inputType = InputType::Constant;
        engine::TypeOf<std::remove_reference_t<decltype(value)>>().Read(from, &value, references);
        inputString = TextForm(value);  // whoever needs a text takes any value
    };
    if (from.kind() == Kind::Number) {
        read(inputNum);
        // Numbers and bools stand in for each other: 7 also reads as true and 0 as false, while
        // true also reads as 1. A list sets neither of them.
        inputBool = inputNum != 0;
    } else if (from.kind() == Kind::True || from.kind() == Kind::False) {
        read(inputBool);
        inputNum = inputBool ? 1 : 0;
    } else if (from.IsList()) {
        read(inputVector);
    } else if (from.IsText()) {
        std::string error;
        *this = FromText(std::string(from.Text()), error);
        if (!error.empty()) from.Report(error);
    } else if (engine::Json value = from["value"]) {
        // The value is read before the declared variables because a text replaces the whole
        // expression, and with it any variables already in the collection.
        ReadFrom(value, references);
        // They stay where they are read: what they refer to is found later.
        const engine::Json declared = from["customVariables"];
        std::vector<CustomExpressionVariable>& variables =
            customVariablesCollection.customVariables;
        // Declared variables go behind those already there. The vector gets its full size before
        // the first one is read, since growing it inside the loop could move elements whose
        // addresses have been noted in references.
        size_t next = variables.size();
        variables.resize(next + (declared.IsList() ? declared.Count() : 0));
        if (declared.IsList())
            for (engine::Json each : declared) variables[next++].ReadFrom(each, references);
    } else {
        // An object without a "value" is taken as the full record, with inputType and the other
        // fields spelled out.
        ClassInfo().ReadFields(from, this, references);
    }
}

// --- Evaluation

float ExpressionData::EvaluateNum(const VariableScope& scope) const {
    if (inputType == InputType::StringExpression) return EvaluateFormula(scope);
    if (inputType == InputType::Constant) return inputNum;
    return InputValue(ComparisonType::Number, scope, &GameVariable::numValue,
                      &CustomExpressionVariable::EvaluateNum);
}

bool ExpressionData::EvaluateBool(const VariableScope& scope) const {
    if (inputType == InputType::StringExpression) return EvaluateTruth(scope);
    if (inputType == InputType::Constant) return inputBool;
    return InputValue(ComparisonType::Bool, scope, &GameVariable::boolValue,
                      &CustomExpressionVariable::EvaluateBool);
}

engine::Vector3 ExpressionData::EvaluateVector(const VariableScope& scope) const {
    if (inputType == InputType::StringExpression) return EvaluatePlace(scope);
    if (inputType == InputType::Constant) return inputVector;
    return InputValue(ComparisonType::Vector, scope, &GameVariable::vectorValue,
                      &CustomExpressionVariable::EvaluateVector);
}

std::string ExpressionData::EvaluateString(const VariableScope& scope) const {
    if (inputType == InputType::StringExpression)
        return FinalContents(ComparisonType::String, scope);
    if (inputType == InputType::Constant) return inputString;
    // A text can be had from a variable of any kind, so both readers convert: TextOf for game
    // variables, EvaluateToString for custom ones.
    return InputValue(ComparisonType::String, scope, &TextOf,
                      &CustomExpressionVariable::EvaluateToString);
}

// The value of the game variable or the custom one, each read in its way.
template <class T>
T ExpressionData::InputValue(ComparisonType kind, const VariableScope& scope, auto ofGameVariable,
                             T (CustomExpressionVariable::*ofCustomVariable)() const) const {
    // Callers deal with StringExpression and Constant first; whatever isn't GameVariable here is
    // treated as a custom variable. std::invoke lets ofGameVariable be a member of GameVariable or
    // a free function such as TextOf. A null variable has already been reported by the lookup, so
    // only the default T() remains to be returned.
    if (inputType == InputType::GameVariable) {
        const GameVariable* variable = InputVariable(kind, scope);
        return variable ? T(std::invoke(ofGameVariable, *variable)) : T();
    }
    const CustomExpressionVariable* variable = InputCustomVariable(kind, scope);
    return variable ? (variable->*ofCustomVariable)() : T();
}

const GameVariable* ExpressionData::InputVariable(ComparisonType kind,
                                                  const VariableScope& scope) const {
    const KindTexts& texts = TextsOf(kind);
    const GameVariable* variable = inputGVRef.gameVariable(scope);
    // A missing variable is reported and falls through to return null. One of the wrong kind is
    // treated as missing, so a bool variable read as a number gives 0 and not a converted value.
    if (!variable) {
        ReportInput(kind, "GameVariable",
                    std::string("input game variable is null. Returning default value of ") +
                        texts.neutral);
    } else if (kind != ComparisonType::String && variable->GetComparisonType() != kind) {
        ReportInput(kind, "GameVariable",
                    std::string("input game variable is not ") + texts.type +
                        ". Returning a default value of " + texts.neutral);
        return nullptr;
    }
    return variable;
}

const CustomExpressionVariable* ExpressionData::InputCustomVariable(
    ComparisonType kind, const VariableScope& scope) const {
    const char* inputName = "CustomExpressionVariable";
    // A scope that brings a collection passes this test even if the collection is empty; the
    // failure is then reported below as a name that wasn't found.
    if (!HasCustomVariables(scope)) {
        ReportInput(kind, inputName, "customVariablesCollection is null");
        return nullptr;
    }
    // The first match wins, and CustomVariables lists the expression's own variables before those
    // of the scope, so an own variable hides a namesake from the scope. One of another kind isn't
    // in the list at all, unless a string is wanted.
    const std::string& name = customExpressionVariableName;
    for (const CustomExpressionVariable* variable : CustomVariables(kind, scope))
        if (variable->varRefName == name) return variable;
    ReportInput(kind, inputName,
                std::string("Could not find CustomExpressionVariable ") + TextsOf(kind).kind +
                    " named \"" + name + "\"");
    return nullptr;
}

bool ExpressionData::HasCustomVariables(const VariableScope& scope) const {
    return scope.customVariables || !customVariablesCollection.customVariables.empty();
}

CustomVariablesCollection::List ExpressionData::CustomVariables(ComparisonType kind,
                                                                const VariableScope& scope) const {
    // The list points into both collections, so it must not outlive them or a change to them. A
    // scope without a collection contributes an empty span.
    CustomVariablesCollection::List list;
    for (const auto* collection : {&customVariablesCollection, scope.customVariables})
        for (const CustomExpressionVariable& variable :
             collection ? std::span(collection->customVariables)
                        : std::span<const CustomExpressionVariable>())
            if (kind == ComparisonType::String || variable.comparisonType == kind)
                list.push_back(&variable);
    return list;
}

float ExpressionData::EvaluateFormula(const VariableScope& scope) const {
    // The last result is kept with the text it came from. Variables are already replaced by their
    // values in that text, so a changed value gives a different text and a new computation: "4 / 2
    // + 1" is computed once, and "6 / 2 + 1" computes again.
    std::string formula = FinalContents(ComparisonType::Number, scope);
    // The flag matters for the first call: an empty formula would equal the initial
    // m_lastFinalContents and return 0 without being computed.
    if (m_hasLastResult && formula == m_lastFinalContents) return m_lastNumResult;
    std::string error;
    m_lastNumResult = static_cast<float>(ComputeFormula(formula, error));
    // From here on the text lives in m_lastFinalContents, which is why the message below uses
    // that. These members change in a const method, so one expression must not be evaluated on two
    // threads at once.
    m_lastFinalContents = std::move(formula);
    m_hasLastResult = true;
    // A failed result is kept too, so the same bad text is logged once in a row and not at each
    // evaluation.
    if (!error.empty())
        engine::LogError("ExpressionData.EvaluateNum: \"" + m_lastFinalContents +
                         "\" can't be computed: " + error);
    return m_lastNumResult;
}

bool ExpressionData::EvaluateTruth(const VariableScope& scope) const {
    std::string text = FinalContents(ComparisonType::Bool, scope);
    // One leading "!" is cut off by using the bool as the start index, 0 or 1. For "!true" the
    // rest reads as true, which equals isNegated, so the result is false; "!false" gives true.
    bool isNegated = text.starts_with('!');
    std::optional<bool> truth = BoolFromText(text.substr(isNegated));
    if (!truth)
        ReportOnce(
            "ExpressionData.EvaluateBool: bool.TryParse failed for final expression string: \"" +
            text + "\"");
    // A text that can't be read gives false even with a "!" in front, because the negation applies
    // only to a parsed value.
    return truth && *truth != isNegated;
}

engine::Vector3 ExpressionData::EvaluatePlace(const VariableScope& scope) const {
    // Tags are replaced before parsing, so a vector can be put together from single numbers, as in
    // "([x], 3)".
    std::string text = FinalContents(ComparisonType::Vector, scope);
    if (std::optional<engine::Vector3> place = VectorFromText(text)) return *place;
    ReportOnce(
        "ExpressionData.EvaluateVector: string to Vector2 or Vector3 parsing failed for final "
        "expression string: \"" +
        text + "\"");
    return {};
}

}  // namespace Plotwright
