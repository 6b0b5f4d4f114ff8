#pragma once

#include <functional>

#include "engine/kernel/Component.h"
#include "engine/kernel/Event.h"
#include "engine/math/Color.h"
#include "engine/math/Rect.h"
#include "engine/picture/RenderTexture.h"

namespace engine {

// Draws the part of the world around its object. The world has y up and z away from the viewer; a
// camera sees everything at any depth.
class Camera : public Component {
    ENGINE_CLASS(Camera, Component)

public:
    Camera();
    ~Camera() override;

    float halfHeight = 6.5f;  // of what it sees, in world units; the width follows the target's
    Color background = Color::Black();
    Ref<RenderTexture> target;  // null for the window
    Rect part{0, 0, 1, 1};      // which part of the target it fills, in shares
    int order = 0;              // among the cameras; the lowest draws first

    // Whether anybody would see what it draws in this frame. Who draws with it otherwise isn't
    // asked.
    std::function<bool()> isSeen = [] { return true; };

    // Around each drawing. A subscriber may change the camera.
    Event<> BeforeDraw, AfterDraw;

    // Each frame does this once. It can be done at any other time, too.
    void Draw();
    // What it sees of the world.
    Rect View() const;

private:
    Rect Pixels() const;  // the part of the target
};

}  // namespace engine
