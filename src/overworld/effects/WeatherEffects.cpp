/*
 * Switches between three particle emitters by a text key, with each emitter's rate worked out as
 * its own base rate times a power.
 */
#include "overworld/effects/WeatherEffects.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(WeatherEffects, snowParticles, rainParticles, stormParticles, snowEmissionRate,
              rainEmissionRate, stormEmissionRate)

std::array<WeatherEffects::Kind, 3> WeatherEffects::Kinds() const {
    return {{{"snow", &*snowParticles, snowEmissionRate},
             {"rain", &*rainParticles, rainEmissionRate},
             {"storm", &*stormParticles, stormEmissionRate}}};
}

void WeatherEffects::SetWeather(std::string_view key, float power) {
    // The objects whose key doesn't match are switched off, so an unknown key leaves none of the
    // three on.
    for (const Kind& kind : Kinds()) {
        kind.particles->Owner()->SetActive(kind.key == key);
        if (kind.key == key) kind.particles->rate = kind.emissionRate * power;
    }
}

void WeatherEffects::TransitionWeather(std::string_view key, float power, float secondsRemaining) {
    // With 4 seconds left, a base rate of 50 and power 2, the rate is 0.6 * 50 * 2 = 60. No object
    // is switched on or off here.
    for (const Kind& kind : Kinds())
        if (kind.key == key)
            kind.particles->rate = (1 - secondsRemaining / 10) * kind.emissionRate * power;
}

void WeatherEffects::SetSimulationSpace(bool useLocalPos, std::string_view key) {
    for (const Kind& kind : Kinds())
        if (kind.key == key) kind.particles->inLocalSpace = useLocalPos;
}

}  // namespace Plotwright
