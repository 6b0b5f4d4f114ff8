#pragma once

#include "engine/kernel/Component.h"
#include "engine/math/Color.h"

namespace engine {

// The light that falls everywhere in its scene, from the moment when it is enabled. What has no lit
// material (shaders/Lit.glsl) stays as it is.
class AmbientLight : public Component {
    ENGINE_CLASS(AmbientLight, Component)

public:
    Color color;

protected:
    void EnableStep() override;  // sets Picture::ambientLight, which may change later
};

}  // namespace engine
