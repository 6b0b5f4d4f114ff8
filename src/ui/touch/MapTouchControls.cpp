/*
 * Decides each frame whether the touch controls and their stick are shown. Whether a touch or
 * other movement came last is remembered in m_isTouched, and the controls appear when both that
 * and the current screen allow it.
 */
#include "ui/touch/MapTouchControls.h"

#include <algorithm>

#include "battle/screen/BattleUIState.h"
#include "core/ui_states/UIStateController.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/data/Fields.h"
#include "engine/input/Input.h"
#include "overworld/input/InputWrapper.h"
#include "overworld/maps/MapLoadingManager.h"

namespace Plotwright {
namespace {

// On the map, and while a battle's turn goes on: its blows and combos want presses, too.
bool AreWanted() {
    const engine::Component* screen = UIStateController::Instance()->curUIStateBehaviour;
    if (!screen) return MapLoadingManager::Instance()->InMapScene();
    const auto& battle = *BattleSystem::BattleUIState::Instance();
    return screen == &battle &&
           battle.state() == BattleSystem::BattleUIState::State::AttackAnimation;
}

}  // namespace

ENGINE_FIELDS(MapTouchControls, controls, stick)

void MapTouchControls::FrameStep() {
    const auto& pointers = engine::Input::Current().Pointers();
    const bool isTouched = std::ranges::any_of(pointers, &engine::PointerInput::isDown);
    // Movement doesn't count as another device's while AXES is overridden.
    const bool isLedOtherwise =
        !InputWrapper::WrapperActionStateIsOverridden(InputWrapperAction::AXES) &&
        InputWrapper::GetMovementVectorInt() != engine::Vector2Int();
    // A touch wins over movement in the same frame, and with neither the last answer stands. It is
    // kept while AreWanted() is false, too, so the controls come back without a new touch.
    m_isTouched = isTouched || (m_isTouched && !isLedOtherwise);
    controls->SetActive(m_isTouched && AreWanted());
    stick->SetActive(!CutsceneParsingManager::Instance()->inCutscene());
}

}  // namespace Plotwright
