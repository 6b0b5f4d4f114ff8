/*
 * Lists no fields for OnSelectableSelectListener in the engine's field data.
 */
#include "ui/navigation/OnSelectableSelectListener.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(OnSelectableSelectListener)

}  // namespace Plotwright
