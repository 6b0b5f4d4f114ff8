#pragma once

#include "engine/kernel/Component.h"
#include "engine/picture/Material.h"
#include "engine/picture/RenderTexture.h"

namespace engine {
class Image;
}

namespace BattleSystem {

// Takes the map's picture for an image that blurs it in rings, for whoever stages a battle's ground
// by hand. BattleBackground does it by itself.
class BattleBackRadialBlur : public engine::Component {
    ENGINE_CLASS(BattleBackRadialBlur, engine::Component)

public:
    engine::Ref<engine::RenderTexture> renderTexture;
    engine::Ref<engine::Image> image;
    engine::Ref<engine::Material> radialMat, radialBlurMat;

    // From now on the map's camera draws into the texture.
    void RadialBlur(float angle, int divisions);
};

}  // namespace BattleSystem
