/*
 * Gives the rest of the program its access to scenes, through the SceneLoader of the current game.
 * Load and Unload only add a request and give back its operation, while the other functions answer
 * at once from what is loaded. Objects kept across loads live in a scene of the world that isn't
 * among the loaded ones, so searches through AllRoots add it.
 */
#include "engine/kernel/Scene.h"

#include <algorithm>
#include <iterator>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/SceneLoader.h"
#include "engine/kernel/World.h"

namespace engine {
namespace {
SceneLoader& loader() { return *Game::Current().scenes; }
}  // namespace

ENGINE_FIELDS(Scene)

Scene::~Scene() {
    while (!m_roots.empty()) DestroyAtOnce(m_roots.back());
}

SceneObject* Scene::Find(std::string_view path) const {
    return SceneObject::FindAmong(m_roots, path);
}

std::shared_ptr<SceneOperation> Scenes::Load(const std::string& name, Mode mode) {
    using Kind = SceneLoader::Request::Kind;
    // An unknown name gives null and leaves no request behind.
    if (!loader().m_files.contains(name)) return nullptr;
    return loader().Add(mode == Mode::Alone ? Kind::LoadAlone : Kind::LoadAdded, name);
}

// A request that names the scene is enough, so one that was asked for but isn't loaded yet can be
// unloaded too. With neither a scene nor a request this gives null.
std::shared_ptr<SceneOperation> Scenes::Unload(const std::string& name) {
    const bool isAskedFor = std::ranges::any_of(
        loader().m_requests, [&](const auto& request) { return request.name == name; });
    if (!Find(name) && !isAskedFor) return nullptr;
    return loader().Add(SceneLoader::Request::Kind::Unload, name);
}

Scene* Scenes::Active() { return loader().m_active; }
void Scenes::SetActive(Scene* scene) { loader().SetActive(scene); }

Scene* Scenes::Find(std::string_view name) {
    for (auto& scene : loader().m_loaded)
        if (scene->Name() == name) return scene.get();
    return nullptr;
}

std::vector<Scene*> Scenes::Loaded() {
    std::vector<Scene*> scenes;
    for (auto& scene : loader().m_loaded) scenes.push_back(scene.get());
    return scenes;
}

std::vector<std::string> Scenes::Names() {
    std::vector<std::string> names;
    for (auto& [name, file] : loader().m_files) names.push_back(name);
    return names;
}

// The whole tree moves, from its root down, even when `object` is deep inside it.
void Scenes::KeepAcrossLoads(SceneObject* object) {
    object->Root()->MoveTo(nullptr, Game::Current().world->kept.get());
}

// The roots of the kept scene come last, which makes FindComponent prefer a component in a loaded
// scene.
std::vector<SceneObject*> Scenes::AllRoots() {
    std::vector<SceneObject*> roots;
    for (Scene* scene : Loaded()) std::ranges::copy(scene->Roots(), std::back_inserter(roots));
    std::ranges::copy(Game::Current().world->kept->Roots(), std::back_inserter(roots));
    return roots;
}

SceneObject* Scenes::FindObject(std::string_view path) {
    return SceneObject::FindAmong(AllRoots(), path);
}

// Gives the first one found, in the order of AllRoots, or null.
Component* Scenes::FindComponent(const Class& componentClass, bool inactiveToo) {
    for (SceneObject* root : AllRoots())
        if (Component* found = root->GetComponentInChildren(componentClass, inactiveToo))
            return found;
    return nullptr;
}

}  // namespace engine
