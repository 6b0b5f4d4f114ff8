/*
 * Works out a small picture of the light on a map and shows it through a sprite. WakeStep gathers
 * the map's lamps, RefreshLamps finds out which of them burn, and Paint adds those to the ambient
 * light. It is painted when the component is enabled, and after that only when a lamp has gone on
 * or out.
 */
#include "overworld/effects/MapLight.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/TiledMap.h"
#include "overworld/maps/MapHandler.h"

namespace Plotwright {

using engine::Color;

ENGINE_FIELDS(MapLamp, radius, strength, color, condition)
ENGINE_FIELDS(MapLight, ambient, picture)

namespace {

// One pixel of the painted light covers 8 by 8 pixels of the map, so a cell has 4 by 4 of them.
constexpr int cellSide = 32, grain = 8;  // in pixels; light has no sharp edges
constexpr int grainsPerCell = cellSide / grain;

struct LitGround {
    int width, height;
    std::vector<Color> light;  // the top row first

    void Add(const MapLamp& lamp) {
        // Positions are in cells and the radius is in pixels, and both become grains here: a
        // radius of 135 reaches 16.9 grains sideways and 12.7 up and down.
        const engine::Vector2 middle = lamp.position * float(grainsPerCell);
        const float reachX = lamp.radius / grain, reachY = reachX * 0.75f;
        // Cut off at the edges of the map, so a lamp near the border, or beyond it, writes nothing
        // outside of the picture.
        const int left = std::max(0, int(middle.x - reachX)),
                  top = std::max(0, int(middle.y - reachY));
        const int right = std::min(width, int(middle.x + reachX) + 1),
                  bottom = std::min(height, int(middle.y + reachY) + 1);
        for (int y = top; y < bottom; ++y)
            for (int x = left; x < right; ++x) {
                const float dx = (float(x) + 0.5f - middle.x) / reachX,
                            dy = (float(y) + 0.5f - middle.y) / reachY, far = dx * dx + dy * dy;
                if (far >= 1) continue;
                // Here far is the square of the distance, with 1 at the rim. Halfway out it is
                // 0.25, which leaves 0.5625 / 1.55, or about 0.36 of the strength.
                const float much = (1 - far) * (1 - far) * lamp.strength / (1 + 2.2f * far);
                Color& here = light[size_t(y) * size_t(width) + size_t(x)];
                here = here + lamp.color * (much / 2);
            }
    }
};

}  // namespace

void MapLight::WakeStep() {
    hasSteps = false;
    const engine::Ref handler = Owner()->GetComponentInParents<MapHandler>();
    m_map = handler->map;
    if (!m_map) return;  // which is reported already
    for (const engine::MapObject* object : m_map->objects) {
        const auto* lamp = dynamic_cast<const MapLamp*>(object);
        if (!lamp && object->layer == "lights")
            engine::LogError(m_map->Address() + ": what stands on the layer lights at " +
                             std::to_string(object->cell.x) + ", " +
                             std::to_string(object->cell.y) + " isn't of the class MapLamp");
        if (!lamp) continue;
        m_lamps.push_back({lamp, false});
        // Lamps without a condition don't change, so a map that has only those needs no check on
        // each frame.
        hasSteps |= !lamp->condition.elements.empty();
    }
}

// Lamps may have changed while the player was on another map.
void MapLight::EnableStep() {
    RefreshLamps();
    if (m_map && m_map->width) Paint();
}

void MapLight::FrameStep() {
    if (RefreshLamps()) Paint();
}

bool MapLight::RefreshLamps() {
    bool hasChanged = false;
    // Goes through all lamps even after a change is found, since each has its own state to bring
    // up to date.
    for (auto& [place, burns] : m_lamps)
        if (burns != place->condition.Evaluate({.self = Owner()})) {
            burns = !burns;
            hasChanged = true;
        }
    return hasChanged;
}

void MapLight::Paint() {
    LitGround ground{m_map->width * grainsPerCell, m_map->height * grainsPerCell, {}};
    // Starts from the ambient light each time, so nothing remains of a lamp that went out.
    ground.light.assign(size_t(ground.width) * size_t(ground.height), ambient);
    for (const auto& [place, burns] : m_lamps)
        if (burns) ground.Add(*place);

    engine::Bitmap pixels(ground.width, ground.height);
    for (int y = 0; y < ground.height; ++y)
        for (int x = 0; x < ground.width; ++x) {
            const Color light = ground.light[size_t(y) * size_t(ground.width) + size_t(x)];
            // The light has its top row first and the bitmap its bottom row, so the rows are
            // turned over.
            pixels.SetColor(x, ground.height - 1 - y, light.WithAlpha(1));
        }
    if (!m_painted) {
        m_painted = new engine::Sprite(new engine::Texture(ground.width, ground.height));
        m_painted->texture->smooth = true;
        m_painted->pivot = {0, 0};
        // Makes a cell one unit wide.
        m_painted->pixelsPerUnit = grainsPerCell;
    }
    m_painted->texture->Write(0, 0, pixels);
    picture->sprite = m_painted;
}

void MapLight::DestroyStep() {
    if (!m_painted) return;
    engine::Destroy(m_painted->texture);
    engine::Destroy(m_painted);
}

}  // namespace Plotwright
