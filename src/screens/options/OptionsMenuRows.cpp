/*
 * Carries values between the rows of the options screen and the user settings, in both directions.
 * ShowSettings fills the rows with their options and then sets them to the stored values;
 * SetOptionsDirty reads the rows back, whichever one changed, and applies the result. ForEachField
 * pairs rows with fields for both directions, while language, screen mode, resolution, scaling and
 * control icons are translated by hand. Since a change to one row reads the others too,
 * ShowSettings has to come first, or unfilled rows would overwrite the settings.
 */
#include <algorithm>
#include <set>

#include "core/containers/SDictionaryType.h"
#include "core/settings/FrameRateManager.h"
#include "core/utilities/Platform.h"
#include "database/text/TermsDatabase.h"
#include "engine/kernel/Game.h"
#include "engine/window/Window.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "screens/messages/RPGDialogueBoxManager.h"
#include "screens/options/OptionsMenuUIState.h"
#include "services/localization/LocalizationManager.h"
#include "ui/options/UILeftRightSelector.h"

namespace Plotwright {
namespace {

std::string TextOf(const TermReference& term) { return TermsDatabase::Instance()->GetString(term); }

std::vector<std::string> TextsOf(const std::vector<TermReference>& terms) {
    std::vector<std::string> texts;
    for (const TermReference& term : terms) texts.push_back(TextOf(term));
    return texts;
}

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
// These references must match the type of the field exactly, so a field that is neither bool, int
// nor float does not compile here, even where ShowField would convert it.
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

// One line here both shows and stores a row, so a setting that needs no translation is added in
// one place. What it is visited with must accept the type of each field in the list. As the body
// of the template is in this file, only code in this file can instantiate it.
template <class Visit>
void OptionsMenuUIState::ForEachField(RPGUserSettingsData& settings, const Visit& visit) {
    visit(*musicVolumeSelector, settings.musicVolume);
    visit(*sfxVolumeSelector, settings.sfxVolume);
    visit(*ambientVolumeSelector, settings.ambientVolume);
    visit(*instantTextSelector, settings.instantText);
    visit(*dialogueTextSizeSelector, settings.dialogueTextSize);
    visit(*autoplayTextSelector, settings.autoplayText);
    visit(*autoplayDelaySelector, settings.autoplayTextDelay);
    visit(*dialogueBoxRSelector, settings.dialogueBoxR);
    visit(*dialogueBoxGSelector, settings.dialogueBoxG);
    visit(*dialogueBoxBSelector, settings.dialogueBoxB);
    visit(*vSyncSelector, settings.vSync);
    visit(*targetFrameRateSelector, settings.frameRateIndex);
    visit(*frameArtSelector, settings.letterboxFrameArt);
    visit(*battleAnimationsSelector, settings.showBattleAnimations);
    visit(*hapticsIntensitySelector, settings.hapticsEnabled);
    visit(*controllerLightSelector, settings.controllerLightIntensity);
    visit(*controllerAudioSelector, settings.gamepadAudioEnabled);
    visit(*controllerVolumeSelector, settings.gamepadAudioVolume);
    visit(*adaptiveTriggerSelector, settings.adaptiveTriggersEnabled);
}

// --- Showing

void OptionsMenuUIState::SetupLabels() {
    const LocalizationManager& localization = *LocalizationManager::Instance();
    languageSelector->options = localization.GetSupportedLanguageDisplayNames();
    languageSelector->Owner()->SetActive(localization.localizationEnabled &&
                                         languageSelector->options.size() > 1);
    const size_t sizes = RPGDialogueBoxManager::Instance()->dialogueTextSizeOptions.size();
    // The row is filled from the terms even if the counts differ; the error tells that some option
    // then has no size, or some size no option.
    if (dialogueTextSizeTerms.size() != sizes)
        engine::LogError(
            "OptionsMenuUIState.SetupDialogueTextSizeSelector: dialogueTextSizeTerms.Length (" +
                std::to_string(dialogueTextSizeTerms.size()) +
                ") != RPGDialogueBoxManager.Instance.dialogueTextSizeOptions.Length (" +
                std::to_string(sizes) + ")",
            this);
    dialogueTextSizeSelector->options = TextsOf(dialogueTextSizeTerms);
    screenScalingModeSelector->options = TextsOf(screenScalingModeOptions.Keys());
    controlIconsOverrideSelector->options = TextsOf(controlIconOverrideOptions.Keys());
    // The entry for no override goes to the front and moves the others up by one, which
    // ShowSettings and SetOptionsDirty have to make up for.
    controlIconsOverrideSelector->options.insert(controlIconsOverrideSelector->options.begin(),
                                                 TextOf(controlIconNoOverrideTerm));

    // The settings store the frame rate as a position in this list, so the row must keep the order
    // of curOptions.
    FrameRateManager::Instance()->RefreshCurOptions();
    targetFrameRateSelector->options.clear();
    for (const auto& option : FrameRateManager::Instance()->curOptions())
        targetFrameRateSelector->options.push_back(
            option.uncapped ? TextOf(uncappedFrameRateTerm) : std::to_string(option.frameRate));
}

// What the screen can show, what fits the game's pixels, and what the window is now and at first.
void OptionsMenuUIState::SetupResolutionSelector() {
    const engine::Window& window = *engine::Game::Current().window;
    // Noted before the platform check, so that where no resolution can be chosen,
    // UpdateActiveState does not find a difference and call this again in each frame.
    m_shownResolution = window.Size();
    if (!UtilityFunctions::IsStandalonePlatform()) return;
    std::set<std::pair<int, int>> sizes;
    for (const engine::Display::Mode& mode : window.display.Modes())
        sizes.emplace(mode.width, mode.height);
    for (const auto& [scale, size] : RURUrezaUtils::SupportedIntScaledResolutions())
        sizes.emplace(static_cast<int>(size.x), static_cast<int>(size.y));
    const engine::Vector2Int usual = window.UsualSize();
    sizes.emplace(usual.x, usual.y);
    std::erase_if(sizes, [&](auto size) { return !window.CanHave({size.first, size.second}); });
    // Added after the sieve, so that the size the window has now is in the list even if CanHave
    // refuses it, and the search below finds it.
    sizes.emplace(window.Width(), window.Height());
    availableResolutions.clear();
    for (auto [width, height] : sizes) availableResolutions.push_back({width, height});
    // The set is ordered by width first, which puts 1280x1024 before 1366x768. By the square of
    // the diagonal, 1366x768 with 2455780 comes before 1280x1024 with 2686976.
    std::ranges::stable_sort(availableResolutions, {}, [](engine::Vector2Int size) {
        return size.x * size.x + size.y * size.y;
    });

    resolutionSelector->options.clear();
    for (auto [width, height] : availableResolutions)
        resolutionSelector->options.push_back(std::to_string(width) + "x" + std::to_string(height));
    const auto current = std::ranges::find(availableResolutions,
                                           engine::Vector2Int{window.Width(), window.Height()});
    resolutionSelector->SetCurOption(static_cast<int>(current - availableResolutions.begin()),
                                     false);
}

void OptionsMenuUIState::ShowSettings() {
    SetupLabels();
    SetupResolutionSelector();
    RPGUserSettingsData& settings = RPGUserSettingsDataManager::Instance()->rpgUserSettingsData();
    const LocalizationManager& localization = *LocalizationManager::Instance();
    languageSelector->SetCurOption(
        localization.GetIndexofSupportedLanguage(localization.curLanguage), false);
    screenModeSelector->SetCurToggleValue(engine::Game::Current().window->IsFullScreen(), false);
    screenScalingModeSelector->SetCurOption(
        screenScalingModeOptions.IndexOfValue(settings.screenScalingMode), false);
    // The first one is that the game decides, which is stored as -1.
    const int icons = settings.controlIconsOverrideTypeIndex;
    // An icon type at index 1 of controlIconOverrideOptions is option 2 of the row;
    // SetOptionsDirty takes the 1 off again.
    controlIconsOverrideSelector->SetCurOption(
        icons < 0 ? 0
                  : 1 + controlIconOverrideOptions.IndexOfValue(
                            static_cast<InputSystemHelper::ControlIconsType>(icons)),
        false);
    ForEachField(settings, ShowField());
}

// --- Taking over. The language comes last: it has all rows drawn anew, from the settings.

void OptionsMenuUIState::SetOptionsDirty() {
    hasChanges = true;
    auto& manager = *RPGUserSettingsDataManager::Instance();
    RPGUserSettingsData& settings = manager.rpgUserSettingsData();
    ForEachField(settings, TakeField());
    settings.screenScalingMode =
        screenScalingModeOptions.GetValueAtIndex(screenScalingModeSelector->curOption);
    // ApplyScreenMode looks up availableResolutions, which SetupResolutionSelector fills on
    // standalone platforms only; with an empty list its at() would throw.
    if (UtilityFunctions::IsStandalonePlatform()) ApplyScreenMode();

    const int chosen = controlIconsOverrideSelector->curOption - 1;
    const int icons =
        chosen < 0 ? -1 : static_cast<int>(controlIconOverrideOptions.GetValueAtIndex(chosen));
    // The exchange stores the new value before the event is raised, so a listener that reads the
    // settings finds it there. A change to another row leaves the value equal and raises nothing.
    if (std::exchange(settings.controlIconsOverrideTypeIndex, icons) != icons)
        InputSystemHelper::Instance()->inputTypeChanged.Raise();

    manager.SetDirty(false);
    manager.ProcessSettingsData(settings);
    RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::Cursor);

    // A stored language that this build lacks stays, until the player chooses another one.
    LocalizationManager& localization = *LocalizationManager::Instance();
    // The position in the row is used as a position in this list, which relies on the display
    // names having the same order.
    const ExtendedSystemLanguage language = localization.GetSupportedLanguagesESL().at(
        static_cast<size_t>(languageSelector->curOption));
    // Compared with the language in use and not with the stored one: after a fallback the two
    // differ, and a change of volume must not store the fallback.
    if (language == localization.curLanguage) return;
    settings.userLanguage = language;
    localization.SetCurrentLanguage(language);
}

// A window that was resized by hand stays so, unless this is what changes.
void OptionsMenuUIState::ApplyScreenMode() {
    engine::Window& window = *engine::Game::Current().window;
    window.display.vSyncCount = vSyncSelector->curToggleOption;
    const bool isFullScreen = screenModeSelector->curToggleOption == 1;
    // After a change of mode the resolution row still holds the size from before, so it is not
    // applied in the same call. UpdateActiveState has the row set up again once the window's size
    // differs.
    if (window.IsFullScreen() != isFullScreen) return window.SetFullScreen(isFullScreen);
    const auto [width, height] =
        availableResolutions.at(static_cast<size_t>(resolutionSelector->curOption));
    if (window.Width() != width || window.Height() != height) window.SetResolution(width, height);
}

}  // namespace Plotwright
