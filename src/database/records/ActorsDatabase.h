/*
 * Holds the actors' base records. The collection fills its table from the JSON content of its
 * asset, and the database reaches that table through its reference to the collection.
 */
#pragma once

#include "database/records/ActorBaseData.h"
#include "database/records/RecordDatabase.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

class ActorsCollection : public engine::Asset {
    ENGINE_CLASS(ActorsCollection, engine::Asset)

public:
    Records<ActorBaseData> actorsBaseData;

private:
    void ReadJson(const engine::Json& content) override { actorsBaseData.Read(content); }
};

class ActorsDatabase final : public RecordDatabase<ActorsDatabase, ActorBaseData> {
    ENGINE_CLASS(ActorsDatabase, engine::Component)

public:
    engine::Ref<ActorsCollection> actorsCollection;
    int GetIndexOfActorBaseData(const ActorBaseData* data) const;  // -1: not in the table

    // Null while no collection is set; otherwise it points into the collection and lasts no longer
    // than that.
    const Records<ActorBaseData>* list() const {
        return actorsCollection ? &actorsCollection->actorsBaseData : nullptr;
    }
};

}  // namespace Plotwright
