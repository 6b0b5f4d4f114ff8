#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Plotwright::UtilityFunctions {

// A call that was written as text: Move(1, "left").
struct FunctionCall {
    std::string functionName;
    std::vector<std::string> functionParams;  // without blanks and quotes around them
};
// None for no text and, after a report, for one that is no call. A name alone has no parameters.
std::optional<FunctionCall> ParseFunctionNameAndParams(std::string_view input);

using FunctionParam = std::variant<std::optional<int>*, std::optional<float>*,
                                   std::optional<std::string>*, std::optional<bool>*>;

// Reads a call's parameters, each into its place:
//     ParseFunctionParams(texts, {&eventId, &presetKey, &x, &y});
// A missing one is none. So is one that can't be read, which is reported like one too many.
// With `matchParamTypesLength` those too many are passed over, and a call that has some parameters
// gets 0, false or an empty text for those that it lacks.
void ParseFunctionParams(const std::vector<std::string>& functionParams,
                         const std::vector<FunctionParam>& params,
                         bool matchParamTypesLength = false);

}  // namespace Plotwright::UtilityFunctions
