/*
 * Takes a text through reading, choice of fonts, line breaking and placing, in that order, as each
 * step works on the letters the last one left. If the lines don't fit, it shrinks all letters bit
 * by bit and breaks them anew before placing them.
 */
#include "engine/text/TextLayout.h"

#include <algorithm>
#include <limits>

#include "engine/text/LineBreaks.h"
#include "engine/text/Placing.h"
#include "engine/text/WordFonts.h"

namespace engine {
namespace {

constexpr float endless = std::numeric_limits<float>::infinity();

float WidthOf(std::span<const TextLine> lines) {
    float width = 0;
    for (const TextLine& line : lines) width = std::max(width, line.width);
    return width;
}

bool Fits(std::span<const TextLine> lines, const TextStyle& style, Vector2 room) {
    return WidthOf(lines) <= room.x + roomTolerance &&
           HeightOf(lines, style) <= room.y + roomTolerance &&
           std::ranges::none_of(lines, &TextLine::cutsWord);
}

}  // namespace

void TextLayout::LayOut(std::string_view text, const TextStyle& style, Vector2 room) {
    m_style = style;
    m_tags.Read(text, style.size, m_letters);
    ChooseFonts(m_letters, style.font ? *style.font : Font::Default());
    FindLineBreaks(m_letters);

    // These unbroken lines serve just to measure the width; the next call fills m_lines again.
    BreakIntoLines(m_letters, endless, m_lines);
    m_preferredWidth = WidthOf(m_lines);
    float lineWidth = style.wraps ? room.x : endless;
    BreakIntoLines(m_letters, lineWidth, m_lines);
    m_preferredHeight = HeightOf(m_lines, style);

    while (style.smallestSize > 0 && m_style.size > style.smallestSize &&
           !Fits(m_lines, m_style, room)) {
        // A step is a 64th of the size but at least 1: 128 goes to 126, 20 to 19. At smallestSize
        // the loop ends, fitting or not.
        Shrink(std::max(m_style.size - std::max(1.0f, m_style.size / 64), style.smallestSize));
        BreakIntoLines(m_letters, lineWidth, m_lines);
    }
    PlaceLetters(m_letters, m_lines, m_style, room);
    m_renderedSize = {WidthOf(m_lines), HeightOf(m_lines, m_style)};
}

// Letters of other sizes shrink with the text.
void TextLayout::Shrink(float size) {
    for (Letter& letter : m_letters) letter.size *= size / m_style.size;
    m_style.size = size;
}

}  // namespace engine
