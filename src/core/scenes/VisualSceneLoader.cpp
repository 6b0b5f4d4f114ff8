/*
 * Loads the next scene in the background and holds back its activation while the splash, the
 * sign-in and the disclaimers run one after another. Boot awaits each step in turn, and a subclass
 * can replace the splash and sign-in by overriding TimedAnimationRoutine. Boot fills
 * loadOperation, and stillLoading reads it where the stay may be lengthened. The saving icon is
 * kept off from waking until this object is destroyed.
 */
#include "core/scenes/VisualSceneLoader.h"

#include <algorithm>

#include "core/saving/SavingIconDisplay.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Scene.h"
#include "engine/kernel/Time.h"
#include "engine/ui/CanvasGroup.h"
#include "services/accounts/AndroidRuntimeManager.h"

namespace Plotwright {
namespace {

// Time is added before each picture: with a duration of 1 and frames of 0.25 seconds, the shares
// are 0.25, 0.5, 0.75 and 1. A duration of 0 skips the loop, and with it the division, and sets
// the end value at once. Without a group the fade takes no time.
engine::Routine Fade(engine::Ref<engine::CanvasGroup> group, bool fadeIn, float duration) {
    if (!group) co_return;
    auto show = [&](float share) { group->alpha = fadeIn ? share : 1 - share; };
    for (float time = 0; time < duration;) {
        time += engine::Time::Delta();
        show(std::min(time / duration, 1.0f));
        co_await engine::NextFrame();
    }
    show(1);
}

}  // namespace

ENGINE_FIELDS(VisualSceneLoader, canvasGroup, hideVisualOnPlatforms, loadSceneName, startDelay,
              fadeInTime, stayTime, continueStayWhileLoading, fadeOutTime, endDelay, disclaimers)
ENGINE_FIELDS(VisualSceneLoader::Disclaimer, runtimePlatform, disclaimerCanvasGroup, startDelay,
              fadeInTime, stayTime, fadeOutTime, endDelay)

// A disclaimer may have to explain the saving icon first. Until then saves go on unseen.
void VisualSceneLoader::WakeStep() {
    SavingIconDisplay* icon = SavingIconDisplay::Instance();
    if (!icon || !icon->useSaveIcon) return;
    icon->useSaveIcon = false;
    // Only an icon that was on is remembered, so one that was already off isn't switched on at the
    // end.
    m_hiddenIcon = icon;
}

void VisualSceneLoader::DestroyStep() {
    if (m_hiddenIcon) m_hiddenIcon->useSaveIcon = true;
}

engine::Routine VisualSceneLoader::Boot() {
    if (loadSceneName.empty()) {
        engine::LogError("VisualSceneLoader: no scene name assigned for loading!", this);
        co_return;
    }
    if (canvasGroup) canvasGroup->alpha = 0;
    co_await engine::NextFrame();
    loadOperation = engine::Scenes::Load(loadSceneName);
    if (!loadOperation) {
        engine::LogError("VisualSceneLoader: there is no scene " + loadSceneName, this);
        co_return;
    }
    // Where the splash is hidden, activation isn't held back, and the sign-in and disclaimers are
    // left out too.
    if (!ShowVisualOnCurrentPlatform()) co_return;
    // Set before the first wait that follows, or the new scene could appear in the middle of the
    // splash.
    loadOperation->allowActivation = false;
    co_await engine::WaitSeconds(startDelay);
    co_await TimedAnimationRoutine();
    co_await ShowDisclaimers();
    co_await engine::WaitSeconds(endDelay);
    loadOperation->allowActivation = true;
}

engine::Routine VisualSceneLoader::TimedAnimationRoutine() {
    co_await Fade(canvasGroup, true, fadeInTime);
    co_await engine::WaitSeconds(stayTime);
    while (continueStayWhileLoading && stillLoading()) co_await engine::NextFrame();
    // Runs while the splash is fully visible, so a slow sign-in lengthens the stay beyond
    // stayTime.
    co_await SignIn();
    co_await Fade(canvasGroup, false, fadeOutTime);
}

// The account gives up by itself when this takes too long.
engine::Routine VisualSceneLoader::SignIn() {
    AndroidRuntimeManager* account = AndroidRuntimeManager::Instance();
    if (!account) co_return;
    account->ActivatePlayGamesPlatform();
    if (account->PlayGamesPlatformActivationSuccessful()) account->AuthenticateAndroidUser(false);
    while (account->AndroidAuthenticationOngoing()) co_await engine::WaitSeconds(0.1f);
    // Being signed in isn't enough: the account's saving must be ready as well. A player who isn't
    // signed in passes at once.
    while (AndroidRuntimeManager::PlayerSignedIn() && !account->AndroidSavingInitialized())
        co_await engine::WaitSeconds(0.1f);
}

engine::Routine VisualSceneLoader::ShowDisclaimers() {
    for (const Disclaimer& disclaimer : disclaimers) {
        if (!CheckIfDisclaimerShouldBeDisplayed(disclaimer)) continue;
        if (disclaimer.startDelay > 0) co_await engine::WaitSeconds(disclaimer.startDelay);
        co_await Fade(disclaimer.disclaimerCanvasGroup, true, disclaimer.fadeInTime);
        co_await engine::WaitSeconds(disclaimer.stayTime);
        co_await Fade(disclaimer.disclaimerCanvasGroup, false, disclaimer.fadeOutTime);
        if (disclaimer.endDelay > 0) co_await engine::WaitSeconds(disclaimer.endDelay);
    }
}

bool VisualSceneLoader::CheckIfDisclaimerShouldBeDisplayed(const Disclaimer& disclaimer) {
    return disclaimer.runtimePlatform == Disclaimer::Platform::Any &&
           disclaimer.disclaimerCanvasGroup;
}

bool VisualSceneLoader::ShowVisualOnCurrentPlatform() const {
    return std::ranges::count(hideVisualOnPlatforms, engine::Game::Current().options.platform) == 0;
}

bool VisualSceneLoader::stillLoading() const {
    // Loading counts as done from 0.9 on. Without an operation the answer is false, so a loop that
    // waits on it ends.
    return loadOperation && loadOperation->Progress() < 0.9f;
}

}  // namespace Plotwright
