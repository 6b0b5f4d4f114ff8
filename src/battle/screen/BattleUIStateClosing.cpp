// The way back to the map, or to the title.

#include "battle/BattleController.h"
#include "battle/screen/BattleBackground.h"
#include "battle/screen/BattleOpening.h"
#include "battle/screen/BattleResultsDisplay.h"
#include "battle/screen/BattleUIState.h"
#include "core/ui_states/UIStateController.h"
#include "engine/kernel/Need.h"
#include "engine/ui/Image.h"
#include "screens/pictures/ScreenTintController.h"
#include "screens/title/GameOverUIState.h"
#include "ui/CanvasGroupFader.h"
#include "ui/ScreenFade.h"

namespace BattleSystem {

void BattleUIState::ExitState(engine::Component* nextStateBehaviour) {
    if (m_state == State::Inactive || m_state == State::TransitionOutAnimation) return;
    const bool isGameOver = nextStateBehaviour && nextStateBehaviour == GameOverUIState::Instance();
    auto* opening = Owner()->GetComponent<BattleOpening>();
    if (opening->runningTransitionIn()) {
        BattleController::Instance()->BreakOff();
        opening->BreakOff();
    }
    m_nextState.reset();
    m_state = State::TransitionOutAnimation;
    StartRoutine(RunClosing(isGameOver));
}

// Another screen may have taken its place before, as the title does after a defeat.
void BattleUIState::Close() {
    if (IsInFront())
        UIStateController::Instance()->SetUIState(nullptr, false, true);
    else
        ExitState(nullptr);
}

// After a defeat the curtain falls over the battle as it stands. Behind a curtain nobody sees the
// battle fade.
engine::Routine BattleUIState::RunClosing(bool isGameOver) {
    BattleController& battle = *BattleController::Instance();
    if (isGameOver) {
        battle.ClearMapResumeAudio();
        co_await engine::WaitUntil([] {
            return ScreenFade::screenFadeState() == ScreenFade::ScreenFadeState::OverlayActive;
        });
    }
    battle.ReleaseMusic();
    const bool isSeen = canvasGroupFader_main->isVisible && ScreenFade::fadeAlpha() < 1;
    if (isSeen)
        co_await engine::Need<BattleBackground>(*battleBackground->Owner()).ReverseBattleback();
    ScreenTintController::ShowOverMap(true);
    canvasGroupFader_main->SetIsVisible(false, !isSeen);
    while (canvasGroupFader_main->IsFading() || PanelsAreMoving()) co_await engine::NextFrame();
    if (battle.InBattleSequence()) {
        battleResultsDisplay->HideResults();
        battle.BreakOff();
    }
    battle.ReleaseEverything();
    SetUIState(State::Inactive);
}

void BattleUIState::ShowGameOver() { GameOverUIState::Instance()->ShowGameOver(); }

}  // namespace BattleSystem
