/*
 * Turns a sprite into a quad around its object's place, sized by the sprite's pixels per unit, and
 * hands it to the painter.
 */
#include "engine/picture/SpriteRenderer.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Fields.h"
#include "engine/math/Placement.h"
#include "engine/picture/Painter.h"

namespace engine {

ENGINE_FIELDS(SpriteRenderer, sprite, color, flipX, flipY)

float SpriteRenderer::Reach() const {
    const Sprite* shown = sprite;
    if (!shown) return 0;
    // Each side is at most so far from the pivot, and a corner no farther than both together.
    auto farSide = [](float pivot) { return std::max(std::abs(pivot), std::abs(1 - pivot)); };
    // With the pivot in the middle, 32 by 64 pixels at 32 per unit reach (16 + 32) / 32 = 1.5
    // units. Flipping about the pivot changes nothing here.
    return (farSide(shown->pivot.x) * shown->part.width +
            farSide(shown->pivot.y) * shown->part.height) /
           shown->pixelsPerUnit;
}

void SpriteRenderer::Draw(Painter& painter, const Placement& place, const Rect&) {
    const Sprite* shown = sprite;
    if (!shown || !shown->texture || color.a <= 0) return;
    Vector2 size = shown->Size() / shown->pixelsPerUnit;
    if (flipX) size.x = -size.x;
    if (flipY) size.y = -size.y;
    // A negative size mirrors the quad: 2 units wide with pivot 0.25, it goes from -0.5 to 1.5,
    // but flipped from 0.5 to -1.5.
    Vector2 low = -size * shown->pivot;
    std::array<Vector2, 4> places = place.CornersOf({low.x, low.y, size.x, size.y});
    painter.Draw(*shown->texture, Quad(places, shown->TexturePart(), color), material);
}

}  // namespace engine
