#include "engine/picture/SpriteRenderer.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/math/Placement.h"
#include "engine/picture/Painter.h"

namespace engine {

ENGINE_FIELDS(SpriteRenderer, sprite, color, flipX, flipY)

Material* SpriteRenderer::OwnMaterial() {
    if (material && material != m_own) m_own = material = Copy(material.Get());
    return material;
}

void SpriteRenderer::DestroyStep() {
    if (m_own) Destroy(m_own);
}

void SpriteRenderer::Draw(Painter& painter, const Placement& place, const Rect& view) {
    const Sprite* shown = sprite;
    if (!shown || !shown->texture || color.a <= 0) return;
    Vector2 size = shown->Size() / shown->pixelsPerUnit;
    if (flipX) size.x = -size.x;
    if (flipY) size.y = -size.y;
    Vector2 low = -size * shown->pivot;
    std::array<Vector2, 4> places = place.CornersOf({low.x, low.y, size.x, size.y});
    auto [left, right] = std::minmax({places[0].x, places[1].x, places[2].x, places[3].x});
    auto [bottom, top] = std::minmax({places[0].y, places[1].y, places[2].y, places[3].y});
    if (left > view.Right() || right < view.x || bottom > view.Top() || top < view.y) return;
    painter.Draw(*shown->texture, Quad(places, shown->TexturePart(), color), material);
}

}  // namespace engine
