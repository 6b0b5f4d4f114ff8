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

bool IsHiragana(char32_t character) { return character >= U'\u3041' && character <= U'\u309F'; }
bool IsKana(char32_t character) { return character >= U'\u3041' && character <= U'\u30FF'; }

// ICU's dictionary knows few words written in kana, and so would break lines inside the others.
// Says whether it does that between what stands since the last break and what follows.
bool TearsWord(std::u16string_view before, std::u16string_view after) {
    // No phrase is a single kana, and no word ends with a small one. Particles stay with a
    // quotation.
    const char16_t last = before.back();
    if ((before.size() == 1 && IsHiragana(last)) || last == u'っ') return true;
    if (last == u'」' && IsHiragana(after.front())) return true;
    // What begins like this is mostly the rest of a word.
    constexpr std::u16string_view rests[] = {
        u"ん",   u"ら",   u"り",   u"る",   u"れ",   u"て",   u"たん",   u"たよ",  u"たか",
        u"たけ", u"たら", u"ちゃ", u"さい", u"げた", u"がれ", u"しょう", u"はだれ"};
    return u_isalpha(last) && std::ranges::any_of(rests, [&](std::u16string_view rest) {
               return after.starts_with(rest);
           });
}

// ICU's line breaker with its text. It is kept, since making one takes long.
class LineBreaker {
public:
    explicit LineBreaker(const char* rules) {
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
        int32_t lastBreak = 0;
        while (true) {
            int32_t unit = ubrk_next(m_iterator);
            if (unit == UBRK_DONE || unit >= static_cast<int32_t>(m_units.size())) break;
            if (TearsWord(text.substr(lastBreak, unit - lastBreak), text.substr(unit))) continue;
            m_letters[unit]->mayBeginLine = true;
            lastBreak = unit;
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
            last = letter.character;
            // Not there at all, neither as a place to break nor as one to keep together.
            if (character == 0x200B) continue;
            UErrorCode error = U_ZERO_ERROR;
            if (uscript_getScript(character, &error) == USCRIPT_HANGUL) character = 'a';
            AppendCharacter(m_units, static_cast<char32_t>(character));
            m_letters.resize(m_units.size(), &letter);
        }
    }

    UBreakIterator* m_iterator;
    std::u16string m_units;
    std::vector<Letter*> m_letters;  // of each unit
};

}  // namespace

void FindLineBreaks(std::span<Letter> letters) {
    // The strictest of its rules; they also know how Chinese puts quotation marks.
    static LineBreaker breaker("zh");
    static LineBreaker japanese("ja@lw=phrase");
    // No other language has kana.
    const bool isJapanese = std::ranges::any_of(letters, IsKana, &Letter::character);
    (isJapanese ? japanese : breaker).Find(letters);
}

}  // namespace engine
