/*
 * Lists no fields for FocusAvoidantButton in the engine's field data.
 */
#include "ui/navigation/FocusAvoidantButton.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(FocusAvoidantButton)

}  // namespace Plotwright
