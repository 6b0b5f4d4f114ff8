/*
 * Holds the armor records. The collection fills its table from its asset's JSON content, and the
 * database reaches it through a reference.
 */
#pragma once

#include "database/records/ArmorData.h"
#include "database/records/RecordDatabase.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

class ArmorsCollection : public engine::Asset {
    ENGINE_CLASS(ArmorsCollection, engine::Asset)

public:
    Records<ArmorData> armors;

private:
    void ReadJson(const engine::Json& content) override { armors.Read(content); }
};

class ArmorsDatabase final : public RecordDatabase<ArmorsDatabase, ArmorData> {
    ENGINE_CLASS(ArmorsDatabase, engine::Component)

public:
    engine::Ref<ArmorsCollection> armorsCollection;

    // Null while no collection is set, so check the result before reading from it.
    const Records<ArmorData>* list() const {
        return armorsCollection ? &armorsCollection->armors : nullptr;
    }
};

}  // namespace Plotwright
