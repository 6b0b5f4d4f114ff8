#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Plotwright::UtilityFunctions {

// The part from one index to the other, both included, counted in 16-bit units. An empty text stays
// empty; otherwise what isn't there throws.
std::string SubstringToIndex(std::string_view value, int startIndex, int endIndex);

enum class LineEndingStyle {
    UnixLF,       // a line feed
    WindowsCRLF,  // a carriage return and a line feed
};

// The text with every line break in this style.
std::string NormalizeLineEndings(std::string_view toNormalize,
                                 LineEndingStyle style = LineEndingStyle::UnixLF);
// What people write into a table, \n or \r\n as the style has it, as a line break.
std::string ToMultilineString(std::string_view toMultiline,
                              LineEndingStyle style = LineEndingStyle::UnixLF);
// Breaks lines behind a blank, so that they get about as many characters at most; the first
// `maxLines` + 1 of them.
std::string InjectLinebreaksByCharactersPerLine(std::string_view value, int maxCharsPerLine,
                                                int maxLines);

// The text without the quotes, or what else it both begins and ends with.
std::string TrimEnclosing(std::string_view toTrim, char16_t enclosingChar);

// The number as "-1,234".
std::string GroupDigits(long number);

// In names and keys, which have no letters but A to Z that differ.
std::string ToLowerCase(std::string text);

// The lines of all texts together; an empty text has none.
int CountLines(const std::vector<std::string>& strings);
// About as many words as they have together: for planning how much there is to translate.
int CountWords(const std::vector<std::string>& strings);
template <class Text>
int CountWords(const std::vector<std::vector<Text>>& arrays) {
    int words = 0;
    for (const std::vector<Text>& strings : arrays) words += CountWords(strings);
    return words;
}

}  // namespace Plotwright::UtilityFunctions
