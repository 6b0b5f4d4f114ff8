#pragma once

#include <limits>

#include "engine/data/Enum.h"
#include "engine/kernel/Component.h"
#include "engine/math/Rect.h"
#include "engine/picture/Material.h"

namespace engine {

class Camera;
class Painter;
struct Placement;

// What is drawn first stands first.
enum class SortingLayer { Default, BelowPlayer, Player, AbovePlayer, TilesAbovePlayer, UI };
ENUM_NAMES(SortingLayer, Default, BelowPlayer, Player, AbovePlayer, TilesAbovePlayer, UI)

// Something in the world that cameras draw. What is in the same layer is drawn by its order number,
// and then from far to near.
class Renderer : public Component {
    ENGINE_CLASS(Renderer, Component)

public:
    Renderer();

    SortingLayer sortingLayer = SortingLayer::Default;
    int sortingOrder = 0;
    Ref<Material> material;  // null to draw its pictures as they are

    virtual bool IsSeenBy(const Camera&) const { return true; }
    // How far from its object's place it shows anything, in the object's own units: what is out of
    // a camera's sight costs next to nothing.
    virtual float Reach() const { return std::numeric_limits<float>::infinity(); }
    // Draws it where it stands, in world units; `view` is what the camera sees.
    virtual void Draw(Painter& painter, const Placement& place, const Rect& view) = 0;
};

}  // namespace engine
