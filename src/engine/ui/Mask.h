#pragma once

#include "engine/ui/CanvasComponent.h"

namespace engine {

// What is below its object is seen only within its rectangle; as a cut-out, only around it.
class Mask : public CanvasComponent {
    ENGINE_CLASS(Mask, CanvasComponent)

public:
    bool isCutOut = false;
};

}  // namespace engine
