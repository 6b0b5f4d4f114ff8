#pragma once

#include <array>

#include "core/managers/GameManagementBehaviour.h"
#include "engine/math/Vector.h"

namespace Plotwright {

class EventBehaviour;
class MapLamp;
class ShadowRenderer;

// Lets everybody on the map cast a shadow, away from the light that shines on them most. A map has
// to switch that on and to say where its lights are: both end with the visit.
class ShadowController : public GameManagementBehaviour<ShadowController> {
    ENGINE_CLASS(ShadowController, engine::Component)

public:
    static constexpr int MAX_NUMBER_OF_LIGHTS = 5;

    // How dark a shadow is right beside a light, of 255, and how much less with each cell further.
    float lightIntensity = 80, lightFade = 10;

    bool shadowsOn() const { return m_shadowsOn; }
    void ToggleShadows(bool turnOn);
    void SetLightSourcePosition(int lightSourceId, engine::Vector2Int cell);
    void UpdateShadowRenderer(ShadowRenderer& shadow) const;

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    void Reset();

    struct LightSource {
        engine::Vector2Int position;
        engine::Vector2 stagePosition;  // the same in the world
        engine::Ref<MapLamp> lamp;      // what shines there, and may be out; none: it always does
    };
    bool IsOut(const LightSource& light) const;
    std::array<LightSource, MAX_NUMBER_OF_LIGHTS> lightSources{};
    bool m_shadowsOn = false;
};

}  // namespace Plotwright
