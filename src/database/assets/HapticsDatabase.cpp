/*
 * Names the fields of the haptic records and looks up the rumbles that replace those of an
 * animation's sounds.
 */
#include "database/assets/HapticsDatabase.h"

#include "core/containers/SDictionaryType.h"

namespace Plotwright {

ENGINE_FIELDS(OverrideAnimationHapticData, frameData)
ENGINE_FIELDS(OverrideAnimationHapticData::FrameData, frame, hapticClip, sharedModifiers)
ENGINE_FIELDS(HapticsDatabase, audioToHapticClipDictionary, autoPlayAudioHaptics,
              overrideAnimationHaptics, ignoreAnimationHaptics, spectrumOutputPresets,
              hapticSource3DPresets)

OverrideAnimationHapticData* HapticsDatabase::GetOverrideAnimationHapticData(
    int animationId) const {
    // None comes back both for an animation without an entry and for an entry whose reference is
    // empty.
    const auto* found = overrideAnimationHaptics.TryGetValue(animationId);
    return found ? found->Get() : nullptr;
}

}  // namespace Plotwright
