/*
 * Keeps one selected object and passes submit, cancel and move events on to it. The first system
 * enabled registers itself with the interface, where Current finds it. Select works through a
 * queue, so that handlers may select again, and Move notes the lists before and after for
 * IsInListOfMove to compare.
 */
#include "engine/ui/EventSystem.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/ui/UserInterface.h"

namespace engine {

ENGINE_FIELDS(EventSystem, sendsNavigation)

namespace {

// Controls of one list stand beside each other.
SceneObject* ListOf(const SceneObject* control) { return control ? control->Parent() : nullptr; }

}  // namespace

EventSystem* EventSystem::Current() { return Game::Current().ui->eventSystem; }

void EventSystem::EnableStep() {
    Ref<EventSystem>& current = Game::Current().ui->eventSystem;
    if (current) return LogWarning("There is an event system already", this);
    current = this;
}

void EventSystem::DisableStep() {
    Ref<EventSystem>& current = Game::Current().ui->eventSystem;
    // A second system that EnableStep turned away mustn't remove the first when it stops.
    if (current == this) current = nullptr;
}

void EventSystem::Select(SceneObject* object) {
    m_next.push_back(object);
    // When a handler calls this from within the loop below, the object waits in the queue until
    // both events of the present change are sent.
    if (m_isSelecting) return;
    m_isSelecting = true;
    while (!m_next.empty()) {
        Ref<SceneObject> next = m_next.front();
        m_next.pop_front();
        if (next == m_selected) continue;
        // Changed before the events go out, so OnDeselect already finds the new object selected.
        Ref<SceneObject> before = std::exchange(m_selected, next);
        Send(before, &DeselectHandler::OnDeselect);
        Send(next, &SelectHandler::OnSelect);
    }
    m_isSelecting = false;
}

void EventSystem::Submit() {
    pointerLights = false;
    if (sendsNavigation && m_selected && Game::Current().ui->canBePressed(*m_selected))
        Send(m_selected, &SubmitHandler::OnSubmit);
}

void EventSystem::Cancel() {
    if (sendsNavigation) Send(m_selected, &CancelHandler::OnCancel);
}

void EventSystem::Move(MoveDirection direction) {
    pointerLights = false;
    m_movedFrom = ListOf(m_selected);
    if (sendsNavigation) Send(m_selected, &MoveHandler::OnMove, direction);
    m_movedTo = ListOf(m_selected);
}

// Both of them: a list that scrolls selects something else first.
bool EventSystem::IsInListOfMove() const {
    const SceneObject* list = ListOf(m_selected);
    return m_selected && (list == m_movedFrom || list == m_movedTo);
}

}  // namespace engine
