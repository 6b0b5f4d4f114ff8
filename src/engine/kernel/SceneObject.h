#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/kernel/Component.h"
#include "engine/math/Placement.h"

namespace engine {

class Scene;

// A thing in a scene: a name and a place in the tree, with components that make it something.
class SceneObject final : public Object {
    ENGINE_CLASS(SceneObject, void)

public:
    // Made at run time, under `parent` or as a root of the active scene.
    static SceneObject* Create(std::string name, SceneObject* parent = nullptr);
    // The same, but as a root it is where nothing wakes until it is moved.
    static SceneObject* CreateUnborn(std::string name, SceneObject* parent = nullptr);
    ~SceneObject() override;

    const std::string& Name() const override { return name; }

    std::string name;
    Placement local;  // within the parent

    // --- Place in the world
    Placement WorldPlacement() const;
    Vector3 Position() const { return WorldPlacement().position; }
    void SetPosition(Vector3 world);

    // --- Tree
    SceneObject* Parent() const { return m_parent; }
    const std::vector<SceneObject*>& Children() const { return m_children; }
    // Keeps its place in the world, or its place within the parent.
    void SetParent(SceneObject* parent, bool keepWorldPlace = true);
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    SceneObject* Root();
    bool IsInside(const SceneObject* ancestor) const;  // or is it itself
    // The scene it is in; none when it is kept across scene loads.
    engine::Scene* Scene() const;
    // "A/B/C", the root's name first.
    std::string Path() const;
    // The object at "A/B/C" below this one, inactive ones included.
    SceneObject* Find(std::string_view path) const;

    // --- Activity
    bool IsActiveItself() const { return m_active; }
    bool IsActive() const { return m_activeInHierarchy; }  // with all its ancestors
    void SetActive(bool active);

    // --- Components. T may be a class, also a base class, or an interface.
    const std::vector<Component*>& Components() const { return m_components; }
    // Has woken and been enabled when this returns, unless the object is inactive.
    Component* AddComponent(const Class& componentClass);
    template <class T>
    T* AddComponent() {
        static_assert(std::same_as<typename T::Self, T>, "the class lacks its ENGINE_CLASS line");
        return static_cast<T*>(AddComponent(T::ClassInfo()));
    }
    template <class T>
    T* GetComponent() const {
        for (Component* component : m_components)
            if (T* found = As<T>(component)) return found;
        return nullptr;
    }
    template <class T>
    T* GetComponentInParents() const {
        for (const SceneObject* object = this; object; object = object->m_parent)
            if (T* found = object->GetComponent<T>()) return found;
        return nullptr;
    }
    // The first one here or below, depth first.
    template <class T>
    T* GetComponentInChildren(bool inactiveToo = false) const {
        T* found = nullptr;
        Visit(inactiveToo,
              [&](const SceneObject& object) { return !(found = object.GetComponent<T>()); });
        return found;
    }
    Component* GetComponentInChildren(const Class& componentClass, bool inactiveToo = false) const;
    template <class T>
    std::vector<T*> GetComponentsInChildren(bool inactiveToo = false) const {
        std::vector<T*> found;
        Visit(inactiveToo, [&](const SceneObject& object) {
            for (Component* component : object.m_components)
                if (T* match = As<T>(component)) found.push_back(match);
            return true;
        });
        return found;
    }
    // Calls `visit` for this and all below, depth first, until it says false.
    template <class Visitor>
    bool Visit(bool inactiveToo, const Visitor& visit) const {
        if (!inactiveToo && !m_activeInHierarchy) return true;
        if (!visit(*this)) return false;
        for (size_t i = 0; i < m_children.size(); ++i)
            if (!m_children[i]->Visit(inactiveToo, visit)) return false;
        return true;
    }

private:
    friend class World;
    friend class SceneLoader;
    friend class SceneReader;
    friend class engine::Scene;
    friend SceneObject* Copy(const SceneObject* original, SceneObject* parent);
    friend struct Scenes;
    SceneObject(std::string name, SceneObject* parent, engine::Scene* scene);
    static SceneObject* FindAmong(const std::vector<SceneObject*>& objects, std::string_view path);
    std::vector<SceneObject*>& Siblings() const;
    void MoveTo(SceneObject* parent, engine::Scene* scene);  // the scene only when it is a root
    void Attach(SceneObject* parent, engine::Scene* scene);
    void RefreshActivity();
    void MarkActive(bool active);

    SceneObject* m_parent = nullptr;
    engine::Scene* m_scene = nullptr;  // set on roots
    std::vector<SceneObject*> m_children;
    std::vector<Component*> m_components;
    bool m_active = true;
    bool m_activeInHierarchy = false;
};

// A copy of the object with all below it, under `parent` or as a root of the active scene.
SceneObject* Copy(const SceneObject* original, SceneObject* parent);
// The same, but it is where nothing wakes until it is moved.
SceneObject* CopyUnborn(const SceneObject* original);

}  // namespace engine
