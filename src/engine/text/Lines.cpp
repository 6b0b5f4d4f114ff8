/*
 * Cuts the letters into lines that fit the room and measures each line. BreakIntoLines begins each
 * line where the one before ended; TakeLine finds its end and width, and MeasureHeights then takes
 * the greatest heights among its fonts. The letters need their fonts, sizes, glyphs and
 * mayBeginLine before this.
 */
#include "engine/text/Lines.h"

#include <algorithm>

#include "engine/data/Text.h"

namespace engine {
namespace {

// The line's letters and width; its heights come later.
TextLine TakeLine(std::span<const Letter> letters, size_t begin, float room) {
    TextLine line{begin, begin, begin};
    TextLine lineToLastBreak = line;
    float x = 0;
    for (; line.end < letters.size(); ++line.end) {
        const Letter& letter = letters[line.end];
        if (letter.character == '\n') {
            ++line.end;
            line.endsParagraph = true;
            return line;
        }
        // The line as it would be if it ended before this letter, so going back to the break needs
        // no second count.
        if (letter.mayBeginLine) lineToLastBreak = line;
        x += letter.Advance();
        if (IsWhiteSpace(letter.character)) continue;  // it may hang over the edge
        // A line takes at least one letter, even one wider than the room; otherwise BreakIntoLines
        // would never get on.
        if (x > room + roomTolerance && line.end > begin) {
            if (lineToLastBreak.end > begin) return lineToLastBreak;
            line.cutsWord = true;
            return line;
        }
        // White space counts in x but enters the width only with a visible letter behind it:
        // advances of 8, 4 for a space and 8 give widths of 8, 8 and 20.
        line.visibleEnd = line.end + 1;
        line.width = x;
    }
    line.endsParagraph = true;
    return line;
}

void MeasureHeights(TextLine& line, std::span<const Letter> letters) {
    const Letter* last = nullptr;
    for (const Letter& letter : letters) {
        if (last && letter.font == last->font && letter.size == last->size) continue;
        last = &letter;
        const Font& font = *letter.font;
        line.ascent = std::max(line.ascent, static_cast<float>(font.Ascent()) * letter.Scale());
        line.descent = std::max(line.descent, static_cast<float>(font.Descent()) * letter.Scale());
        line.capitalHeight =
            std::max(line.capitalHeight, static_cast<float>(font.CapitalHeight()) * letter.Scale());
    }
}

}  // namespace

void BreakIntoLines(std::span<const Letter> letters, float room, std::vector<TextLine>& lines) {
    lines.clear();
    if (letters.empty()) return;
    for (size_t begin = 0; begin < letters.size(); begin = lines.back().end) {
        TextLine& line = lines.emplace_back(TakeLine(letters, begin, room));
        MeasureHeights(line, letters.subspan(line.begin, line.end - line.begin));
    }
    // A line break at the end opens one more line, without letters. It gets its heights from the
    // break's own font.
    if (letters.back().character == '\n') {
        TextLine& line =
            lines.emplace_back(TextLine{letters.size(), letters.size(), letters.size()});
        MeasureHeights(line, letters.last(1));
    }
}

}  // namespace engine
