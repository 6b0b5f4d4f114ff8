/*
 * Registers the states' asset and the database that refers to it.
 */
#include "database/records/StatesDatabase.h"

#include "engine/data/Fields.h"

namespace Plotwright {

// The list is empty because ReadJson fills states from the whole content.
ENGINE_FIELDS(StatesCollection)
ENGINE_FIELDS(StatesDatabase, statesCollection)

}  // namespace Plotwright
