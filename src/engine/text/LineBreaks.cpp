#include "engine/text/LineBreaks.h"

#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/uscript.h>

#include <algorithm>
#include <cassert>
#include <vector>

#include "engine/data/Text.h"

namespace engine {
namespace {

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
        while (true) {
            int32_t unit = ubrk_next(m_iterator);
            if (unit == UBRK_DONE || unit >= static_cast<int32_t>(m_units.size())) break;
            m_letters[unit]->mayBeginLine = true;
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

// No other language has kana.
bool IsKana(const Letter& letter) {
    return letter.character >= U'\u3041' && letter.character <= U'\u30FF';
}

}  // namespace

void FindLineBreaks(std::span<Letter> letters) {
    // The strictest of its rules; they also know how Chinese puts quotation marks.
    static LineBreaker breaker("zh");
    static LineBreaker japanese("ja@lw=phrase");
    (std::ranges::any_of(letters, IsKana) ? japanese : breaker).Find(letters);
}

}  // namespace engine
