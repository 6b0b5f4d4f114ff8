/*
 * Compares the object's own active flag with the state kept from the last call to decide whether
 * enabling or disabling raises the two events.
 */
#include "ui/OnSetActiveEvent.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(OnSetActiveEvent)

void OnSetActiveEvent::WakeStep() { internalState = Owner()->IsActiveItself(); }

void OnSetActiveEvent::Tell(bool active) {
    const bool isNews = Owner()->IsActiveItself() != internalState;
    internalState = active;
    if (!isNews) return;
    OnSetActive_Param.Raise(active);
    OnSetActive.Raise();
}

}  // namespace Plotwright
