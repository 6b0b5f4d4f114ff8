/*
 * Holds the states as an asset read from JSON, next to a database component that refers to that
 * asset and hands out its records through list().
 */
#pragma once

#include "database/records/RecordDatabase.h"
#include "database/records/StateData.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

class StatesCollection : public engine::Asset {
    ENGINE_CLASS(StatesCollection, engine::Asset)

public:
    Records<StateData> states;

private:
    void ReadJson(const engine::Json& content) override { states.Read(content); }
};

class StatesDatabase final : public RecordDatabase<StatesDatabase, StateData> {
    ENGINE_CLASS(StatesDatabase, engine::Component)

public:
    engine::Ref<StatesCollection> statesCollection;

    // Null while no collection is set, so check the result before going through it.
    const Records<StateData>* list() const {
        return statesCollection ? &statesCollection->states : nullptr;
    }
};

}  // namespace Plotwright
