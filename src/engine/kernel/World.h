#pragma once

#include <memory>
#include <vector>

#include "engine/kernel/Component.h"
#include "engine/kernel/Scene.h"

namespace engine {

// Runs the steps of a game's components, and takes away what was destroyed.
class World {
public:
    World();
    ~World();

    void Add(Component& component);
    void Place(Component& component) { Call(component, &Component::PlaceStep); }
    void Place(const SceneObject& tree);
    // Wakes those that are on active objects, then enables them.
    void BringAlive(const std::vector<Component*>& components);
    void Refresh(Component& component);  // enables or disables it as it now should be

    void RunFirstFrameSteps();
    void RunFixedSteps() { Run<&Component::FixedStep>(m_fixedSteps, Component::fixedStep); }
    void RunFrameSteps() { Run<&Component::FrameStep>(m_frameSteps, Component::frameStep); }
    void RunLateSteps() { Run<&Component::LateStep>(m_lateSteps, Component::lateStep); }
    void RunQuitSteps();

    void DestroyLater(Object& object) { m_doomed.push_back(&object); }
    void DestroyAtOnce(Object& object);
    void EndFrame();  // what was destroyed goes

    int32_t NextId(bool authored) { return authored ? ++m_lastAuthoredId : --m_lastMadeId; }

    // While one lives, new objects count as authored.
    struct Authoring {
        Authoring();
        ~Authoring();
        bool before;
    };

    std::unique_ptr<Scene> kept;    // the objects that stay across scene loads
    std::unique_ptr<Scene> unborn;  // where copies are put together before they come alive
    bool isAuthoring = false;
    bool someLackSteps = false;  // found while the steps ran

private:
    template <void (Component::*step)()>
    void Run(std::vector<Component*>& components, uint8_t flag);
    void Call(Component& component, void (Component::*step)());
    void Wake(Component& component);
    void Bury(SceneObject& object);
    void EmptyGraves();

    // In the order in which the components were made.
    std::vector<Component*> m_fixedSteps, m_frameSteps, m_lateSteps;
    std::vector<Component*> m_beginners;            // still to have their first-frame step
    std::vector<Ref<Object>> m_doomed;              // to destroy when the frame ends
    std::vector<std::unique_ptr<Object>> m_graves;  // destroyed; the memory may still be in use
    int32_t m_lastAuthoredId = 0, m_lastMadeId = 0;
};

}  // namespace engine
