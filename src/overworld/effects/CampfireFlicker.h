#pragma once

#include "engine/kernel/Component.h"
#include "engine/math/Color.h"

namespace Plotwright {

// Lets the point light beside it burn like a fire, and the light that is everywhere draw back or
// come up slowly.
class CampfireFlicker : public engine::Component {
    ENGINE_CLASS(CampfireFlicker, engine::Component)

public:
    float intensityMin = 1.5f, intensityMax = 2.5f;
    float maxStep = 0.1f;               // of the intensity, up or down
    float waitPerStep = 1.0f / 30;      // seconds

    void SetIntensityMultiplier(float multiplier) { _intensityMult = multiplier; }
    void SetTargetAmbientLightColor(engine::Color color) { _ambientLightTargetColor = color; }

protected:
    void FrameStep() override;

private:
    float _intensityMult = 1, _waitTime = 0;
    engine::Color _ambientLightTargetColor;
};

}  // namespace Plotwright
