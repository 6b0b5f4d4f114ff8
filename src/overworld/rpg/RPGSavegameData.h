#pragma once

#include "core/saving/SavegameData.h"

// The game's savegame record.
class RPGSavegameData : public Plotwright::SavegameData {
    ENGINE_CLASS(RPGSavegameData, Plotwright::SavegameData)

public:
    std::unique_ptr<SaveableDataBase> Clone() const override;
};
