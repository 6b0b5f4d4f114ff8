/*
 * Runs the music player's screen: its opening and closing, the loading of its tracks and the texts
 * of its list. EnterState and ExitState lead to SetMusicPlayerMenuActive, which resets the
 * playback and takes or gives back the spectrum output. FrameStep loads and releases the
 * collection even while the screen is closed, and shows the list once the tracks are there.
 * UpdateActiveState handles input and drives the playback, which shares m_curTrack,
 * m_playbackActive and the sound source with this part.
 */
#include "screens/music/MusicPlayerUIState.h"

#include "core/ui_states/UIStateController.h"
#include "database/text/TermsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "screens/lists/MusicSlotsMenu.h"
#include "screens/menus/MenuSounds.h"
#include "screens/title/MainMenuUIState.h"
#include "screens/widgets/GradientFillbar.h"
#include "services/feedback/SpectrumHapticsController.h"
#include "services/input/InputWrapper.h"
#include "services/localization/LocalizationManager.h"
#include "ui/UIStaticFunctions.h"
#include "ui/touch/OnScreenButtonExtended.h"

namespace Plotwright {

using Mode = UIStaticFunctions::SelectSelectableMode;

ENGINE_FIELDS(MusicPlayerUIState, collection, musicSlotsMenu, loadingPanel, localizeTrackNames,
              trackNumberZeros, hiddenTrackTermReference, playSprite, pauseSprite,
              curTrackInfoParent, curTrackNumberText, curTrackText, timeText, gradientFillbar,
              initPosJumpSeconds, posSeekWaitTime, fastForwardSpeed, rewindSpeed, loopIconImage,
              loopOnSprite, loopOffSprite, speedFillbar, speedText, pitchMoveSpeedSlow,
              pitchMoveSpeedFast, pitchSpeedDelay, minPitch, maxPitch, spectrumIconParent,
              spectrumOutputImage, spectrumHapticsOnSprite, spectrumHapticsOffSprite,
              spectrumHapticsInputAction, defaultSpectrumOutputPresetKey, spectrumMultiplier,
              spectrumHapticsEnabled, lightbarScrollSpeed, lightbarSpectrumMultiplier)

void MusicPlayerUIState::OnAwake() {
    audioSource = Owner()->GetComponent<engine::SoundSource>();
    engine::Need<OnScreenButtonExtended>(*spectrumIconParent)
        .pressAction.Subscribe(this, &MusicPlayerUIState::ToggleSpectrumHaptics);
    // Nothing was open before, so this hides the screen without giving back sound or spectrum that
    // it never took.
    SetMusicPlayerMenuActive(false);
}

void MusicPlayerUIState::EnableStep() {
    musicSlotsMenu->OnSubmitAction.Subscribe(this, &MusicPlayerUIState::OnSubmitAction);
    // Names and the text for hidden tracks can depend on the language. Before loading there is no
    // list to refresh.
    LocalizationManager::Instance()->RefreshAction.Subscribe(this, [this] {
        if (collection && collection->isLoaded())
            musicSlotsMenu->RefreshSlotUIElements(
                VerticalSlotsGenericMenu::RefreshSlotsMode::KeepScrollPos);
    });
}

void MusicPlayerUIState::DisableStep() {
    // On teardown the menu or the manager may already be gone.
    if (musicSlotsMenu) musicSlotsMenu->OnSubmitAction.Unsubscribe(this);
    if (LocalizationManager::HasInstance())
        LocalizationManager::Instance()->RefreshAction.Unsubscribe(this);
}

// --- Opening and closing

void MusicPlayerUIState::SetMusicPlayerMenuActive(bool active) {
    // The old value tells a real closing from the first call in OnAwake.
    const bool wasActive = std::exchange(m_musicPlayerMenuActive, active);
    canvasGroupFader->SetIsVisible(active);
    m_curTrack = -1;
    m_playbackActive = false;
    posSeekHeldTime = 0;
    if (active) {
        // Each opening starts at normal speed; UpdateSpeed carries this over to the source.
        pitchUnrounded = 1;
        SetTopTextBarToNonePlaying();
        BorrowSpectrum();
        const bool isLoaded = collection && collection->isLoaded();
        ShowList(isLoaded);
        UIStaticFunctions::SelectSelectable(this, nullptr, Mode::Instant);
        // The first track is the fallback when there is no earlier place to return to. If the
        // tracks are still loading, FrameStep sets the focus later.
        if (isLoaded && !musicSlotsMenu->FocusLastSessionDisplay(Mode::EndOfFrame))
            musicSlotsMenu->FocusDataIndex(0, Mode::EndOfFrame);
    } else if (wasActive) {
        audioSource->Stop();
        // PlayTrack compares clips, so with this one left in place the same track wouldn't be set
        // to its start after reopening.
        audioSource->SetClip(nullptr);
        for (RPGSoundType type : {RPGSoundType::BGM, RPGSoundType::BGS})
            RPGAudioPool::Instance()->SetCurrentlyPlayingAudioPaused(type, false);
        ReturnSpectrum();
        UIStaticFunctions::SelectSelectable(this, nullptr, Mode::Instant);
    }
}

void MusicPlayerUIState::BorrowSpectrum() {
    SpectrumHapticsController& spectrum = *SpectrumHapticsController::Instance();
    spectrum.runSpectrumOutput = true;
    // The backup must come before the source is replaced, as ReturnSpectrum is to bring back the
    // state from before the player.
    spectrum.BackupCurSpectrumOutputState();
    spectrum.spectrumOutputAudioSource = audioSource;
}

void MusicPlayerUIState::ReturnSpectrum() {
    SpectrumHapticsController::Instance()->RestoreSpectrumOutputState(true);
}

void MusicPlayerUIState::ShowList(bool isShown) {
    musicSlotsMenu->Owner()->SetActive(isShown);
    loadingPanel->SetActive(!isShown);
}

// --- The tracks come when the screen opens, and go once the player is on a map.

void MusicPlayerUIState::FrameStep() {
    if (!collection) return;
    // A hidden list on an open screen means that the tracks have only just arrived, so this
    // happens once for each loading. The focus isn't the player's doing, hence no sound for it.
    if (m_musicPlayerMenuActive && collection->isLoaded() && !musicSlotsMenu->Owner()->IsActive()) {
        RPGAudioPool::Instance()->MuteNextSelectedSound();
        ShowList(true);
        musicSlotsMenu->FocusDataIndex(0, Mode::EndOfFrame);
    }
    UpdateLoading();
}

void MusicPlayerUIState::UpdateLoading() {
    // One loading at a time: closing the screen meanwhile doesn't break it off, and a release
    // waits until it is over. If it ends without a loaded collection, the next frame tries again.
    if (loadingRoutine && !loadingRoutine.IsOver()) return;
    if (m_musicPlayerMenuActive && !collection->isLoaded()) {
        loadingRoutine = collection->LoadCollectionRoutine();
        StartRoutine(loadingRoutine);
    } else if (!m_musicPlayerMenuActive && collection->isLoaded() &&
               !UIStateController::Instance()->curUIStateBehaviour) {
        collection->ReleaseCollection();
    }
}

void MusicPlayerUIState::UpdateActiveState() {
    if (InputWrapper::IsActionPressed(InputWrapperAction::BACK, true)) {
        UIStateController::Instance()->SetUIState(MainMenuUIState::Instance(), false, false);
        PlayMenuSound(SoundEffectKey::Cancel);
    }
    UpdatePlayback();
    UpdateLooping();
    UpdateSpectrumOutput();
    // Before UpdateLightbar, whose hues move at the speed that is set here.
    UpdateSpeed();
    UpdateLightbar();
}

// --- What is told about a track

bool MusicPlayerUIState::GetTrackIsHidden(int dataIndex) const {
    // A negative index turns into a huge one and so counts as hidden, like those past the end.
    const auto index = static_cast<size_t>(dataIndex);
    return !collection || index >= collection->entries.size() ||
           collection->entries[index].DisplayAsHidden();
}

std::string MusicPlayerUIState::GetTrackNumberFormattedString(int dataIndex) const {
    const std::string number = std::to_string(dataIndex + 1);
    const auto digits = static_cast<size_t>(std::max(trackNumberZeros, 0));
    // With 3 digits, index 6 gives 007 and index 1233 gives 1234. The min keeps the unsigned
    // difference from wrapping for numbers that are longer than the padding.
    return std::string(digits - std::min(number.size(), digits), '0') + number;
}

std::string MusicPlayerUIState::GetTrackNameText(int dataIndex) const {
    if (!collection) return "NULL COLLECTION!";
    const auto index = static_cast<size_t>(dataIndex);
    if (index >= collection->entries.size()) return "INDEX ERROR!";
    const auto& entry = collection->entries[index];
    if (!entry.clip) return "NULL CLIP!";
    // Localized names take precedence over the entry's own name, and the clip's name is the last
    // resort. The clip is checked before, so a track without one shows the error in either case.
    if (localizeTrackNames) return TermsDatabase::Instance()->GetMusicTrackString(entry.trackId);
    return entry.overrideTrackName.empty() ? entry.clip->Name() : entry.overrideTrackName;
}

}  // namespace Plotwright
