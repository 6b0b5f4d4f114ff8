/*
 * Makes a playable copy of the authored map when the player comes and destroys it when he leaves,
 * while the scene itself may stay loaded. On waking, a controller checks its references, sees to
 * the player and reports to MapLoadingManager, which decides when the map is made and enabled.
 * When another map becomes the main one, the controller learns it from MainMapChanged and disables
 * its own.
 */
#include "overworld/maps/MapSceneController.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/effects/WeatherEffects.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "overworld/rpg/RPGSavegameDataManager.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

ENGINE_FIELDS(MapSceneController, authoredMap, player, cameraController)

MapSceneController* MapSceneController::Instance() {
    return MapLoadingManager::HasInstance()
               ? MapLoadingManager::Instance()->activeMapSceneController()
               : nullptr;
}

int MapSceneController::MapId() const {
    const engine::Scene* scene = Owner()->Scene();
    // Without a scene the id is -1, which has no load job.
    return scene ? RURUrezaUtils::GetMapIdFromName(scene->Name()) : -1;
}

void MapSceneController::WakeStep() {
    if (!CheckReferences()) return;
    // Has to come before the report, since OnMapSceneControllerAwake may use the player's
    // instances at once.
    EnsurePlayer();
    MapLoadingManager::Instance()->OnMapSceneControllerAwake(*this);
}

bool MapSceneController::CheckReferences() const {
    auto check = [this](const engine::Object* reference, const std::string& name) {
        if (!reference)
            engine::LogError("(" + Owner()->Scene()->Name() +
                                 "): MapSceneController does not have a " + name +
                                 " reference assigned!",
                             this);
        return reference != nullptr;
    };
    // Stops at the first missing reference, so one error is logged at a time.
    return check(authoredMap, "mapHandler") && check(player, "player") &&
           check(cameraController, "cameraController");
}

// A map beside that of the player needs none: he comes from there.
void MapSceneController::EnsurePlayer() const {
    const int mainMap = MapLoadingManager::Instance()->curMapId();
    // LoadMainMap sets the main id before it loads, so the scene it is heading for passes this
    // test.
    if (PlayerController::Instance() || (mainMap != 0 && mainMap != MapId())) return;
    engine::SceneObject* made = player->Create();
    engine::Scenes::KeepAcrossLoads(made);
    PlayerController::SetInstance(made->GetComponent<PlayerController>());
    PlayerEventBehaviour::SetInstance(made->GetComponent<PlayerEventBehaviour>());
}

void MapSceneController::EnableStep() {
    MapLoadingManager::MainMapChanged->Subscribe(
        this, [this](int, int current, const RPGSceneTransitionParameters*) {
            // A neighbour that was never enabled has no mapHandler, which DisableMapScene would
            // use.
            if (m_mapIsEnabled && current != MapId()) DisableMapScene();
        });
}
void MapSceneController::DisableStep() { MapLoadingManager::MainMapChanged->Unsubscribe(this); }

void MapSceneController::MakeMap() {
    // Waking, entering and enabling all come through here, and only the first of them makes the
    // copy.
    if (mapHandler) return;
    engine::SceneObject* made = engine::Copy(authoredMap->Owner(), Owner());
    mapHandler = made->GetComponent<MapHandler>();
    mapHandler->mapId = MapId();
}

void MapSceneController::EnableMapScene() {
    m_mapIsEnabled = true;
    MakeMap();
    mapHandler->Owner()->SetActive(true);
    cameraController->Owner()->SetActive(true);
    cameraController->EnableAsMapCamera(*mapHandler);
    // From here on the savegame names this map; PushMapEventSaveData does not write the id itself.
    RPGSavegameDataManager::Instance()->curRPGSavegameData().mapId = MapId();
    auto* audio = RPGAudioPool::Instance();
    // A map without music or sound of its own starts none here.
    if (mapHandler->autoBGM) audio->Play(mapHandler->autoBGM, RPGSoundType::BGM);
    if (mapHandler->autoBGS) audio->Play(mapHandler->autoBGS, RPGSoundType::BGS);
}

void MapSceneController::DisableMapScene() {
    m_mapIsEnabled = false;
    // The scene may stay loaded until the player comes back.
    if (auto* weather = cameraController->Owner()->GetComponentInChildren<WeatherEffects>(true))
        weather->SetWeather("none", 0);
    cameraController->Owner()->SetActive(false);
    mapHandler->Owner()->SetActive(false);
    engine::DestroyAtOnce(mapHandler->Owner());  // the next one may be of the same map
    // Lets MakeMap make a fresh copy at the next visit.
    mapHandler = nullptr;
}

}  // namespace Plotwright
