#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/math/Vector.h"

namespace Plotwright {

// The value that a text holds, the way back from TextForm.h. Blanks around it don't matter; any
// other text gives none.
std::optional<int> IntFromText(std::string_view text);
std::optional<float> FloatFromText(std::string_view text);
std::optional<bool> BoolFromText(std::string_view text);  // true or false, in any letter case
// "(1, 2)", also with a third part or without the parentheses.
std::optional<engine::Vector3> VectorFromText(std::string_view text);

// The parts between the separators, blanks and all; an empty text is one empty part.
std::vector<std::string_view> Split(std::string_view text, char separator);

// The text without the blanks around it.
std::string_view Trim(std::string_view text, std::string_view blanks = " \t\r\n\v\f");

}  // namespace Plotwright
