#include "core/utilities/FunctionParams.h"

#include <array>

#include "core/utilities/FromText.h"
#include "engine/kernel/Log.h"

namespace Plotwright::UtilityFunctions {
namespace {

void Read(std::string_view text, std::optional<int>& param) { param = IntFromText(text); }
void Read(std::string_view text, std::optional<float>& param) { param = FloatFromText(text); }
void Read(std::string_view text, std::optional<bool>& param) { param = BoolFromText(text); }
void Read(std::string_view text, std::optional<std::string>& param) { param = text; }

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
