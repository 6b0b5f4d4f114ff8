/*
 * Measures a letter in the text's units, scaling its glyph's design pixels; a sprite takes
 * precedence over the glyph.
 */
#include "engine/text/Letter.h"

#include "engine/picture/Sprite.h"

namespace engine {

float Letter::Scale() const { return size / static_cast<float>(font->designSize); }

float Letter::Advance() const {
    // As high as the letter size, with its proportions kept: 32 by 16 at size 20 is 40 wide.
    if (sprite) return size * sprite->Size().x / sprite->Size().y;
    if (!glyph) return 0;
    return static_cast<float>(glyph->advance + (isBold ? 1 : 0)) * Scale();
}

Rect Letter::Ink() const {
    if (sprite) {
        // Sprites stand on the font's descent, not on the base line.
        float bottom = position.y - static_cast<float>(font->Descent()) * Scale();
        return {position.x, bottom, Advance(), size};
    }
    if (!glyph || glyph->shape.width == 0) return {position.x, position.y, 0, 0};
    const PixelShape& shape = glyph->shape;
    auto units = [&](int pixels) { return static_cast<float>(pixels) * Scale(); };
    return {position.x + units(shape.left), position.y + units(shape.bottom),
            units(shape.width + (isBold ? 1 : 0)), units(shape.height)};
}

}  // namespace engine
