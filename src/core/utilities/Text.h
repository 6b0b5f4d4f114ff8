#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Plotwright::UtilityFunctions {

// The part from one index to the other, both included, counted in 16-bit units. An empty text stays
// empty; otherwise what isn't there throws.
std::string SubstringToIndex(std::string_view value, int startIndex, int endIndex);

// Every line break as a line feed.
std::string NormalizeLineEndings(std::string_view toNormalize);
// The two characters \n, as people write them into a table, as a line feed.
std::string ToMultilineString(std::string_view toMultiline);

// Of all texts together; empty ones have none.
int CountLines(const std::vector<std::string>& strings);
// The same, roughly: for planning how much there is to translate.
int CountWords(const std::vector<std::string>& strings);

}  // namespace Plotwright::UtilityFunctions
