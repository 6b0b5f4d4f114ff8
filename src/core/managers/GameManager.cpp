#include "core/managers/GameManager.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(GameManager)

}  // namespace Plotwright
