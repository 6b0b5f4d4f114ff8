#pragma once

#include "battle/screen/TroopBGMode.h"
#include "engine/kernel/Routine.h"
#include "engine/picture/RenderTexture.h"

namespace engine {
class Image;
}

namespace Plotwright {
class TroopData;
}

namespace BattleSystem {

// The ground of a battle, on the image beside it: a picture of the place, or else the map as it was
// when the battle began. It opens over that map, moves a little, and shakes with whoever is hit.
class BattleBackground : public engine::Component {
    ENGINE_CLASS(BattleBackground, engine::Component)

public:
    // They know _Angle, _BlurAmount, _ColorTint, _CurTime, the _Noise values, and the map as _Map.
    engine::Ref<engine::Material> battleBackShaderMaterial;
    float battleBackShaderBlur = 0.1f;
    float battleBackTransitionSpeed = 1, battleBackReversedSpeed = 2;  // parts of the way a second

    // --- Opening and closing
    void SetupBattleBackTextures(const TroopData& troop);  // takes the map's picture
    engine::Routine CreateBattleBack();
    engine::Routine ReverseBattleback();  // back to the map, where the preset has it so
    const TroopBGMode::TroopRadialPreset* curTroopRadialPreset() const { return m_preset; }

    // --- Shaking, to one side and then to the other; strengths go from 0 to 1
    float shakeDuration = 0.2f, shakeIntensity = 1;
    engine::Curve shakeXMotionCurve;  // in shares of the picture's width
    float minShakeNormalizedStrength = 0.25f;
    engine::Curve normalizedShakeIntensityCurve = engine::Curve::Line({0, 0}, {1, 1});
    void ShakeBattleback(float normalizedStrength);

protected:
    void FrameStep() override;

private:
    engine::Image& Picture() const;
    void SetOpen(engine::Material& material, float share) const;
    engine::Routine Shake(float strength);

    const TroopBGMode::TroopRadialPreset* m_preset = nullptr;
    engine::Ref<engine::RenderTexture> m_map;
    engine::Ref<engine::Material> battleBackRuntimeMaterial;  // of this battle
    float battleBackGradientTimer = 0, battleBackNormalizedTime = 0;
    engine::Routine shakeBattlebackRoutine;
};

}  // namespace BattleSystem
