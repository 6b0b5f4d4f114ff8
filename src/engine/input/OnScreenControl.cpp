/*
 * Connects a device of the kind that the control path names while the component is enabled, and
 * reports presses to it; with a path that names no kind, nothing is connected or sent.
 */
#include "engine/input/OnScreenControl.h"

#include "engine/data/Fields.h"
#include "engine/input/Input.h"

namespace engine {

ENGINE_FIELDS(OnScreenControl)

void OnScreenControl::EnableStep() {
    if (auto kind = ControlPath(controlPathInternal()).kind)
        m_device = &Input::Current().Connect(*kind, "OnScreenControl", "Touch");
}

void OnScreenControl::DisableStep() {
    if (m_device) Input::Current().Disconnect(*m_device);
    m_device = nullptr;
}

void OnScreenControl::SendValue(float pressed) {
    if (m_device) Input::Current().Report(*m_device, ControlPath(controlPathInternal()), pressed);
}

}  // namespace engine
