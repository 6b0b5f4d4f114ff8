#pragma once

#include "engine/kernel/Component.h"

namespace Plotwright {

// Keeps so many cells in its object's camera, whatever the shape of the picture; where that is
// wider or taller there are more.
class OrthoCameraSizer : public engine::Component {
    ENGINE_CLASS(OrthoCameraSizer, engine::Component)

public:
    int camWidth = 17, camHeight = 13;

protected:
    void LateStep() override;
};

}  // namespace Plotwright
