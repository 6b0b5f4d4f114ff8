/*
 * Draws the cells of a map that lie in view, layer by layer, and finds the tile at a cell. Maps
 * store their rows from the top while cells here count from the bottom, so both GetTile and Draw
 * turn y around before they look into a layer.
 */
#include "engine/picture/TileMap.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"
#include "engine/math/Placement.h"
#include "engine/picture/Painter.h"

namespace engine {

ENGINE_FIELDS(TileMap, map, group)

Tile* TileMap::GetTile(int x, int y, int layer) const {
    if (!map || x < 0 || y < 0 || x >= map->width || y >= map->height) return nullptr;
    for (const TiledMap::Layer& each : map->layers)
        if (each.number == layer && each.group == group)
            return map->TileOf(each.cells[size_t((map->height - 1 - y) * map->width + x)]);
    return nullptr;
}

void TileMap::Draw(Painter& painter, const Placement& place, const Rect& view) {
    if (!map || map->layers.empty()) return;
    auto cellOf = [](float position, int count) {
        // Cell middles lie at whole numbers, so rounding finds the cell: 2.6 belongs to cell 3.
        // Clamping keeps the indices within the layer.
        return std::clamp(int(std::lround(position)), 0, count - 1);
    };
    Vector3 low = place.ToInner({view.x, view.y}), high = place.ToInner({view.Right(), view.Top()});
    int left = cellOf(low.x, map->width), right = cellOf(high.x, map->width);
    int bottom = cellOf(low.y, map->height), top = cellOf(high.y, map->height);
    for (const TiledMap::Layer& layer : map->layers) {
        if (!layer.visible || layer.group != group) continue;
        // Goes from the top down, so that lower rows reach the painter after those above them.
        for (int y = top; y >= bottom; --y)
            for (int x = left; x <= right; ++x)
                DrawCell(painter, place, x, y,
                         layer.cells[size_t((map->height - 1 - y) * map->width + x)]);
    }
}

void TileMap::DrawCell(Painter& painter, const Placement& place, int x, int y,
                       uint32_t cell) const {
    const Tile* tile = map->TileOf(cell);
    if (!tile) return;
    const Sprite* sprite = tile->sprite;
    // The game's time alone picks the sprite, so equal tiles move in step: 4 sprites at speed 2
    // show number 10 % 4 = 2 after 5.3 seconds.
    if (auto [sprites, speed] = tile->GetAnimation(); !sprites.empty() && speed > 0)
        sprite = sprites[size_t(Time::Now() * speed) % sprites.size()];
    if (!sprite || !sprite->texture) return;

    // Larger sprites keep the cell's lower left corner and stick out to the right and above.
    Vector2 size = sprite->Size() / sprite->pixelsPerUnit;
    std::array<Vector2, 4> places =
        place.CornersOf({float(x) - 0.5f, float(y) - 0.5f, size.x, size.y});
    Rect part = sprite->TexturePart();
    std::array<Corner, 4> corners;
    for (size_t i = 0; i < 4; ++i) {
        Vector2 corner{i == 1 || i == 2 ? 1.0f : 0.0f, i >= 2 ? 1.0f : 0.0f};
        if (cell & TiledMap::flipX) corner.x = 1 - corner.x;
        if (cell & TiledMap::flipY) corner.y = 1 - corner.y;
        // Must follow the other two flips, as this goes backwards from the screen to the picture.
        // With flipX as well, the lower left corner becomes (1, 0) and stays there.
        if (cell & TiledMap::flipDiagonally) corner = {1 - corner.y, 1 - corner.x};
        corners[i] = {places[i], part.Position() + corner * part.Size(), {}};
    }
    painter.Draw(*sprite->texture, corners, material);
}

}  // namespace engine
