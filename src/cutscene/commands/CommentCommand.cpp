#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// A note for whoever reads the graph. It does nothing.
class CommentCommand : public Command {
    ENGINE_CLASS(CommentCommand, Command)

public:
    std::string headerString;
    std::string bodyString;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "//c";
        properties.infoString = headerString;
    }
};
COMMAND_FIELDS(CommentCommand, defaultColor, headerString, bodyString)

}  // namespace Plotwright
