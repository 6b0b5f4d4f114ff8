/*
 * Takes a lost game to its end in one routine. ShowGameOver pauses the cutscenes and makes this
 * the UI state, and EnterState starts GameOverRoutine, which fades out, leaves the maps, fades the
 * screen in and waits for ACCEPT before the quit transition. m_gameOverActive goes up as the
 * routine starts and down in ExitState, and turns away a second ShowGameOver in between.
 */
#include "screens/title/GameOverUIState.h"

#include "core/ui_states/UIStateController.h"
#include "cutscene/parsing/CutsceneParsingManager.h"
#include "database/records/SystemDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Scene.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "overworld/maps/MapLoadingManager.h"
#include "overworld/routes/MoveRouteManager.h"
#include "overworld/rpg/LetterboxArtManager.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "overworld/rpg/RPGGameManager.h"
#include "services/feedback/AdaptiveTriggerClipManager.h"
#include "services/input/InputWrapper.h"
#include "ui/ScreenFade.h"

namespace Plotwright {

ENGINE_FIELDS(GameOverUIState, fadeLength, backgroundImage)

namespace {

void Show(engine::CanvasGroup& screen, bool isShown) {
    screen.alpha = isShown ? 1 : 0;
    // A hidden screen must not catch touches meant for what lies under it.
    screen.interactable = screen.blocksTouches = isShown;
}

engine::Routine WaitForFade() {
    // Waits a frame before the first look, to give a fade just asked for time to begin.
    do co_await engine::NextFrame();
    while (ScreenFade::transitionActive());
}

}  // namespace

void GameOverUIState::OnAwake() {
    canvasGroup = Owner()->GetComponent<engine::CanvasGroup>();
    Show(*canvasGroup, false);
}

void GameOverUIState::ShowGameOver() {
    if (m_gameOverActive)
        return engine::LogError("Cannot ShowGameOver because gameOverActive is already set to true",
                                this);
    if (backgroundImage) backgroundImage->color = SystemDatabase::Instance()->gameOverBGColor;
    CutsceneParsingManager::Instance()->PauseAllRunningCutsceneParsers(true);
    LetterboxArtManager::Instance()->SyncLetterboxFadeWithNextScreenFade(true);
    UIStateController::Instance()->SetUIState(this, false, true);
}

void GameOverUIState::ExitState(engine::Component*) {
    m_gameOverActive = false;
    Show(*canvasGroup, false);
}

engine::Routine GameOverUIState::GameOverRoutine() {
    engine::Log("Game Over start");
    m_gameOverActive = true;
    // Held until the next scene load has been asked for at the end.
    GameManager::Instance()->AddPauseSource(this);
    CutsceneParsingManager::Instance()->ForceStopAllRunningCutsceneParsers();
    RPGAudioPool::Instance()->StopAllRPGSoundTypes();
    RPGAudioPool::Instance()->Play(&SystemDatabase::Instance()->gameOverMusic, RPGSoundType::ME);
    ScreenFade::SetFadeOut(fadeLength);
    co_await WaitForFade();
    co_await LeaveMaps();
    // Real time, as this screen has the game paused.
    co_await engine::WaitRealSeconds(0.25f);

    // Shown while the fade still covers it, so that it appears with the fade-in.
    Show(*canvasGroup, true);
    LetterboxArtManager::Instance()->SwitchToGameOverLetterboxArt();
    ScreenFade::SetFadeIn(fadeLength);
    co_await WaitForFade();
    // ACCEPT is first looked at here, after the fade, so an earlier press skips nothing.
    while (!InputWrapper::IsActionPressed(InputWrapperAction::ACCEPT, true))
        co_await engine::NextFrame();
    AdaptiveTriggerClipManager::Instance()->StopAllClips();
    RPGGameManager::Instance()->LoadScene(RPGGameManager::GetQuitGameTransitionParams());
    GameManager::Instance()->RemovePauseSource(this);
}

engine::Routine GameOverUIState::LeaveMaps() {
    MapLoadingManager& maps = *MapLoadingManager::Instance();
    // Routes are stopped and a running load is waited for, so that neither works on maps being
    // taken away.
    MoveRouteManager::Instance()->ForceStopRunningAll();
    while (maps.inLoadingProcess()) co_await engine::NextFrame();
    co_await *engine::Scenes::Load(RPGGameManager::Instance()->gameOverSceneName);
    co_await maps.OnAllMapScenesUnloaded();
}

}  // namespace Plotwright
