#pragma once

#include "core/saving/SavegameDataManager.h"
#include "overworld/rpg/RPGSavegameData.h"

// The game's savegame manager.
class RPGSavegameDataManager : public Plotwright::SavegameDataManager {
    ENGINE_CLASS(RPGSavegameDataManager, Plotwright::SavegameDataManager)

protected:
    RPGSavegameData& GetDerivedData() override { return m_curRPGSavegameData; }

private:
    RPGSavegameData m_curRPGSavegameData;
};
