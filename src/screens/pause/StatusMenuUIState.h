#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "core/ui_states/IUserInterfaceState.h"

namespace Plotwright {

class CanvasGroupFader;
class CharacterStatusElementCore;

// Everything about one of the party.
class StatusMenuUIState : public GameManagementBehaviour<StatusMenuUIState>,
                          public IUserInterfaceState {
    ENGINE_CLASS(StatusMenuUIState, engine::Component)

public:
    engine::Ref<CanvasGroupFader> canvasGroupFader;
    engine::Ref<CharacterStatusElementCore> coreElement;
    int curPartyMemberIndex = 0;  // whoever opens the screen sets it
    bool statusMenuActive() const { return m_statusMenuActive; }

    void OnAwake() override;
    void EnterState(engine::Component*) override { SetStatusMenuActive(true); }
    void ExitState(engine::Component*) override { SetStatusMenuActive(false); }
    void UpdateActiveState() override;
    bool CanTransitionToState(engine::Component*) override { return true; }

private:
    void SetStatusMenuActive(bool setActive);
    void RefreshDisplay();

    bool m_statusMenuActive = false;
};

}  // namespace Plotwright
