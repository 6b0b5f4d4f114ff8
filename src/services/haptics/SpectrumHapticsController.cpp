/*
 * Gives the engine this component's field table, which names no fields.
 */
#include "services/haptics/SpectrumHapticsController.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(SpectrumHapticsController)

}  // namespace Plotwright
