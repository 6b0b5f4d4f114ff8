#include "cutscene/commands/Command.h"
#include "engine/data/Fields.h"

namespace Plotwright {

// A note for whoever reads the graph. It does nothing.
class CommentCommand : public Command {
    ENGINE_CLASS(CommentCommand, Command)

public:
    std::string headerString;
    std::string bodyString;

    Properties PropertyDefinition() const override { return {"//c", headerString}; }
};
ENGINE_FIELDS(CommentCommand, headerString, bodyString)

}  // namespace Plotwright
