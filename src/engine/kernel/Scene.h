#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/kernel/Event.h"
#include "engine/kernel/PerGame.h"
#include "engine/kernel/SceneObject.h"

namespace engine {

// A loaded scene: a name and the objects at the top of its tree.
class Scene final : public Object {
    ENGINE_CLASS(Scene, void)

public:
    explicit Scene(std::string name, bool isLive) : m_name(std::move(name)), m_isLive(isLive) {}
    ~Scene() override;

    const std::string& Name() const override { return m_name; }
    const std::vector<SceneObject*>& Roots() const { return m_roots; }
    bool IsLive() const { return m_isLive; }  // false while it is read, and for templates

    SceneObject* Find(std::string_view path) const;

private:
    friend class SceneObject;
    friend class SceneLoader;

    std::string m_name;
    bool m_isLive;
    std::vector<SceneObject*> m_roots;
};

// A scene that is being loaded or unloaded. A routine may wait for it with co_await *operation.
class SceneOperation {
public:
    // Grows to 0.9 while the scene is read; 1 once it is in the game.
    float Progress() const { return m_progress; }
    bool IsDone() const { return m_progress >= 1; }
    // While false, the scene waits at 0.9, and whatever was asked for later waits behind it.
    bool allowActivation = true;

    struct Awaiter : Wait {
        explicit Awaiter(const SceneOperation& operation) : operation(operation) {}
        bool IsOver() override { return operation.IsDone(); }
        bool await_ready() const { return operation.IsDone(); }
        const SceneOperation& operation;
    };
    Awaiter operator co_await() const { return Awaiter(*this); }

private:
    friend class SceneLoader;
    float m_progress = 0;
};

// Scenes are loaded by the name of their file. What is asked for is done strictly in order, each at
// the beginning of a frame.
struct Scenes {
    enum class Mode { Alone, Added };  // in place of all loaded scenes, or beside them

    // Gives none when there is no such scene.
    static std::shared_ptr<SceneOperation> Load(const std::string& name, Mode mode = Mode::Alone);
    // Gives none when the scene is neither loaded nor asked for.
    static std::shared_ptr<SceneOperation> Unload(const std::string& name);

    static Scene* Active();
    static void SetActive(Scene* scene);
    inline static PerGame<Event<>> ActiveChanged;  // before a new scene comes alive
    static Scene* Find(std::string_view name);     // among the loaded ones
    static std::vector<Scene*> Loaded();
    static std::vector<std::string> Names();  // of all scenes that there are

    // Keeps the object's whole tree across scene loads. It is then in no scene.
    static void KeepAcrossLoads(SceneObject* object);
    // The scene objects at the top, everywhere: the loaded scenes', then the kept ones.
    static std::vector<SceneObject*> AllRoots();

    // The object at "A/B/C", the first name a root's.
    static SceneObject* FindObject(std::string_view path);
    // The first T, everywhere, depth first.
    template <class T>
    static T* FindComponent(bool inactiveToo = false) {
        for (SceneObject* root : AllRoots())
            if (T* found = root->GetComponentInChildren<T>(inactiveToo)) return found;
        return nullptr;
    }
    static Component* FindComponent(const Class& componentClass, bool inactiveToo = false);
    template <class T>
    static std::vector<T*> FindComponents(bool inactiveToo = false) {
        std::vector<T*> all;
        for (SceneObject* root : AllRoots())
            for (T* found : root->GetComponentsInChildren<T>(inactiveToo)) all.push_back(found);
        return all;
    }
};

}  // namespace engine
