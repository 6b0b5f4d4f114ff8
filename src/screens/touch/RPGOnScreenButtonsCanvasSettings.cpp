/*
 * Connects the settings panel of the touch controls with the stored user settings.
 * ListenToSettings hooks up buttons, sliders and movable controls; from then on their events
 * change the data behind Settings(), and InvokeSave hands it on for saving when the customize mode
 * ends or the panel closes. SetSettingsPanelMode switches between the main panel, the customize
 * panel and neither, and the other methods go through it. While the panel is open,
 * _cachedFocusedElement remembers what gets the focus back.
 */
#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Slider.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/touch/RPGOnScreenButtonsCanvas.h"
#include "ui/CanvasGroupFader.h"
#include "ui/navigation/FocusAvoidantButton.h"
#include "ui/touch/OnScreenButtonAnimated.h"
#include "ui/touch/OnScreenStickCustomAnimated.h"
#include "ui/touch/UserPositionableControl.h"

namespace Plotwright {

using Canvas = RPGOnScreenButtonsCanvas;

void RPGOnScreenButtonsCanvas::ListenToSettings() {
    settingsOpenButton->onClick.Subscribe(this, [this] { OpenSettingsPanel(true); });
    settingsCloseButton->onClick.Subscribe(this, [this] { OpenSettingsPanel(false); });
    customizeButton->onClick.Subscribe(this, &Canvas::EnterCustomizeControlsMode);
    exitCustomizeControlsModeButton->onClick.Subscribe(this, &Canvas::ExitCustomizeControlsMode);
    resetButton->onClick.Subscribe(this, &Canvas::ResetControlsConfigurationToDefaults);

    directionalInputScaleSlider->onValueChanged.Subscribe(
        this, [this](float value) { Persist(Settings().directionalInputScaleNormalized, value); });
    // One slider stands for both button sizes, so both settings get the same value.
    buttonsScaleSlider->onValueChanged.Subscribe(this, [this](float value) {
        Persist(Settings().mainActionButtonScaleNormalized, value);
        Persist(Settings().secondaryActionButtonScaleNormalized, value);
    });
    buttonOpacitySlider->onValueChanged.Subscribe(
        this, [this](float value) { Persist(Settings().buttonOpacityNormalized, value); });

    // Controls must be in the list before this runs, or they get no handlers.
    for (UserPositionableControl* control : _userPositionableControls) {
        control->OnReleasedInCustomizeMode.Subscribe(this, [this](UserPositionableControl* moved) {
            constexpr float tremble = 0.01f;  // of a finger that only taps
            // The old place is read before the new one is saved over it. A move by (0.03, 0.04)
            // has length 0.05 and counts as a layout of the user's own; one by (0, 0.005) doesn't.
            const engine::Vector2* before = SavedPlaceOf(moved->Owner());
            if (before && (moved->GetNormalizedCenterPoint() - *before).Length() > tremble)
                Settings().initializedLayout = true;
            SaveOutNewControlPosition(moved->Owner(), moved->GetNormalizedCenterPoint());
            ResolveButtonOverlaps(moved);
        });
        control->OnExitCustomizeMode.Subscribe(
            this, [this](UserPositionableControl* moved, engine::Vector2 place) {
                SaveOutNewControlPosition(moved->Owner(), place);
            });
    }
}

void RPGOnScreenButtonsCanvas::Persist(float& setting, float value) {
    // Before the first load has finished, slider events are dropped, so they can't write into
    // settings that aren't there yet.
    if (_userSettingsDataFinishedInitialLoad) setting = value;
}

void RPGOnScreenButtonsCanvas::ShowSettingsInSliders() {
    // A copy, so that a slider handler that writes to Settings() meanwhile can't change the values
    // still to be shown. With button sizes of 0.4 and 0.7 the common slider shows 0.7.
    const OnScreenControlsUserSettings settings = Settings();
    directionalInputScaleSlider->SetValue(settings.directionalInputScaleNormalized);
    buttonsScaleSlider->SetValue(std::max(settings.mainActionButtonScaleNormalized,
                                          settings.secondaryActionButtonScaleNormalized));
    buttonOpacitySlider->SetValue(settings.buttonOpacityNormalized);
}

void RPGOnScreenButtonsCanvas::ResetControlsConfigurationToDefaults() {
    // Clears initializedLayout along with sizes and opacity. Nothing is saved here; that waits
    // until the customize mode or the panel is left.
    Settings() = {};
    InitializeInputGroupSettings();
}

void RPGOnScreenButtonsCanvas::SetSettingsPanelMode(SettingsPanelMode mode) {
    _settingsPanelMode = mode;
    touchSettingsMainPanel->SetActive(mode == SettingsPanelMode::Main);
    customizePanel->SetActive(mode == SettingsPanelMode::CustomizeControlsMode);
}

void RPGOnScreenButtonsCanvas::OpenSettingsPanel(bool activate) {
    engine::EventSystem& events = *engine::EventSystem::Current();
    if (activate) {
        // Must come before the selection is cleared, or there would be nothing to give back.
        _cachedFocusedElement = events.Selected();
        events.Select(nullptr);
        return SetSettingsPanelMode(SettingsPanelMode::Main);
    }
    // Has to come first: leaving the customize mode ends in Main, which the next line then turns
    // into Inactive.
    if (_settingsPanelMode == SettingsPanelMode::CustomizeControlsMode) ExitCustomizeControlsMode();
    SetSettingsPanelMode(SettingsPanelMode::Inactive);
    events.Select(_cachedFocusedElement);
    InvokeSave();
}

// While they are open, a text's answers may come below them, or go and lead to a screen.
void RPGOnScreenButtonsCanvas::RefreshCachedFocusedElement() {
    // A remembered element that is still active and visible is kept. Otherwise the present
    // selection takes its place, unless it lies in this canvas, which would hand the focus back to
    // the controls themselves.
    const engine::SceneObject* cached = _cachedFocusedElement;
    if (cached && cached->IsActive() && engine::CanvasGroup::At(*cached).alpha > 0) return;
    engine::SceneObject* selected = engine::EventSystem::Current()->Selected();
    _cachedFocusedElement = selected && !selected->IsInside(Owner()) ? selected : nullptr;
}

// The window may close while they are open.
void RPGOnScreenButtonsCanvas::QuitStep() {
    // Takes the ordinary way of closing, so that controls still being moved store their places
    // before the save.
    if (_settingsPanelMode != SettingsPanelMode::Inactive) OpenSettingsPanel(false);
}

void RPGOnScreenButtonsCanvas::InvokeSave() {
    auto& settings = *UserSettingsDataManager::Instance();
    // Settings() is written to directly, so the manager is told here that there is something to
    // save.
    settings.SetDirty(true);
    settings.SaveData(0);
}

// --- Moving the controls

void RPGOnScreenButtonsCanvas::EnterCustomizeControlsMode() {
    SetSettingsPanelMode(SettingsPanelMode::CustomizeControlsMode);
    settingsOpenButton->Owner()->SetActive(false);
    dpad->Owner()->SetActive(false);
    for (ButtonInfo* info : Buttons()) {
        info->button->SetInteractable(false);
        CanvasGroupFader& fader = *info->button->canvasGroupFader;
        // Shown at once before the fader is switched off, so that a button that was faded out can
        // be seen while it is moved.
        fader.SetIsVisibleInstant(true);
        fader.SetEnabled(false);
    }
    for (UserPositionableControl* control : _userPositionableControls)
        control->EnterCustomizeMode();
}

void RPGOnScreenButtonsCanvas::ExitCustomizeControlsMode() {
    // Comes before InvokeSave, so that places stored through OnExitCustomizeMode are part of what
    // is saved.
    for (UserPositionableControl* control : _userPositionableControls) control->ExitCustomizeMode();
    for (ButtonInfo* info : Buttons()) info->button->canvasGroupFader->SetEnabled(true);
    dpad->Owner()->SetActive(true);
    InvokeSave();
    SetSettingsPanelMode(SettingsPanelMode::Main);
}

}  // namespace Plotwright
