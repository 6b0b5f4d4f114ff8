#pragma once

#include <string>
#include <string_view>

namespace engine {

// Texts are kept in UTF-8, and counted and indexed in 16-bit units of UTF-16. What is broken reads
// as U+FFFD, the replacement character.

int CountUnits(std::string_view text);
// Where the character that holds this unit begins; the text's size if it has no such unit.
size_t ByteOfUnit(std::string_view text, int unit);
// The text as a row of its units, for code that works by index; and back.
std::u16string ToUnits(std::string_view text);
std::string FromUnits(std::u16string_view units);

int CountCharacters(std::string_view text);  // a pair of units is one
// The character at this byte, which must be within the text; moves on to the next one.
char32_t ReadCharacter(std::string_view text, size_t& byte);
void AppendCharacter(std::string& text, char32_t character);
void AppendCharacter(std::u16string& units, char32_t character);

// Unicode's classes. Half of a pair of units is in none of them.
bool IsWhiteSpace(char32_t character);  // line breaks too
bool IsControl(char32_t character);
bool IsSeparator(char32_t character);
bool IsLetter(char32_t character);
bool IsDigit(char32_t character);
bool IsLetterOrDigit(char32_t character);
bool IsPunctuation(char32_t character);
bool IsSymbol(char32_t character);
// Readers take it for a part of the character before it: an accent, or something without a picture.
bool JoinsPrevious(char32_t character);

}  // namespace engine
