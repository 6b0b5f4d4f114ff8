/*
 * Translates between the world position of its owner and a cell of the map, and tells the map
 * whenever that cell changes through it. While a transition is on, the cell is the stored target;
 * otherwise it is worked out from the owner's position each time. Both ways of ending a transition
 * drop the flag before they report, as the report reads mapPosition.
 */
#include "overworld/characters/MapTransform.h"

#include <cmath>

#include "core/utilities/Numbers.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/camera/CameraController.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapHandler.h"

namespace Plotwright {

using engine::Vector2;
using engine::Vector2Int;

ENGINE_FIELDS(MapTransform)

void MapTransform::PlaceStep() {
    EventBehaviourComponent::PlaceStep();
    if (auto* above = Owner()->GetComponentInParents<MapHandler>()) m_map = above;
}

void MapTransform::SetMap(MapHandler* map) { m_map = map; }
MapHandler* MapTransform::map() const {
    if (!m_map) m_map = MapHandler::Instance();
    return m_map;
}

Vector2Int MapTransform::mapPosition() const {
    if (m_inTransition) return m_targetPosition;
    Vector2 position(Owner()->Position());
    if (const MapHandler* on = map()) return on->TranslateStageToRURUrezaPosition(position);
    engine::LogError("Cannot GetMapPosition(): Null mapHandler", this);
    return {MathExt::Round(position.x), MathExt::Round(position.y)};
}

void MapTransform::SetMapPosition(Vector2Int cell) {
    // Cleared first, or ReportCell would still give the map the old target.
    m_inTransition = false;
    const MapHandler* on = map();
    if (!on) return engine::LogError("Cannot SetMapPosition(): Null mapHandler", this);
    // Only the whole part of the depth is kept: -2.75 becomes -2.
    float depth = std::trunc(Owner()->Position().z);
    Owner()->SetPosition(engine::Vector3(on->TranslateRURUrezaToStagePosition(cell), depth));
    ReportCell();
}

void MapTransform::TransitioningToPosition(Vector2Int cell) {
    m_inTransition = true;
    m_targetPosition = cell;
    ReportCell();
}

void MapTransform::ClearToTransition() {
    m_inTransition = false;
    ReportCell();
}

void MapTransform::ReportCell() const {
    // Only owners with a tile event are reported; for others this does nothing.
    if (const TileEventBehaviour* event = tileEventBehaviour())
        if (MapHandler* on = map()) on->OnTileEventMoved(*event, mapPosition());
}

bool MapTransform::CanGetScreenPos() const { return CameraController::Instance(); }
Vector2 MapTransform::screenPos() const {
    const CameraController* camera = CameraController::Instance();
    return camera ? camera->GetScreenPosition(Owner()) : Vector2();
}

void MapTransform::OnStateDataRefresh(const RefreshStateCallbackOptions& options) {
    // Somebody on the way to the stored cell already counts as there, so a refresh doesn't cut
    // that step short.
    if (!options.refreshPosition || eventStateData().mapPosition == mapPosition()) return;
    if (CharacterController* controller = eventBehaviour()->characterController)
        controller->TeleportToPosition(eventStateData().mapPosition);
    else
        SetMapPosition(eventStateData().mapPosition);
}

}  // namespace Plotwright
