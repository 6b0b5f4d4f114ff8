/*
 * Converts between UTF-8 and UTF-16, finds positions in them and sorts characters into Unicode's
 * classes with ICU. All walks over UTF-8 go through ReadCharacter, so counts, positions and
 * converted texts agree even where bytes are broken. Each walk starts at the front, so its cost
 * grows with the text.
 */
#include "engine/data/Text.h"

#include <unicode/uchar.h>
#include <unicode/utf16.h>
#include <unicode/utf8.h>

#include <cassert>

namespace engine {
namespace {

bool IsInCategory(char32_t character, uint32_t categories) {
    return U_GET_GC_MASK(static_cast<UChar32>(character)) & categories;
}

}  // namespace

char32_t ReadCharacter(std::string_view text, size_t& byte) {
    assert(byte < text.size());
    UChar32 character;
    // Moves `byte` on by at least one even when the bytes are broken, so the loops built on this
    // come to an end.
    U8_NEXT_OR_FFFD(text.data(), byte, text.size(), character);
    return static_cast<char32_t>(character);
}

void AppendCharacter(std::string& text, char32_t character) {
    // U8_APPEND_UNSAFE checks nothing, so halves of pairs, noncharacters and values beyond
    // U+10FFFF are replaced first.
    if (!U_IS_UNICODE_CHAR(character)) character = U'\uFFFD';
    char bytes[U8_MAX_LENGTH];
    size_t length = 0;
    U8_APPEND_UNSAFE(bytes, length, character);
    text.append(bytes, length);
}

void AppendCharacter(std::u16string& units, char32_t character) {
    if (U_IS_BMP(character)) {
        units += static_cast<char16_t>(character);
    } else {
        // U+1F600 becomes the pair D83D DE00.
        units += static_cast<char16_t>(U16_LEAD(character));
        units += static_cast<char16_t>(U16_TRAIL(character));
    }
}

int CountCharacters(std::string_view text) {
    int characters = 0;
    for (size_t byte = 0; byte < text.size(); ++characters) ReadCharacter(text, byte);
    return characters;
}

int CountUnits(std::string_view text) {
    int units = 0;
    for (size_t byte = 0; byte < text.size();) units += U16_LENGTH(ReadCharacter(text, byte));
    return units;
}

// For "a", U+1F600, "b" the units 1 and 2 both give byte 1, where the pair's character begins;
// unit 3 gives byte 5 and unit 4 the size, 6. A negative unit gives 0.
size_t ByteOfUnit(std::string_view text, int unit) {
    for (size_t byte = 0; byte < text.size();) {
        size_t begin = byte;
        unit -= U16_LENGTH(ReadCharacter(text, byte));
        if (unit < 0) return begin;
    }
    return text.size();
}

std::u16string ToUnits(std::string_view text) {
    std::u16string units;
    // UTF-16 never needs more units than UTF-8 has bytes, so this is enough.
    units.reserve(text.size());
    for (size_t byte = 0; byte < text.size();) AppendCharacter(units, ReadCharacter(text, byte));
    return units;
}

std::string FromUnits(std::u16string_view units) {
    std::string text;
    // Only a lower bound: a unit can take up to three bytes.
    text.reserve(units.size());
    for (size_t unit = 0; unit < units.size();) {
        UChar32 character;
        U16_NEXT_OR_FFFD(units.data(), unit, units.size(), character);
        AppendCharacter(text, static_cast<char32_t>(character));
    }
    return text;
}

bool IsWhiteSpace(char32_t character) { return u_isUWhiteSpace(static_cast<UChar32>(character)); }
bool IsControl(char32_t character) { return IsInCategory(character, U_GC_CC_MASK); }
// Tab and line feed aren't in here: they count as control characters, though IsWhiteSpace accepts
// them.
bool IsSeparator(char32_t character) { return IsInCategory(character, U_GC_Z_MASK); }
bool IsLetter(char32_t character) { return IsInCategory(character, U_GC_L_MASK); }
// Decimal digits of any script, but not superscripts or Roman numerals.
bool IsDigit(char32_t character) { return IsInCategory(character, U_GC_ND_MASK); }
bool IsLetterOrDigit(char32_t character) {
    return IsInCategory(character, U_GC_L_MASK | U_GC_ND_MASK);
}
bool IsPunctuation(char32_t character) { return IsInCategory(character, U_GC_P_MASK); }
bool IsSymbol(char32_t character) { return IsInCategory(character, U_GC_S_MASK); }

bool JoinsPrevious(char32_t character) {
    // The V and T cases are Korean vowels and final consonants that complete a syllable. The
    // zero-width space is named below because its break class is that of control characters.
    switch (u_getIntPropertyValue(static_cast<UChar32>(character), UCHAR_GRAPHEME_CLUSTER_BREAK)) {
        case U_GCB_EXTEND:
        case U_GCB_SPACING_MARK:
        case U_GCB_ZWJ:
        case U_GCB_V:
        case U_GCB_T:
            return true;
        default:
            return character == U'\u200B';
    }
}

}  // namespace engine
