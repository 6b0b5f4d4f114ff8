#pragma once

#include <string>
#include <vector>

#include "engine/kernel/Component.h"
#include "engine/kernel/SceneObject.h"
#include "engine/math/Curve.h"

namespace engine {

// Moves numbers of its object, and of others, along curves. It is in one of its named states; it
// begins with the first, also whenever its object is activated again.
//
//     "Animator": {"states": [
//         {"name": "Appear", "next": "Hold", "curves": [
//             {"object": "./Logo", "field": "SpriteRenderer.color.a", "curve": [[0, 0], [1, 1]]}]},
//         {"name": "Hold", "trigger": "Leave", "next": "Disappear"},
//         ...
class Animator : public Component {
    ENGINE_CLASS(Animator, Component)

public:
    struct FieldCurve {
        ENGINE_RECORD(FieldCurve)
        Ref<SceneObject> object;  // null for the animator's own object
        std::string field;        // of a component, or "position.x" and the like
        Curve curve;              // by seconds of game time
    };
    // It goes on to `next`, if there is one, on its trigger; without a trigger, at the end of its
    // curves.
    struct State {
        ENGINE_RECORD(State)
        std::string name;
        std::vector<FieldCurve> curves;
        bool loops = false;
        std::string trigger, next;
    };
    std::vector<State> states;

    const std::string& CurrentState() const;
    void Play(std::string_view state);
    void SetTrigger(std::string trigger) { m_trigger = std::move(trigger); }

protected:
    void EnableStep() override;
    void FrameStep() override;

private:
    struct Number {
        Ref<Object> owner;
        float* number = nullptr;
    };
    static Number Find(SceneObject& object, std::string_view field);
    void Enter(const State& state);
    void Apply();

    size_t m_current = 0;
    float m_time = 0;
    std::string m_trigger;          // the one that was set and hasn't been used yet
    std::vector<Number> m_numbers;  // of the current state's curves
};

}  // namespace engine
