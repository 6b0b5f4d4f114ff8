#pragma once

#include <string_view>

#include "engine/picture/ParticleEmitter.h"

namespace Plotwright {

// Lets it snow, rain or storm over what the map's camera sees. One of these stands below each
// camera. The key is "snow", "rain" or "storm"; any other one means fair weather.
class WeatherEffects : public engine::Component {
    ENGINE_CLASS(WeatherEffects, engine::Component)

public:
    engine::Ref<engine::ParticleEmitter> snowParticles, rainParticles, stormParticles;
    float snowEmissionRate = 50, rainEmissionRate = 50, stormEmissionRate = 50;  // at power 1

    void SetWeather(std::string_view key, float power);
    // While a change is under way, which goes on for 10 seconds at most.
    void TransitionWeather(std::string_view key, float power, float secondsRemaining);
    // Whether the flakes and drops go along with the camera.
    void SetSimulationSpace(bool useLocalPos, std::string_view key);

private:
    struct Kind {
        std::string_view key;
        engine::ParticleEmitter* particles;
        float emissionRate;
    };
    std::array<Kind, 3> Kinds() const;
};

}  // namespace Plotwright
