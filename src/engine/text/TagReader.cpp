/*
 * Turns a string with tags into letters in a single pass: at each "<" it tries to read a tag, and
 * whatever isn't one goes in character by character. Opened tags change the reader's state, and
 * Add copies the innermost colour and size, the boldness and the hiding onto each letter it
 * appends, so a tag affects just what follows it. Read resets that state first, so one reader can
 * serve many texts in turn.
 */
#include "engine/text/TagReader.h"

#include <charconv>

#include "engine/data/Text.h"
#include "engine/text/InlineSprites.h"

namespace engine {
namespace {

// The rest of `text` behind `begin`; none if it begins differently.
std::optional<std::string_view> After(std::string_view begin, std::string_view text) {
    if (!text.starts_with(begin)) return {};
    return text.substr(begin.size());
}

// The text between quotation marks behind `begin`.
std::optional<std::string_view> Quoted(std::string_view begin, std::string_view text) {
    size_t found = text.find(begin);
    if (found == text.npos) return {};
    auto quoted = After("\"", text.substr(found + begin.size()));
    if (!quoted || quoted->find('"') == quoted->npos) return {};
    return quoted->substr(0, quoted->find('"'));
}

// What stands between this "<" and its ">"; none if another "<" comes first.
std::optional<std::string_view> TagAt(std::string_view text, size_t open) {
    // In "a < b <c>" the first "<" meets the second before any ">", so it stays text and the
    // second still gets its turn.
    size_t end = text.find_first_of("<>", open + 1);
    if (end == std::string_view::npos || text[end] == '<') return {};
    return text.substr(open + 1, end - open - 1);
}

// Digits like those of a page on the web.
std::optional<Color> ReadColor(std::string_view digits) {
    uint32_t value;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    // Both checks are needed: from_chars stops at the first character that is no hex digit and
    // calls "f8x" a success.
    if (error != std::errc() || end != digits.data() + digits.size()) return {};
    auto part = [&](int shift, uint32_t most) {
        return float(value >> shift & most) / float(most);
    };
    switch (digits.size()) {
        case 3:
            // The digits f80 give 15, 8 and 0 of 15, so 1, 0.53 and 0.
            return Color{part(8, 15), part(4, 15), part(0, 15), 1};
        case 6:
            return Color{part(16, 255), part(8, 255), part(0, 255), 1};
        case 8:
            return Color{part(24, 255), part(16, 255), part(8, 255), part(0, 255)};
        default:
            return {};
    }
}

}  // namespace

void TagReader::Read(std::string_view text, float size, std::vector<Letter>& letters) {
    letters.clear();
    m_colors.clear();
    m_sizes.assign(1, size);
    m_bold = 0;
    m_isHidden = false;
    for (size_t byte = 0; byte < text.size();) {
        if (text[byte] == '<') {
            auto tag = TagAt(text, byte);
            if (tag && ReadTag(*tag, letters)) {
                // The two are the brackets: a tag of one letter takes 1 + 2 bytes. The loop itself
                // has no step, so this or ReadCharacter has to move on.
                byte += tag->size() + 2;
                continue;
            }
        }
        Add(ReadCharacter(text, byte), letters);
    }
}

size_t TagReader::TagLength(std::string_view text) {
    if (!text.starts_with('<')) return 0;
    auto tag = TagAt(text, 0);
    std::vector<Letter> letters;
    TagReader reader;
    // A sprite tag goes through Add, which reads the last size, so the list can't be empty here.
    reader.m_sizes = {1};
    return tag && reader.ReadTag(*tag, letters) ? tag->size() + 2 : 0;
}

Letter& TagReader::Add(char32_t character, std::vector<Letter>& letters) {
    Letter& letter = letters.emplace_back();
    letter.character = character;
    letter.size = m_sizes.back();
    if (!m_colors.empty()) letter.color = m_colors.back();
    letter.isBold = m_bold > 0;
    letter.isHidden = m_isHidden;
    return letter;
}

bool TagReader::ReadTag(std::string_view tag, std::vector<Letter>& letters) {
    if (auto digits = After("color=#", tag)) return OpenColor(*digits);
    if (auto number = After("size=", tag)) return OpenSize(*number);
    if (tag.starts_with("sprite ")) return AddSprite(tag, letters);
    if (tag == "b") {
        ++m_bold;
    } else if (tag == "/b") {
        // A closing tag too many changes nothing, yet counts as read and vanishes from the text.
        if (m_bold > 0) --m_bold;
    } else if (tag == "/color") {
        if (!m_colors.empty()) m_colors.pop_back();
    } else if (tag == "/size") {
        if (m_sizes.size() > 1) m_sizes.pop_back();
    } else {
        return false;
    }
    return true;
}

bool TagReader::OpenColor(std::string_view digits) {
    auto color = ReadColor(digits);
    if (!color) return false;
    // Popping the colour doesn't lift this: what follows stays hidden until the next Read.
    if (*color == Color::Clear()) m_isHidden = true;
    m_colors.push_back(*color);
    return true;
}

bool TagReader::OpenSize(std::string_view number) {
    float size;
    auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), size);
    // The comparison is turned round so that NaN, which from_chars accepts, is refused too.
    if (error != std::errc() || end != number.data() + number.size() || !(size > 0)) return false;
    m_sizes.push_back(size);
    return true;
}

bool TagReader::AddSprite(std::string_view tag, std::vector<Letter>& letters) {
    auto name = Quoted(" name=", tag);
    if (!name) return false;
    Letter& letter = Add(U'\uFFFC', letters);  // Unicode's sign for an object between letters
    letter.sprite = InlineSprites::Find(*name);
    letter.isTinted = tag.find(" tint=1") != tag.npos;
    constexpr std::string_view colorBegins = " color=#";
    if (size_t at = tag.find(colorBegins); at != tag.npos) {
        const std::string_view digits = tag.substr(at + colorBegins.size());
        letter.color = ReadColor(digits.substr(0, digits.find(' ')));
        // The letter is already in the list, so it has to go again before the tag is left as text.
        if (!letter.color) return letters.pop_back(), false;
        letter.isTinted = true;
    }
    return true;
}

std::string WithoutTags(std::string_view text) {
    constexpr std::string_view nothing = "\u200B";  // a letter without width
    std::string plain;
    for (char each : text) {
        plain += each;
        // ReadTag knows no tag that begins with this character, so what looked like one stays in
        // the text.
        if (each == '<') plain += nothing;
    }
    return plain;
}

}  // namespace engine
