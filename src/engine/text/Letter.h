#pragma once

#include <optional>

#include "engine/math/Color.h"
#include "engine/math/Rect.h"
#include "engine/text/Font.h"

namespace engine {

class Sprite;

// A character of a text on its way to the screen. Each step of the layout fills in its part.
struct Letter {
    // What the text and its tags say.
    char32_t character = 0;
    float size = 0;
    std::optional<Color> color;  // empty for the text's own colour
    bool isBold = false;
    bool isHidden = false;           // takes its room, but is never drawn
    const Sprite* sprite = nullptr;  // stands in the letter's place
    bool isTinted = false;           // the sprite: takes the text's colour

    // How it looks. No glyph: nothing to see, as for a line break.
    const Font* font = nullptr;
    const Glyph* glyph = nullptr;

    bool mayBeginLine = false;

    // Its origin, seen from the lower left corner of the text's room.
    Vector2 position;

    // From the pixels of the font's design to the text's units.
    float Scale() const;
    // To the next letter.
    float Advance() const;
    // What is seen of it. Empty for a space.
    Rect Ink() const;
};

}  // namespace engine
