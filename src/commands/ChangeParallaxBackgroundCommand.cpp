#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"
#include "overworld/maps/MapHandler.h"

namespace Plotwright {

// Changes what is seen far behind the map.
class ChangeParallaxBackgroundCommand : public Command {
    ENGINE_CLASS(ChangeParallaxBackgroundCommand, Command)

public:
    ParallaxBackgroundData parallaxData;

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = parallaxData.parallaxGraphicName;
    }
    void OnCommandStart(CutsceneContext& context) override {
        if (MapHandler* map = MapHandler::Instance())
            map->SetOverrideParallaxData(parallaxData);
        else
            AddRuntimeError(context, "There is no map whose background could change");
    }
};
COMMAND_FIELDS(ChangeParallaxBackgroundCommand, dataColor, parallaxData)

}  // namespace Plotwright
