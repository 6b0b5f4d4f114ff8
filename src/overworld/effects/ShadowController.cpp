/*
 * Keeps a fixed number of light sources and works out from them how dark a character's shadow is
 * and where it points. ToggleShadows sees to it that the player and the map's events have shadow
 * renderers, and UpdateShadowRenderer then picks the strongest light for the one that it is given.
 * A change of the main map turns the shadows off and moves the lights out of reach.
 */
#include "overworld/effects/ShadowController.h"

#include <algorithm>
#include <limits>

#include "core/utilities/Numbers.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/TiledMap.h"
#include "overworld/effects/MapLight.h"
#include "overworld/effects/ShadowRenderer.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

ENGINE_FIELDS(ShadowController, lightIntensity, lightFade)

void ShadowController::EnableStep() {
    MapLoadingManager::MainMapChanged->Subscribe(
        this, [this](int, int, const RPGSceneTransitionParameters*) { Reset(); });
    Reset();
}
void ShadowController::DisableStep() { MapLoadingManager::MainMapChanged->Unsubscribe(this); }

void ShadowController::Reset() {
    m_shadowsOn = false;
    constexpr float farAway = std::numeric_limits<float>::lowest();
    // At such a distance the fade takes away all strength, so an unset light casts no shadow.
    for (LightSource& light : lightSources) light.stagePosition = {farAway, farAway};
}

void ShadowController::ToggleShadows(bool turnOn) {
    m_shadowsOn = turnOn;
    // Turning off leaves the renderers where they are; they are shown with a darkness of 0
    // instead.
    if (!turnOn) return;
    if (PlayerEventBehaviour* player = PlayerEventBehaviour::Instance())
        ShadowRenderer::Ensure(*player->Owner());
    if (const MapHandler* map = MapHandler::Instance())
        for (TileEventBehaviour* event : map->tileEvents())
            if (event) ShadowRenderer::Ensure(*event->Owner());
}

namespace {

MapLamp* LampAt(engine::Vector2Int cell) {
    if (const engine::TiledMap* map = MapHandler::Instance()->map)
        for (engine::MapObject* object : map->objects)
            if (auto* lamp = dynamic_cast<MapLamp*>(object); lamp && lamp->cell == cell)
                return lamp;
    return nullptr;
}

}  // namespace

void ShadowController::SetLightSourcePosition(int lightSourceId, engine::Vector2Int cell) {
    if (lightSourceId < 0 || lightSourceId >= MAX_NUMBER_OF_LIGHTS)
        return engine::LogError("lightSourceId: " + std::to_string(lightSourceId) +
                                    " is out of range. Max value: " +
                                    std::to_string(MAX_NUMBER_OF_LIGHTS - 1) + ".",
                                this);
    // A lamp on the same cell is remembered with the light, so that the shadow can go when the
    // lamp does.
    lightSources[static_cast<size_t>(lightSourceId)] = {
        cell, MapHandler::Instance()->TranslateRURUrezaToStagePosition(cell), LampAt(cell)};
}

bool ShadowController::IsOut(const LightSource& light) const {
    // A light without a lamp is never out.
    return light.lamp && !light.lamp->condition.Evaluate({.self = Owner()});
}

void ShadowController::UpdateShadowRenderer(ShadowRenderer& shadow) const {
    const engine::Vector2 place(shadow.Owner()->Parent()->Position());
    float darkness = 0, angle = 0;
    for (const LightSource& light : lightSources) {
        const engine::Vector2 way = place - light.stagePosition;
        // Right on top of a light there is no direction for a shadow to fall.
        if (UtilityFunctions::Approximately(way, {})) continue;
        // With an intensity of 255 and a fade of 51, a light two units away gives (255 - 102) /
        // 255 = 0.6, and from five units on nothing.
        const float strength =
            std::clamp((lightIntensity - way.Length() * lightFade) / 255, 0.0f, 1.0f);
        // Shadows aren't added up: the strongest burning light alone decides, and of equal ones
        // the first. The lamp's condition is evaluated only for a light that would win.
        if (strength <= darkness || IsOut(light)) continue;
        darkness = strength;
        angle = UtilityFunctions::AngleTo(light.stagePosition, place) - 90;
    }
    shadow.Show(m_shadowsOn ? darkness : 0, angle);
}

}  // namespace Plotwright
