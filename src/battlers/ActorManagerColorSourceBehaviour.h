#pragma once

#include "core/colour/IColorSourceBehaviour.h"
#include "engine/kernel/Component.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"

namespace Plotwright {

// Offers a colour for how well those who fight are, from 0 for fallen to 1 for unhurt. The light
// bar shows it while the game stands still.
class ActorManagerColorSourceBehaviour : public engine::Component, public IColorSourceBehaviour {
    ENGINE_CLASS(ActorManagerColorSourceBehaviour, engine::Component)

public:
    engine::Gradient actorHPGradient;
    engine::Curve actorHPRemapCurve = engine::Curve::Line({0, 0}, {1, 1});  // their HP to its place
    bool setPauseMenuToPartyHealth = true;

    engine::Color GetNormalizedPartyHealthColor() const;
    engine::Color GetColorSourceValue(int valueId) override;

private:
    void FrameStep() override;
};

}  // namespace Plotwright
