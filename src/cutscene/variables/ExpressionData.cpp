#include "cutscene/variables/ExpressionData.h"

#include <algorithm>

#include "core/utilities/FromText.h"
#include "core/utilities/TextForm.h"
#include "cutscene/variables/Formula.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "engine/data/Fields.h"
#include "engine/data/Text.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(ExpressionData, inputType, m_contents, m_readableContents, inputGVRef, inputNum,
              inputBool, inputString, inputVector, customExpressionVariableName)

namespace {

// What the messages say about each kind of value, by ComparisonType.
struct KindTexts {
    const char *function, *kind, *type, *neutral;
};
constexpr KindTexts kindTexts[] = {
    {"EvaluateNum", "num", "a number type and cannot be evaluated as a number", "0"},
    {"EvaluateString", "string", "", "empty string"},
    {"EvaluateBool", "bool", "a bool type and cannot be evaluated as a bool", "false"},
    {"EvaluateVector", "vector", "a Vector type and cannot be evaluated as a Vector2 or Vector3",
     "Vector3.zero"},
};
const KindTexts& TextsOf(ComparisonType kind) { return kindTexts[static_cast<size_t>(kind)]; }

void ReportInput(ComparisonType kind, const char* inputType, const std::string& problem) {
    engine::LogError(std::string("ExpressionData: ") + TextsOf(kind).function + " (InputType." +
                     inputType + "): " + problem);
}

bool IsTag(std::string_view text) {
    return text.size() > 2 && text.starts_with('[') && text.find(']') == text.size() - 1;
}

// Puts `replacementOf(tag)` in for each tag and goes on behind it, so that a value may hold tags of
// its own. Gives the text as it was when there is an error.
std::string ReplaceTags(const std::string& text, std::string& error, const auto& replacementOf) {
    std::string result;
    size_t done = 0;
    for (size_t begin; (begin = text.find('[', done)) != text.npos && begin + 1 < text.size();) {
        size_t end = text.find(']', begin);
        if (end == text.npos) {
            std::string index = std::to_string(engine::CountUnits(text.substr(0, begin)));
            error = "Expression parsing error: unclosed variable expression. '[' at char index " +
                    index + " does not have a closing ']'";
            return text;
        }
        result.append(text, done, begin - done);
        if (end == begin + 1)
            engine::LogWarning("Detected an empty variable lookup tag in origString: " + text);
        else if (auto value = replacementOf(std::string_view(text).substr(begin, end + 1 - begin)))
            result += *value;
        else
            return text;
        done = end + 1;
    }
    return result.append(text, done);
}

std::string ValueOfTag(std::string_view tag, const CustomVariablesCollection::List* custom) {
    return tag[1] == '$' ? ExpressionData::EvaluateCustomVariableString(tag, custom)
                         : ExpressionData::GetObjValueStringFromVarTag(tag);
}

}  // namespace

// --- Making one

ExpressionData ExpressionData::ConstantNumExpression(float value) {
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
    expression.customExpressionVariableName = name.starts_with('$') ? name : "$" + name;
    return expression;
}

void ExpressionData::ReadFrom(const engine::Json& from, engine::References& references) {
    auto read = [&](InputType type, auto& value) {
        inputType = type;
        engine::TypeOf<std::remove_reference_t<decltype(value)>>().Read(from, &value, references);
    };
    if (from.kind() == engine::Json::Kind::Number) return read(InputType::Constant, inputNum);
    if (from.kind() == engine::Json::Kind::True || from.kind() == engine::Json::Kind::False)
        return read(InputType::Constant, inputBool);
    if (from.IsList()) return read(InputType::Constant, inputVector);
    if (!from.IsText()) return ClassInfo().ReadFields(from, this, references);
    std::string error;
    *this = FromText(std::string(from.Text()), error);
    if (!error.empty()) from.Report(error);
}

ExpressionData ExpressionData::FromText(const std::string& text, std::string& error) {
    ExpressionData expression;
    expression.m_readableContents = text;
    expression.m_contents = ParseForVariables(
        text, ParseVariablesMode::ReplaceReadableContentsWithContents, nullptr, &error);
    if (!error.empty() || !IsTag(text)) return expression;
    std::string name = text.substr(1, text.size() - 2);
    if (name.starts_with('$')) return CustomExpressionVariableExpression(name);
    return GameVariableExpression(GameVariableReference::FromName(name, error));
}

// --- Evaluation

float ExpressionData::EvaluateNum() const {
    switch (inputType) {
        case InputType::StringExpression:
            return EvaluateFormula();
        case InputType::Constant:
            return inputNum;
        case InputType::GameVariable: {
            const GameVariable* variable = InputVariable(ComparisonType::Number);
            return variable ? variable->numValue() : 0;
        }
        case InputType::CustomExpressionVariable: {
            const auto* variable = InputCustomVariable(ComparisonType::Number);
            return variable ? variable->EvaluateNum() : 0;
        }
    }
    return 0;
}

bool ExpressionData::EvaluateBool() const {
    switch (inputType) {
        case InputType::StringExpression:
            return EvaluateTruth();
        case InputType::Constant:
            return inputBool;
        case InputType::GameVariable: {
            const GameVariable* variable = InputVariable(ComparisonType::Bool);
            return variable && variable->boolValue();
        }
        case InputType::CustomExpressionVariable: {
            const auto* variable = InputCustomVariable(ComparisonType::Bool);
            return variable && variable->EvaluateBool();
        }
    }
    return false;
}

std::string ExpressionData::EvaluateString() const {
    switch (inputType) {
        case InputType::StringExpression:
            return FinalContents(ComparisonType::String);
        case InputType::Constant:
            return inputString;
        case InputType::GameVariable: {
            const GameVariable* variable = InputVariable(ComparisonType::String);
            if (!variable) return {};
            if (variable->GetComparisonType() != ComparisonType::Vector)
                return ValueText(variable->GetValue());
            auto [x, y, z] = variable->vectorIntValue();
            return "(" + TextForm(x) + ", " + TextForm(y) + ", " + TextForm(z) + ")";
        }
        case InputType::CustomExpressionVariable: {
            const auto* variable = InputCustomVariable(ComparisonType::String);
            return variable ? variable->EvaluateToString() : "";
        }
    }
    return {};
}

engine::Vector3 ExpressionData::EvaluateVector() const {
    switch (inputType) {
        case InputType::StringExpression:
            return EvaluatePlace();
        case InputType::Constant:
            return inputVector;
        case InputType::GameVariable: {
            const GameVariable* variable = InputVariable(ComparisonType::Vector);
            return variable ? variable->vectorValue() : engine::Vector3();
        }
        case InputType::CustomExpressionVariable: {
            const auto* variable = InputCustomVariable(ComparisonType::Vector);
            return variable ? variable->EvaluateVector() : engine::Vector3();
        }
    }
    return {};
}

const GameVariable* ExpressionData::InputVariable(ComparisonType kind) const {
    const KindTexts& texts = TextsOf(kind);
    const GameVariable* variable = inputGVRef.gameVariable();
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

const CustomExpressionVariable* ExpressionData::InputCustomVariable(ComparisonType kind) const {
    const char* inputName = "CustomExpressionVariable";
    if (!customVariablesCollection) {
        ReportInput(kind, inputName, "customVariablesCollection is null");
        return nullptr;
    }
    const std::string& name = customExpressionVariableName;
    // Each can be a text.
    const CustomExpressionVariable* variable =
        kind == ComparisonType::String
            ? customVariablesCollection->GetCustomExpressionVariable(name)
            : customVariablesCollection->GetCustomExpressionVariable(name, kind);
    if (!variable)
        ReportInput(kind, inputName,
                    std::string("Could not find CustomExpressionVariable ") + TextsOf(kind).kind +
                        " named \"" + name + "\"");
    return variable;
}

std::string ExpressionData::FinalContents(ComparisonType kind) const {
    if (m_contents.find('[') == m_contents.npos) return m_contents;
    CustomVariablesCollection::List list;
    if (customVariablesCollection)
        list = customVariablesCollection->GetCustomExpressionVariablesOfType(kind);
    std::string ignoredError;  // the text as it was says enough
    return ReplaceTags(m_contents, ignoredError, [&](std::string_view tag) {
        std::string value = ValueOfTag(tag, customVariablesCollection ? &list : nullptr);
        bool isNegative = kind == ComparisonType::Number && value.starts_with('-');
        return std::optional(isNegative ? "(" + value + ")" : value);
    });
}

float ExpressionData::EvaluateFormula() const {
    std::string formula = FinalContents(ComparisonType::Number);
    if (m_hasLastResult && formula == m_lastFinalContents) return m_lastNumResult;
    std::string error;
    m_lastNumResult = static_cast<float>(ComputeFormula(formula, error));
    m_lastFinalContents = std::move(formula);
    m_hasLastResult = true;
    if (!error.empty())
        engine::LogError("ExpressionData.EvaluateNum: \"" + m_lastFinalContents +
                         "\" can't be computed: " + error);
    return m_lastNumResult;
}

bool ExpressionData::EvaluateTruth() const {
    std::string text = FinalContents(ComparisonType::Bool);
    bool isNegated = text.starts_with('!');
    std::optional<bool> truth = BoolFromText(text.substr(isNegated));
    if (!truth)
        engine::LogError(
            "ExpressionData.EvaluateBool: bool.TryParse failed for final expression string: \"" +
            text + "\"");
    return truth && *truth != isNegated;
}

engine::Vector3 ExpressionData::EvaluatePlace() const {
    std::string text = FinalContents(ComparisonType::Vector), numbers = text;
    std::erase_if(numbers, [](char c) { return c == '(' || c == ')'; });
    float parts[3] = {};
    size_t count = 0;
    bool isRead = true;
    for (size_t begin = 0; begin <= numbers.size() && isRead; ++count) {
        size_t end = std::min(numbers.find(',', begin), numbers.size());
        std::optional<float> part = FloatFromText(numbers.substr(begin, end - begin));
        isRead = part && count < std::size(parts);
        if (isRead) parts[count] = *part;
        begin = end + 1;
    }
    if (isRead && count >= 2) return {parts[0], parts[1], parts[2]};
    engine::LogError(
        "ExpressionData.EvaluateVector: string to Vector2 or Vector3 parsing failed for final "
        "expression string: \"" +
        text + "\"");
    return {};
}

// --- Tags in a text

std::string ExpressionData::ParseForVariables(
    const std::string& origString, ParseVariablesMode mode,
    const CustomVariablesCollection::List* customVariables, std::string* errorMessage) {
    std::string error;
    std::string result =
        ReplaceTags(origString, error, [&](std::string_view tag) -> std::optional<std::string> {
            using enum ParseVariablesMode;
            if (mode == ReplaceContentsWithCurValue) return ValueOfTag(tag, customVariables);
            if (tag[1] == '$') return std::string(tag);
            if (mode == ReplaceReadableContentsWithContents)
                return GameVariablesManager::ConvertReadableContentsToContents(tag, error);
            return GameVariablesManager::ConvertContentsToReadableContents(tag, error);
        });
    if (errorMessage) *errorMessage = std::move(error);
    return result;
}

std::string ExpressionData::EvaluateCustomVariableString(
    std::string_view tag, const CustomVariablesCollection::List* customVariables) {
    std::string found =
        "Expression parsing: found a custom variable tag " + std::string(tag) + ", but ";
    if (!customVariables) {
        engine::LogError(found +
                         "this Expression cannot evaluate it because it does not have an array of "
                         "customVariables matching this type.");
        return {};
    }
    auto variable = std::ranges::find(*customVariables, tag.substr(1, tag.size() - 2),
                                      &CustomExpressionVariable::varRefName);
    if (variable != customVariables->end()) return (*variable)->EvaluateToString();
    engine::LogError(found +
                     "no matching CustomExpressionVariables were available to evaluate in a list "
                     "of " +
                     std::to_string(customVariables->size()) +
                     " custom variable(s). Only custom variables of matching types will be used.");
    return {};
}

std::string ExpressionData::GetObjValueStringFromVarTag(std::string_view tag) {
    const GameVariable* variable = GameVariablesManager::LookupGameVariableString(tag);
    return variable ? ValueText(variable->GetValue()) : "";
}

}  // namespace Plotwright
