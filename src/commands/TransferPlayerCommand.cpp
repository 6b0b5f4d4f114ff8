/*
 * Moves the player to a cell, fading the screen out and in if asked to. RunCommand first turns the
 * transfer data into a fixed map and cell, then goes one of two ways: on the current map it fades
 * and moves the player itself, while for another map it hands fade time and place to the game's
 * scene loading and waits for it. Afterwards KeepOnMap corrects a cell the map doesn't have, and
 * the fade colour is set to black.
 */
#include "cutscene/commands/Command.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "cutscene/parsing/ParserWaits.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/camera/CameraController.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/RPGGameManager.h"
#include "ui/ScreenFade.h"

namespace Plotwright {

// Takes the player to another place, on this map or another one:
// {"TransferPlayer": {"map": 3, "locationData": [12, 7], "direction": "Up"}}
class TransferPlayerCommand : public Command {
    ENGINE_CLASS(TransferPlayerCommand, Command)

public:
    TransferPlayerData transferPlayerData;

    void PropertyDefinition(Properties& properties) const override {
        properties.commandName = "201: Transfer Player";
        properties.infoString = "Standard";
    }

    engine::Routine RunCommand(CutsceneContext& context) override {
        // The variables are asked once: they may change on the way.
        TransferPlayerData place = transferPlayerData;
        place.map = transferPlayerData.GetMap();
        // Emptied so that only the cell found below is filled in; that is worked out from the
        // untouched original, not from this copy.
        place.locationData = {};
        place.locationData.pos = transferPlayerData.locationData.GetFinalMapPosition();
        const bool fades = !place.ignoreFade && place.fade != TransferPlayerData::FadeType::None;
        // 0 also makes TransferOnMap leave out its pause between the fades.
        const float fadeTime = fades ? 0.75f : 0;
        if (fades && place.fade == TransferPlayerData::FadeType::White)
            ScreenFade::SetFadeColor(engine::Color::White());
        if (place.map == MapLoadingManager::Instance()->curMapId())
            co_await TransferOnMap(place, fadeTime);
        else
            co_await TransferToMap(place, fadeTime, context);
        KeepOnMap(place, context);
        // Reached after a failed transfer too, so that a white fade doesn't colour later ones.
        ScreenFade::SetFadeColor(engine::Color::Black());
    }

    void OnValidateData(const CutsceneScheme&, int) override {
        if (transferPlayerData.locationData.IsDirect() &&
            !MapLoadingManager::MapExists(transferPlayerData.map))
            AddEditorError("there is no map " + std::to_string(transferPlayerData.map));
    }

    void ReadFrom(const engine::Json& from, engine::References& references) {
        ReadWithRecord(from, TransferPlayerData::ClassInfo(), &transferPlayerData, references);
        // The data may stand directly in the command or under transferPlayerData, so it is
        // reported only if both keys are absent.
        if (!from["locationData"] && !from["transferPlayerData"])
            from.Report("it lacks locationData, the cell: [12, 7]");
    }

private:
    void KeepOnMap(const TransferPlayerData& place, const CutsceneContext& context) const {
        const MapHandler* map = MapHandler::Instance();
        const engine::Vector2Int cell = place.locationData.pos;
        // If the current map isn't the one asked for, the cell means nothing on it, so the player
        // is left alone.
        if (!map || map->mapId != place.map || map->IsValidPosition(cell)) return;
        AddRuntimeError(context, "The map " + std::to_string(place.map) + " has no cell (" +
                                     std::to_string(cell.x) + ", " + std::to_string(cell.y) + ")");
        PlayerController::Instance()->TeleportToPosition(map->GetClosestValidPosition(cell));
    }

    // The order matters: with a fade, player and camera jump only once the fade-out is over, so
    // the jump isn't seen. place is taken by value, so the routine keeps its own copy across the
    // waits.
    static engine::Routine TransferOnMap(TransferPlayerData place, float fadeTime) {
        ScreenFade::SetFadeOut(fadeTime);
        while (ScreenFade::transitionActive()) co_await engine::NextFrame();
        PlayerController::Instance()->TransferPlayerOnLoad(place);
        CameraController::Instance()->InitializeFromSaveData({});  // it looks at the player again
        if (fadeTime > 0) co_await engine::WaitSeconds(0.3f);
        ScreenFade::SetFadeIn(fadeTime);
        while (ScreenFade::transitionActive()) co_await engine::NextFrame();
    }

    engine::Routine TransferToMap(TransferPlayerData place, float fadeTime,
                                  CutsceneContext& context) const {
        const std::string scene = place.GetFormattedSceneName();
        // Checked before anything is loaded, so a missing map leaves the player in place.
        if (!MapLoadingManager::MapExists(place.map)) {
            AddRuntimeError(context, "There is no map to transfer the player to: " + scene);
            co_return;
        }
        // This comes before LoadScene, as the routine still has work to do while the scene changes
        // and after it.
        if (auto* event = context.cutsceneParser->Owner()->GetComponent<TileEventBehaviour>())
            event->SetPersistentUntilParsingEnds(place.fade);
        auto* game = RPGGameManager::Instance();
        game->LoadScene(game->GetTransferPlayerTransitionParams(fadeTime, place));
        while (game->inSceneLoadProcess()) co_await ParserYieldNull(context);
        if (MapLoadingManager::Instance()->curMapId() != place.map)
            AddRuntimeError(context, "The player could not be transferred to " + scene);
    }
};
COMMAND_FIELDS(TransferPlayerCommand, RURUrezaColor, transferPlayerData)

}  // namespace Plotwright
