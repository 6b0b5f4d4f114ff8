/*
 * Plays the credits as one routine, Run, which goes through music, logo and scrolling text in turn
 * and then clears up. Fades and the second piece of music run beside it as routines of their own.
 * Scroll polls for a skip each frame; a skip darkens the screen through ScreenFade, and Run tells
 * from that darkness how to end. The canvas group's blocksTouches marks the whole time they are
 * shown, and creditsFinished turns true at the end.
 */
#include "screens/credits/FinalCreditsController.h"

#include <algorithm>
#include <cmath>

#include "core/utilities/OverSeconds.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/Time.h"
#include "engine/ui/CanvasGroup.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "services/input/InputWrapper.h"
#include "ui/ScreenFade.h"

namespace Plotwright {

ENGINE_FIELDS(FinalCreditsController, logoCanvasGroupFader, skipPanelFader,
              scrollingCreditsRectTransform, scrollingCreditsParentRectTransform,
              beforeLogoMusicDelay, beforeLogoFadeInDelay, beforeLogoFadeOutDelay,
              beforeStartScrollDelay, creditsScrollDuration, endDelay, skipPanelStayDuration,
              skipFadeOutTime, creditsMusic, creditsMusic2, creditsMusic2Volume, creditsMusic2Pitch)

using engine::NextFrame;
using engine::WaitSeconds;

void FinalCreditsController::StartFinalCredits() {
    creditsFinished = false;
    // A run that is still going has to stop first, or two would move the same text and fade the
    // same group.
    m_running.Stop();
    m_running = Run();
    StartRoutine(m_running);
}

bool FinalCreditsController::AreShown() {
    return HasInstance() && engine::Need<engine::CanvasGroup>(*Instance()->Owner()).blocksTouches;
}

engine::Routine FinalCreditsController::Run() {
    scrollingCreditsRectTransform->SetAnchoredPosition({});
    Show(true);
    // Not awaited, so the delays below count from the start of this fade and not from its end.
    StartRoutine(Fade(0, 1, 2));  // night falls over the morning
    co_await WaitSeconds(beforeLogoMusicDelay);
    // Both this and the first piece must be in place before PlaySecondMusic starts, as it waits
    // for that piece and then checks the flag.
    allowMusicChange = true;
    PlayMusic(creditsMusic, 1, 1, 0, 0);
    if (creditsMusic2) StartRoutine(PlaySecondMusic());
    co_await WaitSeconds(beforeLogoFadeInDelay);
    co_await ShowLogo(true);
    co_await WaitSeconds(beforeLogoFadeOutDelay);
    co_await ShowLogo(false);
    co_await WaitSeconds(beforeStartScrollDelay);
    co_await Scroll();
    const bool isDark = ScreenFade::fadeAlpha() == 1;  // they were skipped
    // Hidden before End takes the dark overlay away, or the credits would show again for a moment.
    // The fade below then goes from 0 to 0 and just lasts endDelay.
    if (isDark) engine::Need<engine::CanvasGroup>(*Owner()).alpha = 0;
    End();
    co_await Fade(isDark ? 0 : 1, 0, endDelay);
    logoCanvasGroupFader->SetIsVisibleInstant(false);
    creditsFinished = true;
    Show(false);
}

void FinalCreditsController::Show(bool isVisible) {
    auto& group = engine::Need<engine::CanvasGroup>(*Owner());
    group.alpha = isVisible ? 1 : 0;
    group.blocksTouches = isVisible;
}

engine::Routine FinalCreditsController::Fade(float from, float to, float seconds) {
    auto& group = engine::Need<engine::CanvasGroup>(*Owner());
    co_await OverSeconds(seconds, [&](float share) { group.alpha = std::lerp(from, to, share); });
}

engine::Routine FinalCreditsController::ShowLogo(bool isVisible) {
    logoCanvasGroupFader->SetIsVisible(isVisible);
    while (logoCanvasGroupFader->IsFading()) co_await NextFrame();
}

engine::Routine FinalCreditsController::Scroll() {
    constexpr float musicFadeOut = 10, musicFadesBeforeEnd = 3;
    // The text's height plus the window's. With 3000 and 1000 the way is 4000, and after 60 of 120
    // seconds the text has moved 2000.
    const float way =
        scrollingCreditsRectTransform->Size().y + scrollingCreditsParentRectTransform->Size().y;
    float timer = 0;
    bool isSkipped = false, musicFades = false;
    // A skip shortly before the end still waits for the screen fade, even though the timer has run
    // out.
    while (timer < creditsScrollDuration || ScreenFade::transitionActive()) {
        // Once the skip's fade is over, the timer jumps to the end and this round becomes the
        // last.
        if (isSkipped && !ScreenFade::transitionActive()) timer = creditsScrollDuration;
        if (!isSkipped && WantsToSkip()) {
            isSkipped = true;
            ScreenFade::SetFadeOut(skipFadeOutTime);
            AudioManager::Instance()->FadeMasterAudioGroupsToTargetVolume(0, skipFadeOutTime, true,
                                                                          false, false);
            // Keeps the second piece from starting when the first one ends during the skip.
            allowMusicChange = false;
        }
        timer = std::min(timer + engine::Time::Delta(), creditsScrollDuration);
        // With 120 seconds this begins after 117; the flag keeps it from beginning again in each
        // later frame.
        if (!musicFades && timer > creditsScrollDuration - musicFadesBeforeEnd) {
            musicFades = true;
            if (MusicPlays()) musicElement->StartFadeOut(musicFadeOut);
        }
        const float progress = creditsScrollDuration > 0 ? timer / creditsScrollDuration : 1;
        scrollingCreditsRectTransform->SetAnchoredPosition({0, progress * way});
        co_await NextFrame();
    }
}

// A press while the question comes or goes doesn't count.
bool FinalCreditsController::WantsToSkip() {
    // At 0 a press brings the question up, at 1 it skips, and in between it does nothing. The time
    // to answer runs down only while the question is fully visible.
    const float alpha = skipPanelFader->canvasGroup()->alpha;
    if (InputWrapper::IsActionPressed(InputWrapperAction::ACCEPT, true)) {
        if (alpha == 0) {
            skipPanelFader->SetIsVisible(true);
            m_skipPanelTimer = skipPanelStayDuration;
        }
        return alpha == 1;
    }
    if (alpha == 1 && (m_skipPanelTimer -= engine::Time::Delta()) <= 0)
        skipPanelFader->SetIsVisible(false);
    return false;
}

void FinalCreditsController::End() {
    skipPanelFader->SetIsVisibleInstant(false);
    ScreenFade::SetOverlayInactive();
    AudioManager::Instance()->SetMasterAudioGroupsInstant(true, true, false, false);
    // This ends the first piece, which PlaySecondMusic may be waiting for. It finds
    // allowMusicChange cleared when it next looks, so nothing new starts.
    RPGAudioPool::Instance()->StopRPGSoundType(RPGSoundType::BGM);
    allowMusicChange = false;
}

// --- Music

void FinalCreditsController::PlayMusic(engine::SoundClip* clip, float volume, float pitch,
                                       float delay, float fadeIn) {
    musicElement = AudioPool::Instance()->Play(clip, AudioManager::MixerGroupType::Music, volume,
                                               pitch, 0, false, delay, fadeIn, false, "BGM");
    if (musicElement) m_musicNumber = musicElement->handOutNumber;
}

// The pool may hand the element out again for another sound. The number noted in PlayMusic tells
// whether it is still ours.
bool FinalCreditsController::MusicPlays() const {
    return musicElement && musicElement->handOutNumber == m_musicNumber &&
           musicElement->InPlayRoutine();
}

engine::Routine FinalCreditsController::PlaySecondMusic() {
    while (MusicPlays()) co_await NextFrame();
    if (allowMusicChange) PlayMusic(creditsMusic2, creditsMusic2Volume, creditsMusic2Pitch, 1, 20);
}

}  // namespace Plotwright
