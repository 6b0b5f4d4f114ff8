#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "overworld/camera/CameraController.h"

namespace Plotwright {

// Lets the camera look elsewhere on the map, without waiting until it does. A second one waits for
// the first. Graphs may say just {"ScrollMap": ["Up", 5, "Normal"]}: where to, cells and speed.
class ScrollMapCommand : public Command {
    ENGINE_CLASS(ScrollMapCommand, Command)

public:
    ScrollInstruction scrollInstruction;

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = engine::EnumName(scrollInstruction.direction) + " " +
                                std::to_string(scrollInstruction.distance);
    }
    engine::Routine RunCommand(CutsceneContext& context) override {
        while (CameraController::Instance()->IsScrolling()) co_await ParserYieldNull(context);
        CameraController::Instance()->StartScrolling(scrollInstruction);
    }
    void ReadFrom(const engine::Json& from, engine::References& references) {
        if (from.IsList())
            ScrollInstruction::ClassInfo().Read(from, &scrollInstruction, references);
        else
            Command::ReadFrom(from, references);
    }
};
COMMAND_FIELDS(ScrollMapCommand, moveColor, scrollInstruction)

}  // namespace Plotwright
