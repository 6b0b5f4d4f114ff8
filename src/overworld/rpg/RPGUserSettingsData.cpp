#include "overworld/rpg/RPGUserSettingsData.h"

#include "engine/data/Fields.h"

ENGINE_FIELDS(RPGUserSettingsData)

std::unique_ptr<Plotwright::SaveableDataBase> RPGUserSettingsData::Clone() const {
    return std::make_unique<RPGUserSettingsData>(*this);
}
