/*
 * Lists the fields of the enemies' collection and database; the collection has none, because its
 * ReadJson fills the records directly.
 */
#include "database/records/EnemiesDatabase.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(EnemiesCollection)
ENGINE_FIELDS(EnemiesDatabase, enemiesCollection)

}  // namespace Plotwright
