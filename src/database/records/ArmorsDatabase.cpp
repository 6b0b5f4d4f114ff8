/*
 * Lists the fields of the armor collection and database for the engine.
 */
#include "database/records/ArmorsDatabase.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(ArmorsCollection)
ENGINE_FIELDS(ArmorsDatabase, armorsCollection)

}  // namespace Plotwright
