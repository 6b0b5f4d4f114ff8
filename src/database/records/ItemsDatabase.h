/*
 * Holds the item records in an asset and gives the database access to them. The collection fills
 * its records from the asset's Json, and the database refers to the collection and hands out its
 * list.
 */
#pragma once

#include "database/records/ItemData.h"
#include "database/records/RecordDatabase.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

class ItemsCollection : public engine::Asset {
    ENGINE_CLASS(ItemsCollection, engine::Asset)

public:
    Records<ItemData> items;

private:
    void ReadJson(const engine::Json& content) override { items.Read(content); }
};

class ItemsDatabase final : public RecordDatabase<ItemsDatabase, ItemData> {
    ENGINE_CLASS(ItemsDatabase, engine::Component)

public:
    engine::Ref<ItemsCollection> itemsCollection;

    // Null while no collection is set, so callers must check. The list belongs to the collection.
    const Records<ItemData>* list() const {
        return itemsCollection ? &itemsCollection->items : nullptr;
    }
};

}  // namespace Plotwright
