/*
 * Lists the fields of the items' collection and database; the collection has none, because its
 * ReadJson fills the records directly.
 */
#include "database/records/ItemsDatabase.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(ItemsCollection)
ENGINE_FIELDS(ItemsDatabase, itemsCollection)

}  // namespace Plotwright
