/*
 * Registers the asset without fields, as derived assets hold the record.
 */
#include "core/saving/SaveGameDataAsset.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(SaveGameDataAsset)

}  // namespace Plotwright
