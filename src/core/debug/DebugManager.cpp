/*
 * Runs the debug controls: input steps the display mode and toggles logging, and a bar of buttons
 * is drawn while the controls are active. FrameStep takes the input, RefreshSettings enables or
 * disables the attached displays to match, and DrawGui gathers the buttons anew for each pass and
 * runs the function of one that is clicked. The static log queries tell callers whether a kind of
 * message is wanted.
 */
#include "core/debug/DebugManager.h"

#include <algorithm>

#include "core/debug/FPSDisplay.h"
#include "core/debug/GraphicsSettingsDisplay.h"
#include "core/debug/LocalizedStringIdGUIDisplay.h"
#include "core/settings/GlobalSettings.h"
#include "core/utilities/TextForm.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/data/Fields.h"
#include "engine/input/InputAction.h"
#include "engine/kernel/Game.h"
#include "engine/ui/UserInterface.h"
#include "engine/window/Window.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {

ENGINE_FIELDS(DebugManager, debugControlsActiveAction, fpsDisplay, graphicsSettingsDisplay,
              localizedStringIdGUIDisplay, toggleLoggingAction, logSettings)
ENGINE_FIELDS(DebugManager::LogSettings, logInBuild, logDialogue, logSceneChange)

bool DebugManager::debugAvailable() const {
    return GlobalSettings::Instance()->gameSettings().debugAvailable();
}

bool DebugManager::LogDialogue() {
    const DebugManager& manager = *Instance();
    // CanLog comes before the single settings: while it is false, nothing is logged here, whatever
    // logDialogue says.
    return manager.CanLog() && manager.logSettings.logDialogue;
}

bool DebugManager::LogSceneChange() {
    const DebugManager& manager = *Instance();
    return manager.CanLog() && manager.logSettings.logSceneChange;
}

void DebugManager::FirstFrameStep() {
    if (!debugAvailable()) SetEnabled(false);
    // This runs even when the component has just disabled itself, so that displays left enabled in
    // the scene are set to match as well.
    RefreshSettings();
}

void DebugManager::EnableStep() {
    engine::Game::Current().ui->debugGui.pass.Subscribe(this, &DebugManager::DrawGui);
}

void DebugManager::DisableStep() { engine::Game::Current().ui->debugGui.pass.Unsubscribe(this); }

void DebugManager::FrameStep() {
    if (ActionPressed(debugControlsActiveAction) ||
        InputWrapper::IsActionPressed(InputWrapperAction::DEBUG_TOGGLE, true)) {
        // The mode goes round from 0 to 1 to 2 and, as (2 + 1) % 3 is 0, back to the start. A mode
        // numbered 3 would be out of reach until this is raised.
        constexpr int modes = 3;
        currentDisplayMode =
            static_cast<debugDisplayMode>((static_cast<int>(currentDisplayMode) + 1) % modes);
        // Raised once the mode has changed, so that listeners get the new state.
        debugControlsActiveSet.Raise(debugControlsActive());
        OnDebugControlsStateChange();
    }
    if (debugControlsActive() && ActionPressed(toggleLoggingAction)) SetCanLog(!CanLog());
}

bool DebugManager::ActionPressed(const engine::InputAction* action) {
    // An action that isn't assigned counts as not pressed.
    return action && action->WasPressedThisFrame();
}

void DebugManager::RefreshSettings() {
    if (!debugControlsActive()) DisableAllDebugControls();
    // This display goes by the mode itself, while the two below follow debugControlsActive. All
    // three are set after DisableAllDebugControls, so these lines have the last word.
    if (fpsDisplay) fpsDisplay->SetEnabled(currentDisplayMode != debugDisplayMode::debugDisabled);
    if (graphicsSettingsDisplay) graphicsSettingsDisplay->SetEnabled(debugControlsActive());
    if (localizedStringIdGUIDisplay) localizedStringIdGUIDisplay->SetEnabled(debugControlsActive());
}

// --- The bar of buttons

DebugManager::DebugMenuButton::DebugMenuButton(int horizOrder_, const std::string& displayString_,
                                               bool on_, MenuFunction menuFunction_,
                                               const std::string& inputString)
    : horizOrder(horizOrder_),
      displayString((on_ ? "☑" : "☐") + displayString_),
      on(on_),
      menuFunction(std::move(menuFunction_)) {
    // The logging button, when on, reads "☑Logging (0/Start)"; without an input text the brackets
    // are left out.
    if (!inputString.empty()) displayString += " (" + inputString + ")";
}

void DebugManager::DrawGui(engine::DebugGui& gui) {
    if (!debugControlsActive()) return;
    gui.BeginArea(GetDebugGUIArea());
    gui.BeginRow();
    gui.Label("Main Parser: " + (CutsceneParsingManager::HasInstance()
                                     ? TextForm(CutsceneParsingManager::Instance()->mainParser)
                                     : ""));
    gui.End();
    gui.BeginRow();
    gui.Label("Debug");
    gui.Space(20);
    GatherDebugButtons();
    DrawDebugMenuButtons(gui);
    gui.FlexibleSpace();
    gui.End();
    // Closes the area; the two before it each closed a row.
    gui.End();
}

engine::Rect DebugManager::GetDebugGUIArea() const {
    const engine::Vector2 screen = engine::Game::Current().window->Size();
    // For a window of 1920 by 1080 this is {5, 1030, 1910, 50}: the width is 10 less, to leave 5
    // on either side.
    return {5, screen.y - 50, screen.x - 10, 50};
}

void DebugManager::GatherDebugButtons() {
    // A button holds the state from when it was made, so one kept from an earlier pass could show
    // an old tick and ask for the wrong change.
    curFrameButtons.clear();
    auto setLogging = [this](bool setEnabled) { SetCanLog(setEnabled); };
    AddDebugDrawMenuButton({0, "Logging", CanLog(), setLogging, "0/Start"});
}

void DebugManager::AddDebugDrawMenuButton(const DebugMenuButton& button) {
    // Keeps the list sorted, with equal orders in the sequence they were added: a 5 put into 0, 5,
    // 10 lands at index 2. The search relies on that sorting, so buttons have to come in through
    // here.
    auto behind = std::ranges::upper_bound(curFrameButtons, button.horizOrder, {},
                                           &DebugMenuButton::horizOrder);
    curFrameButtons.insert(behind, button);
}

void DebugManager::DrawDebugMenuButtons(engine::DebugGui& gui) {
    for (const DebugMenuButton& button : curFrameButtons) DrawDebugMenuButton(gui, button);
}

void DebugManager::DrawDebugMenuButton(engine::DebugGui& gui, const DebugMenuButton& button) {
    if (gui.Button(button.displayString)) {
        // Asks for the opposite of the state that was drawn. The loop over curFrameButtons is
        // still running, so a menu function must not add buttons or gather them again.
        button.menuFunction(!button.on);
        RefreshSettings();
    }
    gui.Space(5);
}

}  // namespace Plotwright
