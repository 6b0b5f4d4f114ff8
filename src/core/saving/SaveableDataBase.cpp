/*
 * Lists what every stored record carries: its layout version and save time.
 */
#include "core/saving/SaveableDataBase.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(SaveableDataBase, saveVersionNumber, dateTime)

}  // namespace Plotwright
