/*
 * Holds the class records. The collection fills its table from its asset's JSON content, and the
 * database finds it through its reference to the collection.
 */
#pragma once

#include "database/records/ClassData.h"
#include "database/records/RecordDatabase.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

class ClassesCollection : public engine::Asset {
    ENGINE_CLASS(ClassesCollection, engine::Asset)

public:
    Records<ClassData> classes;

private:
    void ReadJson(const engine::Json& content) override { classes.Read(content); }
};

class ClassesDatabase final : public RecordDatabase<ClassesDatabase, ClassData> {
    ENGINE_CLASS(ClassesDatabase, engine::Component)

public:
    engine::Ref<ClassesCollection> classesCollection;

    // Null while no collection is set. The table belongs to the collection, so don't keep the
    // pointer longer.
    const Records<ClassData>* list() const {
        return classesCollection ? &classesCollection->classes : nullptr;
    }
};

}  // namespace Plotwright
