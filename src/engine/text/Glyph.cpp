/*
 * Makes the white textures that a glyph is drawn with, from its pixel shape. GetPicture keeps one
 * for each mix of bold and outline and paints it at the first request; the glyph destroys them
 * with itself.
 */
#include "engine/text/Glyph.h"

namespace engine {
namespace {

Glyph::Picture Paint(const PixelShape& shape) {
    constexpr int edge = 1;
    Bitmap bitmap(shape.width + 2 * edge, shape.height + 2 * edge);
    // Has is false outside the shape, so the edge comes out clear without a case of its own.
    for (int y = 0; y < bitmap.height; ++y)
        for (int x = 0; x < bitmap.width; ++x)
            bitmap.SetColor(x, y, Color::White().WithAlpha(shape.Has(x - edge, y - edge) ? 1 : 0));
    auto* texture = new Texture(bitmap.width, bitmap.height);
    texture->isLetter = true;
    texture->Write(0, 0, bitmap);
    return {texture, shape.left - edge, shape.bottom - edge};
}

}  // namespace

Glyph::~Glyph() {
    for (Picture& picture : m_pictures)
        if (picture.texture) DestroyAtOnce(picture.texture);
}

const Glyph::Picture& Glyph::GetPicture(bool isBold, bool isOutline) const {
    Picture& picture = m_pictures[(isBold ? 1 : 0) + (isOutline ? 2 : 0)];
    if (!picture.texture) {
        // Bold comes first, so that the outline runs around the widened strokes.
        PixelShape drawn = isBold ? Bold(shape) : shape;
        picture = Paint(isOutline ? Outline(drawn) : drawn);
    }
    return picture;
}

}  // namespace engine
