#pragma once

#include <string_view>
#include <vector>

#include "engine/text/Lines.h"
#include "engine/text/TagReader.h"
#include "engine/text/TextStyle.h"

namespace engine {

// A text with tags (see TagReader.h), laid out in a room. Whoever shows a text keeps one and lays
// it out anew whenever the text changes; that needs no new memory.
class TextLayout {
public:
    void LayOut(std::string_view text, const TextStyle& style, Vector2 room);

    const std::vector<Letter>& Letters() const { return m_letters; }
    const std::vector<TextLine>& Lines() const { return m_lines; }
    float Size() const { return m_style.size; }  // the one asked for, or what it shrank to
    Vector2 RenderedSize() const { return m_renderedSize; }
    // What the text would take at its full size: in unbroken lines, and in the room's width.
    float PreferredWidth() const { return m_preferredWidth; }
    float PreferredHeight() const { return m_preferredHeight; }

private:
    void Shrink(float size);

    TagReader m_tags;
    std::vector<Letter> m_letters;
    std::vector<TextLine> m_lines;
    TextStyle m_style;  // with the size it shrank to
    float m_preferredWidth = 0, m_preferredHeight = 0;
    Vector2 m_renderedSize;
};

}  // namespace engine
