/*
 * Decides in each frame whether the touch controls show, whether they react, and what each button
 * does. Input notices record whether the last press came from a mouse or touchscreen. StateNow
 * joins that with the current screen, scene and loading into one state, which FrameStep hands to
 * the stick and the buttons. Each button then fetches its action and takes over its icon and its
 * way of releasing. Controls that would cover a message are hidden one by one, and customizing
 * suspends this normal refresh.
 */
#include "screens/touch/RPGOnScreenButtonsCanvas.h"

#include <algorithm>

#include "core/debug/DebugManager.h"
#include "core/managers/GameManager.h"
#include "core/ui_states/UIStateController.h"
#include "core/utilities/Platform.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/data/Fields.h"
#include "engine/input/Input.h"
#include "engine/input/InputDevice.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/credits/FinalCreditsController.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "screens/scaling/LetterboxFrame.h"
#include "services/input/InputSystemHelper.h"
#include "services/input/InputWrapper.h"
#include "ui/navigation/FocusAvoidantButton.h"
#include "ui/touch/OnScreenButtonAnimated.h"
#include "ui/touch/OnScreenStickCustomAnimated.h"
#include "ui/touch/UserPositionableControl.h"

namespace Plotwright {
namespace {

// Converts two opposite corners instead of position and size, so that scaling on the way to the
// window is contained in the result.
engine::Rect InWindow(const engine::RectTransform& object) {
    const engine::Rect area = object.Area();
    const engine::Vector2 low = object.ToWindow(area.Position());
    const engine::Vector2 size = object.ToWindow({area.Right(), area.Top()}) - low;
    return {low.x, low.y, size.x, size.y};
}

// On windows without margins, a message at the top reaches below the cog, long answers in large
// letters below the stick, and other answers below the main button.
bool LiesOnMessage(const engine::RectTransform& control) {
    const RPGDialogueBoxManager& messages = *RPGDialogueBoxManager::Instance();
    auto isBelow = [&](const DialogueContainer& box) {
        // Asked for its place, what is hidden would be laid out in each frame.
        if (box.state == DialogueContainer::State::Hidden) return false;
        const engine::Rect place = InWindow(control);
        const engine::Rect other = InWindow(engine::RectTransform::Of(*box.Owner()));
        // Two rectangles overlap if each begins before the other ends, on both axes. The
        // comparisons are strict: a control that ends at x = 200 doesn't lie on a box that begins
        // at 200.
        return place.x < other.Right() && other.x < place.Right() && place.y < other.Top() &&
               other.y < place.Top();
    };
    return isBelow(*messages.textContainer) || isBelow(*messages.choicesBoxContainer);
}

// Some pictures are there to be looked at, with nothing round them, until the player has to press
// something.
bool ShowsPictureAlone() {
    return CutsceneParsingManager::Instance()->inCutscene() &&
           LetterboxFrame::Instance()->IsFadedAway() && !InputWrapper::GraphAsksForInput();
}

}  // namespace

ENGINE_FIELDS(RPGOnScreenButtonsCanvas::ButtonInfo, button, iconImage, conditionalActionCollection)
ENGINE_FIELDS(RPGOnScreenButtonsCanvas, mainButton, secondaryButton, upperRightCornerButton,
              lowerRightCornerButton, lowerLeftCornerButton, dpad, hideOnScreenControlsScenes,
              debugButton, buttonsCanvasGroupRT, positionableControlsCG, dPadParentRT,
              minOnScreenControlScale, maxOnScreenControlScale, minOnScreenControlOpacity,
              maxOnScreenControlOpacity, settingsOpenButton, touchSettingsMainPanel, customizePanel,
              customizeButton, resetButton, settingsCloseButton, exitCustomizeControlsModeButton,
              directionalInputScaleSlider, buttonsScaleSlider, buttonOpacitySlider)

void RPGOnScreenButtonsCanvas::WakeStep() {
    // Collected once, so a control that is added below this object later takes no part in the
    // layout.
    for (auto* control : Owner()->GetComponentsInChildren<UserPositionableControl>())
        _userPositionableControls.emplace_back(control);
    ListenToSettings();
}

void RPGOnScreenButtonsCanvas::EnableStep() {
    InputSystemHelper::Instance()->playerInput->actionTriggered.Subscribe(
        this, &RPGOnScreenButtonsCanvas::OnActionTriggered);
    UserSettingsDataManager::Instance()->DataLoaded.Subscribe(this, [this](bool success, int) {
        // After a failed load the flag isn't set here, and without it
        // RefreshOnScreenControlsPositioning returns at once.
        if (!success) return;
        _userSettingsDataFinishedInitialLoad = true;
        FreeControlsThatWereNeverMoved();
        // Forgets the window size of the last default layout. If the controls were just freed, the
        // next refresh then sees a different size and lays them out anew.
        m_firstLayoutWindow = {};
        ShowSettingsInSliders();
    });
}

void RPGOnScreenButtonsCanvas::DisableStep() {
    // A manager may be gone before this component is disabled, so each is asked for only if it
    // still exists.
    if (InputSystemHelper::HasInstance())
        InputSystemHelper::Instance()->playerInput->actionTriggered.Unsubscribe(this);
    if (UserSettingsDataManager::HasInstance())
        UserSettingsDataManager::Instance()->DataLoaded.Unsubscribe(this);
}

void RPGOnScreenButtonsCanvas::FirstFrameStep() {
    SetSettingsPanelMode(SettingsPanelMode::Inactive);
    // universalUIState begins as None, so Hide counts as a change here and reaches the stick and
    // the canvas group. If it began as Hide, SetUniversalUIState would return early.
    SetUniversalUIState(UniversalUIState::Hide);
    dpad->SetHidden(true, true);
    for (ButtonInfo* info : Buttons()) {
        info->button->hidden = true;
        info->button->RefreshCanvasGroupFaderInstant();
    }
}

std::vector<RPGOnScreenButtonsCanvas::ButtonInfo*> RPGOnScreenButtonsCanvas::Buttons() {
    std::vector<ButtonInfo*> buttons{&mainButton, &secondaryButton, &upperRightCornerButton,
                                     &lowerRightCornerButton, &lowerLeftCornerButton};
    // Leaves out the buttons that aren't set, so that callers can use info->button without a
    // check.
    std::erase_if(buttons, [](const ButtonInfo* info) { return !info->button; });
    return buttons;
}

// --- Whether they are there

void RPGOnScreenButtonsCanvas::OnActionTriggered(const engine::ActionNotice& notice) {
    using enum engine::DeviceKind;
    // Only a press decides. A notice whose pressed is 0 leaves the last choice as it is.
    if (notice.pressed > 0)
        _usingOnScreenControls = notice.device.kind == Mouse || notice.device.kind == Touchscreen;
}

RPGOnScreenButtonsCanvas::UniversalUIState RPGOnScreenButtonsCanvas::StateNow() const {
    const IUserInterfaceState* screen = UIStateController::Instance()->stateInterface();
    const engine::Scene* scene = engine::Scenes::Active();
    // Hide goes before CannotInteract: what must not be seen stays hidden during loading, too.
    // Having no screen is no reason to hide, but having no scene is, and that test must come
    // before the scene's name is read.
    if (!_usingOnScreenControls || (screen && !screen->ShowsTouchControls()) ||
        FinalCreditsController::AreShown() || ShowsPictureAlone() || !scene ||
        std::ranges::count(hideOnScreenControlsScenes, scene->Name()))
        return UniversalUIState::Hide;
    return GameManager::Instance()->inSceneLoadProcess() ? UniversalUIState::CannotInteract
                                                         : UniversalUIState::None;
}

void RPGOnScreenButtonsCanvas::FrameStep() {
    const UniversalUIState state = StateNow();
    if (_settingsPanelMode != SettingsPanelMode::Inactive) RefreshCachedFocusedElement();
    // Comes before the next check, since that one returns early and would leave the settings open
    // over hidden controls.
    if (state == UniversalUIState::Hide && _settingsPanelMode != SettingsPanelMode::Inactive)
        OpenSettingsPanel(false);
    if (_settingsPanelMode == SettingsPanelMode::CustomizeControlsMode) {
        // Somebody may turn the device meanwhile.
        if (m_placedIn != buttonsCanvasGroupRT->Size()) RefreshOnScreenControlsPositioning();
        return;
    }
    SetUniversalUIState(state);
    // Must run before the debug button is dealt with, which looks at the action that the lower
    // left button has got here.
    for (ButtonInfo* info : Buttons()) info->Refresh(state);
    KeepStickOffMessages();
    engine::SceneObject& cog = *settingsOpenButton->Owner();
    cog.SetActive(state == UniversalUIState::None &&
                  _settingsPanelMode == SettingsPanelMode::Inactive &&
                  !LiesOnMessage(engine::RectTransform::Of(cog)));
    // Gives way to the lower left button: as soon as that has an action, this one disappears.
    debugButton->SetActive(state == UniversalUIState::None &&
                           UtilityFunctions::IsMobilePlatform() &&
                           DebugManager::Instance()->IsActiveAndEnabled() &&
                           !lowerLeftCornerButton.curConditionalAction);
    if (state != UniversalUIState::Hide) RefreshOnScreenControlsPositioning();
}

void RPGOnScreenButtonsCanvas::SetUniversalUIState(UniversalUIState state) {
    // Stores the new state and leaves if it is the old one, so what follows runs once for each
    // change, not in each frame.
    if (std::exchange(universalUIState, state) == state) return;
    // With CannotInteract the stick stays visible but doesn't react, and the group goes on
    // blocking touches.
    dpad->SetInteractable(state == UniversalUIState::None);
    dpad->SetHidden(state == UniversalUIState::Hide);
    // What can't be seen mustn't be in the way of what lies below.
    engine::Need<engine::CanvasGroup>(*buttonsCanvasGroupRT->Owner()).blocksTouches =
        state != UniversalUIState::Hide;
    // A thumb on the stick may lie still while a map is loaded, and means to walk on.
    if (state == UniversalUIState::None) engine::Input::Current().TellRestingFingers();
}

void RPGOnScreenButtonsCanvas::KeepStickOffMessages() {
    engine::SceneObject& stick = *dPadParentRT->Owner();
    const bool isFree = !LiesOnMessage(*dPadParentRT);
    // Looks at the stick's own flag, not at its parents', so that the resting fingers are told
    // about once, when the stick comes back, and not in each frame.
    if (stick.IsActiveItself() == isFree) return;
    stick.SetActive(isFree);
    if (isFree) engine::Input::Current().TellRestingFingers();
}

// --- A button

void RPGOnScreenButtonsCanvas::ButtonInfo::Refresh(UniversalUIState state) {
    // Goes first, because hiding and the icon below depend on the action that it finds.
    RefreshAction();
    button->hidden = !curConditionalAction || state == UniversalUIState::Hide ||
                     LiesOnMessage(engine::RectTransform::Of(*button->Owner()));
    button->SetInteractable(state == UniversalUIState::None);
    // A button that can't be pressed keeps its last icon, for instance while it disappears. The
    // line also relies on CanInteract being false for a hidden button, as there may be no action
    // then.
    if (button->CanInteract()) iconImage->sprite = curConditionalAction->icon;
}

void RPGOnScreenButtonsCanvas::ButtonInfo::RefreshAction() {
    using ReleaseMode = OnScreenButtonExtended::ReleaseMode;
    const ConditionalAction* action =
        conditionalActionCollection ? conditionalActionCollection->GetCurAction() : nullptr;
    // Actions are compared by address, so two entries with the same input still count as a change.
    const ConditionalAction* before = std::exchange(curConditionalAction, action);
    if (action == before) return;
    // A held button has to let go before it gets another action, or the release would no longer
    // belong to the input that was pressed.
    if (before && before->isHoldButton) button->Release();
    if (!action) return;
    button->m_InputWrapperActions = {action->inputWrapperAction};
    if (!action->isHoldButton) return button->SetReleaseModes({ReleaseMode::EndOfPressedFrame});
    // Leaving the button with the finger ends the hold just as lifting it does.
    button->SetReleaseModes({ReleaseMode::PointerUp, ReleaseMode::PointerExit});
    // A finger that already rests on the button starts a hold action at once. An action for a
    // single frame waits for a new press, so it can't go off merely because the situation changed.
    if (button->pointerRests()) button->Press();
}

}  // namespace Plotwright
