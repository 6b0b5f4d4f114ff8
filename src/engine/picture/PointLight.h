#pragma once

#include "engine/kernel/Component.h"
#include "engine/math/Color.h"

namespace engine {

// Lights what is around it, if its material lets it be lit (shaders/Lit.glsl). There is one such
// light at a time: the last that came. See also Picture::ambientLight.
class PointLight : public Component {
    ENGINE_CLASS(PointLight, Component)

public:
    PointLight();
    ~PointLight() override;

    Color color;
    float intensity = 1;
    float range = 5;  // in world units; there it has faded away
};

}  // namespace engine
