#include "ui/touch/MapTouchControls.h"

#include <algorithm>

#include "core/ui_states/UIStateController.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/data/Fields.h"
#include "engine/input/Input.h"
#include "overworld/input/InputWrapper.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {

ENGINE_FIELDS(MapTouchControls, controls, stick)

void MapTouchControls::FrameStep() {
    const auto& pointers = engine::Input::Current().Pointers();
    const bool isTouched = std::ranges::any_of(pointers, &engine::PointerInput::isDown);
    const bool isLedOtherwise =
        !InputWrapper::WrapperActionStateIsOverridden(InputWrapperAction::AXES) &&
        InputWrapper::GetMovementVectorInt() != engine::Vector2Int();
    m_isTouched = isTouched || (m_isTouched && !isLedOtherwise);
    const bool show = m_isTouched && MapLoadingManager::Instance()->InMapScene() &&
                      !UIStateController::Instance()->curUIStateBehaviour;
    controls->SetActive(show);
    stick->SetActive(!CutsceneParsingManager::Instance()->inCutscene());
}

}  // namespace Plotwright
