/*
 * Keeps the tree of scene objects and works out places, paths and activity from it. An object is
 * listed either among its parent's children or among its scene's roots, and Attach changes the
 * list and the pointers together. A new parent, a new scene or a flipped switch leads to
 * RefreshActivity, which compares the result for the whole chain with the stored one and, if it
 * differs, has the World wake or refresh the components below.
 */
#include "engine/kernel/SceneObject.h"

#include <algorithm>
#include <cassert>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Scene.h"
#include "engine/kernel/World.h"

namespace engine {
namespace {

World& world() { return *Game::Current().world; }

}  // namespace

ENGINE_FIELDS(SceneObject)

SceneObject::SceneObject(std::string name, SceneObject* parent, engine::Scene* scene)
    : name(std::move(name)), m_parent(parent), m_scene(parent ? nullptr : scene) {
    // A root needs a scene here, since both calls look into m_scene when there is no parent.
    Siblings().push_back(this);
    RefreshActivity();
}

SceneObject* SceneObject::Create(std::string name, SceneObject* parent) {
    return new SceneObject(std::move(name), parent, Scenes::Active());
}

SceneObject* SceneObject::CreateUnborn(std::string name, SceneObject* parent) {
    return new SceneObject(std::move(name), parent, world().unborn.get());
}

SceneObject::~SceneObject() = default;

// Worked out anew up to the root at each call, so the cost grows with the depth.
Placement SceneObject::WorldPlacement() const {
    return m_parent ? m_parent->WorldPlacement().ToOuter(local) : local;
}

// Under an unturned, unscaled parent at x = 10, the world position x = 12 becomes the local x = 2.
void SceneObject::SetPosition(Vector3 position) {
    local.position = m_parent ? m_parent->WorldPlacement().ToInner(position) : position;
}

// The list that holds this object. It is chosen by m_parent and m_scene as they are now, so after
// these change, a reference got earlier is to the former list.
std::vector<SceneObject*>& SceneObject::Siblings() const {
    return m_parent ? m_parent->m_children : m_scene->m_roots;
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPlace) {
    assert(!(parent && parent->IsInside(this)) && "an object can't be inside itself");
    if (parent == m_parent) return;
    // Taken before Attach, after which it would be reckoned from the new parent.
    Placement place = WorldPlacement();
    // An object that loses its parent becomes a root of the scene it was in. m_scene is read
    // directly because Scene() gives none for a kept tree.
    Attach(parent, Root()->m_scene);
    if (keepWorldPlace) local = parent ? parent->WorldPlacement().ToInner(place) : place;
    RefreshActivity();
}

// Leaves `local` as it is, so the place in the world follows the new parent.
void SceneObject::MoveTo(SceneObject* parent, engine::Scene* scene) {
    Attach(parent, scene);
    RefreshActivity();
}

void SceneObject::Attach(SceneObject* parent, engine::Scene* scene) {
    // Must come before the pointers change, or it would search the new list and leave the object
    // in the old one. The callers refresh the activity afterwards.
    std::erase(Siblings(), this);
    m_parent = parent;
    m_scene = parent ? nullptr : scene;
    Siblings().push_back(this);
    world().Place(*this);
}

int SceneObject::SiblingIndex() const {
    const auto& siblings = Siblings();
    return static_cast<int>(std::ranges::find(siblings, this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
    auto& siblings = Siblings();
    std::erase(siblings, this);
    // Clamped after the object is taken out, so the index counts among the others: of three
    // siblings, index 5 becomes 2, the last place.
    index = std::clamp(index, 0, static_cast<int>(siblings.size()));
    siblings.insert(siblings.begin() + index, this);
}

SceneObject* SceneObject::Root() {
    SceneObject* root = this;
    while (root->m_parent) root = root->m_parent;
    return root;
}

// A null ancestor gives false, as the climb then ends beyond the root.
bool SceneObject::IsInside(const SceneObject* ancestor) const {
    const SceneObject* object = this;
    while (object && object != ancestor) object = object->m_parent;
    return object;
}

Scene* SceneObject::Scene() const {
    engine::Scene* scene = const_cast<SceneObject*>(this)->Root()->m_scene;
    return scene == world().kept.get() ? nullptr : scene;
}

std::string SceneObject::Path() const { return m_parent ? m_parent->Path() + "/" + name : name; }

SceneObject* SceneObject::Find(std::string_view path) const { return FindAmong(m_children, path); }

SceneObject* SceneObject::FindAmong(const std::vector<SceneObject*>& objects,
                                    std::string_view path) {
    size_t slash = path.find('/');
    std::string_view first = path.substr(0, slash);
    for (SceneObject* object : objects) {
        // Several objects may share a name. For "A/B", a first A without a B is passed over and
        // the next A is tried.
        if (object->name != first) continue;
        if (slash == std::string_view::npos) return object;
        if (SceneObject* found = object->Find(path.substr(slash + 1))) return found;
    }
    return nullptr;
}

// Under an inactive parent this only stores the switch; RefreshActivity then finds nothing
// changed.
void SceneObject::SetActive(bool active) {
    if (m_active == active) return;
    m_active = active;
    RefreshActivity();
}

// All of the tree changes before the first of its components hears of it.
void SceneObject::MarkActive(bool active) {
    // Children that are switched off themselves are left out: they and all below are inactive
    // either way.
    m_activeInHierarchy = active;
    for (SceneObject* child : m_children)
        if (child->m_active) child->MarkActive(active);
}

void SceneObject::RefreshActivity() {
    bool active = m_active && (m_parent ? m_parent->m_activeInHierarchy : m_scene->IsLive());
    if (active == m_activeInHierarchy) return;
    MarkActive(active);
    if (active) {
        world().BringAlive(GetComponentsInChildren<Component>());
        return;
    }
    // Inactive ones are asked for too, because MarkActive has just made the whole tree inactive
    // and the search would find nothing.
    for (Component* component : GetComponentsInChildren<Component>(true)) {
        if (component->IsDestroyed()) continue;
        world().Refresh(*component);
        // Asked anew instead of relying on `active`, so the routines go on if the object is active
        // again by now.
        if (!component->m_owner->IsActive()) component->StopAllRoutines();
    }
}

Component* SceneObject::GetComponentInChildren(const Class& componentClass,
                                               bool inactiveToo) const {
    Component* found = nullptr;
    Visit(inactiveToo, [&](const SceneObject& object) {
        for (Component* component : object.m_components)
            if (!found && component->GetClass().IsA(componentClass)) found = component;
        return !found;
    });
    return found;
}

// The class must derive from Component, as the cast isn't checked. The owner and the list are set
// before the World hears of the component, so whatever wakes finds it in place.
Component* SceneObject::AddComponent(const Class& componentClass) {
    assert(componentClass.create && "an abstract class can't be added");
    auto* component = static_cast<Component*>(componentClass.create());
    component->m_owner = this;
    m_components.push_back(component);
    world().Add(*component);
    world().Place(*component);
    world().BringAlive({component});
    return component;
}

}  // namespace engine
