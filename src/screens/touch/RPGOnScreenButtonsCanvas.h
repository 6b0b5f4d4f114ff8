#pragma once

#include <vector>

#include "engine/input/InputAction.h"
#include "engine/kernel/SceneObject.h"
#include "screens/touch/OnScreenButtonConditionalActionCollection.h"

namespace engine {
class Button;
class CanvasGroup;
class Image;
class RectTransform;
class Slider;
}  // namespace engine

namespace Plotwright {

class FocusAvoidantButton;
class OnScreenButtonAnimated;
struct OnScreenControlsUserSettings;
class OnScreenStickCustomAnimated;
class UserPositionableControl;

// What a finger or the mouse presses while the player walks, listens and fights: a stick, two
// buttons that he can move, and one in each corner. Keys and gamepads hide them all, a touch or a
// click brings them back. On screens that are touched themselves there are none.
class RPGOnScreenButtonsCanvas : public engine::Component {
    ENGINE_CLASS(RPGOnScreenButtonsCanvas, engine::Component)

public:
    enum class UniversalUIState { None, Hide, CannotInteract };  // of all controls
    enum class SettingsPanelMode { Inactive, Main, CustomizeControlsMode };

    // --- The controls: RPGOnScreenButtonsCanvas.cpp
    struct ButtonInfo {
        ENGINE_RECORD(ButtonInfo)
        engine::Ref<OnScreenButtonAnimated> button;  // none: there is no such button
        engine::Ref<engine::Image> iconImage;
        engine::Ref<OnScreenButtonConditionalActionCollection> conditionalActionCollection;

        using ConditionalAction = OnScreenButtonConditionalActionCollection::ConditionalAction;
        const ConditionalAction* curConditionalAction = nullptr;  // none: it is hidden
        void Refresh(UniversalUIState state);

    private:
        void RefreshAction();
    };
    ButtonInfo mainButton, secondaryButton, upperRightCornerButton, lowerRightCornerButton,
        lowerLeftCornerButton;
    engine::Ref<OnScreenStickCustomAnimated> dpad;
    // Scenes without them.
    std::vector<std::string> hideOnScreenControlsScenes;
    // Shows the testing aids on a phone, which has no key for that.
    engine::Ref<engine::SceneObject> debugButton;

    // --- Where they are: RPGOnScreenButtonsCanvasLayout.cpp
    engine::Ref<engine::RectTransform> buttonsCanvasGroupRT;  // the area that they lie in
    engine::Ref<engine::CanvasGroup> positionableControlsCG;  // has the stick and the two buttons
    engine::Ref<engine::RectTransform> dPadParentRT;          // the stick with its ring
    float minOnScreenControlScale = 1, maxOnScreenControlScale = 3;
    float minOnScreenControlOpacity = 0.15f, maxOnScreenControlOpacity = 1;
    // Pushes controls apart. The one that was moved last is the first to give way.
    void ResolveButtonOverlaps(UserPositionableControl* lastMoved);

    // --- What the player can set about them: RPGOnScreenButtonsCanvasSettings.cpp
    engine::Ref<FocusAvoidantButton> settingsOpenButton;
    engine::Ref<engine::SceneObject> touchSettingsMainPanel, customizePanel;
    engine::Ref<engine::Button> customizeButton, resetButton, settingsCloseButton,
        exitCustomizeControlsModeButton;
    engine::Ref<engine::Slider> directionalInputScaleSlider, buttonsScaleSlider,
        buttonOpacitySlider;
    void OpenSettingsPanel(bool activate);
    void EnterCustomizeControlsMode();
    void ExitCustomizeControlsMode();
    void ResetControlsConfigurationToDefaults();

protected:
    void WakeStep() override;
    void EnableStep() override;
    void DisableStep() override;
    void FirstFrameStep() override;
    void FrameStep() override;
    void QuitStep() override;

private:
    std::vector<ButtonInfo*> Buttons();
    void OnActionTriggered(const engine::ActionNotice& notice);
    UniversalUIState StateNow() const;
    void SetUniversalUIState(UniversalUIState state);
    void KeepStickOffMessages();

    static OnScreenControlsUserSettings& Settings();
    void RefreshOnScreenControlsPositioning();
    void InitializeInputGroupSettings();
    // Settings of older versions hold their places, too, if only a size or the opacity was chosen.
    void FreeControlsThatWereNeverMoved();
    void Place(engine::RectTransform& control, engine::Vector2 normalized, float scale) const;
    engine::Vector2* SavedPlaceOf(const engine::SceneObject* control);  // none: it can't be moved
    void SaveOutNewControlPosition(const engine::SceneObject* control, engine::Vector2 normalized);
    engine::Routine Slide(engine::Ref<engine::RectTransform> control, engine::Vector2 from,
                          engine::Vector2 to);

    void ListenToSettings();
    void Persist(float& setting, float value);
    void ShowSettingsInSliders();
    void InvokeSave();
    void SetSettingsPanelMode(SettingsPanelMode mode);
    void RefreshCachedFocusedElement();

    std::vector<engine::Ref<UserPositionableControl>> _userPositionableControls;
    UniversalUIState universalUIState{};
    SettingsPanelMode _settingsPanelMode{};
    bool _usingOnScreenControls = true;
    bool _userSettingsDataFinishedInitialLoad = false;  // nothing is laid out or saved before
    engine::Vector2 m_firstLayoutWindow;  // the size that the first layout was made for
    engine::Vector2 m_placedIn;           // the canvas's size when the controls got their places
    int _buttonOverlapResolveAnimationCount = 0;
    engine::Ref<engine::SceneObject> _cachedFocusedElement;  // selected below the settings
};

}  // namespace Plotwright
