#pragma once

#include "core/managers/GameManagementBehaviour.h"

namespace Plotwright {

// Lets the sound that is heard be felt, and seen in colours that follow it.
class SpectrumHapticsController : public GameManagementBehaviour<SpectrumHapticsController> {
    ENGINE_CLASS(SpectrumHapticsController, engine::Component)

public:
    float compositeMotorOutputMax = 0;  // 0 to 1, the strongest of all outputs
};

}  // namespace Plotwright
