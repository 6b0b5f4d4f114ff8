#pragma once

#include "database/assets/CharacterGraphicSpriteInfo.h"
#include "database/records/RecordId.h"
#include "services/audio/AudioClipPreset.h"
#include "services/feedback/HapticClip.h"

namespace Plotwright {

// What a step on the ground of a region is like.
struct RegionFootstepData {
    ENGINE_RECORD(RegionFootstepData)

    AudioClipPreset footstepAudio;
    CharacterGraphicSpriteInfo effectGraphic;  // what is seen of it, such as splashes
    RecordId<Table::CommonEvents> commonEventId;
    engine::Ref<HapticClip> hapticClip;
    HapticClip::SharedModifiers hapticModifiers;
};

}  // namespace Plotwright
