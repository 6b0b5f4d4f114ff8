#pragma once

#include "core/saving/SaveGameDataAsset.h"

// The game's savegame record.
class RPGSavegameData : public Plotwright::SavegameData {
    ENGINE_CLASS(RPGSavegameData, Plotwright::SavegameData)

public:
    std::unique_ptr<SaveableDataBase> Clone() const override;
};

// An authored game to start from.
class RPGSaveGameDataAsset : public Plotwright::SaveGameDataAsset {
    ENGINE_CLASS(RPGSaveGameDataAsset, Plotwright::SaveGameDataAsset)

public:
    const RPGSavegameData& data() const override { return rpgData; }
    void SetData(const Plotwright::SavegameData& data) override {
        rpgData = static_cast<const RPGSavegameData&>(data);
    }

    std::string description;
    RPGSavegameData rpgData;
};
