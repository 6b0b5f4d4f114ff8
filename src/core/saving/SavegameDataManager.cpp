#include "core/saving/SavegameDataManager.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(SavegameDataManager)

}  // namespace Plotwright
