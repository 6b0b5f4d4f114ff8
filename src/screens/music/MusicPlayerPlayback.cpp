// What the music player plays, from where, how fast, and how that feels.

#include <algorithm>
#include <cmath>

#include "database/assets/HapticsDatabase.h"
#include "engine/kernel/Time.h"
#include "engine/math/Color.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/music/MusicPlayerUIState.h"
#include "screens/widgets/GradientFillbar.h"
#include "services/feedback/LightbarManager.h"
#include "services/feedback/SpectrumHapticsController.h"
#include "services/input/InputSystemHelper.h"
#include "services/input/InputWrapper.h"

namespace Plotwright {
namespace {

constexpr float end = 0.1f;  // so many seconds before the last one counts as a track's end

void Play(SoundEffectKey key) { RPGAudioPool::Instance()->PlaySoundEffect(key); }

bool IsHeld(InputWrapperAction action) { return InputWrapper::IsActionPressed(action, false); }

std::string AsTime(float seconds) {
    // Fractions are dropped: 65.9 seconds become 1:05.
    const int whole = static_cast<int>(seconds), rest = whole % 60;
    return std::to_string(whole / 60) + (rest < 10 ? ":0" : ":") + std::to_string(rest);
}

// How much of this frame lies behind a wait, of which so much is over.
float TimeBehind(float wait, float over) {
    // With a wait of 0.5, 0.49 over and a frame of 0.02, 0.01 is left. Splitting the frame like
    // this makes the result of holding a button independent of the frame rate. Callers must pass
    // the time before they add this frame to it.
    const float frame = engine::Time::UnscaledDelta();
    return std::clamp(over + frame - wait, 0.0f, frame);
}

// Red is at 0, green at a third and blue at two.
engine::Color OfHue(float hue, float brightness) {
    auto part = [&](float middle) {
        // The distance round the circle of hues, at most 0.5, so 0.9 is only 0.1 away from red. A
        // part is full up to a sixth away and gone from a third on: hue 1/6 has full red and green
        // and no blue, which is yellow.
        const float far = std::abs(std::remainder(hue - middle, 1.0f));
        return std::clamp(2 - 6 * far, 0.0f, 1.0f) * brightness;
    };
    return {part(0), part(1 / 3.0f), part(2 / 3.0f)};
}

}  // namespace

bool MusicPlayerUIState::IsLoopingTrackPlayback() const { return audioSource->loop; }

// --- Starting and stopping

bool MusicPlayerUIState::CanPlay(int dataIndex) const {
    // GetTrackIsHidden must come first: it is also true for a null collection or an index out of
    // range, which keeps the subscript from being reached.
    return !GetTrackIsHidden(dataIndex) && collection->entries[static_cast<size_t>(dataIndex)].clip;
}

void MusicPlayerUIState::OnSubmitAction(int dataIndex, int) {
    if (!CanPlay(dataIndex)) return Play(SoundEffectKey::Buzzer);
    // The track that plays is paused. Chosen again it falls through to PlayTrack, which finds its
    // clip still set and goes on from where it stood.
    if (dataIndex == m_curTrack && m_playbackActive) return PauseTrack();
    if (dataIndex != m_curTrack) audioSource->Stop();
    m_curTrack = dataIndex;
    PlayTrack();
}

void MusicPlayerUIState::PauseTrack() {
    audioSource->Pause();
    // Tells UpdatePlayback that this silence is wanted and isn't the end of the track.
    m_playbackActive = false;
}

void MusicPlayerUIState::PlayTrack() {
    // The game's own music stays paused until SetMusicPlayerMenuActive closes the player.
    for (RPGSoundType type : {RPGSoundType::BGM, RPGSoundType::BGS})
        RPGAudioPool::Instance()->SetCurrentlyPlayingAudioPaused(type, true);
    const auto& entry = collection->entries[static_cast<size_t>(m_curTrack)];
    if (audioSource->Clip() != entry.clip) {
        audioSource->SetClip(entry.clip);
        // Backwards, a new track has to begin near its end, or there would be nothing to play. A
        // clip that is already set keeps its position.
        audioSource->SetPosition(audioSource->pitch > 0 ? 0 : entry.clip->Seconds() - end);
    }
    audioSource->Play();
    m_playbackActive = true;

    curTrackInfoParent->SetActive(true);
    curTrackNumberText->text = GetTrackNumberFormattedString(m_curTrack);
    curTrackText->text = GetTrackNameText(m_curTrack);

    SpectrumHapticsController& spectrum = *SpectrumHapticsController::Instance();
    const std::string& key = entry.overrideSpectrumPresetKey.empty()
                                 ? defaultSpectrumOutputPresetKey
                                 : entry.overrideSpectrumPresetKey;
    // An unknown key leaves the settings as they are; the multiplier below is set in either case.
    if (const auto* preset = HapticsDatabase::Instance()->spectrumOutputPresets.TryGetValue(key))
        spectrum.spectrumOutputSettings = *preset;
    spectrum.outputIntensityMultiplier =
        entry.overrideSpectrumMultiplier ? entry.spectrumMultiplier : spectrumMultiplier;
}

// The one before when it plays backwards. At worst it comes round to the one that has just ended.
void MusicPlayerUIState::PlayNextTrack() {
    const int count = static_cast<int>(collection->entries.size());
    // Going on by count - 1 is one step back without a negative remainder: of 10 tracks, 0 leads
    // to (0 + 9) % 10 = 9.
    const int step = audioSource->pitch > 0 ? 1 : count - 1;
    do m_curTrack = (m_curTrack + step) % count;
    while (!CanPlay(m_curTrack));
    audioSource->Stop();
    PlayTrack();
}

void MusicPlayerUIState::SetTopTextBarToNonePlaying() {
    curTrackInfoParent->SetActive(false);
    timeText->text = "0:00 / 0:00";
    gradientFillbar->SetFillAmount(0);
}

// --- Where it is

void MusicPlayerUIState::UpdatePlayback() {
    // Until a track is chosen the source has no clip, and the calls below read its length.
    if (m_curTrack == -1) return;
    UpdateSeeking();
    UpdateTimeDisplay();
    // Seeking pauses the source too, so it mustn't count as the end. UpdateSeeking has to run
    // first, since it sets or clears inPosSeek for this frame.
    if (m_playbackActive && !audioSource->IsPlaying() && !inPosSeek()) PlayNextTrack();
}

void MusicPlayerUIState::UpdateSeeking() {
    // Forward wins when both are held.
    const bool isForward = IsHeld(InputWrapperAction::RIGHT);
    if (!isForward && !IsHeld(InputWrapperAction::LEFT)) {
        // The exchange is above 0 only on the frame of the release. A track that was paused before
        // the seek stays paused.
        if (std::exchange(posSeekHeldTime, 0.0f) > 0 && m_playbackActive) audioSource->Resume();
        return;
    }
    // The first frame jumps, then nothing moves until the wait is over. With the default values,
    // holding forward for 1.5 seconds moves 5 + 1 * 10 = 15 seconds. Both this and inPosSeek need
    // the held time from before this frame, so it grows only afterwards.
    float change =
        TimeBehind(posSeekWaitTime, posSeekHeldTime) * (isForward ? fastForwardSpeed : rewindSpeed);
    if (!inPosSeek()) {
        change += initPosJumpSeconds;
        audioSource->Pause();
    }
    posSeekHeldTime += engine::Time::UnscaledDelta();
    // A clip shorter than `end` would give a negative limit, and clamp needs its upper bound not
    // to be below the lower.
    const float last = audioSource->Clip()->Seconds() - end;
    const float position = audioSource->Position() + (isForward ? change : -change);
    audioSource->SetPosition(std::clamp(position, 0.0f, std::max(last, 0.0f)));
}

void MusicPlayerUIState::UpdateTimeDisplay() {
    const float length = audioSource->Clip()->Seconds(), position = audioSource->Position();
    gradientFillbar->SetFillAmount(position / length);
    timeText->text = AsTime(position) + " / " + AsTime(length);
}

void MusicPlayerUIState::UpdateLooping() {
    if (InputWrapper::IsActionPressed(InputWrapperAction::MUSIC_PLAYER_LOOP, true)) {
        audioSource->loop = !audioSource->loop;
        Play(SoundEffectKey::OK);
    }
    // Set on each call and not just at a press, so that the icon also fits when the screen opens.
    loopIconImage->sprite = audioSource->loop ? loopOnSprite : loopOffSprite;
}

// --- How fast

void MusicPlayerUIState::UpdateSpeed() {
    // Slower wins when both are held.
    const int direction = IsHeld(InputWrapperAction::MUSIC_PLAYER_SPEED_DOWN) ? -1
                          : IsHeld(InputWrapperAction::MUSIC_PLAYER_SPEED_UP) ? 1
                                                                              : 0;
    if (direction == 0) {
        pitchSpeedDelayTimer = 0;
    } else {
        const float frame = engine::Time::UnscaledDelta();
        const float fast = TimeBehind(pitchSpeedDelay, pitchSpeedDelayTimer);
        pitchSpeedDelayTimer += frame;
        // With the default values, 1.5 seconds of holding change the speed by 1 * 0.3 + 0.5 * 1 =
        // 0.8. The sum is kept unrounded because a slow step at 60 frames a second is just 0.005,
        // half a percent, which rounding could swallow each time.
        pitchUnrounded += static_cast<float>(direction) *
                          ((frame - fast) * pitchMoveSpeedSlow + fast * pitchMoveSpeedFast);
        pitchUnrounded = std::clamp(pitchUnrounded, minPitch, maxPitch);
    }
    // Where the limits allow negative speeds, zero is stepped over: it would stand still, and
    // PlayTrack and PlayNextTrack take the direction from the sign. Slowing down goes on at -1%,
    // anything else at 1%.
    if (std::nearbyint(pitchUnrounded * 100) == 0)
        pitchUnrounded = direction == -1 ? -0.01f : 0.01f;
    audioSource->pitch = std::nearbyint(pitchUnrounded * 100) / 100;
    speedFillbar->SetFillAmount((audioSource->pitch - minPitch) / (maxPitch - minPitch));
    speedText->text =
        std::to_string(static_cast<int>(std::nearbyint(audioSource->pitch * 100))) + "%";
}

// --- How it feels

void MusicPlayerUIState::UpdateSpectrumOutput() {
    const bool canFeel =
        InputSystemHelper::Instance()->inputType != InputSystemHelper::InputType::KeyboardAndMouse;
    spectrumIconParent->SetActive(canFeel);
    if (!canFeel) return;
    if (spectrumHapticsInputAction->WasPressedThisFrame()) ToggleSpectrumHaptics();
    spectrumOutputImage->sprite =
        spectrumHapticsEnabled ? spectrumHapticsOnSprite : spectrumHapticsOffSprite;
    SpectrumHapticsController::Instance()->runSpectrumOutput = spectrumHapticsEnabled;
}

// Both the on-screen button and the input action come here; UpdateSpectrumOutput then shows and
// applies the new value.
void MusicPlayerUIState::ToggleSpectrumHaptics() {
    spectrumHapticsEnabled = !spectrumHapticsEnabled;
    Play(SoundEffectKey::OK);
}

void MusicPlayerUIState::UpdateLightbar() {
    // Negative speeds run through the hues backwards. Taking off the floor keeps the hue from 0 to
    // 1, so -0.2 becomes 0.8.
    lightbarTime += lightbarScrollSpeed * audioSource->pitch * engine::Time::UnscaledDelta();
    lightbarTime -= std::floor(lightbarTime);
    const float loudness = SpectrumHapticsController::Instance()->compositeMotorOutputMax;
    // With the default multiplier of 2, a loudness of 0.5 is already full brightness. Without
    // haptics the light doesn't pulse.
    const float brightness =
        spectrumHapticsEnabled ? std::min(loudness * lightbarSpectrumMultiplier, 1.0f) : 1;
    LightbarManager::Instance()->SetBaseColor(m_playbackActive ? OfHue(lightbarTime, brightness)
                                                               : engine::Color::Black());
}

}  // namespace Plotwright
