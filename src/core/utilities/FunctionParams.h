#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

namespace Plotwright::UtilityFunctions {

using FunctionParam = std::variant<std::optional<int>*, std::optional<float>*,
                                   std::optional<std::string>*, std::optional<bool>*>;

// Reads the parameters of a call that was written as text, each into its place:
//     ParseFunctionParams(texts, {&eventId, &presetKey, &x, &y});
// A missing one is none. So is one that can't be read, which is reported like one too many.
void ParseFunctionParams(const std::vector<std::string>& functionParams,
                         const std::vector<FunctionParam>& params);

}  // namespace Plotwright::UtilityFunctions
