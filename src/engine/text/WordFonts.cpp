#include "engine/text/WordFonts.h"

#include <unicode/uchar.h>

#include <algorithm>

#include "engine/data/Text.h"

namespace engine {
namespace {

bool HasNoPicture(char32_t character) {
    return (IsControl(character) && character != U'\t') ||
           u_hasBinaryProperty(static_cast<UChar32>(character), UCHAR_DEFAULT_IGNORABLE_CODE_POINT);
}

// Chinese, Japanese and Korean characters. Words of other scripts may stand among them without a
// space.
bool IsWide(char32_t character) {
    int width = u_getIntPropertyValue(static_cast<UChar32>(character), UCHAR_EAST_ASIAN_WIDTH);
    return width == U_EA_WIDE || width == U_EA_FULLWIDTH;
}

bool IsSameWord(char32_t left, char32_t right) {
    return !IsWhiteSpace(left) && !IsWhiteSpace(right) && IsWide(left) == IsWide(right);
}

bool HasLetters(const Font& font, std::span<const Letter> word) {
    return std::ranges::all_of(word, [&](const Letter& letter) {
        return !IsLetterOrDigit(letter.character) || font.Find(letter.character);
    });
}

// The first that has all letters of the word. Without any such font, each letter looks for its own.
const Font& FontFor(std::span<const Letter> word, const Font& font) {
    if (HasLetters(font, word)) return font;
    for (const Font* fallback : font.fallbacks)
        if (fallback && HasLetters(*fallback, word)) return *fallback;
    return font;
}

// Among letters the dots of "…" belong at the foot of the line, in Chinese and Japanese they don't.
char32_t Wanted(char32_t character, std::span<const Letter> word) {
    if (character == U'\t') return U' ';
    auto isLetter = [](const Letter& letter) { return IsLetter(letter.character); };
    bool isLow = character == U'…' && std::ranges::any_of(word, isLetter);
    return isLow ? Font::lowEllipsis : character;
}

void FindGlyph(Letter& letter, char32_t character, const Font& font) {
    auto isFoundIn = [&](const Font* candidate) {
        if (!candidate || !(letter.glyph = candidate->Find(character))) return false;
        letter.font = candidate;
        return true;
    };
    if (!isFoundIn(&font) && std::ranges::none_of(font.fallbacks, isFoundIn))
        letter.glyph = &font.Missing();
}

}  // namespace

void ChooseFonts(std::span<Letter> letters, const Font& font) {
    for (size_t begin = 0; begin < letters.size();) {
        size_t end = begin + 1;
        while (end < letters.size() &&
               IsSameWord(letters[end - 1].character, letters[end].character))
            ++end;
        std::span<Letter> word = letters.subspan(begin, end - begin);
        const Font& wordFont = FontFor(word, font);
        for (Letter& letter : word) {
            letter.font = &wordFont;
            if (letter.sprite || HasNoPicture(letter.character)) continue;
            letter.glyph = wordFont.Find(Wanted(letter.character, word));
            if (!letter.glyph) FindGlyph(letter, letter.character, font);
        }
        begin = end;
    }
}

}  // namespace engine
