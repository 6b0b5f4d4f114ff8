#pragma once

#include "engine/picture/Renderer.h"

namespace engine {

// Shows its material's main texture on a square of one unit, which its object's scale stretches.
// Made for backgrounds, which move by their texture's offset.
class QuadRenderer : public Renderer {
    ENGINE_CLASS(QuadRenderer, Renderer)

public:
    void Draw(Painter& painter, const Placement& place, const Rect& view) override;
};

}  // namespace engine
