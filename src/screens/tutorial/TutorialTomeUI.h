#pragma once

#include "screens/menus/MenuScreen.h"

namespace Plotwright {

// The screen behind a tutorial, which is a common event: that one's messages say everything, and
// its end is the end of the screen.
class TutorialTomeUI : public MenuScreen<TutorialTomeUI> {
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

    void EnterState(engine::Component* prevStateBehaviour) override;
    void ExitState(engine::Component* nextStateBehaviour) override;
    void UpdateActiveState() override {}
    bool ShowsTouchControls() const override { return true; }
};

}  // namespace Plotwright
