#pragma once

#include <array>

#include "engine/picture/Texture.h"
#include "engine/text/PixelShape.h"

namespace engine {

// A letter of a font, in pixels of the font's design.
class Glyph {
public:
    Glyph(int advance, PixelShape shape) : advance(advance), shape(std::move(shape)) {}
    Glyph(Glyph&&) = default;
    ~Glyph();

    int advance;  // from its origin to the next letter's
    PixelShape shape;

    // What Painter draws of it. Made when it is first asked for.
    struct Picture {
        Ref<Texture> texture;      // white, with a clear edge that keeps it smooth between pixels
        int left = 0, bottom = 0;  // its lower left corner, seen from the letter's origin
    };
    const Picture& GetPicture(bool isBold, bool isOutline) const;

private:
    mutable std::array<Picture, 4> m_pictures;
};

}  // namespace engine
