#pragma once

#include "engine/kernel/SceneObject.h"

namespace engine {

// What is below its object is seen only within its rectangle; as a cut-out, only around it.
class Mask : public Component {
    ENGINE_CLASS(Mask, Component)

public:
    bool isCutOut = false;
};

}  // namespace engine
