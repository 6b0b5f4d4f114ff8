/*
 * Finds the preset for a troop by the name listed for it, and falls back on the first preset.
 */
#include "battle/screen/TroopBGMode.h"

#include <algorithm>

#include "core/containers/SDictionaryType.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace BattleSystem {

ENGINE_FIELDS(TroopBGMode, troopRadialPresets, troopRadialPresetsDatabase)
ENGINE_FIELDS(TroopBGMode::TroopRadialPreset, displayName, openWithUnfold, runReverse, angle,
              battleTransitionFlashLengthMultiplier, lowerPanelGroupAppearDelay, timeStart, timeEnd,
              loopingTimeCurve, loopingTimeCurveDuration, loopingTimeStartPos, colorTintGradient,
              gradientDuration, noiseStrength, noiseSpeed, noiseTextureSamplingAmount,
              overrideBackgroundMaterial, overrideBackgroundSprite, canPerformDamageShake)

const TroopBGMode::TroopRadialPreset* TroopBGMode::PresetOf(int troopId) const {
    // The only case that gives null. Otherwise the pointer leads into troopRadialPresets and holds
    // only as long as that list isn't changed.
    if (troopRadialPresets.empty()) return nullptr;
    const std::string* name = troopRadialPresetsDatabase.TryGetValue(troopId);
    if (!name) return &troopRadialPresets.front();
    // The name must match displayName exactly; of two presets with the same name the first is
    // taken.
    const auto named =
        std::ranges::find(troopRadialPresets, *name, &TroopRadialPreset::displayName);
    if (named != troopRadialPresets.end()) return &*named;
    // A wrong name is reported, but the battle still gets a preset.
    engine::LogError("TroopBGMode: there is no preset \"" + *name + "\"", this);
    return &troopRadialPresets.front();
}

}  // namespace BattleSystem
