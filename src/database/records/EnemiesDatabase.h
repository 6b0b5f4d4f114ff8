/*
 * Holds the enemy records in an asset and gives the database access to them. The collection fills
 * its records from the asset's Json, and the database refers to the collection and hands out its
 * list.
 */
#pragma once

#include "database/records/EnemyData.h"
#include "database/records/RecordDatabase.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

class EnemiesCollection : public engine::Asset {
    ENGINE_CLASS(EnemiesCollection, engine::Asset)

public:
    Records<EnemyData> enemies;

private:
    void ReadJson(const engine::Json& content) override { enemies.Read(content); }
};

class EnemiesDatabase final : public RecordDatabase<EnemiesDatabase, EnemyData> {
    ENGINE_CLASS(EnemiesDatabase, engine::Component)

public:
    engine::Ref<EnemiesCollection> enemiesCollection;

    // Null while no collection is set, so callers must check. The list belongs to the collection.
    const Records<EnemyData>* list() const {
        return enemiesCollection ? &enemiesCollection->enemies : nullptr;
    }
};

}  // namespace Plotwright
