#pragma once

#include <optional>
#include <utility>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "engine/kernel/Template.h"
#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/picture/Renderer.h"

namespace Plotwright {

// The glow of a fire on the ground and on everybody around it. It goes out when the player leaves
// the map.
class CampfireGlowController : public GameManagementBehaviour<CampfireGlowController> {
    ENGINE_CLASS(CampfireGlowController, engine::Component)

public:
    engine::Ref<engine::Template> flickerGlowPrefab;  // a point light with a CampfireFlicker
    engine::Ref<engine::Material> litSpritesMaterial;

    // Lights the fire, or moves the one that burns. The multiplier holds for its own light, and for
    // the light that is everywhere.
    void SetCampfireGlowAtMapPosition(engine::Vector2Int cell, float intensityMultiplier);
    void Extinguish();

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    void Light();

    engine::Ref<engine::SceneObject> _flickerGlowInstance;
    std::optional<engine::Color> _originalAmbientLightingColor;  // none while no fire burns
    std::vector<std::pair<engine::Ref<engine::Renderer>, engine::Ref<engine::Material>>>
        _originalSpriteMaterials;
};

}  // namespace Plotwright
