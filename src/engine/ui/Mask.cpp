/*
 * Registers the one field of Mask, which holds a setting and does no clipping itself.
 */
#include "engine/ui/Mask.h"

#include "engine/data/Fields.h"

namespace engine {

ENGINE_FIELDS(Mask, isCutOut)

}  // namespace engine
