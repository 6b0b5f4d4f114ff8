/*
 * Takes the darkness away when the UI state is MainMenuUIState::ClassInfo, looking every frame but
 * asking for the state only while alpha isn't 0.
 */
#include "screens/widgets/RadialGradient.h"

#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
#include "screens/title/MainMenuUIState.h"

namespace Plotwright {

ENGINE_FIELDS(RadialGradient, canvasGroup)

void RadialGradient::FrameStep() {
    if (canvasGroup->alpha != 0 &&
        UIStateController::Instance()->IsState(MainMenuUIState::ClassInfo()))
        SetRadialGradientVisible(false);
}

}  // namespace Plotwright
