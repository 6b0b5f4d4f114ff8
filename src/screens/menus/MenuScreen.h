#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "core/ui_states/IUserInterfaceState.h"
#include "ui/CanvasGroupFader.h"

namespace Plotwright {

// What every menu is: a state that the player can be in, of which the game has one, and a fader
// beside it that shows and hides it.
//
//     class StatusMenuUIState : public MenuScreen<StatusMenuUIState> {
//         ENGINE_CLASS(StatusMenuUIState, engine::Component)
template <class T>
class MenuScreen : public GameManagementBehaviour<T>, public IUserInterfaceState {
public:
    engine::Ref<CanvasGroupFader> canvasGroupFader;

protected:
    void WakeStep() override {
        canvasGroupFader = this->Owner()->template GetComponent<CanvasGroupFader>();
        GameManagementBehaviour<T>::WakeStep();
    }
};

}  // namespace Plotwright
