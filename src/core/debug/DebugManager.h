#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "engine/data/Enum.h"
#include "engine/kernel/Event.h"
#include "engine/math/Rect.h"

namespace engine {
class DebugGui;
class InputAction;
}  // namespace engine

namespace Plotwright {

class FPSDisplay;
class GraphicsSettingsDisplay;
class LocalizedStringIdGUIDisplay;

// Switches the testing aids: what is logged, what is shown over the game, and a bar of buttons for
// all else that a game's own debug manager adds. Where debugging isn't available it is disabled,
// and only the authored log settings count.
class DebugManager : public GameManagementBehaviour<DebugManager> {
    ENGINE_CLASS(DebugManager, engine::Component)

public:
    enum class debugDisplayMode { debugDisabled, debugEnabled, fpsOnly };

    bool debugAvailable() const;
    bool debugControlsActive() const {
        return currentDisplayMode == debugDisplayMode::debugEnabled;
    }
    engine::Event<bool> debugControlsActiveSet;  // whenever the player changes the display mode

    // --- What is logged
    struct LogSettings {
        ENGINE_RECORD(LogSettings)
        bool logInBuild = false;  // false: none of the following is logged
        bool logDialogue = false;
        bool logSceneChange = false;
    };
    bool CanLog() const { return logSettings.logInBuild; }
    static bool LogDialogue();
    static bool LogSceneChange();

    // --- What is shown. The displays stand on objects of their own; any may be missing.
    engine::Ref<FPSDisplay> fpsDisplay;
    engine::Ref<GraphicsSettingsDisplay> graphicsSettingsDisplay;
    engine::Ref<LocalizedStringIdGUIDisplay> localizedStringIdGUIDisplay;

    engine::Ref<engine::InputAction> debugControlsActiveAction;  // beside DEBUG_TOGGLE
    engine::Ref<engine::InputAction> toggleLoggingAction;

    // Brings the game in line with the switches.
    virtual void RefreshSettings();
    virtual void DisableAllDebugControls() {}

protected:
    // A button of the bar. It shows a switch and turns it.
    struct DebugMenuButton {
        using MenuFunction = std::function<void(bool setEnabled)>;
        DebugMenuButton(int horizOrder, const std::string& displayString, bool on,
                        MenuFunction menuFunction, const std::string& inputString);

        int horizOrder;  // the lower, the further left
        std::string displayString;
        bool on;
        MenuFunction menuFunction;
    };

    void FirstFrameStep() override;
    void EnableStep() override;
    void DisableStep() override;
    void FrameStep() override;
    virtual void OnDebugControlsStateChange() { RefreshSettings(); }

    virtual void DrawGui(engine::DebugGui& gui);
    virtual engine::Rect GetDebugGUIArea() const;
    virtual void GatherDebugButtons();
    virtual void AddDebugDrawMenuButton(const DebugMenuButton& button);
    virtual void DrawDebugMenuButtons(engine::DebugGui& gui);
    virtual void DrawDebugMenuButton(engine::DebugGui& gui, const DebugMenuButton& button);

    static bool ActionPressed(const engine::InputAction* action);

    debugDisplayMode currentDisplayMode = debugDisplayMode::debugDisabled;

private:
    void SetCanLog(bool canLog) { logSettings.logInBuild = canLog; }

    std::vector<DebugMenuButton> curFrameButtons;
    LogSettings logSettings;
};

}  // namespace Plotwright
