#pragma once

#include "core/saving/SaveGameDataAsset.h"

namespace Plotwright {

// The game's savegame record.
class RPGSavegameData : public SavegameData {
    ENGINE_CLASS(RPGSavegameData, SavegameData)

public:
    std::unique_ptr<SaveableDataBase> Clone() const override;
};

// An authored game to start from.
class RPGSaveGameDataAsset : public SaveGameDataAsset {
    ENGINE_CLASS(RPGSaveGameDataAsset, SaveGameDataAsset)

public:
    const RPGSavegameData& data() const override { return rpgData; }
    void SetData(const SavegameData& data) override {
        rpgData = static_cast<const RPGSavegameData&>(data);
    }

    std::string description;
    RPGSavegameData rpgData;
};

}  // namespace Plotwright
