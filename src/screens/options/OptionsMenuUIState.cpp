/*
 * Opens and closes the options screen and reacts to what reaches the settings from outside its
 * rows: loading, a reset, another language. The state tells which menu opened the screen, and so
 * where BackInput returns to, and is Hidden while the screen is closed. Changes to the rows are
 * applied at once but written to storage only on leaving, when ExitState calls SaveChanges and
 * hasChanges is set. Events can also arrive while the screen is hidden; the drawing is then left
 * to SetOptionsMenuState.
 */
#include "screens/options/OptionsMenuUIState.h"

#include "core/containers/SDictionaryType.h"
#include "core/settings/FrameRateManager.h"
#include "core/ui_states/UIStateController.h"
#include "core/utilities/Platform.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "engine/window/Window.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/menus/MenuSounds.h"
#include "screens/options/OptionInfo.h"
#include "screens/pause/PauseMenuUIState.h"
#include "screens/title/MainMenuUIState.h"
#include "services/accounts/AndroidRuntimeManager.h"
#include "services/input/InputWrapper.h"
#include "services/localization/LocalizationManager.h"
#include "ui/navigation/LayoutGroupNavigationHelper.h"
#include "ui/options/UILeftRightSelector.h"

namespace Plotwright {

ENGINE_FIELDS(OptionsMenuUIState, navigationHelper, descriptionText, acceptHint, changeHint,
              languageSelector, musicVolumeSelector, sfxVolumeSelector, ambientVolumeSelector,
              instantTextSelector, dialogueTextSizeSelector, autoplayTextSelector,
              autoplayDelaySelector, dialogueBoxRSelector, dialogueBoxGSelector,
              dialogueBoxBSelector, screenModeSelector, resolutionSelector, vSyncSelector,
              targetFrameRateSelector, screenScalingModeSelector, frameArtSelector,
              battleAnimationsSelector, controlIconsOverrideSelector, hapticsIntensitySelector,
              controllerLightSelector, controllerAudioSelector, controllerVolumeSelector,
              adaptiveTriggerSelector, resetButton, googlePlaySignInButton,
              googlePlaySignInButtonText, dialogueTextSizeTerms, screenScalingModeOptions,
              uncappedFrameRateTerm, controlIconNoOverrideTerm, controlIconOverrideOptions,
              requestSignInTermReference, signInFailedTermReference)

// --- Beginning

void OptionsMenuUIState::OnAwake() {
    canvasGroupFader->SetIsVisibleInstant(false);
    resetButton->onClick.Subscribe(this, &OptionsMenuUIState::ResetAllOptions);
    googlePlaySignInButton->onClick.Subscribe(this, &OptionsMenuUIState::AttemptGooglePlaySignIn);
    // Elsewhere there is no account to sign in to.
    googlePlaySignInButton->Owner()->SetActive(UtilityFunctions::IsMobilePlatform() ||
                                               !engine::Game::Current().options.cloud.empty());
}

void OptionsMenuUIState::EnableStep() {
    UserSettingsDataManager::Instance()->DataLoaded.Subscribe(this,
                                                              &OptionsMenuUIState::OnDataLoaded);
    LocalizationManager::Instance()->RefreshAction.Subscribe(this, [this] {
        // Hidden rows need no new texts, as opening the screen draws them anyway.
        if (state == State::Hidden) return;
        ShowSettings();
        ShowAccount(requestSignInTermReference);
    });
    // The rows share one handler, which reads them all, so it does not matter which of them has
    // changed. A new selector below this object is found here without a line of its own.
    for (auto* row : Owner()->GetComponentsInChildren<UILeftRightSelector>())
        row->OnValueChanged.Subscribe(this, &OptionsMenuUIState::SetOptionsDirty);
}

void OptionsMenuUIState::DisableStep() {
    // The managers can be gone before this component is, as when the game closes.
    if (UserSettingsDataManager::HasInstance())
        UserSettingsDataManager::Instance()->DataLoaded.Unsubscribe(this);
    if (LocalizationManager::HasInstance())
        LocalizationManager::Instance()->RefreshAction.Unsubscribe(this);
    for (auto* row : Owner()->GetComponentsInChildren<UILeftRightSelector>())
        row->OnValueChanged.Unsubscribe(this);
}

// --- What is stored

void OptionsMenuUIState::OnDataLoaded(bool success, int) {
    if (!success) return;
    const RPGUserSettingsData& settings =
        RPGUserSettingsDataManager::Instance()->rpgUserSettingsData();
    if (UtilityFunctions::IsStandalonePlatform()) {
        engine::Game::Current().window->display.vSyncCount = settings.vSync;
        FrameRateManager::Instance()->TrySatisfyTargetFrameRateThroughVsync();
    }
    if (settings.controlIconsOverrideTypeIndex >= 0)
        InputSystemHelper::Instance()->inputTypeChanged.Raise();

    LocalizationManager& localization = *LocalizationManager::Instance();
    ExtendedSystemLanguage language = settings.userLanguage;
    // A negative index means that the language is not supported. Only the language in use is
    // replaced then: settings.userLanguage stays as it was stored, until the player chooses
    // another one.
    if (localization.GetIndexofSupportedLanguage(language) < 0) {
        bool hasFallback;
        int index;
        // The call fills in hasFallback, which only decides the message: the returned language is
        // used in both cases.
        language = localization.GetFallbackLanguage(language, hasFallback, index);
        const std::string problem =
            "Loaded userLanguage " + engine::EnumName(settings.userLanguage) + " not supported; ";
        if (hasFallback)
            engine::Log(problem + "Found supported fallback: " + engine::EnumName(language), this);
        else
            engine::LogWarning(problem + "Could not find a supported fallback; defaulting to " +
                                   engine::EnumName(language),
                               this);
    }
    localization.SetCurrentLanguage(language);
    // The rows of an open screen still show the values from before the loading, so they are drawn
    // again; a hidden screen does this when it opens.
    if (state != State::Hidden) ShowSettings();
}

void OptionsMenuUIState::ResetAllOptions() {
    // Counts the reset as a change, so that leaving the screen saves it even if no row was
    // touched.
    hasChanges = true;
    UserSettingsDataManager::Instance()->ResetDataObject(0);
}

void OptionsMenuUIState::SaveChanges() {
    // The exchange clears the flag, so leaving the screen again without a change writes nothing.
    if (std::exchange(hasChanges, false)) UserSettingsDataManager::Instance()->SaveData(0);
}

// --- Opening and closing

void OptionsMenuUIState::EnterState(engine::Component* prevStateBehaviour) {
    // Coming from anywhere but these two menus sets no state, so a hidden screen stays hidden.
    if (prevStateBehaviour == MainMenuUIState::Instance()) SetOptionsMenuState(State::MainMenu);
    if (prevStateBehaviour == PauseMenuUIState::Instance()) SetOptionsMenuState(State::InGame);
}

void OptionsMenuUIState::SetOptionsMenuState(State newState) {
    state = newState;
    canvasGroupFader->SetIsVisible(state != State::Hidden);
    if (state == State::Hidden) return;
    ShowSettings();
    ShowAccount(requestSignInTermReference);
    navigationHelper->SetSelectedUIElementToFirst(
        UIStaticFunctions::SelectSelectableMode::EndOfFrame);
}

void OptionsMenuUIState::ExitState(engine::Component*) {
    SetOptionsMenuState(State::Hidden);
    SaveChanges();
}

void OptionsMenuUIState::UpdateActiveState() {
    if (InputWrapper::IsActionPressed(InputWrapperAction::BACK, true)) BackInput();
    const engine::SceneObject* row = engine::EventSystem::Current()->Selected();
    // What is selected need not have an OptionInfo; without one the text is emptied, or it would
    // still describe the row before.
    const auto* info = row ? row->GetComponent<OptionInfo>() : nullptr;
    descriptionText->text = info ? info->GetDescriptionText() : "";
    const bool hasValue = row && row->GetComponent<UILeftRightSelector>();
    // A selected object without a value, such as a button, gets the hint for accepting, and a
    // selector the one for changing. With nothing selected both are off.
    acceptHint->SetActive(row && !hasValue);
    changeHint->SetActive(hasValue);
    // The window follows a little later, and can be changed by hand.
    if (m_shownResolution != engine::Game::Current().window->Size()) SetupResolutionSelector();
}

void OptionsMenuUIState::BackInput() {
    if (state == State::Hidden) return;
    PlayMenuSound(SoundEffectKey::Cancel);
    engine::Component* opener = PauseMenuUIState::Instance();
    if (state == State::MainMenu) opener = MainMenuUIState::Instance();
    UIStateController::Instance()->SetUIState(opener, false, false);
}

// --- The online account

void OptionsMenuUIState::ShowAccount(const TermReference& request) {
    // The request shows only while nobody is signed in, so callers can pass it without asking
    // first.
    googlePlaySignInButtonText->text = AndroidRuntimeManager::PlayerSignedIn()
                                           ? AndroidRuntimeManager::GooglePlayUserDisplayName()
                                           : TermsDatabase::Instance()->GetString(request);
}

void OptionsMenuUIState::AttemptGooglePlaySignIn() {
    AndroidRuntimeManager& account = *AndroidRuntimeManager::Instance();
    // Subscribed before the attempt starts, so that an answer that comes at once is not missed. It
    // ends with the first answer, or later changes of the status would bring up the failure text
    // too.
    account.signInStatusUpdated.Subscribe(this, [this](bool) {
        AndroidRuntimeManager::Instance()->signInStatusUpdated.Unsubscribe(this);
        // The result passed to the handler is not needed: ShowAccount puts up the player's name
        // after a success, and this text only if nobody is signed in.
        ShowAccount(signInFailedTermReference);
    });
    account.AuthenticateAndroidUser(true);
}

}  // namespace Plotwright
