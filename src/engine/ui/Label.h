#pragma once

#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Shows a text with tags (see text/Tags.h). The graphic's colour is the letters'.
class Label : public Graphic {
    ENGINE_CLASS(Label, Graphic)

public:
    std::string text;
    Ref<Font> font;  // none: Font::Default
    float size = 16;
    float smallestSize = 0;  // down to this the text shrinks until it fits; 0: it doesn't
    float lineSpacing = 0;   // in hundredths of the size
    HorizontalAlignment horizontalAlignment = HorizontalAlignment::Left;
    VerticalAlignment verticalAlignment = VerticalAlignment::Top;
    bool wraps = true;
    Color faceColor;  // multiplies the letters' colours, also those from tags
    Color outlineColor = Color::Clear();

    // Laid out as the fields above say now.
    const TextLayout& Layout() const;
    // Lays it out anew although they are the same, because a font has changed.
    void Rebuild();

    void Draw(Painter& painter, const Placement& place, Color finalColor) override;
    SizeWish Wish(Axis axis) const override;

private:
    // What the layout was made from.
    mutable std::string m_text;
    mutable TextStyle m_style;
    mutable Vector2 m_room{-1, -1};
    mutable TextLayout m_layout;
};

}  // namespace engine
