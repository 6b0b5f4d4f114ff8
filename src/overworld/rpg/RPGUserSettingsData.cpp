/*
 * Registers what the settings file stores and copies the record.
 */
#include "overworld/rpg/RPGUserSettingsData.h"

#include "engine/data/Fields.h"

namespace Plotwright {

// The old intScaling stays listed so that it can still be read from files of version 1 and
// migrated.
ENGINE_FIELDS(RPGUserSettingsData, intScaling, screenScalingMode, letterboxFrameArt, dialogueBoxR,
              dialogueBoxG, dialogueBoxB, instantText, autoplayText, autoplayTextDelay,
              dialogueTextSize, showBattleAnimations, persistentStrings, m_onScreenControlsSettings)

std::unique_ptr<SaveableDataBase> RPGUserSettingsData::Clone() const {
    return std::make_unique<RPGUserSettingsData>(*this);
}

}  // namespace Plotwright
