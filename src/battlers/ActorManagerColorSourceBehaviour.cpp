/*
 * Turns the equipped party's health into a colour, first through a curve and then through a
 * gradient. The same colour answers requests for a source value and, in FrameStep, goes to the
 * light bar as its colour for a time scale of zero.
 */
#include "battlers/ActorManagerColorSourceBehaviour.h"

#include "battlers/ActorManager.h"
#include "engine/data/Fields.h"
#include "services/feedback/LightbarManager.h"

namespace Plotwright {

ENGINE_FIELDS(ActorManagerColorSourceBehaviour, actorHPGradient, actorHPRemapCurve,
              setPauseMenuToPartyHealth)

engine::Color ActorManagerColorSourceBehaviour::GetNormalizedPartyHealthColor() const {
    float health = ActorManager::Instance()->GetNormalizedEquippedPartyHealth();
    return actorHPGradient.At(actorHPRemapCurve.At(health));
}

engine::Color ActorManagerColorSourceBehaviour::GetColorSourceValue(int) {
    bool isOverridden = LightbarManager::Instance()->baseColorOverridden();
    // Clear while the light bar's base colour is overridden, whatever the party's health.
    return isOverridden ? engine::Color::Clear() : GetNormalizedPartyHealthColor();
}

void ActorManagerColorSourceBehaviour::FrameStep() {
    // Without a leader the light bar keeps the colour it had.
    if (setPauseMenuToPartyHealth && ActorManager::Instance()->partyLeader())
        LightbarManager::Instance()->zeroTimeScaleOverrideColor = GetNormalizedPartyHealthColor();
}

}  // namespace Plotwright
