#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "overworld/camera/CameraController.h"

namespace Plotwright {

// Lets the camera look elsewhere on the map, without waiting until it does. A second one waits for
// the first. {"ScrollMap": ["Up", 5, "Normal"]}: where to, how many cells, and how fast. It stops
// at the map's edge, so a map no larger than the view, 17 x 13 cells, stands still.
class ScrollMapCommand : public Command {
    ENGINE_CLASS(ScrollMapCommand, Command)

public:
    ScrollInstruction scrollInstruction;

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = engine::EnumName(scrollInstruction.direction) + " " +
                                std::to_string(scrollInstruction.distance);
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        if (scrollInstruction.direction == RPGDir4::Undefined || scrollInstruction.distance == 0)
            AddEditorError("it needs a direction and a distance, such as [\"Up\", 5]");
    }
    engine::Routine RunCommand(CutsceneContext& context) override {
        auto camera = &CameraController::Instance;  // each map has its own
        while (camera() && camera()->IsScrolling()) co_await ParserYieldNull(context);
        if (camera())
            camera()->StartScrolling(scrollInstruction);
        else
            AddRuntimeError(context, "There is no map that could be scrolled");
    }
    void ReadFrom(const engine::Json& from, engine::References& references) {
        ReadWithRecord(from, ScrollInstruction::ClassInfo(), &scrollInstruction, references);
    }
};
COMMAND_FIELDS(ScrollMapCommand, moveColor, scrollInstruction)

}  // namespace Plotwright
