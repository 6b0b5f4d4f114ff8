#include "overworld/rpg/RPGSavegameData.h"

#include "engine/data/Fields.h"

ENGINE_FIELDS(RPGSavegameData)
ENGINE_FIELDS(RPGSaveGameDataAsset, description, rpgData)

std::unique_ptr<Plotwright::SaveableDataBase> RPGSavegameData::Clone() const {
    return std::make_unique<RPGSavegameData>(*this);
}
