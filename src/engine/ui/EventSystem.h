#pragma once

#include <deque>

#include "engine/ui/Handlers.h"

namespace engine {

// Knows which object is selected, and sends it what the player decides without a pointer.
class EventSystem : public Component {
    ENGINE_CLASS(EventSystem, Component)

public:
    static EventSystem* Current();  // none without one that runs

    SceneObject* Selected() const { return m_selected; }
    // None leaves nothing selected. Selecting what is selected already sends no events; clear the
    // selection first if they are wanted. Asked for while a change is under way, it comes after it.
    void Select(SceneObject* object);
    bool IsSelecting() const { return m_isSelecting; }

    // To the selected object. Nothing is sent while navigation is off.
    void Submit();
    void Cancel();
    void Move(MoveDirection direction);
    bool sendsNavigation = true;
    // Whether the player is still in the list in which the last move was made, or to which it led.
    // What has opened since isn't meant by a direction that he holds on.
    bool IsInListOfMove() const;

    // The player has just moved a pointer, and so looks at what lies under it.
    bool pointerLights = false;

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    Ref<SceneObject> m_selected;
    Ref<SceneObject> m_movedFrom, m_movedTo;  // the lists
    bool m_isSelecting = false;
    std::deque<Ref<SceneObject>> m_next;
};

}  // namespace engine
