#pragma once

#include "core/containers/SDictionary.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/ui/Image.h"

namespace Plotwright {

// The fog before everybody who fights against Dezur. It thickens and hurries with what Dezur has
// lost, in each form in its own way.
class DezurBossFog : public engine::Component {
    ENGINE_CLASS(DezurBossFog, engine::Component)

public:
    enum class FogContext {
        Phase1Form1,
        Phase1Form2,
        Phase2Form1,
        Phase2Form2,
        Phase3Form1,
        Phase3Form2
    };
    MEMBER_ENUM_NAMES(FogContext, Phase1Form1, Phase1Form2, Phase2Form1, Phase2Form2, Phase3Form1,
                      Phase3Form2)

    engine::Ref<engine::Sprite> fogSprite;            // goes on at all of its edges
    engine::Ref<engine::Material> fogSourceMaterial;  // has a _Color
    float globalSpeedMultiplier = 1;                  // below 0 it drifts the other way
    float globalAlphaMultiplier = 1;

    // By how much of its strength the form has left: 1 at first, 0 at its end.
    struct FogData {
        ENGINE_RECORD(FogData)
        engine::Curve scrollSpeedXByHp, scrollSpeedYByHp;  // shares of the picture a second
        engine::Vector2 scrollSpeedMultiplier{1, 1};
        engine::Gradient baseColorByHp;
        engine::Vector2 scale{1, 1};
    };
    SDictionary<FogContext, FogData> fogData;

    static constexpr float FOG_TEXTURE_WIDTH = 1280, FOG_TEXTURE_HEIGHT = 420;

    // Once a frame. A form without data keeps the fog that there is.
    void UpdateFog(FogContext context, float time);

protected:
    void EnableStep() override;
    void DestroyStep() override;

private:
    engine::Routine MakeFog();

    engine::Ref<engine::Image> fogImage;
};

}  // namespace Plotwright
