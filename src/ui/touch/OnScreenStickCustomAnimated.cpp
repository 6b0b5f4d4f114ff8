/*
 * Spreads one hidden flag to the animated buttons among the linked ones and to the pointer's
 * image, at the first frame and at each SetHidden. The same flag makes CanInteract false.
 */
#include "ui/touch/OnScreenStickCustomAnimated.h"

#include "engine/data/Fields.h"
#include "engine/ui/Image.h"
#include "ui/touch/OnScreenButtonAnimated.h"

namespace Plotwright {

ENGINE_FIELDS(OnScreenStickCustomAnimated, radialPointerImage, m_hidden)

void OnScreenStickCustomAnimated::FirstFrameStep() {
    OnScreenStickCustom::FirstFrameStep();
    RefreshHidden(false);
}

void OnScreenStickCustomAnimated::SetHidden(bool hidden, bool refreshAlphaInstant) {
    m_hidden = hidden;
    RefreshHidden(refreshAlphaInstant);
}

void OnScreenStickCustomAnimated::RefreshHidden(bool refreshAlphaInstant) {
    for (OnScreenButtonExtended* linked : LinkedButtons()) {
        // Linked buttons of another class have no such flag and are passed over.
        auto* button = engine::As<OnScreenButtonAnimated>(linked);
        if (!button) continue;
        button->hidden = m_hidden;
        if (refreshAlphaInstant) button->RefreshCanvasGroupFaderInstant();
    }
    if (radialPointerImage) radialPointerImage->SetEnabled(!m_hidden);
}

}  // namespace Plotwright
