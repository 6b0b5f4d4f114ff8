/*
 * Keeps the weapon records in an asset that fills itself from its JSON content, and hands them to
 * the shared database code through a component that refers to that asset.
 */
#pragma once

#include "database/records/RecordDatabase.h"
#include "database/records/WeaponData.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

class WeaponsCollection : public engine::Asset {
    ENGINE_CLASS(WeaponsCollection, engine::Asset)

public:
    Records<WeaponData> weapons;

private:
    void ReadJson(const engine::Json& content) override { weapons.Read(content); }
};

class WeaponsDatabase final : public RecordDatabase<WeaponsDatabase, WeaponData> {
    ENGINE_CLASS(WeaponsDatabase, engine::Component)

public:
    engine::Ref<WeaponsCollection> weaponsCollection;

    // Null as long as no collection is set, so check before reading. The pointer leads into the
    // asset and must not outlive it.
    const Records<WeaponData>* list() const {
        return weaponsCollection ? &weaponsCollection->weapons : nullptr;
    }
};

}  // namespace Plotwright
