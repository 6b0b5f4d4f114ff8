/*
 * Registers RPGCustomCommand with its colour and no fields of its own.
 */
#include "commands/RPGCustomCommand.h"

#include "engine/data/Fields.h"

namespace Plotwright {

COMMAND_FIELDS(RPGCustomCommand, RURUrezaColor)

}  // namespace Plotwright
