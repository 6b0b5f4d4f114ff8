/*
 * Plays named states whose curves write straight into float fields of objects and components.
 * Enter looks up the curves' targets once and keeps pointers to them in m_numbers, in the order of
 * the curves; Apply writes the values at m_time through these pointers. FrameStep moves the time
 * on and applies it before it decides about the next state, so a state's last values are written
 * before it is left.
 */
#include "engine/picture/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Time.h"

namespace engine {
namespace {

// The number at "color.a" within a record; none when there is no such number.
float* FindNumber(const Class& type, void* record, std::string_view path) {
    // "color.a" splits into "color", looked up here, and "a", looked up within that field's own
    // type.
    size_t end = path.find('.');
    const Field* field = type.FindField(path.substr(0, end));
    if (!field) return nullptr;
    void* value = field->In(record);
    if (end == path.npos)
        return field->type == &TypeOf<float>() ? static_cast<float*>(value) : nullptr;
    auto* inner = dynamic_cast<const Class*>(field->type);
    return inner ? FindNumber(*inner, value, path.substr(end + 1)) : nullptr;
}

// It is 0 without keys, so a state with neither curves, trigger nor loop is over in its first
// frame.
float EndOf(const Animator::State& state) {
    float end = 0;
    for (const Animator::FieldCurve& each : state.curves)
        if (!each.curve.keys.empty()) end = std::max(end, each.curve.keys.back().time);
    return end;
}

}  // namespace

ENGINE_FIELDS(Animator::FieldCurve, object, field, curve)
ENGINE_FIELDS(Animator::State, name, curves, loops, trigger, next)
ENGINE_FIELDS(Animator, states)

const std::string& Animator::CurrentState() const {
    static const std::string none;
    return m_current < states.size() ? states[m_current].name : none;
}

void Animator::EnableStep() {
    m_trigger.clear();
    if (!states.empty()) Enter(states.front());
}

void Animator::Play(std::string_view name) {
    auto found = std::ranges::find(states, name, &State::name);
    if (found == states.end())
        LogError("Animator: there is no state \"" + std::string(name) + "\"", this);
    else
        Enter(*found);
}

void Animator::Enter(const State& state) {
    // The index comes from the address, so `state` must be an element of `states`, not a copy.
    m_current = size_t(&state - states.data());
    m_time = 0;
    m_numbers.clear();
    for (const FieldCurve& each : state.curves) {
        SceneObject& object = each.object ? *each.object : *Owner();
        // Goes in even when nothing was found, so that numbers and curves keep the same index.
        m_numbers.push_back(Find(object, each.field));
        if (!m_numbers.back().number)
            LogError("Animator: there is no number \"" + each.field + "\"", &object);
    }
    Apply();
}

Animator::Number Animator::Find(SceneObject& object, std::string_view field) {
    size_t point = std::min(field.find('.'), field.size());
    std::string_view first = field.substr(0, point);
    // Without a point, point + 1 would lie past the end, where substr throws.
    std::string_view rest = field.substr(std::min(point + 1, field.size()));
    if (first == "position" || first == "scale") {
        Vector3& vector = first == "scale" ? object.local.scale : object.local.position;
        return {&object, FindNumber(static_cast<const Class&>(TypeOf<Vector3>()), &vector, rest)};
    }
    for (Component* component : object.Components())
        if (component->GetClass().ShortName() == first)
            return {component, FindNumber(component->GetClass(), component, rest)};
    return {};
}

void Animator::Apply() {
    const State& state = states[m_current];
    for (size_t i = 0; i < m_numbers.size(); ++i)
        if (m_numbers[i].owner && m_numbers[i].number)
            *m_numbers[i].number = state.curves[i].curve.At(m_time);
}

void Animator::FrameStep() {
    if (m_current >= states.size()) return;
    const State& state = states[m_current];
    float end = EndOf(state);
    m_time += Time::Delta();
    // With curves of 2 seconds, 2.25 becomes 0.25, so the surplus isn't lost. With an end of 0,
    // fmod would give NaN.
    if (state.loops && end > 0) m_time = std::fmod(m_time, end);
    Apply();
    // A looping state without a trigger doesn't leave by itself.
    bool leaves =
        state.trigger.empty() ? !state.loops && m_time >= end : m_trigger == state.trigger;
    if (state.next.empty() || !leaves) return;
    // Used up before the next state begins, which may wait for the same trigger again.
    if (!state.trigger.empty()) m_trigger.clear();
    Play(state.next);
}

}  // namespace engine
