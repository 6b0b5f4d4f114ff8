/*
 * Puts a flickering light on a map cell and gives the map's tiles, its events and the player a
 * material that takes light. What it changes is noted first, so that Extinguish can put it back
 * when the main map changes or the map scenes are unloaded. The saved ambient colour doubles as
 * the sign that a fire burns.
 */
#include "overworld/effects/CampfireGlowController.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Need.h"
#include "engine/picture/Picture.h"
#include "engine/picture/SpriteRenderer.h"
#include "engine/picture/TileMap.h"
#include "overworld/effects/CampfireFlicker.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

ENGINE_FIELDS(CampfireGlowController, flickerGlowPrefab, litSpritesMaterial)

void CampfireGlowController::EnableStep() {
    MapLoadingManager::MainMapChanged->Subscribe(
        this, [this](int, int, const RPGSceneTransitionParameters*) { Extinguish(); });
    MapLoadingManager::AllMapScenesUnloaded->Subscribe(this, &CampfireGlowController::Extinguish);
}
void CampfireGlowController::DisableStep() {
    MapLoadingManager::MainMapChanged->Unsubscribe(this);
    MapLoadingManager::AllMapScenesUnloaded->Unsubscribe(this);
}

void CampfireGlowController::SetCampfireGlowAtMapPosition(engine::Vector2Int cell,
                                                          float intensityMultiplier) {
    const MapHandler& map = *MapHandler::Instance();
    if (!_flickerGlowInstance) {
        // Only the first call creates the light and swaps the materials; later ones fall through
        // and move it. The ambient colour has to be noted before the flicker starts to change it.
        _flickerGlowInstance = flickerGlowPrefab->Create(map.Owner());
        Light();
        _originalAmbientLightingColor = engine::Game::Current().picture->ambientLight;
    }
    engine::Vector3& place = _flickerGlowInstance->local.position;
    // The depth set in the prefab is kept.
    place = engine::Vector3(map.TranslateRURUrezaToStagePosition(cell), place.z);
    auto& flicker = engine::Need<CampfireFlicker>(*_flickerGlowInstance);
    flicker.SetIntensityMultiplier(intensityMultiplier);
    // Reckoned from the saved colour and not from the present one, so repeated calls don't darken
    // the map further and further.
    flicker.SetTargetAmbientLightColor(*_originalAmbientLightingColor * intensityMultiplier);
}

void CampfireGlowController::Light() {
    const MapHandler& map = *MapHandler::Instance();
    // Notes each renderer with the material that it had, and passes over events that have no
    // sprite.
    auto light = [this](engine::Renderer* renderer) {
        if (!renderer) return;
        _originalSpriteMaterials.emplace_back(renderer, renderer->material);
        renderer->material = litSpritesMaterial;
    };
    for (auto* tiles : map.Owner()->GetComponentsInChildren<engine::TileMap>()) light(tiles);
    for (const TileEventBehaviour* event : map.tileEvents())
        if (event) light(event->Owner()->GetComponent<engine::SpriteRenderer>());
    light(PlayerEventBehaviour::Instance()->Owner()->GetComponent<engine::SpriteRenderer>());
}

void CampfireGlowController::Extinguish() {
    // Both map events may call this, so a second call, or one without a fire, must change nothing.
    if (!_originalAmbientLightingColor) return;
    if (_flickerGlowInstance) engine::DestroyAtOnce(_flickerGlowInstance);
    for (auto& [renderer, material] : _originalSpriteMaterials)
        // An animation may have given somebody another one since.
        if (renderer && renderer->material == litSpritesMaterial) renderer->material = material;
    _originalSpriteMaterials.clear();
    engine::Game::Current().picture->ambientLight = *_originalAmbientLightingColor;
    _originalAmbientLightingColor.reset();
}

}  // namespace Plotwright
