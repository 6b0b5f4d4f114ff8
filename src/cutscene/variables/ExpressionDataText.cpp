// Texts with tags: [174078220.604378349] stands for a game variable, [$dice] for a custom one.

#include <algorithm>

#include "cutscene/variables/ExpressionData.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "engine/data/Text.h"
#include "engine/kernel/Log.h"

namespace Plotwright {
namespace {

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
