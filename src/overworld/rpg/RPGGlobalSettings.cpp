/*
 * Registers the fields of the settings records and their manager; the game record adds none of its
 * own.
 */
#include "overworld/rpg/RPGGlobalSettings.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(RPGGameSettingsData)
ENGINE_FIELDS(RPGEditorSettingsData, previewPlatformOverrideStrings, overrideStringPlatform)
ENGINE_FIELDS(RPGGlobalSettings, m_rpgEditorSettingsData, m_rpgGameSettingsData)

}  // namespace Plotwright
