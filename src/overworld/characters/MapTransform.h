#pragma once

#include "engine/math/Vector.h"
#include "overworld/events/EventBehaviourComponent.h"

namespace Plotwright {

class MapHandler;

// Tells the cell of somebody on a map.
class MapTransform : public EventBehaviourComponent {
    ENGINE_CLASS(MapTransform, EventBehaviourComponent)

public:
    // The map that it is on: the one above it, or else that of the player.
    MapHandler* map() const;
    void SetMap(MapHandler* map);

    // Whoever is between two cells already counts as on the second.
    engine::Vector2Int mapPosition() const;
    void SetMapPosition(engine::Vector2Int cell);
    bool inTransition() const { return m_inTransition; }
    void TransitioningToPosition(engine::Vector2Int cell);
    void ClearToTransition();

    // Where it is on the picture, in pixels from the middle; (0, 0) without a camera.
    engine::Vector2 screenPos() const;
    bool CanGetScreenPos() const;

    void OnStateDataRefresh(const RefreshStateCallbackOptions& options) override;

protected:
    void PlaceStep() override;

private:
    void ReportCell() const;  // the map keeps who is where

    mutable engine::Ref<MapHandler> m_map;
    bool m_inTransition = false;
    engine::Vector2Int m_targetPosition;
};

}  // namespace Plotwright
