#include "engine/text/LineBreaks.h"

#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/uscript.h>

#include <algorithm>
#include <cassert>
#include <string_view>
#include <vector>

#include "engine/data/Text.h"

namespace engine {
namespace {

constexpr char32_t sprite = U'\uFFFC';  // as TagReader writes it among the letters
constexpr char32_t wordJoiner = U'\u2060';

bool IsHiragana(char32_t character) { return character >= U'\u3041' && character <= U'\u309F'; }
bool IsKana(char32_t character) { return character >= U'\u3041' && character <= U'\u30FF'; }

// ICU's dictionary breaks compounds, and words written in kana that it doesn't know. But a phrase
// ends with hiragana, and where the next one begins with hiragana too, mostly with a particle. What
// follows a quotation or a picture is a particle, too, and so is と behind a comma, which ends a
// thought that is quoted without marks.
bool EndsPhrase(std::u16string_view phrase, char16_t next) {
    constexpr std::u16string_view particles = u"はがをにでも";
    const char16_t last = phrase.back();
    if (last == u'」' || last == sprite) return !IsHiragana(next);
    if (last == u'、') return next != u'と';
    if (!u_isalnum(last)) return true;
    if (!IsHiragana(last) || phrase.size() == 1) return false;
    return !IsHiragana(next) || (next != u'は' && particles.find(last) != particles.npos);
}

// Whether a sprite right behind it is a part of the same word, as arrows behind "Defence" are.
// Japanese has no blanks; there hiragana mostly ends the word before.
bool HoldsSprite(char32_t last) {
    return last == sprite || (u_isalnum(static_cast<UChar32>(last)) && !IsHiragana(last));
}

// ICU's line breaker with its text. It is kept, since making one takes long.
class LineBreaker {
public:
    // Where `isEnd` is given, it decides on each break that ICU's rules allow.
    using IsEnd = bool (*)(std::u16string_view phrase, char16_t next);
    explicit LineBreaker(const char* rules, IsEnd isEnd = nullptr) : m_isEnd(isEnd) {
        UErrorCode error = U_ZERO_ERROR;
        m_iterator = ubrk_open(UBRK_LINE, rules, nullptr, 0, &error);
        assert(U_SUCCESS(error));
    }
    ~LineBreaker() { ubrk_close(m_iterator); }

    void Find(std::span<Letter> letters) {
        Write(letters);
        UErrorCode error = U_ZERO_ERROR;
        ubrk_setText(m_iterator, m_units.data(), static_cast<int32_t>(m_units.size()), &error);
        const std::u16string_view text = m_units;
        size_t begin = 0;  // of the phrase
        while (true) {
            int32_t unit = ubrk_next(m_iterator);
            if (unit == UBRK_DONE || unit >= static_cast<int32_t>(m_units.size())) break;
            const auto end = static_cast<size_t>(unit);
            if (m_isEnd && !m_isEnd(text.substr(begin, end - begin), text[end])) continue;
            m_letters[end]->mayBeginLine = true;
            begin = end;
        }
    }

private:
    void Write(std::span<Letter> letters) {
        m_units.clear();
        m_letters.clear();
        char32_t last = 0;
        for (size_t i = 0; i < letters.size(); ++i) {
            Letter& letter = letters[i];
            auto character = static_cast<UChar32>(letter.character);
            // French quotation marks stay with what they hold.
            const bool isBeforeEnd = i + 1 < letters.size() && letters[i + 1].character == U'»';
            if (character == ' ' && (last == U'«' || isBeforeEnd)) character = 0xA0;
            if (character == sprite && HoldsSprite(last)) AppendCharacter(m_units, wordJoiner);
            last = letter.character;
            // Not there at all, neither as a place to break nor as one to keep together.
            if (character == 0x200B) continue;
            UErrorCode error = U_ZERO_ERROR;
            if (uscript_getScript(character, &error) == USCRIPT_HANGUL) character = 'a';
            AppendCharacter(m_units, static_cast<char32_t>(character));
            m_letters.resize(m_units.size(), &letter);
        }
    }

    const IsEnd m_isEnd;
    UBreakIterator* m_iterator;
    std::u16string m_units;
    std::vector<Letter*> m_letters;  // of each unit
};

}  // namespace

void FindLineBreaks(std::span<Letter> letters) {
    // The strictest of its rules; they also know how Chinese puts quotation marks.
    static LineBreaker breaker("zh");
    static LineBreaker japanese("ja@lw=phrase", EndsPhrase);
    // No other language has kana.
    const bool isJapanese = std::ranges::any_of(letters, IsKana, &Letter::character);
    (isJapanese ? japanese : breaker).Find(letters);
}

}  // namespace engine
