/*
 * Looks up a terrain tag or an event id at one cell and stores it as a number. OnCommandStart
 * first makes sure of the variable, then of the map, and leaves the lookup to InfoAt, which
 * returns the number or nothing. InfoAt reports its own failures, so the caller only has to write
 * what came back.
 */
#include "core/utilities/TextForm.h"
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "database/events/TransferPlayerData.h"
#include "engine/data/Fields.h"
#include "overworld/maps/MapHandler.h"

namespace Plotwright {

// Puts what is at a cell of the map into a game variable.
class GetLocationInfoCommand : public Command {
    ENGINE_CLASS(GetLocationInfoCommand, Command)

public:
    enum class InfoType {
        TerrainTag,
        EventId,
        TileIdLayer1,
        TileIdLayer2,
        TileIdLayer3,
        // Holds place 5, so that RegionId is 6.
        Undefined,
        RegionId
    };
    MEMBER_ENUM_NAMES(InfoType, TerrainTag, EventId, TileIdLayer1, TileIdLayer2, TileIdLayer3,
                      Undefined, RegionId)

    GameVariableReference targetGVRef{{GameVariableType::Int}};
    InfoType infoType = InfoType::TerrainTag;  // only TerrainTag and EventId are known so far
    LocationData locationData;

    void OnValidateData(const CutsceneScheme&, int) override {
        if (targetGVRef.IsNone()) AddEditorError("it lacks targetGVRef, where the answer goes");
        if (infoType != InfoType::TerrainTag && infoType != InfoType::EventId)
            AddEditorError("only TerrainTag and EventId are known so far");
    }

    void OnCommandStart(CutsceneContext& context) override {
        GameVariable* variable = targetGVRef.gameVariable(context);
        if (!variable)
            return AddRuntimeError(context,
                                   "GetLocationInfoCommand does not have a target gameVariable to "
                                   "output its result to. targetGVRef.gameVariable is null");
        const engine::Vector2Int cell = locationData.GetFinalMapPosition();
        const MapHandler* map = MapHandler::Instance();
        if (!map)
            return AddRuntimeError(context,
                                   "case InfoType.EventId: No MapHandler Instance exists to check "
                                   "for an event id at mapPos: " +
                                       TextOf(cell));
        // The variable is written only when something was found, so an earlier value survives a
        // failed lookup; an event that must tell the two apart has to set it beforehand.
        if (std::optional<int> info = InfoAt(*map, cell, context))
            variable->SetNumValue(static_cast<float>(*info), true);
    }

private:
    // Used for messages: the cell with x 12 and y 9 becomes "(12, 9)".
    static std::string TextOf(engine::Vector2Int cell) {
        return "(" + std::to_string(cell.x) + ", " + std::to_string(cell.y) + ")";
    }

    // None leaves the variable as it is.
    std::optional<int> InfoAt(const MapHandler& map, engine::Vector2Int cell,
                              const CutsceneContext& context) const {
        switch (infoType) {
            case InfoType::TerrainTag: {
                // The tile lookup takes a place on the stage, not a map cell, so the cell is
                // converted first; the event lookup below takes the cell itself.
                const engine::Vector2 place = map.TranslateRURUrezaToStagePosition(cell);
                // The two layers bound the search, and the highest tile found between them gives
                // the tag.
                const auto highest =
                    map.GetHighestTile(place, static_cast<int>(TileLayer::Background),
                                       static_cast<int>(TileLayer::Region), false, false);
                if (highest.highestTile) return highest.highestTile->GetTerrainId();
                AddRuntimeWarning(context,
                                  "No tile found when trying to get TerrainTag. StagePosition: " +
                                      TextForm(place) + " MapPosition: " + TextOf(cell));
                return {};
            }
            case InfoType::EventId: {
                const int id = map.GetFirstEventIdAtMapPos(cell);
                // -1 stands for no event; any other id, 0 included, is stored.
                if (id != -1) return id;
                AddRuntimeWarning(context,
                                  "GetEventIdAtMapPos() returned -1, which indicates that no event "
                                  "was found at mapPos " +
                                      TextOf(cell) + ". Need to figure out how to handle this");
                return {};
            }
            // Gives nothing and stays silent at run time; in the editor OnValidateData calls this
            // type an error.
            case InfoType::Undefined:
                return {};
            // Reached by the three tile id layers and RegionId, whose names go into the message.
            default:
                AddRuntimeError(context,
                                "GetLocationInfoCommand.InfoType." + engine::EnumName(infoType) +
                                    " is not currently implemented.",
                                true);
                return {};
        }
    }
};
COMMAND_FIELDS(GetLocationInfoCommand, dataColor, targetGVRef, infoType, locationData)

}  // namespace Plotwright
