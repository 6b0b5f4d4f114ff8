#include "overworld/rpg/RPGSavegameDataManager.h"

#include "engine/data/Fields.h"

ENGINE_FIELDS(RPGSavegameDataManager, m_curRPGSavegameData)
