/*
 * Cuts, rewrites and counts text in free functions that keep nothing between calls. Work that
 * depends on positions or kinds of characters goes through engine::ToUnits, so an index there
 * means a 16-bit unit and not a byte. Line endings, digit groups and lower case are handled
 * directly on the bytes.
 */
#include "core/utilities/Text.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "engine/data/Text.h"

namespace Plotwright::UtilityFunctions {
namespace {

std::string ReplaceAll(std::string_view text, std::string_view part, std::string_view replacement) {
    std::string result;
    // What has been replaced is never searched again, so turning "\n" into "\r\n" comes to an end.
    // `part` must not be empty: it would be found at 0 forever.
    for (size_t found; (found = text.find(part)) != text.npos;) {
        result.append(text.substr(0, found)).append(replacement);
        text.remove_prefix(found + part.size());
    }
    return result.append(text);
}

// Breaks the line that begins behind `start` at the last blank it has room for, and gives that
// one's index; -1 when there is none.
ptrdiff_t BreakLine(std::u16string& text, ptrdiff_t start, int maxCharsPerLine) {
    // `start` is the blank that ended the line before, or 0 at first. "hello world" with 5 finds
    // the blank at 5, becomes "hello \nworld" and gives 5.
    ptrdiff_t i = start + maxCharsPerLine;
    if (i >= std::ssize(text)) return -1;
    while (i > start && !engine::IsWhiteSpace(text[static_cast<size_t>(i)])) --i;
    // A word longer than the line is left whole, and the -1 also ends the caller's loop.
    if (i <= start) return -1;
    text.insert(static_cast<size_t>(i) + 1, 1, u'\n');
    return i;
}

int CountWords(std::u16string_view text) {
    // The first word of a short text doesn't count.
    int words = text.size() > 2 ? 1 : 0;
    // A word begins where a blank is followed by a letter, digit or punctuation, so "Go to bed"
    // gives 1 + 2 = 3 and a run of blanks counts once.
    for (size_t i = 1; i < text.size(); ++i)
        words += engine::IsWhiteSpace(text[i - 1]) &&
                 (engine::IsLetterOrDigit(text[i]) || engine::IsPunctuation(text[i]));
    return words;
}

}  // namespace

std::string SubstringToIndex(std::string_view value, int startIndex, int endIndex) {
    if (value.empty()) return {};
    if (endIndex < startIndex)
        throw std::out_of_range("SubstringToIndex; endIndex (" + std::to_string(endIndex) +
                                ") is < startIndex (" + std::to_string(startIndex) +
                                "). string value:\n" + std::string(value));
    const std::u16string units = engine::ToUnits(value);
    if (startIndex < 0 || static_cast<size_t>(endIndex) >= units.size())
        throw std::out_of_range("SubstringToIndex; the text has no part from " +
                                std::to_string(startIndex) + " to " + std::to_string(endIndex) +
                                ": " + std::string(value));
    // Both ends belong to the part, hence the + 1: 1 to 3 of "abcdef" is "bcd".
    return engine::FromUnits(std::u16string_view(units).substr(
        static_cast<size_t>(startIndex), static_cast<size_t>(endIndex - startIndex) + 1));
}

std::string NormalizeLineEndings(std::string_view toNormalize, LineEndingStyle style) {
    // The pairs must go first, or each "\r\n" would become two line feeds.
    const std::string text = ReplaceAll(ReplaceAll(toNormalize, "\r\n", "\n"), "\r", "\n");
    return style == LineEndingStyle::UnixLF ? text : ReplaceAll(text, "\n", "\r\n");
}

std::string ToMultilineString(std::string_view toMultiline, LineEndingStyle style) {
    // The WindowsCRLF style replaces only the whole written pair; a written \n by itself stays as
    // it is.
    return style == LineEndingStyle::UnixLF ? ReplaceAll(toMultiline, "\\n", "\n")
                                            : ReplaceAll(toMultiline, "\\r\\n", "\r\n");
}

std::string InjectLinebreaksByCharactersPerLine(std::string_view value, int maxCharsPerLine,
                                                int maxLines) {
    if (maxLines < 1) return std::string(value);
    std::u16string text = engine::ToUnits(value);
    ptrdiff_t start = 0;
    // The count is tested after a break is made, so a `maxLines` of 1 allows two breaks.
    do start = BreakLine(text, start, maxCharsPerLine);
    while (start > 0 && --maxLines >= 0);
    return engine::FromUnits(text);
}

std::string TrimEnclosing(std::string_view toTrim, char16_t enclosingChar) {
    const std::u16string text = engine::ToUnits(toTrim);
    // A lone quote is both front and back, so it takes two units to make a pair. Only the
    // outermost pair is removed.
    if (text.size() < 2 || text.front() != enclosingChar || text.back() != enclosingChar)
        return std::string(toTrim);
    return engine::FromUnits(std::u16string_view(text).substr(1, text.size() - 2));
}

std::string GroupDigits(long number) {
    std::string digits = std::to_string(number);
    const int first = number < 0 ? 1 : 0;
    // Going from right to left keeps the positions still to come valid. `first` guards the sign:
    // "-1234" gets its comma at 2, while "-123" would get one at 1 and is left alone.
    for (int i = static_cast<int>(digits.size()) - 3; i > first; i -= 3)
        digits.insert(static_cast<size_t>(i), 1, ',');
    return digits;
}

std::string ToLowerCase(std::string text) {
    // The lambda takes an unsigned char because std::tolower is undefined for negative values
    // other than EOF.
    std::ranges::transform(text, text.begin(),
                           [](unsigned char c) { return static_cast<char>(std::tolower(c)); });
    return text;
}

int CountLines(const std::vector<std::string>& strings) {
    int lines = 0;
    for (const std::string& text : strings)
        if (!text.empty()) lines += static_cast<int>(std::ranges::count(text, '\n')) + 1;
    return lines;
}

int CountWords(const std::vector<std::string>& strings) {
    int words = 0;
    for (const std::string& text : strings) words += CountWords(engine::ToUnits(text));
    return words;
}

}  // namespace Plotwright::UtilityFunctions
