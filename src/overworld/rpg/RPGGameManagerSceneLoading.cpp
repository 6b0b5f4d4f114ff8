// The part of the RPGGameManager that changes scenes.

#include <algorithm>

#include "core/debug/DebugManager.h"
#include "core/ui_states/UIStateController.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Scene.h"
#include "engine/kernel/Time.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/routes/MoveRouteManager.h"
#include "overworld/rpg/LetterboxArtManager.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "overworld/rpg/RPGGameManager.h"
#include "overworld/rpg/RURUrezaUtils.h"
#include "services/feedback/HapticsWrapper.h"
#include "services/feedback/LightbarManager.h"
#include "ui/ScreenFade.h"

namespace Plotwright {
namespace {

// Compares whole names, case included. A name that is not found is thus refused before the fade,
// and not on a dark screen.
bool SceneExists(const std::string& name) {
    return std::ranges::count(engine::Scenes::Names(), name) > 0;
}

// Screens hide themselves when they ask for another scene.
void ShowCurrentScreenAgain() {
    auto* states = UIStateController::Instance();
    if (states->curUIStateBehaviour) states->SetUIState(states->curUIStateBehaviour, true, true);
}

// Each channel has its own flag, so a change can end the music and let a sound effect ring out.
void StopSounds(const RPGSceneTransitionParameters& loadParams) {
    auto* audio = RPGAudioPool::Instance();
    if (loadParams.stopBGM) audio->StopRPGSoundType(RPGSoundType::BGM);
    if (loadParams.stopBGS) audio->StopRPGSoundType(RPGSoundType::BGS);
    if (loadParams.stopSE) audio->StopRPGSoundType(RPGSoundType::SE);
    if (loadParams.stopME) audio->StopRPGSoundType(RPGSoundType::ME);
}

}  // namespace

// Runs a scene change from the checks to the end of the fade in. Both checks come before
// BeginSceneLoad, so a refused request leaves the present scene in place. After that the order is
// fixed: darken, leave the old scene, load the new one, tell the listeners, brighten.
engine::Routine RPGGameManager::LoadSceneProcess(
    std::shared_ptr<SceneTransitionParameters> baseParams) {
    // The cast gives null for a null pointer and also for parameters of another type, so the check
    // below catches both.
    auto loadParams = std::dynamic_pointer_cast<RPGSceneTransitionParameters>(baseParams);
    if (!loadParams) {
        engine::LogError("Could not run LoadSceneProcess. loadParams are null", this);
        co_return LoadSceneProcessFinished();
    }
    if (!SceneExists(loadParams->newSceneName)) {
        engine::LogError("Unable to load target scene; newScene: " + loadParams->newSceneName,
                         this);
        ShowCurrentScreenAgain();
        co_return LoadSceneProcessFinished();
    }

    BeginSceneLoad();
    FadeForSceneLoad(false, *loadParams);
    // The old scene is taken apart only once the screen is dark; otherwise the player would watch
    // it happen.
    co_await WaitForScreenFade();
    LeaveScene(*loadParams);

    if (loadParams->isMapScene)
        co_await LoadMap(loadParams);
    else
        co_await LoadOtherScene(loadParams->newSceneName);
    // After a failed load from map to map the player is still on the map before.
    if (loadParams->isMapScene && !MapLoadingManager::Instance()->InMapScene())
        co_return GiveUpSceneLoad("Unable to load the map; newScene: ", loadParams->newSceneName);

    // Raised with the new scene in place and the screen still dark, so listeners can set things up
    // unseen.
    SceneLoaded->Raise(*loadParams);
    FadeForSceneLoad(true, *loadParams);
    SendNavigation(true);
    LoadSceneProcessFinished();  // the player can move while the screen is still fading in
    co_await WaitForScreenFade();
    // Comes later than LoadSceneProcessFinished. Code that needs the fully bright screen has to
    // wait for this event and not for the end of the process.
    SceneFadeInFinished->Raise(*loadParams);
}

void RPGGameManager::LeaveScene(const RPGSceneTransitionParameters& loadParams) {
    StopSounds(loadParams);
    if (loadParams.stopAllHaptics) HapticsWrapper::Instance()->StopAllHaptics();
    if (loadParams.stopAllLightbarClips) LightbarManager::Instance()->StopAllClips();
    // Goes back to the manager's multiplier and not to 1, so a time scale that the old scene set
    // ends here while the multiplier stays in force.
    engine::Time::SetScale(timeScaleMultiplier());
    // The active scene is still the old one, since loading starts after LeaveScene has returned.
    SceneUnloaded->Raise(engine::Scenes::Active());
    // Another game begins, and nothing of this one goes on in it.
    if (loadParams.pullFromSaveData) {
        CutsceneParsingManager::Instance()->ForceStopAllRunningCutsceneParsers();
        LetterboxArtManager::Instance()->LockInArt(false);
    }
    if (loadParams.changeUIState)
        UIStateController::Instance()->SetUIState(loadParams.setUIState, false, true);
    if (DebugManager::LogSceneChange())
        engine::Log("newSceneName: " + loadParams.newSceneName, this);
}

engine::Routine RPGGameManager::LoadMap(Parameters loadParams) {
    auto* maps = MapLoadingManager::Instance();
    // The maps beside the player's may still be coming. Until then he would stay, and be seen to.
    while (maps->inLoadingProcess()) co_await engine::NextFrame();
    const int mapId = RURUrezaUtils::GetMapIdFromName(loadParams->newSceneName);
    // Asked after the wait above, because a neighbouring map may have finished loading during it
    // and can then be entered the quick way.
    const bool isLoaded = maps->MapIsFullyLoaded(mapId);
    // True when coming from a scene such as the title, false from one map to another. It has to be
    // read before the loading starts, which may change the active scene.
    const bool unloadPrevScene = !RURUrezaUtils::IsMapSceneName(engine::Scenes::Active()->Name());
    if (!isLoaded) ScreenFade::SetOverlayActive();
    // The routine runs on the map manager. For a map that is already loaded it is started but not
    // waited for, and the overlay is not needed either.
    const engine::Routine loading =
        maps->StartRoutine(maps->LoadMainMap(mapId, false, unloadPrevScene, loadParams));
    if (!isLoaded) {
        co_await loading;
        co_await engine::NextFrame();
    }
    co_await LoadAddressableDependencies();
}

engine::Routine RPGGameManager::LoadOtherScene(std::string newSceneName) {
    auto* maps = MapLoadingManager::Instance();
    while (maps->inLoadingProcess()) co_await engine::NextFrame();
    // Stopped before the load, so that no route goes on moving characters whose map is being taken
    // away.
    MoveRouteManager::Instance()->ForceStopRunningAll();
    co_await *engine::Scenes::Load(newSceneName);
    co_await maps->OnAllMapScenesUnloaded();
    // Comes last, when the maps that may still use these assets are gone.
    UnloadAddressableDependencies();
}

engine::Routine RPGGameManager::LoadAddressableDependencies() {
    // Goes by index and asks for the size anew each time, as handlers may be added or removed
    // during a wait. If a third is appended while the first of two is loading, it still gets its
    // turn.
    for (size_t i = 0; i < addressableDependencyHandlers.size(); ++i) {
        engine::Ref<IAddressableDependencyHandler> handler = addressableDependencyHandlers[i];
        if (!handler) continue;
        co_await handler->LoadAddressableDependencies();
        // Checked a second time because the handler may have been destroyed while its assets were
        // loading.
        if (handler) handler->SetAddressableDependenciesLoaded(true);
    }
}

}  // namespace Plotwright
