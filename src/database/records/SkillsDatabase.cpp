/*
 * Lists the database's field; the collection reads its skills itself.
 */
#include "database/records/SkillsDatabase.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(SkillsCollection)
ENGINE_FIELDS(SkillsDatabase, skillsCollection)

}  // namespace Plotwright
