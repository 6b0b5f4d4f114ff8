/*
 * Loads the skills from an asset's JSON and hands them to RecordDatabase, which does the looking
 * up by id.
 */
#pragma once

#include "database/records/RecordDatabase.h"
#include "database/records/SkillData.h"
#include "engine/kernel/Asset.h"

namespace Plotwright {

class SkillsCollection : public engine::Asset {
    ENGINE_CLASS(SkillsCollection, engine::Asset)

public:
    Records<SkillData> skills;

private:
    void ReadJson(const engine::Json& content) override { skills.Read(content); }
};

class SkillsDatabase final : public RecordDatabase<SkillsDatabase, SkillData> {
    ENGINE_CLASS(SkillsDatabase, engine::Component)

public:
    engine::Ref<SkillsCollection> skillsCollection;

    // RecordDatabase calls this by name, and treats null, given while no collection is set, as an
    // empty table.
    const Records<SkillData>* list() const {
        return skillsCollection ? &skillsCollection->skills : nullptr;
    }
};

}  // namespace Plotwright
