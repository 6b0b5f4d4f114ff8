#pragma once

#include <string>
#include <vector>

#include "core/containers/SDictionary.h"
#include "core/utilities/Screen.h"
#include "database/text/TermReference.h"
#include "screens/menus/MenuScreen.h"
#include "services/input/InputSystemHelper.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Plotwright {

class LayoutGroupNavigationHelper;
class RPGUserSettingsData;
class UILeftRightSelector;

// What the player can set, a row for each. A change counts at once, and is saved when he leaves.
class OptionsMenuUIState : public MenuScreen<OptionsMenuUIState> {
    ENGINE_CLASS(OptionsMenuUIState, engine::Component)

public:
    enum class State { Hidden, MainMenu, InGame };  // where it was opened, and leads back to
    State state = State::Hidden;

    engine::Ref<LayoutGroupNavigationHelper> navigationHelper;
    engine::Ref<engine::Label> descriptionText;               // about the selected row
    engine::Ref<engine::SceneObject> acceptHint, changeHint;  // what can be done with it

    // --- Rows for a field of the settings each
    engine::Ref<UILeftRightSelector> musicVolumeSelector, sfxVolumeSelector, ambientVolumeSelector,
        instantTextSelector, dialogueTextSizeSelector, autoplayTextSelector, autoplayDelaySelector,
        dialogueBoxRSelector, dialogueBoxGSelector, dialogueBoxBSelector, vSyncSelector,
        targetFrameRateSelector, frameArtSelector, battleAnimationsSelector,
        hapticsIntensitySelector, controllerLightSelector, controllerAudioSelector,
        controllerVolumeSelector, adaptiveTriggerSelector;

    // --- Others
    engine::Ref<UILeftRightSelector> languageSelector, screenModeSelector, resolutionSelector,
        screenScalingModeSelector, controlIconsOverrideSelector;
    engine::Ref<engine::Button> resetButton, googlePlaySignInButton;
    engine::Ref<engine::Label> googlePlaySignInButtonText;

    // --- Their words
    std::vector<TermReference> dialogueTextSizeTerms;  // for each size of the message window
    SDictionary<TermReference, ScreenScalingMode> screenScalingModeOptions;
    TermReference uncappedFrameRateTerm, controlIconNoOverrideTerm;
    SDictionary<TermReference, InputSystemHelper::ControlIconsType> controlIconOverrideOptions;
    TermReference requestSignInTermReference, signInFailedTermReference;

    void OnAwake() override;
    void EnterState(engine::Component* prevStateBehaviour) override;
    void ExitState(engine::Component* nextStateBehaviour) override;
    void UpdateActiveState() override;

protected:
    void EnableStep() override;
    void DisableStep() override;
    void QuitStep() override { SaveChanges(); }

private:
    void SetOptionsMenuState(State newState);
    void BackInput();

    // --- What is stored. Nothing else brings the stored language into the game.
    void OnDataLoaded(bool success, int fileNum);
    void ResetAllOptions();
    void SaveChanges();

    // --- The rows: OptionsMenuRows.cpp
    void SetupLabels();
    void SetupResolutionSelector();
    void ShowSettings();     // in the rows
    void SetOptionsDirty();  // takes over what the rows say
    void ApplyScreenMode();
    // Calls it with each row that stands for a field of the settings, and with that field.
    template <class Visit>
    void ForEachField(RPGUserSettingsData& settings, const Visit& visit);

    void AttemptGooglePlaySignIn();
    void ShowAccount(const TermReference& request);

    bool hasChanges = false;  // since it was opened
    std::vector<engine::Vector2Int> availableResolutions;
    engine::Vector2 m_shownResolution;  // the window's, as the row has it
};

}  // namespace Plotwright
