/*
 * Takes components through their lives, from waking to their last step, and frees what was
 * destroyed. New components wait as newcomers until RunFirstFrameSteps sorts them into the step
 * lists, so it has to run before those lists do if they are to step in the same frame. Destruction
 * has two halves: an object first reads as none and goes to the graves, which own it from then on;
 * EmptyGraves later clears the lists of it and frees it. EndFrame does this for all that
 * DestroyLater has gathered.
 */
#include "engine/kernel/World.h"

#include <algorithm>
#include <unordered_set>

#include "engine/data/Type.h"
#include "engine/kernel/Asset.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/StepOrder.h"
#include "engine/picture/Picture.h"
#include "engine/picture/Renderer.h"

namespace engine {

World::World() = default;
World::~World() = default;

// The former value is kept, so the end of a nested one leaves the outer one in force.
World::Authoring::Authoring() : before(std::exchange(Game::Current().world->isAuthoring, true)) {}
World::Authoring::~Authoring() { Game::Current().world->isAuthoring = before; }

void World::Call(Component& component, void (Component::*step)()) {
    Attempt(&component, [&] { (component.*step)(); });
}

void World::Add(Component& component) {
    // Looked up once; all later sorting reads the stored number.
    component.m_stepOrder = StepOrder::Of(component.GetClass());
    m_newcomers.push_back(&component);
}

void World::Place(const SceneObject& tree) {
    for (Component* component : tree.GetComponentsInChildren<Component>(true)) Place(*component);
}

void World::BringAlive(const std::vector<Component*>& components) {
    // Two passes, so that an enable step finds its neighbours in the list already woken.
    for (Component* component : components) Wake(*component);
    for (Component* component : components) Refresh(*component);
}

void World::Wake(Component& component) {
    if (component.m_awake || component.IsDestroyed() || !component.m_owner->IsActive()) return;
    // Set before the call, so that a wake step which leads back here isn't run twice.
    component.m_awake = true;
    Call(component, &Component::WakeStep);
}

void World::Refresh(Component& component) {
    if (component.IsDestroyed()) return;
    bool runs = component.m_awake && component.enabled && component.m_owner->IsActive();
    // Steps are called on a change only, so Refresh may be called any number of times.
    if (runs == component.m_running) return;
    component.m_running = runs;
    // A component that was merely disabled steps again at once. A new one waits until
    // RunFirstFrameSteps sets this.
    component.m_stepped = runs && component.m_hadFirstFrame;
    if (runs && !component.m_hadFirstFrame) m_beginners.push_back(&component);
    Call(component, runs ? &Component::EnableStep : &Component::DisableStep);
}

void World::RunFirstFrameSteps() {
    // A first-frame step may make further components, which have theirs in the same go.
    for (size_t i = 0; i < m_beginners.size(); ++i) {
        Component& component = *m_beginners[i];
        // One that was enabled, disabled and enabled again before its first frame is listed twice,
        // and its second entry ends here. One that is disabled by now is dropped, and Refresh
        // lists it again when it is next enabled.
        if (!component.m_running || component.m_hadFirstFrame) continue;
        component.m_hadFirstFrame = component.m_stepped = true;
        Call(component, &Component::FirstFrameStep);
    }
    m_beginners.clear();
    TakeInNewcomers();
}

void World::TakeInNewcomers() {
    if (m_newcomers.empty()) return;
    // Appends the newcomers that have this step, sorts only them, and merges if they don't already
    // fit behind the known ones. Known orders -1, 0 and newcomers 1, 0 become -1, 0, 0, 1 without
    // a merge; a newcomer of -1 needs one and lands behind the known -1. Both the sort and the
    // merge are stable, which keeps the order by age.
    auto take = [this](std::vector<Component*>& list, bool StepSet::*step) {
        const auto known = static_cast<ptrdiff_t>(list.size());
        std::ranges::copy_if(m_newcomers, std::back_inserter(list), [step](const Component* each) {
            return each->hasSteps && each->GetClass().steps.*step;
        });
        const auto middle = list.begin() + known;
        std::ranges::stable_sort(middle, list.end(), {}, &Component::m_stepOrder);
        if (middle != list.begin() && middle != list.end() &&
            (*middle)->m_stepOrder < middle[-1]->m_stepOrder)
            std::ranges::inplace_merge(list, middle, {}, &Component::m_stepOrder);
    };
    take(m_fixedSteps, &StepSet::fixed);
    take(m_frameSteps, &StepSet::frame);
    take(m_lateSteps, &StepSet::late);
    m_newcomers.clear();
}

template <void (Component::*step)()>
void World::Run(const std::vector<Component*>& components) {
    // After a throw, i still stands at the component that threw, and this ++i goes past it: if
    // number 2 of 5 throws, it is logged and the inner loop goes on with 3.
    for (size_t i = 0; i < components.size(); ++i) {
        try {
            // One try block for the whole run: only a step that throws pays for it.
            for (; i < components.size(); ++i) {
                Component* component = components[i];
                // A destroyed component stays listed until EmptyGraves, but DestroyAtOnce has
                // disabled it, so it is passed over here.
                if (component->m_stepped) (component->*step)();
            }
        } catch (...) {
            LogCurrentException(components[i]);
        }
    }
}
// The header calls Run from inline functions but the body is here, so each kind of step has to be
// instantiated by name.
template void World::Run<&Component::FixedStep>(const std::vector<Component*>&);
template void World::Run<&Component::FrameStep>(const std::vector<Component*>&);
template void World::Run<&Component::LateStep>(const std::vector<Component*>&);

void World::RunQuitSteps() {
    // Gathered before the first call, so a quit step may change the trees. A component destroyed
    // meanwhile is no longer awake and gets no call.
    std::vector<Component*> components;
    for (SceneObject* root : Scenes::AllRoots())
        std::ranges::copy(root->GetComponentsInChildren<Component>(true),
                          std::back_inserter(components));
    std::ranges::stable_sort(components, {}, &Component::m_stepOrder);
    for (Component* component : components)
        if (component->m_awake) Call(*component, &Component::QuitStep);
}

void World::EndFrame() {
    while (!m_doomed.empty()) DestroyDoomed();
    EmptyGraves();
    // What has gone may have been the last to refer to an asset, and that one to another.
    for (bool isMore = true; isMore; EmptyGraves()) isMore = Game::Current().assets->UnloadUnused();
}

// Scene objects are emptied one by one, but leave their parents together: looking each one up among
// thousands of siblings would take longer than all the rest.
void World::DestroyDoomed() {
    std::vector<Ref<SceneObject>> emptied;
    // The size is read anew each time, since the steps called here may doom further objects.
    for (size_t i = 0; i < m_doomed.size(); ++i) {
        Object* object = m_doomed[i];
        auto* sceneObject = dynamic_cast<SceneObject*>(object);
        if (!sceneObject) {
            if (object) DestroyAtOnce(*object);
            continue;
        }
        sceneObject->SetActive(false);
        Empty(*sceneObject);
        emptied.push_back(sceneObject);
    }
    // Cleared before the second pass, whose steps may doom more; EndFrame then comes back for
    // those.
    m_doomed.clear();
    // Each list of siblings is noted once, so a thousand objects leaving one parent cost a single
    // pass over its children.
    std::unordered_set<std::vector<SceneObject*>*> left;
    for (SceneObject* object : emptied) {
        if (!object) continue;  // it went with its parent, or was there twice
        Empty(*object);         // of what its neighbours' last steps put there
        left.insert(&object->Siblings());
        object->ReadAsNone();
        m_graves.emplace_back(object);
    }
    for (std::vector<SceneObject*>* siblings : left)
        std::erase_if(*siblings, [](const SceneObject* each) { return each->IsDestroyed(); });
}

void World::EmptyGraves() {
    // This reads the object itself, so the lists must be cleared of it while its memory is still
    // there.
    auto isGone = [](const Object* object) { return object->IsDestroyed(); };
    // What goes may take others with it.
    while (!m_graves.empty()) {
        std::erase_if(Game::Current().picture->renderers, isGone);
        for (auto* list : {&m_fixedSteps, &m_frameSteps, &m_lateSteps, &m_newcomers, &m_beginners})
            std::erase_if(*list, isGone);
        // The member is already empty when the destructors run, so what they bury goes into a
        // fresh list for the next round.
        std::exchange(m_graves, {});
    }
}

void World::DestroyAtOnce(Object& object) {
    if (object.IsDestroyed()) return;
    if (auto* component = dynamic_cast<Component*>(&object)) {
        SceneObject& owner = *component->m_owner;
        // The disable step comes before the destroy step, and a component that never woke gets no
        // destroy step. The awake flag falls before the call, so a destroy step that destroys its
        // own component again doesn't repeat itself.
        component->enabled = false;
        Refresh(*component);
        if (std::exchange(component->m_awake, false)) Call(*component, &Component::DestroyStep);
        if (component->IsDestroyed()) return;  // by its own last step
        component->StopAllRoutines();
        std::erase(owner.m_components, component);
        component->ReadAsNone();
        m_graves.emplace_back(component);
    } else if (auto* sceneObject = dynamic_cast<SceneObject*>(&object)) {
        sceneObject->SetActive(false);
        Bury(*sceneObject);
    } else {
        // Assets have no steps to run; the store only has to let go of them before they are
        // buried.
        Game::Current().assets->Forget(object);
        object.ReadAsNone();
        m_graves.emplace_back(&object);
    }
}

// Children go first, so that a parent's last step finds none that are half gone.
void World::Empty(SceneObject& object) {
    while (!object.m_children.empty()) Bury(*object.m_children.back());
    while (!object.m_components.empty()) DestroyAtOnce(*object.m_components.back());
}

void World::Bury(SceneObject& object) {
    Empty(object);
    // The steps that Empty runs may have destroyed this very object, which must not be buried
    // twice.
    if (object.IsDestroyed()) return;
    std::vector<SceneObject*>& siblings = object.Siblings();
    // Empty takes children from the back, so in that case there is no search among the siblings.
    if (siblings.back() == &object)
        siblings.pop_back();
    else
        std::erase(siblings, &object);
    object.ReadAsNone();
    m_graves.emplace_back(&object);
}

}  // namespace engine
