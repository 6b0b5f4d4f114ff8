#include "database/records/TroopsDatabase.h"

#include "engine/data/Fields.h"
#include "engine/data/Files.h"

namespace Plotwright {

ENGINE_FIELDS(TroopsCollection)
ENGINE_FIELDS(TroopsDatabase, troopsCollection)

void TroopsCollection::ReadJson(const engine::Json& content) {
    troops.Read(content);
    // A battle's event is loaded with the battle, which would go on without it.
    for (engine::Json troop : content) {
        if (!troop.IsObject()) continue;
        const engine::Json event = troop["battleEventAddress"];
        if (!event)
            troop.Report(
                "it lacks a battleEventAddress: a file with only \"class\": \"CutsceneScheme\" "
                "will do");
        else if (event.IsText() && !engine::IsInContent(event.Text()))
            event.Report("there is no " + std::string(event.Text()));
    }
}

}  // namespace Plotwright
