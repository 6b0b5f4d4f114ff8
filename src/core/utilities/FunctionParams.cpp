#include "core/utilities/FunctionParams.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <charconv>
#include <cmath>

#include "engine/kernel/Log.h"

namespace Plotwright::UtilityFunctions {
namespace {

std::string_view Trimmed(std::string_view text) {
    constexpr std::string_view blanks = " \t\r\n\v\f";
    const size_t begin = text.find_first_not_of(blanks);
    if (begin == text.npos) return {};
    return text.substr(begin, text.find_last_not_of(blanks) - begin + 1);
}

template <class Number>
void Read(std::string_view text, std::optional<Number>& param) {
    text = Trimmed(text);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);
    Number number{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error == std::errc() && end == text.data() + text.size() && std::isfinite(number))
        param = number;
}

void Read(std::string_view text, std::optional<std::string>& param) { param = text; }

void Read(std::string_view text, std::optional<bool>& param) {
    auto is = [text = Trimmed(text)](std::string_view word) {
        return std::ranges::equal(text, word, {}, [](char c) { return std::tolower(c); });
    };
    if (is("true") || is("false")) param = is("true");
}

}  // namespace

void ParseFunctionParams(const std::vector<std::string>& functionParams,
                         const std::vector<FunctionParam>& params) {
    constexpr std::array types = {"int", "float", "text", "bool"};
    for (const FunctionParam& param : params)
        std::visit([](auto* value) { value->reset(); }, param);
    for (size_t i = 0; i < functionParams.size(); ++i) {
        const std::string& text = functionParams[i];
        auto read = [&text](auto* value) {
            Read(text, *value);
            return value->has_value();
        };
        const bool isExpected = i < params.size();
        if (isExpected && std::visit(read, params[i])) continue;
        engine::LogError("Failed to parse function param[" + std::to_string(i) +
                         "]; string value: " + text +
                         "; Type: " + (isExpected ? types[params[i].index()] : "none") +
                         ". Type must be a supported type, and the string must be parseable into "
                         "that type.");
    }
}

}  // namespace Plotwright::UtilityFunctions
