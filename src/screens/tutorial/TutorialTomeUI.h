#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "core/ui_states/IUserInterfaceState.h"

namespace Plotwright {

class CanvasGroupFader;

// The screen behind a tutorial, which is a common event: that one's messages say everything, and
// its end is the end of the screen.
class TutorialTomeUI : public GameManagementBehaviour<TutorialTomeUI>, public IUserInterfaceState {
    ENGINE_CLASS(TutorialTomeUI, engine::Component)

public:
    static constexpr int commonEventId = 82;

    // Opens the screen, and closes it when it goes, however the event has ended.
    class Reading {
    public:
        Reading();
        ~Reading();
        Reading(const Reading&) = delete;
        Reading& operator=(const Reading&) = delete;

    private:
        bool m_isOpen = false;  // false: the controller had other plans
    };

    void OnAwake() override;
    void EnterState(engine::Component* prevStateBehaviour) override;
    void ExitState(engine::Component* nextStateBehaviour) override;
    void UpdateActiveState() override {}
    bool CanTransitionToState(engine::Component*) override { return true; }
    bool ShowsTouchControls() const override { return true; }

private:
    engine::Ref<CanvasGroupFader> canvasGroupFader;
};

}  // namespace Plotwright
