// The part of the GameManager that changes scenes.

#include "core/debug/DebugManager.h"
#include "core/managers/GameManager.h"
#include "core/saving/SaveActionController.h"
#include "core/saving/SavegameDataManager.h"
#include "core/scenes/SceneTransitionParameters.h"
#include "core/ui_states/UIStateController.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Scene.h"
#include "engine/kernel/Time.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputModule.h"
#include "overworld/maps/MapLoadingManager.h"
#include "services/audio/AudioManager.h"
#include "ui/ScreenFade.h"

namespace Plotwright {
namespace {

constexpr const char* titleSceneName = "MainMenu";

// Switches the input module of the current event system; without either it does nothing.
void EnableInput(bool enable) {
    auto* events = engine::EventSystem::Current();
    auto* module = events ? events->Owner()->GetComponent<engine::InputModule>() : nullptr;
    if (module) module->SetEnabled(enable);
}

// Whatever pauses the game during a load must not hold up the load itself.
float LoadDelta() {
    return engine::Time::Scale() == 0 ? engine::Time::UnscaledDelta() : engine::Time::Delta();
}

}  // namespace

void GameManager::LoadScene(std::shared_ptr<SceneTransitionParameters> loadParams) {
    if (m_inSceneLoadProcess)
        return engine::LogError(
            "Cannot LoadScene, because a scene loading process is already running");
    sceneLoadProcess.Stop();
    // Stored before it starts, because SeeSceneLoadThrough reads its own handle from
    // sceneLoadProcess.
    sceneLoadProcess = SeeSceneLoadThrough(std::move(loadParams));
    StartRoutine(sceneLoadProcess);
}

// An error in what a load calls ends it; the game mustn't stay dark and refuse all later ones.
engine::Routine GameManager::SeeSceneLoadThrough(
    std::shared_ptr<SceneTransitionParameters> loadParams) {
    const engine::Routine self = sceneLoadProcess;
    co_await LoadSceneProcess(loadParams);
    // A finished load has set sceneLoadProcess to null, and one that was given up to null or to
    // the load of the title. If it is still this routine, LoadSceneProcess ended in neither way.
    if (sceneLoadProcess == self)
        GiveUpSceneLoad("The scene load broke off; newSceneName: ", loadParams->newSceneName);
}

// Scenes change only behind a dark screen: the saving and loading screens fade in after their own
// load and out before the next scene takes over. A scene that can't be loaded leads out through
// GiveUpSceneLoad, which also takes back what BeginSceneLoad set.
engine::Routine GameManager::LoadSceneProcess(
    std::shared_ptr<SceneTransitionParameters> loadParams) {
    using engine::Scenes;
    // The reference stays valid across the waits, since this routine holds its own share of
    // loadParams.
    const std::string& newSceneName = loadParams->newSceneName;
    BeginSceneLoad();
    FadeForSceneLoad(false, *loadParams);
    co_await WaitForScreenFade();
    // BeginSceneLoad brought the scale to 0. Time runs again from here on, while m_isPaused stays
    // true and GamePausedUpdated isn't raised.
    engine::Time::SetScale(timeScaleMultiplier());
    SceneUnloaded->Raise(Scenes::Active());

    // Savegame data that isn't dirty skips the saving screen, even when performSave is set.
    if (loadParams->performSave && SavegameDataManager::Instance()->isDirty()) {
        auto loading = Scenes::Load(savingScreenName);
        if (!loading)
            co_return GiveUpSceneLoad("Unable to load saving screen; savingScreenName: ",
                                      savingScreenName);
        co_await ShowSavingScreen(loading);
    }
    if (loadParams->useLoadingScreen) {
        auto loading = Scenes::Load(loadSceneName);
        if (!loading)
            co_return GiveUpSceneLoad("Unable to load loading screen; loadSceneName: ",
                                      loadSceneName);
        co_await ShowLoadingScreen(loading);
    }

    if (loadParams->changeUIState)
        UIStateController::Instance()->SetUIState(loadParams->setUIState, false, true);
    if (DebugManager::LogSceneChange()) engine::Log("newSceneName: " + newSceneName, this);
    co_await MapLoadingManager::Instance()->OnAllMapScenesUnloaded();
    UnloadAddressableDependencies();

    auto loading = Scenes::Load(newSceneName);
    if (!loading)
        co_return GiveUpSceneLoad("Unable to load target scene; newScene: ", newSceneName);
    // Held back so that the new scene can't replace the loading screen before the minimum time and
    // the fade are over.
    loading->allowActivation = false;
    const float minTime = loadParams->useLoadingScreen ? minLoadScreenWaitTime : 0;
    // A progress of 0.9 counts as loaded while activation is held back. If that is reached after
    // 0.3 s and minLoadScreenWaitTime is 1, the loop runs for about another 0.7 s.
    for (float time = 0; loading->Progress() < 0.9f || time < minTime; time += LoadDelta())
        co_await engine::NextFrame();
    // Without a loading screen the picture is still dark from the earlier fade.
    if (loadParams->useLoadingScreen) {
        ScreenFade::SetFadeOut();
        co_await WaitForScreenFade();
    }
    loading->allowActivation = true;
    co_await *loading;

    SceneLoaded->Raise(*loadParams);
    FadeForSceneLoad(true, *loadParams);
    SendNavigation(true);
    co_await WaitForScreenFade();
    SceneFadeInFinished->Raise(*loadParams);
    LoadSceneProcessFinished();
}

void GameManager::SendNavigation(bool send) {
    if (auto* events = engine::EventSystem::Current()) events->sendsNavigation = send;
}

void GameManager::BeginSceneLoad() {
    SendNavigation(false);
    // Set before the refresh, which pauses the game for this flag even when no pause source is
    // registered.
    m_inSceneLoadProcess = true;
    RefreshGameIsPaused();
    EnableInput(false);
}

void GameManager::LoadSceneProcessFinished() {
    EnableInput(true);
    // Cleared before the refresh, which would otherwise pause the game again.
    m_inSceneLoadProcess = false;
    sceneLoadProcess = nullptr;
    RefreshGameIsPaused();
}

void GameManager::GiveUpSceneLoad(const std::string& message, const std::string& sceneName) {
    engine::LogError(message + sceneName, this);
    // Must precede LoadScene below, which refuses while a load is marked as running.
    LoadSceneProcessFinished();
    AudioManager::Instance()->SetMasterAudioGroupsInstant(true, true, true, true);
    ScreenFade::SetOverlayInactive();
    SendNavigation(true);
    // If the title itself can't be loaded, another try could come back here without end.
    if (sceneName == titleSceneName) return;
    auto toTitle = ToTitle();
    toTitle->fadeOutTime = 0;
    LoadScene(toTitle);
}

std::shared_ptr<SceneTransitionParameters> GameManager::ToTitle() const {
    auto toTitle = std::make_shared<SceneTransitionParameters>();
    toTitle->newSceneName = titleSceneName;
    return toTitle;
}

void GameManager::FadeForSceneLoad(bool fadeIn, const SceneTransitionParameters& loadParams) {
    float time = fadeIn ? loadParams.fadeInTime : loadParams.fadeOutTime;
    // A negative time asks for the default; 0 is kept as it is, which GiveUpSceneLoad relies on.
    if (time < 0)
        time = fadeIn ? ScreenFade::defaultFadeInTime() : ScreenFade::defaultFadeOutTime();
    fadeIn ? ScreenFade::SetFadeIn(time) : ScreenFade::SetFadeOut(time);
    const bool audioIsInstant =
        fadeIn ? loadParams.audioFadeInIsInstant : loadParams.audioFadeOutIsInstant;
    AudioManager::Instance()->FadeMasterAudioGroups(
        fadeIn, loadParams.affectMusicAudio, loadParams.affectSFXAudio,
        loadParams.affectAmbientAudio, audioIsInstant ? 0 : time);
}

engine::Routine GameManager::WaitForScreenFade() {
    while (ScreenFade::transitionActive()) co_await engine::NextFrame();
}

engine::Routine GameManager::ShowSavingScreen(std::shared_ptr<engine::SceneOperation> loading) {
    co_await *loading;
    ScreenFade::SetFadeIn();
    const auto* saving = SaveActionController::Instance();
    while (saving && saving->InSavingProcess()) co_await engine::NextFrame();
    ScreenFade::SetFadeOut();
    co_await WaitForScreenFade();
    // Stays on the dark screen for a further 0.3 s. LoadDelta lets this wait end even if something
    // sets the time scale to 0.
    for (float time = 0; time < 0.3f; time += LoadDelta()) co_await engine::NextFrame();
}

engine::Routine GameManager::ShowLoadingScreen(std::shared_ptr<engine::SceneOperation> loading) {
    co_await *loading;
    ScreenFade::SetFadeIn();
    co_await WaitForScreenFade();
}

void GameManager::UnloadAddressableDependencies() {
    // An index stays valid when a handler adds another to the vector during its call, where an
    // iterator might not.
    for (size_t i = 0; i < addressableDependencyHandlers.size(); ++i) {
        IAddressableDependencyHandler* handler = addressableDependencyHandlers[i];
        if (!handler) continue;
        handler->UnloadAddressableDependencies();
        handler->SetAddressableDependenciesLoaded(false);
    }
}

}  // namespace Plotwright
