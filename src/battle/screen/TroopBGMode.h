#pragma once

#include <string>
#include <vector>

#include "core/containers/SDictionary.h"
#include "core/managers/GameManagementBehaviour.h"
#include "database/records/RecordId.h"
#include "engine/math/Curve.h"
#include "engine/math/Gradient.h"
#include "engine/picture/Material.h"
#include "engine/picture/Sprite.h"

namespace BattleSystem {

using namespace Plotwright;

// How the ground of a battle opens, and what moves on it. That depends on the troop.
class TroopBGMode : public GameManagementBehaviour<TroopBGMode> {
    ENGINE_CLASS(TroopBGMode, engine::Component)

public:
    struct TroopRadialPreset {
        ENGINE_RECORD(TroopRadialPreset)
        std::string displayName;

        // --- Opening
        bool openWithUnfold = false;                      // from angle 0, after a pause
        float angle = 0;                                  // of the shader, once it is open
        float battleTransitionFlashLengthMultiplier = 1;  // on all that leads to it
        float lowerPanelGroupAppearDelay = 0;             // in seconds
        bool runReverse = false;                          // in the end it closes again

        // --- The shader's time goes round from the start to the end
        float timeStart = 0, timeEnd = 0;
        engine::Curve loopingTimeCurve = engine::Curve::Line({0, 0}, {1, 1});
        float loopingTimeCurveDuration = 1;  // seconds of a round; with 0 it stands still
        float loopingTimeStartPos = 0;

        // --- Its other values
        engine::Gradient colorTintGradient;
        float gradientDuration = 0;  // seconds until the colours come again; with 0 they stay
        float noiseStrength = 0, noiseSpeed = 0, noiseTextureSamplingAmount = 0;

        // --- In place of the usual ones
        engine::Ref<engine::Material> overrideBackgroundMaterial;
        engine::Ref<engine::Sprite> overrideBackgroundSprite;
        bool canPerformDamageShake = true;
    };
    std::vector<TroopRadialPreset> troopRadialPresets;
    // The name of a troop's preset. Whoever isn't listed has the first one.
    SDictionary<RecordId<Table::Troops>, std::string> troopRadialPresetsDatabase;

    const TroopRadialPreset* PresetOf(int troopId) const;  // none, if there are none
};

}  // namespace BattleSystem
