// The marks of older event lists, each with its title.

#include "commands/FlowLabelCommand.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// The base gets its colour here. The marks below register through ENGINE_FIELDS, which is given no
// colour, and only the exit mark sets another one by SetDisplayColor.
COMMAND_FIELDS(FlowLabelCommand, flowLabelColor)
ENGINE_FIELDS(PreselectChoiceCommand, preselectChoiceIndex)

#define FLOW_LABEL(LabelClass, title)                                    \
    class LabelClass : public FlowLabelCommand {                         \
        ENGINE_CLASS(LabelClass, FlowLabelCommand)                       \
        void PropertyDefinition(Properties& properties) const override { \
            properties.commandName = title;                              \
        }                                                                \
    };                                                                   \
    ENGINE_FIELDS(LabelClass)

FLOW_LABEL(FlowLabel_BranchEndCommand, "BranchEnd")
FLOW_LABEL(FlowLabel_ElseCommand, "Else")
FLOW_LABEL(FlowLabel_LoopCommand, "Loop")
FLOW_LABEL(FlowLabel_BreakLoopCommand, "BreakLoop")
FLOW_LABEL(FlowLabel_RepeatAboveCommand, "RepeatAbove")
FLOW_LABEL(FlowLabel_ChoicesEnd, "ChoicesEnd")
FLOW_LABEL(FlowLabel_MergeChoicesCommand, "MergeChoices")
FLOW_LABEL(FlowLabel_IfWinBattleCommand, "If Win")
FLOW_LABEL(FlowLabel_IfEscapeBattleCommand, "If Escape")
FLOW_LABEL(FlowLabel_IfLoseBattleCommand, "If Lose")
FLOW_LABEL(FlowLabel_BattleEndCommand, "Battle Branch End")
FLOW_LABEL(FlowLabel_ExitEventProcessing, "ExitEventProcessing")
static const bool exitColor = Command::SetDisplayColor(FlowLabel_ExitEventProcessing::ClassInfo(),
                                                       CommandColorPresets::terminationColor);

// Marks a place that has a name. It is written out instead of using FLOW_LABEL, because the macro
// makes marks with a fixed title and no fields.
class FlowLabel_LabelCommand : public FlowLabelCommand {
    ENGINE_CLASS(FlowLabel_LabelCommand, FlowLabelCommand)

public:
    std::string labelString;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Label";
        // The quotes show where the name begins and ends, so an empty one still appears as a pair
        // of quotes.
        properties.infoString = "\"" + labelString + "\"";
    }
};
ENGINE_FIELDS(FlowLabel_LabelCommand, labelString)

class FlowLabel_JumpToLabelCommand : public FlowLabelCommand {
    // Names the label at which an older list would go on. Like the other marks it only shows its
    // text: it neither looks for a label of that name nor moves the event.
    ENGINE_CLASS(FlowLabel_JumpToLabelCommand, FlowLabelCommand)

public:
    std::string labelString;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "Jump to Label";
        properties.infoString = "\"" + labelString + "\"";
    }
};
ENGINE_FIELDS(FlowLabel_JumpToLabelCommand, labelString)

class FlowLabel_WhenChoice : public FlowLabelCommand {
    ENGINE_CLASS(FlowLabel_WhenChoice, FlowLabelCommand)

public:
    // Counts from 0, while the title counts from 1.
    int choice = 0;  // -1: the choice was cancelled

    void PropertyDefinition(Properties& properties) const override {
        // 0 gives "When Choice 1" and 2 gives "When Choice 3"; -1 is the cancel branch, and
        // anything lower is shown as invalid rather than turned into a number.
        properties.commandName = choice >= 0    ? "When Choice " + std::to_string(choice + 1)
                                 : choice == -1 ? "When Cancel"
                                                : "Invalid Choice";
    }
};
ENGINE_FIELDS(FlowLabel_WhenChoice, choice)

}  // namespace Plotwright
