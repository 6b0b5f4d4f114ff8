/*
 * Declares the screen that shows one party member at a time. Entering and leaving the state both
 * go through SetStatusMenuActive, so opening and closing have a single place.
 */
#pragma once

#include "screens/menus/MenuScreen.h"

namespace Plotwright {

class CharacterStatusElementCore;

// Everything about one of the party.
class StatusMenuUIState : public MenuScreen<StatusMenuUIState> {
    ENGINE_CLASS(StatusMenuUIState, engine::Component)

public:
    engine::Ref<CharacterStatusElementCore> coreElement;
    engine::Ref<engine::SceneObject> othersHint;
    int curPartyMemberIndex = 0;  // whoever opens the screen sets it
    bool statusMenuActive() const { return m_statusMenuActive; }

    void OnAwake() override;
    // The component that was active before is ignored, so the screen opens alike from wherever it
    // is reached.
    void EnterState(engine::Component*) override { SetStatusMenuActive(true); }
    void ExitState(engine::Component*) override { SetStatusMenuActive(false); }
    void UpdateActiveState() override;

private:
    void SetStatusMenuActive(bool setActive);
    void RefreshDisplay();

    bool m_statusMenuActive = false;
};

}  // namespace Plotwright
