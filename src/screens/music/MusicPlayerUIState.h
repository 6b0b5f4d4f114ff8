#pragma once

#include <string>

#include "database/assets/AddressableMusicCollection.h"
#include "database/text/TermReference.h"
#include "engine/input/InputAction.h"
#include "engine/picture/Sprite.h"
#include "screens/menus/MenuScreen.h"

namespace engine {
class Image;
class Label;
class SoundSource;
}  // namespace engine

namespace Plotwright {

class GradientFillbar;
class MusicSlotsMenu;

// The game's music, to be heard from the title: at any speed, from any place, again and again.
class MusicPlayerUIState : public MenuScreen<MusicPlayerUIState> {
    ENGINE_CLASS(MusicPlayerUIState, engine::Component)

public:
    // --- The tracks
    engine::Ref<AddressableMusicCollection> collection;  // in memory from here to the next map
    engine::Ref<MusicSlotsMenu> musicSlotsMenu;
    engine::Ref<engine::SceneObject> loadingPanel;
    bool localizeTrackNames = false;
    int trackNumberZeros = 3;  // digits of a number
    TermReference hiddenTrackTermReference;
    engine::Ref<engine::Sprite> playSprite, pauseSprite;
    bool GetTrackIsHidden(int dataIndex) const;  // it isn't unlocked, or there is no such track
    std::string GetTrackNumberFormattedString(int dataIndex) const;
    std::string GetTrackNameText(int dataIndex) const;

    // --- What plays: MusicPlayerPlayback.cpp
    engine::Ref<engine::SceneObject> curTrackInfoParent;
    engine::Ref<engine::Label> curTrackNumberText, curTrackText, timeText;
    engine::Ref<GradientFillbar> gradientFillbar;
    int curTrack() const { return m_curTrack; }  // -1: none
    bool playbackActive() const { return m_playbackActive; }
    bool IsLoopingTrackPlayback() const;

    // Seconds of the track: a jump, and from the wait on so many for each second.
    float initPosJumpSeconds = 5, posSeekWaitTime = 0.5f;
    float fastForwardSpeed = 10, rewindSpeed = 10;
    bool inPosSeek() const { return posSeekHeldTime > 0; }

    engine::Ref<engine::Image> loopIconImage;
    engine::Ref<engine::Sprite> loopOnSprite, loopOffSprite;

    // --- Its speed; each second of holding changes it by so much, at first and later
    engine::Ref<GradientFillbar> speedFillbar;
    engine::Ref<engine::Label> speedText;
    float pitchMoveSpeedSlow = 0.3f, pitchMoveSpeedFast = 1, pitchSpeedDelay = 1;
    float minPitch = 0.01f, maxPitch = 3;

    // --- What is felt of it
    engine::Ref<engine::SceneObject> spectrumIconParent;  // not for who has nothing that rumbles
    engine::Ref<engine::Image> spectrumOutputImage;
    engine::Ref<engine::Sprite> spectrumHapticsOnSprite, spectrumHapticsOffSprite;
    engine::Ref<engine::InputAction> spectrumHapticsInputAction;
    std::string defaultSpectrumOutputPresetKey;
    float spectrumMultiplier = 1;
    bool spectrumHapticsEnabled = false;
    float lightbarScrollSpeed = 1, lightbarSpectrumMultiplier = 2;  // hues a second at speed 1

    bool musicPlayerMenuActive() const { return m_musicPlayerMenuActive; }

    void OnAwake() override;
    void EnterState(engine::Component*) override { SetMusicPlayerMenuActive(true); }
    void ExitState(engine::Component*) override { SetMusicPlayerMenuActive(false); }
    void UpdateActiveState() override;

protected:
    void EnableStep() override;
    void DisableStep() override;
    void FrameStep() override;

private:
    void SetMusicPlayerMenuActive(bool active);
    void BorrowSpectrum();
    void ReturnSpectrum();
    void ShowList(bool isShown);
    void UpdateLoading();

    bool CanPlay(int dataIndex) const;
    void OnSubmitAction(int dataIndex, int);
    void PlayTrack();
    void PauseTrack();
    void SetTopTextBarToNonePlaying();
    void PlayNextTrack();
    void UpdatePlayback();
    void UpdateSeeking();
    void UpdateTimeDisplay();
    void UpdateLooping();
    void UpdateSpectrumOutput();
    void ToggleSpectrumHaptics();
    void UpdateSpeed();
    void UpdateLightbar();

    bool m_musicPlayerMenuActive = false, m_playbackActive = false;
    int m_curTrack = -1;
    engine::Ref<engine::SoundSource> audioSource;
    engine::Routine loadingRoutine;
    float posSeekHeldTime = 0, pitchSpeedDelayTimer = 0, lightbarTime = 0;
    float pitchUnrounded = 1;
};

}  // namespace Plotwright
