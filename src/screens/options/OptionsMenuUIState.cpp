#include "screens/options/OptionsMenuUIState.h"

#include "core/containers/SDictionaryType.h"
#include "core/settings/FrameRateManager.h"
#include "core/ui_states/UIStateController.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/ui/Button.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Label.h"
#include "engine/window/Window.h"
#include "overworld/input/InputWrapper.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "screens/menus/MenuSounds.h"
#include "screens/pause/PauseMenuUIState.h"
#include "screens/title/MainMenuUIState.h"
#include "services/localization/LocalizationManager.h"
#include "ui/CanvasGroupFader.h"
#include "ui/navigation/LayoutGroupNavigationHelper.h"
#include "ui/options/UILeftRightSelector.h"

namespace Plotwright {

ENGINE_FIELDS(OptionsMenuUIState, navigationHelper, descriptionText, resetButton, options,
              languageSelector, musicVolumeSelector, sfxVolumeSelector, ambientVolumeSelector,
              instantTextSelector, dialogueTextSizeSelector, autoplayTextSelector,
              autoplayDelaySelector, hapticsIntensitySelector, screenModeSelector,
              screenScalingModeSelector, targetFrameRateSelector, battleAnimationsSelector,
              dialogueBoxRSelector, dialogueBoxGSelector, dialogueBoxBSelector,
              dialogueTextSizeTerms, screenScalingModeOptions, uncappedFrameRateTerm)
ENGINE_FIELDS(OptionsMenuUIState::OptionInfo, leftRightSelector, defaultDescription,
              platformDescriptionOverrides)
ENGINE_FIELDS(OptionsMenuUIState::DescriptionInfo, line1TermReference, line2TermReference)

namespace {

std::string TextOf(const TermReference& term) { return TermsDatabase::Instance()->GetString(term); }

// The kind of the field says what a row is: a switch, one of some texts, or a share.
struct ShowField {
    void operator()(UILeftRightSelector& row, bool field) const {
        row.SetCurToggleValue(field, false);
    }
    void operator()(UILeftRightSelector& row, int field) const { row.SetCurOption(field, false); }
    void operator()(UILeftRightSelector& row, float field) const {
        row.SetNormalizedProgress(field);
    }
};
struct TakeField {
    void operator()(const UILeftRightSelector& row, bool& field) const {
        field = row.curToggleOption == 1;
    }
    void operator()(const UILeftRightSelector& row, int& field) const { field = row.curOption; }
    void operator()(const UILeftRightSelector& row, float& field) const {
        field = row.GetNormalizedProgress();
    }
};

}  // namespace

template <class Visit>
void OptionsMenuUIState::ForEachField(RPGUserSettingsData& settings, const Visit& visit) {
    visit(*musicVolumeSelector, settings.musicVolume);
    visit(*sfxVolumeSelector, settings.sfxVolume);
    visit(*ambientVolumeSelector, settings.ambientVolume);
    visit(*instantTextSelector, settings.instantText);
    visit(*dialogueTextSizeSelector, settings.dialogueTextSize);
    visit(*autoplayTextSelector, settings.autoplayText);
    visit(*autoplayDelaySelector, settings.autoplayTextDelay);
    visit(*hapticsIntensitySelector, settings.hapticsEnabled);
    visit(*targetFrameRateSelector, settings.frameRateIndex);
    visit(*battleAnimationsSelector, settings.showBattleAnimations);
    visit(*dialogueBoxRSelector, settings.dialogueBoxR);
    visit(*dialogueBoxGSelector, settings.dialogueBoxG);
    visit(*dialogueBoxBSelector, settings.dialogueBoxB);
}

// --- Beginning

void OptionsMenuUIState::OnAwake() {
    canvasGroupFader = Owner()->GetComponent<CanvasGroupFader>();
    canvasGroupFader->SetIsVisibleInstant(false);
    resetButton->onClick.Subscribe(this, &OptionsMenuUIState::ResetAllOptions);
}

void OptionsMenuUIState::EnableStep() {
    UserSettingsDataManager::Instance()->DataLoaded.Subscribe(this, [this](bool success, int) {
        if (success && state != State::Hidden) ShowSettings();
    });
    LocalizationManager::Instance()->RefreshAction.Subscribe(this, [this] {
        if (state != State::Hidden) ShowSettings();
    });
    for (const OptionInfo& option : options.Values())
        option.leftRightSelector->OnValueChanged.Subscribe(this,
                                                           &OptionsMenuUIState::SetOptionsDirty);
}

void OptionsMenuUIState::DisableStep() {
    if (UserSettingsDataManager::HasInstance())
        UserSettingsDataManager::Instance()->DataLoaded.Unsubscribe(this);
    if (LocalizationManager::HasInstance())
        LocalizationManager::Instance()->RefreshAction.Unsubscribe(this);
    for (const OptionInfo& option : options.Values())
        if (option.leftRightSelector) option.leftRightSelector->OnValueChanged.Unsubscribe(this);
}

// --- Opening and closing

void OptionsMenuUIState::EnterState(engine::Component* prevStateBehaviour) {
    if (prevStateBehaviour == MainMenuUIState::Instance()) SetOptionsMenuState(State::MainMenu);
    if (prevStateBehaviour == PauseMenuUIState::Instance()) SetOptionsMenuState(State::InGame);
}

void OptionsMenuUIState::SetOptionsMenuState(State newState) {
    state = newState;
    canvasGroupFader->SetIsVisible(state != State::Hidden);
    if (state == State::Hidden) return;
    ShowSettings();
    navigationHelper->SetSelectedUIElementToFirst(
        UIStaticFunctions::SelectSelectableMode::EndOfFrame);
}

void OptionsMenuUIState::ExitState(engine::Component*) {
    SetOptionsMenuState(State::Hidden);
    if (std::exchange(hasChanges, false)) UserSettingsDataManager::Instance()->SaveData(0);
}

void OptionsMenuUIState::UpdateActiveState() {
    if (InputWrapper::IsActionPressed(InputWrapperAction::BACK, true)) BackInput();
    descriptionText->text = GetCurDescriptionText();
}

void OptionsMenuUIState::BackInput() {
    if (state == State::Hidden) return;
    PlayMenuSound(SoundEffectKey::Cancel);
    engine::Component* opener = PauseMenuUIState::Instance();
    if (state == State::MainMenu) opener = MainMenuUIState::Instance();
    UIStateController::Instance()->SetUIState(opener, false, false);
}

std::string OptionsMenuUIState::GetCurDescriptionText() const {
    const OptionInfo* option = options.TryGetValue(engine::EventSystem::Current()->Selected());
    if (!option) return "";
    const DescriptionInfo* description =
        option->platformDescriptionOverrides.TryGetValue(engine::Game::Current().options.platform);
    if (!description) description = &option->defaultDescription;
    std::string text = TextOf(description->line1TermReference);
    if (description->line2TermReference.termType != TermType::None)
        text += "\n" + TextOf(description->line2TermReference);
    return text;
}

// --- Rows

void OptionsMenuUIState::SetupLabels() {
    languageSelector->options = LocalizationManager::Instance()->GetSupportedLanguageDisplayNames();

    dialogueTextSizeSelector->options.clear();
    for (const TermReference& term : dialogueTextSizeTerms)
        dialogueTextSizeSelector->options.push_back(TextOf(term));

    screenScalingModeSelector->options.clear();
    for (const TermReference& term : screenScalingModeOptions.Keys())
        screenScalingModeSelector->options.push_back(TextOf(term));

    FrameRateManager::Instance()->RefreshCurOptions();
    targetFrameRateSelector->options.clear();
    for (const auto& option : FrameRateManager::Instance()->curOptions())
        targetFrameRateSelector->options.push_back(
            option.uncapped ? TextOf(uncappedFrameRateTerm) : std::to_string(option.frameRate));
}

void OptionsMenuUIState::ShowSettings() {
    SetupLabels();
    RPGUserSettingsData& settings = RPGUserSettingsDataManager::Instance()->rpgUserSettingsData();
    const LocalizationManager& localization = *LocalizationManager::Instance();
    languageSelector->SetCurOption(
        localization.GetIndexofSupportedLanguage(localization.curLanguage), false);
    screenModeSelector->SetCurToggleValue(engine::Game::Current().window->IsFullScreen(), false);
    screenScalingModeSelector->SetCurOption(
        screenScalingModeOptions.IndexOfValue(settings.screenScalingMode), false);
    ForEachField(settings, ShowField());
}

// The language comes last: it has all rows drawn anew, from the settings.
void OptionsMenuUIState::SetOptionsDirty() {
    hasChanges = true;
    auto& manager = *RPGUserSettingsDataManager::Instance();
    RPGUserSettingsData& settings = manager.rpgUserSettingsData();
    ForEachField(settings, TakeField());
    settings.screenScalingMode =
        screenScalingModeOptions.GetValueAtIndex(screenScalingModeSelector->curOption);
    settings.userLanguage = LocalizationManager::Instance()->GetSupportedLanguagesESL().at(
        static_cast<size_t>(languageSelector->curOption));

    // A window that was resized by hand stays so, unless this is what changes.
    engine::Window& window = *engine::Game::Current().window;
    const bool isFullScreen = screenModeSelector->curToggleOption == 1;
    if (window.IsFullScreen() != isFullScreen) window.SetFullScreen(isFullScreen);

    manager.SetDirty(false);
    manager.ProcessSettingsData(settings);
    RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Cursor);
    LocalizationManager::Instance()->SetCurrentLanguage(settings.userLanguage);
}

void OptionsMenuUIState::ResetAllOptions() {
    hasChanges = true;
    UserSettingsDataManager::Instance()->ResetDataObject(0);
}

}  // namespace Plotwright
