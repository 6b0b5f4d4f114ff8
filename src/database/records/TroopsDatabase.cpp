#include "database/records/TroopsDatabase.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(TroopsCollection)
ENGINE_FIELDS(TroopsDatabase, troopsCollection)

}  // namespace Plotwright
