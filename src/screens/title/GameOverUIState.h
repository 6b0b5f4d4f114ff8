#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "core/scenes/IGamePauser.h"
#include "core/ui_states/IUserInterfaceState.h"

namespace engine {
class CanvasGroup;
class Image;
}  // namespace engine

namespace Plotwright {

// The end of a lost game, from where only the title is left to go to.
class GameOverUIState : public GameManagementBehaviour<GameOverUIState>,
                        public IUserInterfaceState,
                        public IGamePauser {
    ENGINE_CLASS(GameOverUIState, engine::Component)

public:
    void ShowGameOver();  // from wherever the game is
    bool gameOverActive() const { return m_gameOverActive; }

    float fadeLength = 2;                        // seconds, each way
    engine::Ref<engine::Image> backgroundImage;  // may be none

    void OnAwake() override;
    void EnterState(engine::Component*) override { StartRoutine(GameOverRoutine()); }
    void ExitState(engine::Component*) override;
    void UpdateActiveState() override {}

private:
    engine::Routine GameOverRoutine();
    engine::Routine LeaveMaps();

    engine::Ref<engine::CanvasGroup> canvasGroup;
    bool m_gameOverActive = false;
};

}  // namespace Plotwright
