/*
 * Makes a point light waver at random between two bounds, in steps of fixed length, and leads the
 * ambient light of the whole picture towards a target with the same steps. The multiplier scales
 * the bounds, not the size of a step.
 */
#include "overworld/effects/CampfireFlicker.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/Random.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"
#include "engine/picture/Picture.h"
#include "engine/picture/PointLight.h"

namespace Plotwright {

ENGINE_FIELDS(CampfireFlicker, intensityMin, intensityMax, maxStep, waitPerStep)

void CampfireFlicker::FrameStep() {
    _waitTime += engine::Time::Delta();
    if (_waitTime < waitPerStep) return;
    // The remainder is kept for the next step. A frame makes one step at most.
    _waitTime -= waitPerStep;
    float& intensity = engine::Need<engine::PointLight>(*Owner()).intensity;
    // From outside of its band it drifts back, and never further away.
    intensity = std::clamp(intensity + engine::RandomForLooks::Range(-maxStep, maxStep),
                           std::min(_intensityMult * intensityMin, intensity),
                           std::max(_intensityMult * intensityMax, intensity));
    engine::Color& ambientLight = engine::Game::Current().picture->ambientLight;
    ambientLight = engine::MoveTowards(ambientLight, _ambientLightTargetColor, maxStep / 5);
}

}  // namespace Plotwright
