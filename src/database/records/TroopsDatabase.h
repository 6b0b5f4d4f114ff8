/*
 * Holds the troops as an asset read from JSON, next to a database component that refers to that
 * asset and hands out its records through list().
 */
#pragma once

#include "database/records/RecordDatabase.h"
#include "database/records/TroopData.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

class TroopsCollection : public engine::Asset {
    ENGINE_CLASS(TroopsCollection, engine::Asset)

public:
    Records<TroopData> troops;

private:
    void ReadJson(const engine::Json& content) override;
};

class TroopsDatabase final : public RecordDatabase<TroopsDatabase, TroopData> {
    ENGINE_CLASS(TroopsDatabase, engine::Component)

public:
    engine::Ref<TroopsCollection> troopsCollection;

    // Null while no collection is set, so check before use.
    const Records<TroopData>* list() const {
        return troopsCollection ? &troopsCollection->troops : nullptr;
    }
};

}  // namespace Plotwright
