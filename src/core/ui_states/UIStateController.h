#pragma once

#include "core/managers/GameManagementBehaviour.h"
#include "core/ui_states/IUserInterfaceState.h"

namespace Plotwright {

// The one screen or mode that the player is in; none while walking the map.
class UIStateController : public GameManagementBehaviour<UIStateController> {
    ENGINE_CLASS(UIStateController, engine::Component)

public:
    engine::Ref<engine::Component> curUIStateBehaviour;
    // Unscaled seconds between two accepted changes, and until a new question can be answered.
    float changeStateMinWaitTime = 0.25f;

    // Leaves the current state at once and enters the new one, or none, late in the next frame.
    // Refuses silently within the minimum wait, and when the state is the current one already.
    // Gives the state that is current now, or none when none was asked for.
    IUserInterfaceState* SetUIState(engine::Component* newStateBehaviour,
                                    bool allowTransitionToSameState, bool ignoreMinWaitTime);
    virtual IUserInterfaceState* SetUIState(engine::Component* newStateBehaviour, bool& success,
                                            bool allowTransitionToSameState,
                                            bool ignoreMinWaitTime);

    IUserInterfaceState* stateInterface() const { return GetIStateUI(curUIStateBehaviour); }
    bool waitTimerRunning() const { return changeStateWaitTimer > 0; }
    bool IsChangingState() const { return static_cast<bool>(enterStateNextFrameRoutine); }
    bool IsState(const engine::Component* component) const;
    bool IsState(const engine::Class& stateClass) const;  // true only for exactly that class
    virtual bool CanUpdateActiveState() const;            // false while a scene loads
    // Only the current screen can be pressed, though others may still be seen. Nor can one that has
    // just come: whoever presses it then has meant what was there before.
    bool CanBePressed(const engine::SceneObject& object) const;
    // The same for a question that opens over the current screen.
    void OnQuestionOpened();
    bool HasNewQuestion() const;
    static IUserInterfaceState* GetIStateUI(engine::Component* component);

protected:
    void WakeStep() override;
    void FrameStep() override;
    virtual engine::Routine EnterStateNextFrame(engine::Ref<engine::Component> lastStateBehaviour,
                                                engine::Ref<engine::Component> newStateBehaviour);

    float changeStateWaitTimer = 0;  // unscaled seconds until a change is accepted again

private:
    void StartEnterStep(engine::Component* lastStateBehaviour,
                        engine::Component* newStateBehaviour);

    engine::Routine enterStateNextFrameRoutine;
    double m_questionOpened = -1;  // in unscaled time
};

}  // namespace Plotwright
