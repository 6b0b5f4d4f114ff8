#pragma once

#include <string>
#include <vector>

#include "core/containers/SDictionary.h"
#include "core/managers/GameManagementBehaviour.h"
#include "core/ui_states/IUserInterfaceState.h"
#include "core/utilities/Screen.h"
#include "database/text/TermReference.h"
#include "engine/kernel/Platform.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Plotwright {

class CanvasGroupFader;
class LayoutGroupNavigationHelper;
class RPGUserSettingsData;
class UILeftRightSelector;

// What the player can set, a row for each. A change counts at once, and is saved when he leaves.
class OptionsMenuUIState : public GameManagementBehaviour<OptionsMenuUIState>,
                           public IUserInterfaceState {
    ENGINE_CLASS(OptionsMenuUIState, engine::Component)

public:
    enum class State { Hidden, MainMenu, InGame };  // where it was opened, and leads back to

    struct DescriptionInfo {
        ENGINE_RECORD(DescriptionInfo)
        TermReference line1TermReference{}, line2TermReference{};
    };
    struct OptionInfo {
        ENGINE_RECORD(OptionInfo)
        engine::Ref<UILeftRightSelector> leftRightSelector;
        DescriptionInfo defaultDescription;
        SDictionary<engine::RuntimePlatform, DescriptionInfo> platformDescriptionOverrides;
    };

    engine::Ref<LayoutGroupNavigationHelper> navigationHelper;
    engine::Ref<engine::Label> descriptionText;  // about the selected row
    engine::Ref<engine::Button> resetButton;
    SDictionary<engine::Ref<engine::SceneObject>, OptionInfo> options;  // by their rows

    // --- The rows
    engine::Ref<UILeftRightSelector> languageSelector, musicVolumeSelector, sfxVolumeSelector,
        ambientVolumeSelector, instantTextSelector, dialogueTextSizeSelector, autoplayTextSelector,
        autoplayDelaySelector, hapticsIntensitySelector, screenModeSelector,
        screenScalingModeSelector, targetFrameRateSelector, battleAnimationsSelector,
        dialogueBoxRSelector, dialogueBoxGSelector, dialogueBoxBSelector;
    std::vector<TermReference> dialogueTextSizeTerms;  // for each size of the message window
    SDictionary<TermReference, ScreenScalingMode> screenScalingModeOptions;
    TermReference uncappedFrameRateTerm;

    State state = State::Hidden;

    void SetOptionsMenuState(State newState);
    void ResetAllOptions();

    void OnAwake() override;
    void EnterState(engine::Component* prevStateBehaviour) override;
    void ExitState(engine::Component* nextStateBehaviour) override;
    void UpdateActiveState() override;
    bool CanTransitionToState(engine::Component*) override { return true; }

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    void BackInput();
    std::string GetCurDescriptionText() const;

    void SetupLabels();
    void ShowSettings();     // in the rows
    void SetOptionsDirty();  // takes over what the rows say
    // Calls it with each row that stands for a field of the settings, and with that field.
    template <class Visit>
    void ForEachField(RPGUserSettingsData& settings, const Visit& visit);

    engine::Ref<CanvasGroupFader> canvasGroupFader;
    bool hasChanges = false;  // since it was opened
};

}  // namespace Plotwright
