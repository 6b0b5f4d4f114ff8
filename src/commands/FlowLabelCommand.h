#pragma once

#include "cutscene/commands/Command.h"

namespace Plotwright {

// A mark by which older event lists show their branches and loops. It does nothing: a graph goes
// where its links lead.
class FlowLabelCommand : public Command {
    ENGINE_CLASS(FlowLabelCommand, Command)

protected:
    FlowLabelCommand() = default;
};

// Stands between a text and its choices, and tells which of them is selected at first. What counts
// is the choices' own firstSelectedChoice.
class PreselectChoiceCommand : public FlowLabelCommand {
    ENGINE_CLASS(PreselectChoiceCommand, FlowLabelCommand)

public:
    int preselectChoiceIndex = 0;

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = std::to_string(preselectChoiceIndex);
    }
};

}  // namespace Plotwright
