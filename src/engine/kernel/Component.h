#pragma once

#include <string>

#include "engine/kernel/Object.h"
#include "engine/kernel/Routine.h"

namespace engine {

class SceneObject;

// A piece of behaviour or data on a scene object. The engine runs its steps; a class overrides
// those it needs.
class Component : public Object {
    ENGINE_CLASS(Component, void)

public:
    ~Component() override;

    SceneObject* Owner() const { return m_owner; }
    const std::string& Name() const override;  // its scene object's

    bool IsA(const Class& componentClass) const;

    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool enable);
    // Enabled, on an object that is active in the hierarchy, and awake.
    bool IsActiveAndEnabled() const { return m_running; }

    // Runs the routine's first part now and the rest frame by frame, until it ends, is stopped, the
    // object is deactivated or the component destroyed. Disabling the component leaves it running.
    const Routine& StartRoutine(const Routine& routine);
    void StopAllRoutines();

protected:
    // Runs whenever the object has got its place in the tree: read, copied or moved there. Before
    // it wakes, and also while it is inactive.
    virtual void PlaceStep() {}
    // Runs once, when the object is first active, also for a disabled component.
    virtual void WakeStep() {}
    // These run each time the component begins to run, and stops running.
    virtual void EnableStep() {}
    virtual void DisableStep() {}
    // Runs once, before the first of the steps below.
    virtual void FirstFrameStep() {}
    // These run over and over while the component does, in the order that StepOrder.h tells.
    virtual void FixedStep() {}
    virtual void FrameStep() {}
    virtual void LateStep() {}
    // False leaves the last three out, for who is told by another component when to do something.
    // To be said by the wake step: hundreds of calls that do nothing take their time.
    bool hasSteps = true;

    // Runs when the game is about to end, before anything is torn down.
    virtual void QuitStep() {}
    // Runs only for a component that has woken.
    virtual void DestroyStep() {}

private:
    friend class SceneObject;
    friend class World;
    friend class Scheduler;
    friend struct RoutineState;

    SceneObject* m_owner = nullptr;
    RoutineState* m_routines = nullptr;  // the first of its running routines
    bool enabled = true;
    bool m_awake = false;
    bool m_running = false;
    bool m_stepped = false;  // running, and its first-frame step is done
    bool m_hadFirstFrame = false;
    int m_stepOrder = 0;
};

// The component as a T, a class or an interface; none if it isn't one.
template <class T>
T* As(Component* component) {
    if constexpr (requires { typename T::Self; }) {
        if constexpr (std::same_as<typename T::Self, T>)  // much faster than a dynamic cast
            return component->IsA(T::ClassInfo()) ? static_cast<T*>(component) : nullptr;
    }
    return dynamic_cast<T*>(component);
}

}  // namespace engine
