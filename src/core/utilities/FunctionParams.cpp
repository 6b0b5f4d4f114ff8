/*
 * Takes a call written as text apart into its name and parameter texts, and reads such texts into
 * typed places. The first step cuts between the outer parentheses and splits at commas; the second
 * picks a reader by the type of pointer that each place holds. What can't be parsed is logged as
 * an error, not thrown.
 */
#include "core/utilities/FunctionParams.h"

#include <algorithm>
#include <array>

#include "core/utilities/FromText.h"
#include "engine/kernel/Log.h"

namespace Plotwright::UtilityFunctions {
namespace {

void Read(std::string_view text, std::optional<int>& param) { param = IntFromText(text); }
void Read(std::string_view text, std::optional<float>& param) { param = FloatFromText(text); }
void Read(std::string_view text, std::optional<bool>& param) { param = BoolFromText(text); }
void Read(std::string_view text, std::optional<std::string>& param) { param = text; }

// Quotes may have backslashes before them, as a text within a text has.
std::string_view WithoutQuotes(std::string_view text) {
    constexpr std::string_view escaped = "\\\"";
    // Below four characters one escaped quote could count as both ends. \"left\" has 8, and the
    // middle 4 remain.
    if (text.size() >= 4 && text.starts_with(escaped) && text.ends_with(escaped))
        text = text.substr(2, text.size() - 4);
    // Backslashes at the front go only together with a quote that follows them; otherwise they
    // belong to the text.
    const size_t begin = text.find_first_not_of('\\');
    if (begin != text.npos && text[begin] == '"') text.remove_prefix(begin + 1);
    if (!text.ends_with('"')) return text;
    text.remove_suffix(1);
    // When only backslashes are left, npos + 1 wraps to 0 and the result is empty.
    return text.substr(0, text.find_last_not_of('\\') + 1);
}

std::vector<std::string> SplitParams(std::string_view text) {
    std::vector<std::string> params;
    // Split makes one empty part of an empty text, so without this a call with empty parentheses
    // would have one parameter.
    if (Trim(text).empty()) return params;
    for (std::string_view param : Split(text, ','))
        params.emplace_back(WithoutQuotes(Trim(param, " ")));
    return params;
}

}  // namespace

std::optional<FunctionCall> ParseFunctionNameAndParams(std::string_view input) {
    if (Trim(input).empty()) return {};
    auto refuse = [input](const std::string& reason) {
        engine::LogError("Parse function " + reason + "; input: " + std::string(input));
        return std::nullopt;
    };
    // First opening and last closing, so that inner parentheses stay in their parameter: Move((1),
    // 2) gives "(1)" and "2".
    const size_t open = input.find('('), close = input.rfind(')');
    if (open == input.npos && close == input.npos) {
        std::string name(input);
        std::erase(name, '"');
        return FunctionCall{name, {}};
    }
    if (open == input.npos)
        return refuse("parameters error. Found a closing parantheses with no opening parantheses");
    if (close == input.npos)
        return refuse("parameters error. Found an opening parantheses with no closing parantheses");
    if (open == 0) return refuse("name error. The function has parameters but no name");
    if (close < open)
        return refuse("parameters error. Found a closing parantheses before the opening one");
    return FunctionCall{std::string(input.substr(0, open)),
                        SplitParams(input.substr(open + 1, close - open - 1))};
}

void ParseFunctionParams(const std::vector<std::string>& functionParams,
                         const std::vector<FunctionParam>& params, bool matchParamTypesLength) {
    // In the order of FunctionParam's alternatives, as the variant's index picks the name for the
    // report.
    constexpr std::array types = {"int", "float", "text", "bool"};
    // Clears every place first, so that one without a text doesn't keep a value from an earlier
    // call.
    for (const FunctionParam& param : params)
        std::visit([](auto* value) { value->reset(); }, param);
    for (size_t i = 0; i < functionParams.size(); ++i) {
        const std::string& text = functionParams[i];
        auto read = [&text](auto* value) {
            Read(text, *value);
            return value->has_value();
        };
        const bool isExpected = i < params.size();
        if (!isExpected && matchParamTypesLength) return;
        if (isExpected && std::visit(read, params[i])) continue;
        engine::LogError("Failed to parse function param[" + std::to_string(i) +
                         "]; string value: " + text +
                         "; Type: " + (isExpected ? types[params[i].index()] : "none") +
                         ". Type must be a supported type, and the string must be parseable into "
                         "that type.");
    }
    // Only places past the last text are filled: one text for three places fills the second and
    // third. A text that couldn't be read leaves its place at none.
    if (!matchParamTypesLength || functionParams.empty()) return;
    for (size_t i = functionParams.size(); i < params.size(); ++i)
        std::visit([](auto* value) { value->emplace(); }, params[i]);
}

}  // namespace Plotwright::UtilityFunctions
