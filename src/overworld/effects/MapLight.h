#pragma once

#include "cutscene/variables/ConditionalData.h"
#include "engine/kernel/Component.h"
#include "engine/math/Color.h"
#include "engine/picture/MapObject.h"
#include "engine/picture/Sprite.h"

namespace engine {
class SpriteRenderer;
class TiledMap;
}  // namespace engine

namespace Plotwright {

// Something that shines on a map's ground: a point on the layer "lights" in the map editor.
class MapLamp : public engine::MapObject {
    ENGINE_CLASS(MapLamp, engine::MapObject)

public:
    float radius = 135;  // in pixels; from above it reaches three quarters as far
    float strength = 1;
    engine::Color color{1, 0.67f, 0.18f};
    ConditionalData condition;  // it burns while this holds; always without one
};

// Paints the light on the ground of the map that it belongs to.
class MapLight : public engine::Component {
    ENGINE_CLASS(MapLight, engine::Component)

public:
    // The light where no lamp reaches; half bright leaves the ground as it was drawn.
    engine::Color ambient{0.29f, 0.32f, 0.45f};
    engine::Ref<engine::SpriteRenderer> picture;  // shows it

protected:
    void WakeStep() override;
    void EnableStep() override;
    void FrameStep() override;
    void DestroyStep() override;

private:
    struct Lamp {
        const MapLamp* place;
        bool burns;
    };
    bool RefreshLamps();  // says whether one has gone on or out
    void Paint();

    const engine::TiledMap* m_map = nullptr;
    std::vector<Lamp> m_lamps;
    engine::Ref<engine::Sprite> m_painted;
};

}  // namespace Plotwright
