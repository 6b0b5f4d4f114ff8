/*
 * Lists the fields of the class collection and database for the engine.
 */
#include "database/records/ClassesDatabase.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(ClassesCollection)
ENGINE_FIELDS(ClassesDatabase, classesCollection)

}  // namespace Plotwright
