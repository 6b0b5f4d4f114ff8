/*
 * Gives each letter its position in the room, with y pointing up. PlaceLetters lays the lines
 * downwards from y = 0 and aligns each one sideways, then lifts all letters by one shift that
 * UpwardShift takes from the vertical alignment. The lines must have been made from the same
 * letters, with widths and heights filled in.
 */
#include "engine/text/Placing.h"

#include <algorithm>

#include "engine/data/Text.h"

namespace engine {
namespace {

// lineSpacing is in hundredths of the size: 20 at size 30 adds 6 between two lines.
float SpaceBetweenLines(const TextStyle& style) { return style.lineSpacing / 100 * style.size; }

// The box around what is seen of the letters.
Rect InkOf(std::span<const Letter> letters) {
    Rect all;
    for (const Letter& letter : letters) {
        Rect ink = letter.Ink();
        if (ink.width == 0) continue;
        // The first ink replaces the empty box, whose corner at 0, 0 would otherwise be counted
        // in.
        if (all.width == 0) all = ink;
        float left = std::min(all.x, ink.x), bottom = std::min(all.y, ink.y);
        all = {left, bottom, std::max(all.Right(), ink.Right()) - left,
               std::max(all.Top(), ink.Top()) - bottom};
    }
    return all;
}

// Widens the gaps of a line until it is `missing` wider. The gaps are its spaces; a line without
// any, as in Chinese, is stretched between all letters.
void Stretch(std::span<Letter> visible, float missing) {
    auto isSpace = [](const Letter& letter) { return IsWhiteSpace(letter.character); };
    auto spaces = std::ranges::count_if(visible, isSpace);
    // Five letters without a space have 4 gaps, so 8 missing units widen each by 2. A single
    // letter has none, and the check below keeps it from a division by zero.
    auto gaps = spaces > 0 ? spaces : std::ssize(visible) - 1;
    if (gaps <= 0 || missing <= 0) return;
    float shift = 0;
    for (Letter& letter : visible) {
        letter.position.x += shift;
        // The shift grows after the letter has moved, so the first letter stays and the room opens
        // behind.
        if (spaces == 0 || isSpace(letter)) shift += missing / static_cast<float>(gaps);
    }
}

// The letters begin at x = 0; brings them to their side of the room.
void AlignLine(std::span<Letter> visible, const TextLine& line, HorizontalAlignment alignment,
               float room) {
    using enum HorizontalAlignment;
    float shift = 0;
    if (alignment == Center) shift = (room - line.width) / 2;
    if (alignment == Right) shift = room - line.width;
    // Centres what is seen, not the advances, which include the blank room beside the letters.
    if (alignment == Geometry) shift = room / 2 - InkOf(visible).Center().x;
    for (Letter& letter : visible) letter.position.x += shift;
    // Justified leaves the last line of a paragraph as it is; Flush stretches that one too.
    if (alignment == Flush || (alignment == Justified && !line.endsParagraph))
        Stretch(visible, room - line.width);
}

// How far up the letters must go when the text hangs down from y = 0.
float UpwardShift(std::span<const Letter> letters, std::span<const TextLine> lines,
                  const TextStyle& style, float room) {
    using enum VerticalAlignment;
    const TextLine& first = lines.front();
    switch (style.vertical) {
        case Top:
            return room;
        case Middle:
            // In a room of 100, a text 40 high begins at 70, which leaves 30 above and below.
            return (room + HeightOf(lines, style)) / 2;
        case Bottom:
            return HeightOf(lines, style);
        case Baseline:
            // The first base line lies at -ascent, so this brings it to the middle of the room.
            return room / 2 + first.ascent;
        case Midline:
            return room / 2 - InkOf(letters).Center().y;
        case Capline:
            // Here the middle of the first line's capitals comes to the middle of the room.
            return room / 2 + first.ascent - first.capitalHeight / 2;
    }
    return 0;
}

}  // namespace

float HeightOf(std::span<const TextLine> lines, const TextStyle& style) {
    float height = 0;
    for (const TextLine& line : lines) height += line.ascent + line.descent;
    // Spacing lies only between lines, so one line has none.
    if (!lines.empty()) height += SpaceBetweenLines(style) * static_cast<float>(lines.size() - 1);
    return height;
}

void PlaceLetters(std::span<Letter> letters, std::span<const TextLine> lines,
                  const TextStyle& style, Vector2 room) {
    if (lines.empty()) return;
    float top = 0;
    for (const TextLine& line : lines) {
        Vector2 at{0, top - line.ascent};
        for (Letter& letter : letters.subspan(line.begin, line.end - line.begin)) {
            letter.position = at;
            at.x += letter.Advance();
        }
        // White space at the line's end is left out, so it neither counts as a gap nor moves the
        // visible letters.
        AlignLine(letters.subspan(line.begin, line.visibleEnd - line.begin), line, style.horizontal,
                  room.x);
        top -= line.ascent + line.descent + SpaceBetweenLines(style);
    }
    // Must follow the placing of all lines, since Midline measures the ink where the letters now
    // are.
    float shift = UpwardShift(letters, lines, style, room.y);
    for (Letter& letter : letters) letter.position.y += shift;
}

}  // namespace engine
