#pragma once

#include "core/saving/UserSettingsData.h"

// The game's settings record.
class RPGUserSettingsData : public Plotwright::UserSettingsData {
    ENGINE_CLASS(RPGUserSettingsData, Plotwright::UserSettingsData)

public:
    std::unique_ptr<SaveableDataBase> Clone() const override;
};
