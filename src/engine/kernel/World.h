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
    void RunFixedSteps() { Run<&Component::FixedStep>(m_fixedSteps); }
    void RunFrameSteps() { Run<&Component::FrameStep>(m_frameSteps); }
    void RunLateSteps() { Run<&Component::LateStep>(m_lateSteps); }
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

private:
    template <void (Component::*step)()>
    static void Run(const std::vector<Component*>& components);
    void TakeInNewcomers();
    static void Call(Component& component, void (Component::*step)());
    void Wake(Component& component);
    void Empty(SceneObject& object);
    void Bury(SceneObject& object);
    void DestroyDoomed();
    void EmptyGraves();

    // The components with such a step: by their class's order, and then by age.
    std::vector<Component*> m_fixedSteps, m_frameSteps, m_lateSteps;
    std::vector<Component*> m_newcomers;            // to be taken into these
    std::vector<Component*> m_beginners;            // still to have their first-frame step
    std::vector<Ref<Object>> m_doomed;              // to destroy when the frame ends
    std::vector<std::unique_ptr<Object>> m_graves;  // destroyed; the memory may still be in use
    int32_t m_lastAuthoredId = 0, m_lastMadeId = 0;
};

}  // namespace engine
