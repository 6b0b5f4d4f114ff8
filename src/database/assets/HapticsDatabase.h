#pragma once

#include <vector>

#include "core/containers/SDictionary.h"
#include "database/records/RecordDatabase.h"
#include "database/records/RecordId.h"
#include "services/feedback/HapticClip.h"
#include "services/feedback/HapticSource3D.h"
#include "services/feedback/SpectrumHapticsController.h"

namespace Plotwright {

// Rumbles for single frames of an animation, in place of those that its sounds bring.
class OverrideAnimationHapticData : public engine::Asset {
    ENGINE_CLASS(OverrideAnimationHapticData, engine::Asset)

public:
    struct FrameData {
        ENGINE_RECORD(FrameData)
        int frame = 0;
        engine::Ref<HapticClip> hapticClip;
        HapticClip::SharedModifiers sharedModifiers;
    };
    std::vector<FrameData> frameData;
};

// Which sounds and animations are felt, and how.
class HapticsDatabase final : public GameManagementBehaviour<HapticsDatabase>,
                              public IRURUrezaDatabase {
    ENGINE_CLASS(HapticsDatabase, engine::Component)

public:
    // --- By a sound's name, which is its file's
    SDictionary<std::string, engine::Ref<HapticClip>> audioToHapticClipDictionary;
    // Felt whenever they play as a sound effect; the others where somebody asks for it.
    SDictionary<std::string, HapticClip::SharedModifiers> autoPlayAudioHaptics;

    // --- By animation
    SDictionary<RecordId<Table::Animations>, engine::Ref<OverrideAnimationHapticData>>
        overrideAnimationHaptics;
    std::vector<RecordId<Table::Animations>> ignoreAnimationHaptics;  // never felt
    OverrideAnimationHapticData* GetOverrideAnimationHapticData(int animationId) const;

    // --- Settings by a name of their own
    SDictionary<std::string, OutputSpectrumSettings> spectrumOutputPresets;
    SDictionary<std::string, HapticSource3D::Settings> hapticSource3DPresets;

    int GetWordCount() const override { return 0; }
};

}  // namespace Plotwright
