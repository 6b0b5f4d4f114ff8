#include "overworld/rpg/RPGGlobalSettings.h"

#include "engine/data/Fields.h"

ENGINE_FIELDS(RPGGameSettingsData)
ENGINE_FIELDS(RPGEditorSettingsData)
ENGINE_FIELDS(RPGGlobalSettings, m_rpgEditorSettingsData, m_rpgGameSettingsData)
