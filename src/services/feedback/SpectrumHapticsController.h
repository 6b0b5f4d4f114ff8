#pragma once

#include "core/managers/GameManagementBehaviour.h"

namespace Plotwright {

// Turns the sound that plays into numbers for rumble and for lights.
class SpectrumHapticsController : public GameManagementBehaviour<SpectrumHapticsController> {
    ENGINE_CLASS(SpectrumHapticsController, engine::Component)

public:
    float compositeMotorOutputMax = 0;  // the largest of them, 0 to 1
};

}  // namespace Plotwright
