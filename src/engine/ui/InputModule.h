#pragma once

#include <map>
#include <memory>

#include "engine/input/PointerInput.h"
#include "engine/ui/Handlers.h"

namespace engine {

// Turns what pointers do into events for the interface. While it is disabled there are none, and
// whatever was held is let go.
class InputModule : public Component {
    ENGINE_CLASS(InputModule, Component)

public:
    void RunFrame();
    // For an object that shows something else now: a finger that lies on it means what was there.
    void ForgetPressesOn(const SceneObject& object);

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    struct Pointer;
    void Point(const PointerInput& input);
    bool IsMeant(Vector2 position, SceneObject* hit);

    struct {
        double time = -1;  // or when it became a click
        Vector2 position;
        Ref<SceneObject> control;  // none: it hit nothing that can be pressed
    } m_lastPress;                 // that counted
    // A handler may disable the module and so empty this.
    std::map<int, std::shared_ptr<Pointer>> m_pointers;
};

}  // namespace engine
