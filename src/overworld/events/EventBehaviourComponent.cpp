/*
 * Ties a part of an object to the EventBehaviour beside it, passing reads and changes of the state
 * on to that one and keeping no copy.
 */
#include "overworld/events/EventBehaviourComponent.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "overworld/events/TileEventBehaviour.h"

namespace Plotwright {

using RefreshOption = RefreshStateCallbackOptions::RefreshOption;

ENGINE_FIELDS(EventBehaviourComponent)

void EventBehaviourComponent::PlaceStep() {
    // The methods below use this without a check, so the object needs an EventBehaviour.
    m_eventBehaviour = Owner()->GetComponent<EventBehaviour>();
    m_tileEventBehaviour = Owner()->GetComponent<TileEventBehaviour>();
}

void EventBehaviourComponent::EnableStep() {
    // A component that is switched off isn't told of changes, so it refreshes on enabling.
    // MapPosition isn't among these options.
    OnStateDataRefresh(
        {RefreshOption::CharacterGraphicSpriteInfo, RefreshOption::Parsing, RefreshOption::Other});
}

const EventBehaviourStateData& EventBehaviourComponent::eventStateData() const {
    return m_eventBehaviour->eventStateData();
}

bool EventBehaviourComponent::SetEventPropertyValue(EventVariableType type, const std::any& value,
                                                    bool runRefreshCallbacks) {
    return m_eventBehaviour->SetEventPropertyValue(type, value, runRefreshCallbacks);
}

}  // namespace Plotwright
