/*
 * Hands the authored background record to the current map as an override. The record is read from
 * the command's own JSON, its graphic is checked in validation, and the run needs a MapHandler to
 * take it.
 */
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "database/assets/GraphicsDatabase.h"
#include "engine/data/Fields.h"
#include "overworld/maps/MapHandler.h"

namespace Plotwright {

// Changes what is seen far behind the map:
// {"ChangeParallaxBackground": {"parallaxGraphicName": "Smoke", "loopHorizontal": true}}
class ChangeParallaxBackgroundCommand : public Command {
    ENGINE_CLASS(ChangeParallaxBackgroundCommand, Command)

public:
    ParallaxBackgroundData parallaxData;

    void PropertyDefinition(Properties& properties) const override {
        properties.infoString = parallaxData.parallaxGraphicName;
    }
    void OnValidateData(const CutsceneScheme&, int) override {
        AddEditorError(GraphicsDatabase::ProblemOf("parallaxes", parallaxData.parallaxGraphicName));
    }
    // Reads the fields of parallaxData along with the command's own, so that authors can write
    // parallaxGraphicName directly in the command without a nested object.
    void ReadFrom(const engine::Json& from, engine::References& references) {
        ReadWithRecord(from, ParallaxBackgroundData::ClassInfo(), &parallaxData, references);
    }
    void OnCommandStart(CutsceneContext& context) override {
        // Without a map the record is not kept for later; the command only reports an error.
        if (MapHandler* map = MapHandler::Instance())
            map->SetOverrideParallaxData(parallaxData);
        else
            AddRuntimeError(context, "There is no map whose background could change");
    }
};
COMMAND_FIELDS(ChangeParallaxBackgroundCommand, dataColor, parallaxData)

}  // namespace Plotwright
