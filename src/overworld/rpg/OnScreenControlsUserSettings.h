#pragma once

#include "engine/data/Describe.h"
#include "engine/math/Vector.h"

namespace Plotwright {

// Where the player has put the touch controls. Places are fractions of the screen, from its lower
// left; sizes and the opacity lie between the least and the greatest that there are.
struct OnScreenControlsUserSettings {
    ENGINE_RECORD(OnScreenControlsUserSettings)

    bool initializedLayout = false;  // a finger has moved them; else places are made for the window
    engine::Vector2 directionalInputPosNormalized{0.5f, 0.5f};
    float directionalInputScaleNormalized = 1;
    engine::Vector2 mainActionButtonPosNormalized{0.5f, 0.5f};
    float mainActionButtonScaleNormalized = 1;
    engine::Vector2 secondaryActionButtonPosNormalized{0.5f, 0.5f};
    float secondaryActionButtonScaleNormalized = 1;
    float buttonOpacityNormalized = 1;
};

}  // namespace Plotwright
