/*
 * Runs a curtain whose alpha is 1 when the screen is covered and 0 when it is clear. The static
 * calls look up the scene's instance and change its state through Begin, which starts a fade, or
 * Cover, which sets an end state at once. FrameStep then moves the alpha until FadeStep reaches
 * the target, settles the state and raises the finish event. A fade that is replaced while it runs
 * raises no finish event of its own.
 */
#include "ui/ScreenFade.h"

#include "core/managers/GameManager.h"
#include "core/utilities/TextForm.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace Plotwright {
namespace {

// A pause doesn't stop a fade.
float Delta() {
    // Only a scale of exactly 0 counts as a pause; at any other the fade follows game time.
    if (engine::Time::Scale() != 0) return engine::Time::Delta();
    return engine::Time::UnscaledDelta() * GameManager::Instance()->timeScaleMultiplier();
}

}  // namespace

ENGINE_FIELDS(ScreenFade, m_screenFadeState, image, canvasGroup, m_defaultFadeInTime,
              m_defaultFadeOutTime, curFadeInTime, curFadeOutTime)

ScreenFade* ScreenFade::Instance() {
    ScreenFade* fade = SceneSingleton::Instance();
    if (!fade) engine::LogError("There is no ScreenFade instance!");
    return fade;
}

// Without an instance the default time is 0, so this ends in SetOverlayInactive, which then
// changes nothing.
void ScreenFade::SetFadeIn() { SetFadeIn(defaultFadeInTime()); }
void ScreenFade::SetFadeOut() { SetFadeOut(defaultFadeOutTime()); }

void ScreenFade::SetFadeIn(float setFadeInTime) {
    if (setFadeInTime <= 0) return SetOverlayInactive();
    ScreenFade* fade = Instance();
    if (!fade) return;
    fade->curFadeInTime = setFadeInTime;
    // Unless a fade is running, the screen is covered first, even if it was clear.
    fade->Begin(ScreenFadeState::FadeIn, 1);
    FadeInStarted->Raise();
}

void ScreenFade::SetFadeOut(float setFadeOutTime) {
    if (setFadeOutTime <= 0) return SetOverlayActive();
    ScreenFade* fade = Instance();
    if (!fade) return;
    fade->curFadeOutTime = setFadeOutTime;
    // What is dark stays dark, or the scene behind it would flash up.
    fade->Begin(ScreenFadeState::FadeOut,
                fade->m_screenFadeState == ScreenFadeState::OverlayActive);
    FadeOutStarted->Raise();
}

void ScreenFade::SetOverlayActive() {
    if (ScreenFade* fade = Instance()) fade->Cover(1, ScreenFadeState::OverlayActive);
}

void ScreenFade::SetOverlayInactive() {
    if (ScreenFade* fade = Instance()) fade->Cover(0, ScreenFadeState::OverlayInactive);
}

void ScreenFade::SetScreenFadeState(ScreenFadeState state) {
    switch (state) {
        case ScreenFadeState::OverlayActive:
            return SetOverlayActive();
        case ScreenFadeState::OverlayInactive:
            return SetOverlayInactive();
        case ScreenFadeState::FadeIn:
            return SetFadeIn();
        case ScreenFadeState::FadeOut:
            return SetFadeOut();
    }
}

void ScreenFade::SetFadeColor(engine::Color color) {
    if (ScreenFade* fade = Instance()) fade->image->color = color;
}

ScreenFade::ScreenFadeState ScreenFade::screenFadeState() {
    const ScreenFade* fade = Instance();
    return fade ? fade->m_screenFadeState : ScreenFadeState::OverlayInactive;
}

bool ScreenFade::transitionActive() {
    const ScreenFade* fade = Instance();
    return fade && fade->m_transitionActive;
}

float ScreenFade::fadeAlpha() {
    const ScreenFade* fade = Instance();
    return fade ? fade->canvasGroup->alpha : 0;
}

float ScreenFade::defaultFadeInTime() {
    const ScreenFade* fade = Instance();
    return fade ? fade->m_defaultFadeInTime : 0;
}

float ScreenFade::defaultFadeOutTime() {
    const ScreenFade* fade = Instance();
    return fade ? fade->m_defaultFadeOutTime : 0;
}

void ScreenFade::Begin(ScreenFadeState fade, float alphaBefore) {
    // A running fade keeps its alpha, so a reversal at 0.4 goes on from 0.4 without a jump.
    if (!m_transitionActive) canvasGroup->alpha = alphaBefore;
    m_transitionActive = true;
    m_screenFadeState = fade;
}

void ScreenFade::Cover(float alpha, ScreenFadeState state) {
    canvasGroup->alpha = alpha;
    m_transitionActive = false;
    m_screenFadeState = state;
}

void ScreenFade::WakeStep() { canvasGroup->Owner()->SetActive(true); }

void ScreenFade::FrameStep() {
    constexpr int startUpFrames = 2;
    const float alphaBefore = canvasGroup->alpha;
    // A fade asked for earlier holds its first alpha until the frame count reaches 2.
    if (m_transitionActive && engine::Time::FrameCount() >= startUpFrames) FadeStep();
    // What Cover sets between two frame steps isn't reported, as both values are read within this
    // one.
    if (canvasGroup->alpha != alphaBefore) OnAlphaChanged.Raise(canvasGroup->alpha);
}

void ScreenFade::FadeStep() {
    const bool fadesIn = m_screenFadeState == ScreenFadeState::FadeIn;
    // A reference, so the 1 second set below stays in the field and the error isn't logged again
    // each frame.
    float& fadeTime = fadesIn ? curFadeInTime : curFadeOutTime;
    if (fadeTime <= 0) {
        engine::LogError((fadesIn ? "fade in time cannot be <= 0. curFadeInTime: "
                                  : "fade out time cannot be <= 0. curFadeOutTime: ") +
                         TextForm(fadeTime));
        fadeTime = 1;
    }
    const float target = fadesIn ? 0 : 1;
    // The time is that of the whole way between 0 and 1: at 0.5 seconds and a delta of 0.02 a step
    // is 0.04, and a fade that starts halfway needs about half the time.
    canvasGroup->alpha = engine::MoveTowards(canvasGroup->alpha, target, Delta() / fadeTime);
    if (canvasGroup->alpha != target) return;
    // Settled before the event is raised, so that a listener can start the next fade without its
    // state being overwritten.
    m_transitionActive = false;
    m_screenFadeState = fadesIn ? ScreenFadeState::OverlayInactive : ScreenFadeState::OverlayActive;
    (fadesIn ? FadeInFinished : FadeOutFinished)->Raise();
}

}  // namespace Plotwright
