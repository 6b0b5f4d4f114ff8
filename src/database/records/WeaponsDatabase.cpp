/*
 * Lists the fields of the weapons database for the engine; the collection names none, since it
 * reads its JSON itself.
 */
#include "database/records/WeaponsDatabase.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(WeaponsCollection)
ENGINE_FIELDS(WeaponsDatabase, weaponsCollection)

}  // namespace Plotwright
