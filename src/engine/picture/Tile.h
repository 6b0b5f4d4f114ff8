#pragma once

#include <span>

#include "engine/picture/Sprite.h"

namespace engine {

// What stands in a cell of a tile map. A game derives its own class, whose fields are the tile's
// custom properties in the map editor.
class Tile : public Asset {
    ENGINE_CLASS(Tile, Asset)

public:
    Ref<Sprite> sprite;
    int number = 0;  // in its sheet

    // A tile that moves shows several sprites in turn.
    struct Animation {
        std::span<const Ref<Sprite>> sprites;
        float speed = 1;  // sprites a second
    };
    virtual Animation GetAnimation() const { return {}; }
};

// A moving tile without any properties of its own.
class AnimatedTile : public Tile {
    ENGINE_CLASS(AnimatedTile, Tile)

public:
    std::vector<Ref<Sprite>> sprites;
    float animationSpeed = 1;

    Animation GetAnimation() const override { return {sprites, animationSpeed}; }
};

}  // namespace engine
