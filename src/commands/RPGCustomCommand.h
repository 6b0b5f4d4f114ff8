#pragma once

#include "cutscene/commands/Command.h"

namespace Plotwright {

// What the commands of single fights and games of skill derive from.
class RPGCustomCommand : public Command {
    ENGINE_CLASS(RPGCustomCommand, Command)

protected:
    RPGCustomCommand() = default;
};

}  // namespace Plotwright
