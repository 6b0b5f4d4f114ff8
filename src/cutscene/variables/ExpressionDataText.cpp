// Texts with tags: [174078220.604378349] stands for a game variable, [self.A] for one of whoever
// asks, [$damage] for a custom one. A call such as [RandomIntRange(1, 6)] becomes a custom variable
// of the expression, whose name is the call.

#include <algorithm>

#include "core/utilities/FromText.h"
#include "cutscene/variables/ExpressionData.h"
#include "cutscene/variables/Formula.h"
#include "cutscene/variables/GameVariablesManager.h"
#include "engine/data/Text.h"
#include "engine/kernel/Log.h"

namespace Plotwright {
namespace {

// A text counts as a tag only when its first ']' is also its last character. "[a.b]" passes, while
// "[a.b] + [c.d]" fails because the first ']' is at index 4 of 13 characters. The size test keeps
// "[]" out, which names nothing.
bool IsTag(std::string_view text) {
    return text.size() > 2 && text.starts_with('[') && text.find(']') == text.size() - 1;
}

// Puts `replacementOf(tag)` in for each tag and goes on behind it, so that a value may hold tags of
// its own. Gives the text as it was when there is an error.
std::string ReplaceTags(const std::string& text, std::string& error, const auto& replacementOf) {
    std::string result;
    size_t done = 0;
    // A '[' that is the very last character starts no tag and stays in the text without an error.
    // For "a[b.c]d" the loop finds begin 1 and end 5, appends "a" and the replacement, and leaves
    // done at 6, so that the final append adds "d".
    for (size_t begin; (begin = text.find('[', done)) != text.npos && begin + 1 < text.size();) {
        size_t end = text.find(']', begin);
        if (end == text.npos) {
            std::string index = std::to_string(engine::CountUnits(text.substr(0, begin)));
            error = "Expression parsing error: unclosed variable expression. '[' at char index " +
                    index + " does not have a closing ']'";
            return text;
        }
        result.append(text, done, begin - done);
        // An empty tag is dropped from the text and never reaches the callback, which may
        // therefore read tag[1] as the first character of a name. A callback that gives no value
        // makes the whole text come back unchanged, and has to set the error itself.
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

// The tag comes with its brackets, and its first characters decide who answers. A variable that
// can't be found gives an empty text, so its tag simply disappears from the result.
std::string ValueOfTag(std::string_view tag, const CustomVariablesCollection::List* custom,
                       const VariableScope& scope) {
    constexpr std::string_view ofSelf = "[self.";
    if (tag[1] == '$') return ExpressionData::EvaluateCustomVariableString(tag, custom);
    if (!tag.starts_with(ofSelf)) return ExpressionData::GetObjValueStringFromVarTag(tag);
    // Cuts the name out from between "[self." and "]": for "[self.A]" that is 8 - 6 - 1 = 1
    // character, "A".
    const GameVariable* variable = GameVariableSet::FindOfSelf(
        scope, tag.substr(ofSelf.size(), tag.size() - ofSelf.size() - 1));
    return variable ? ValueText(variable->GetValue()) : "";
}

// "[RandomIntRange(1, 6)]" as "[$RandomIntRange(1, 6)]", for which there is now a custom variable.
std::string NameCalls(const std::string& text, CustomVariablesCollection& variables,
                      std::string& error) {
    return ReplaceTags(text, error, [&](std::string_view tag) -> std::optional<std::string> {
        // The parenthesis has to be looked for as well, because arguments may hold a decimal
        // point: "[F(0.5)]" is a call although it has a dot. A tag with neither, such as "[gold]",
        // is also handed to FromCall.
        const bool isGameVariable = tag.find('(') == tag.npos && tag.find('.') != tag.npos;
        if (tag[1] == '$' || isGameVariable) return std::string(tag);
        std::string call(tag.substr(1, tag.size() - 2));
        CustomExpressionVariable variable = CustomExpressionVariable::FromCall(call, error);
        // Giving no value ends the replacement at the first call that can't be understood, with
        // the message of FromCall in the error.
        if (!error.empty()) return {};
        variables.customVariables.push_back(variable);
        return "[" + variable.varRefName + "]";
    });
}

}  // namespace

// Works in three steps: calls get names, the readable names of variables become ids, and a text
// that is nothing but one tag becomes a direct reference to its variable. What the user wrote is
// kept apart for messages, with the calls in their original form.
ExpressionData ExpressionData::FromText(const std::string& text, std::string& error) {
    ExpressionData expression;
    expression.m_readableContents = text;
    std::string named = NameCalls(text, expression.customVariablesCollection, error);
    // Filled before the conversion, so that the expression has contents even when a call was
    // wrong.
    expression.m_contents = named;
    // ParseForVariables overwrites the error, even with an empty one. Without this test it would
    // wipe out what NameCalls reported.
    if (error.empty())
        expression.m_contents = ParseForVariables(
            named, ParseVariablesMode::ReplaceReadableContentsWithContents, nullptr, &error);
    // Looks at the text with readable names and not at the converted contents, because FromName
    // below expects "Global.gold" and no ids.
    if (!error.empty() || !IsTag(named)) return expression;
    std::string name = named.substr(1, named.size() - 2);
    // The '$' stays in the name, since the custom variables are looked up by a varRefName that has
    // it too.
    if (name.starts_with('$')) {
        expression.inputType = InputType::CustomExpressionVariable;
        expression.customExpressionVariableName = name;
    } else {
        expression.inputType = InputType::GameVariable;
        expression.inputGVRef = GameVariableReference::FromName(name, error);
    }
    return expression;
}

std::string ExpressionData::FinalContents(ComparisonType kind, const VariableScope& scope) const {
    // Most of the work is needless for a text without tags, so no list of custom variables is
    // gathered for it.
    if (m_contents.find('[') == m_contents.npos) return m_contents;
    CustomVariablesCollection::List list;
    // The list is gathered once for all tags of the text. Without one the null pointer tells
    // EvaluateCustomVariableString to log an error for a "[$...]" tag instead of searching.
    const bool hasList = HasCustomVariables(scope);
    if (hasList) list = CustomVariables(kind, scope);
    std::string ignoredError;  // the text as it was says enough
    return ReplaceTags(m_contents, ignoredError, [&](std::string_view tag) {
        std::string value = ValueOfTag(tag, hasList ? &list : nullptr, scope);
        // Keeps the sign with its value inside a formula: "10 - [a.b]" with -3 becomes "10 -
        // (-3)". Other kinds get the value as it is, since parentheses would show up in a text.
        bool isNegative = kind == ComparisonType::Number && value.starts_with('-');
        return std::optional(isNegative ? "(" + value + ")" : value);
    });
}

// What the value surely is, as far as that can be told now.
std::optional<ComparisonType> ExpressionData::KnownKind() const {
    if (inputType == InputType::GameVariable) return inputGVRef.KnownKind();
    if (inputType == InputType::CustomExpressionVariable) {
        const CustomExpressionVariable* own =
            customVariablesCollection.GetCustomExpressionVariable(customExpressionVariableName);
        // The name isn't among the expression's own custom variables, so nothing can be said about
        // its kind.
        if (!own) return {};
        return own->comparisonType;
    }
    // Everything else is judged by trial on the example text, and the first reader that accepts it
    // wins. "[a.b] + 2" is tried as "1 + 2", which computes and so is a Number; "Hello [a.b]" is
    // tried as "Hello 1", which doesn't, and ends as a String.
    std::string ignoredError, example = ExampleContents();
    if (BoolFromText(example) || example.starts_with('!')) return ComparisonType::Bool;
    if (VectorFromText(example)) return ComparisonType::Vector;
    ComputeFormula(example, ignoredError);
    return ignoredError.empty() ? ComparisonType::Number : ComparisonType::String;
}

// The text with a 1 for each value.
std::string ExpressionData::ExampleContents() const {
    std::string ignoredError;
    // A constant is taken as typed, so brackets in it are not treated as tags.
    return inputType == InputType::Constant
               ? inputString
               : ReplaceTags(m_contents, ignoredError, [](auto) { return std::optional("1"); });
}

std::string ExpressionData::ProblemAs(ComparisonType kind) const {
    const std::optional<ComparisonType> known = KnownKind();
    // An unknown kind is given the benefit of the doubt, and anything can be read as a String.
    if (!known || known == kind || kind == ComparisonType::String) return {};
    // Leaves conversions such as the one between Number and Bool. They are accepted for constants
    // only: a variable of the other kind is still reported.
    const bool isTaken = kind != ComparisonType::Vector && known != ComparisonType::Vector &&
                         known != ComparisonType::String;
    if (inputType == InputType::Constant && isTaken) return {};  // 1 for true, and back
    std::string error;
    // The result is of no interest here; the formula is computed again for the parser's reason,
    // which is added to the message.
    if (kind == ComparisonType::Number && inputType == InputType::StringExpression)
        ComputeFormula(ExampleContents(), error);
    return "\"" + (inputType == InputType::Constant ? inputString : m_readableContents) +
           "\" can't be read as a " + engine::EnumName(kind) + (error.empty() ? "" : ": " + error);
}

std::string ExpressionData::ParseForVariables(
    const std::string& origString, ParseVariablesMode mode,
    const CustomVariablesCollection::List* customVariables, std::string* errorMessage) {
    std::string error;
    std::string result =
        ReplaceTags(origString, error, [&](std::string_view tag) -> std::optional<std::string> {
            using enum ParseVariablesMode;
            // Only this mode evaluates custom variables. The two conversions below leave
            // "[$damage]" alone, because its name is the same in both forms.
            if (mode == ReplaceContentsWithCurValue) return ValueOfTag(tag, customVariables, {});
            if (tag[1] == '$') return std::string(tag);
            if (mode == ReplaceReadableContentsWithContents)
                return GameVariablesManager::ConvertReadableContentsToContents(tag, error);
            return GameVariablesManager::ConvertContentsToReadableContents(tag, error);
        });
    // Assigned also when all went well, so a message that the caller had in this string before is
    // replaced by an empty one.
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
    // The search name keeps its '$': "[$damage]" is looked up as "$damage". The list holds
    // pointers, and the first variable of that name wins.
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
