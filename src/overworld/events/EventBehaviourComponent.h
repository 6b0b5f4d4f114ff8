#pragma once

#include "overworld/events/EventBehaviour.h"

namespace Plotwright {

class TileEventBehaviour;

// A part of somebody on a map, which reads its state from the event beside it.
class EventBehaviourComponent : public engine::Component {
    ENGINE_CLASS(EventBehaviourComponent, engine::Component)

public:
    EventBehaviour* eventBehaviour() const { return m_eventBehaviour; }
    TileEventBehaviour* tileEventBehaviour() const {
        return m_tileEventBehaviour;
    }  // not of the player
    const EventBehaviourStateData& eventStateData() const;
    bool SetEventPropertyValue(EventVariableType type, const std::any& value,
                               bool runRefreshCallbacks);

    // The state has changed.
    virtual void OnStateDataRefresh(const RefreshStateCallbackOptions& options) = 0;

protected:
    void PlaceStep() override;  // finds the event
    void EnableStep() override;

private:
    engine::Ref<EventBehaviour> m_eventBehaviour;
    engine::Ref<TileEventBehaviour> m_tileEventBehaviour;
};

}  // namespace Plotwright
