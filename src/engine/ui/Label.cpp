/*
 * Lays a text out when it is first needed and keeps the result for drawing and for size wishes.
 * Layout compares the text, style and room with those it used last.
 */
#include "engine/ui/Label.h"

#include "engine/data/Fields.h"
#include "engine/text/DrawText.h"

namespace engine {

ENGINE_FIELDS(Label, text, font, size, smallestSize, lineSpacing, horizontalAlignment,
              verticalAlignment, wraps, faceColor, outlineColor)

const TextLayout& Label::Layout() const {
    const TextStyle style{
        font, size, smallestSize, lineSpacing, horizontalAlignment, verticalAlignment, wraps};
    const Vector2 room = Rectangle().Size();
    // Colours aren't compared, since they are handed over only at drawing; changing them costs no
    // new layout.
    if (text == m_text && style == m_style && room == m_room) return m_layout;
    m_text = text;
    m_style = style;
    m_room = room;
    m_layout.LayOut(text, style, room);
    return m_layout;
}

void Label::Rebuild() {
    // Makes the remembered room differ from the rectangle's, so that Layout can't return early.
    m_room = {-1, -1};
    Layout();
}

void Label::Draw(Painter& painter, const Placement& place, Color finalColor) {
    DrawText(painter, Layout(), place, Rectangle().Area().Position(),
             {finalColor, faceColor, outlineColor});
}

SizeWish Label::Wish(Axis axis) const {
    const TextLayout& layout = Layout();
    return {-1, axis == Axis::Horizontal ? layout.PreferredWidth() : layout.PreferredHeight(), -1};
}

}  // namespace engine
