/*
 * Works off a queue of loads and unloads, front first. A load builds a scene that isn't live and
 * reads its file piece by piece within a time budget. When it has been read, its content is there
 * and activation is allowed, the scene joins the loaded ones and its components wake together. A
 * request that can't finish stays at the front and holds back those behind it.
 */
#include "engine/kernel/SceneLoader.h"

#include <algorithm>
#include <chrono>
#include <filesystem>

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneReader.h"
#include "engine/kernel/World.h"

namespace engine {

// The document is declared first because members are built in that order: the reader is made from
// its root, and is destroyed before it.
struct SceneFile {
    SceneFile(std::unique_ptr<JsonDocument> content, Scene& scene)
        : document(std::move(content)), reader(document->root(), scene) {}

    std::unique_ptr<JsonDocument> document;
    SceneReader reader;
};

SceneLoader::SceneLoader() {
    // A budget this large means that ReadOn stops only when the reader has nothing left.
    if (Game::Current().options.headless) secondsPerFrame = 1e9;
    FindFiles();
}
SceneLoader::~SceneLoader() = default;

void SceneLoader::FindFiles() {
    namespace fs = std::filesystem;
    std::error_code error;
    fs::path folder = fs::path(Game::Current().options.content) / "scenes";
    for (const auto& file : fs::recursive_directory_iterator(folder, error))
        if (file.path().extension() == ".json") m_files[file.path().stem()] = file.path();
    if (error) LogError("The scenes can't be found: " + error.message());
}

void SceneLoader::RemoveAll() {
    m_requests.clear();
    while (!m_loaded.empty()) Remove(*m_loaded.back());
}

std::shared_ptr<SceneOperation> SceneLoader::Add(Request::Kind kind, const std::string& name) {
    auto operation = std::make_shared<SceneOperation>();
    m_requests.push_back({kind, name, operation, nullptr, nullptr, {}});
    return operation;
}

void SceneLoader::CarryOut() {
    // What comes alive may ask for more; that waits for the next frame.
    for (size_t left = m_requests.size(); left > 0 && CarryOut(m_requests.front()); --left)
        m_requests.pop_front();
}

// Gives true when the request is done and can be dropped. What wakes in here may add requests: a
// deque's push_back leaves `request` valid, which a vector's would not.
bool SceneLoader::CarryOut(Request& request) {
    if (request.kind == Request::Kind::Unload) {
        // The name is looked up only now, when its turn has come. If the scene is gone, the
        // operation still ends.
        if (Scene* scene = Scenes::Find(request.name)) Remove(*scene);
        request.operation->m_progress = 1;
        return true;
    }
    if (!request.scene) BeginToRead(request);
    if (request.file) ReadOn(request);
    // While there is nothing else to see, the first scene doesn't wait for its pictures.
    const bool isReady = !request.file && (m_loaded.empty() || request.content.IsDone());
    if (!isReady || !request.operation->allowActivation) return false;
    // With A and B loaded and A active, removing A makes B active and raises ActiveChanged;
    // removing B leaves none, without raising it; then LetIn makes the new scene active.
    if (request.kind == Request::Kind::LoadAlone)
        while (!m_loaded.empty()) Remove(*m_loaded.front());
    LetIn(std::move(request.scene));
    request.operation->m_progress = 1;
    return true;
}

// The name must be in m_files, or at() throws. The reader keeps a reference to the scene, so the
// scene has to outlive the file.
void SceneLoader::BeginToRead(Request& request) const {
    World::Authoring authoring;
    request.scene = std::make_unique<Scene>(request.name, false);
    const std::string& path = m_files.at(request.name);
    request.file = std::make_unique<SceneFile>(
        JsonDocument::FromFile(path,
                               std::filesystem::relative(path, Game::Current().options.content)),
        *request.scene);
}

void SceneLoader::ReadOn(Request& request) const {
    using namespace std::chrono;
    const auto end = steady_clock::now() + duration<double>(secondsPerFrame);
    World::Authoring authoring;
    BackgroundLoad::Reading reading(request.content);
    SceneReader& reader = request.file->reader;
    bool isLeft = true;
    // At least one object is read per call, however small the budget, so a load can't stall. The
    // clock is asked only between objects.
    do isLeft = reader.ReadNext();
    while (isLeft && steady_clock::now() < end);
    float& progress = request.operation->m_progress;
    // The reader's share falls when an object turns out to have children: 1 read and 1 waiting
    // gives 0.5, but if that one has 4 children, it is 2 of 6. The maximum keeps the bar at 0.45.
    progress = std::max(progress, 0.9f * reader.Progress());
    if (!isLeft) request.file.reset();
}

void SceneLoader::SetActive(Scene* scene) {
    if (std::exchange(m_active, scene) != scene && scene) Scenes::ActiveChanged->Raise();
}

void SceneLoader::LetIn(std::unique_ptr<Scene> scene) {
    Scene& added = *scene;
    m_loaded.push_back(std::move(scene));
    if (!m_active) SetActive(&added);
    added.m_isLive = true;
    World& world = *Game::Current().world;
    for (SceneObject* root : added.m_roots) world.Place(*root);
    std::vector<Component*> components;
    // Every root is marked before a component wakes, so the first to wake already finds the whole
    // scene active. Marking also has to come before collecting, which passes over inactive
    // objects.
    for (SceneObject* root : added.m_roots) {
        if (!root->m_active) continue;
        root->MarkActive(true);
        std::ranges::copy(root->GetComponentsInChildren<Component>(),
                          std::back_inserter(components));
    }
    world.BringAlive(components);
}

void SceneLoader::Remove(Scene& scene) {
    while (!scene.m_roots.empty()) DestroyAtOnce(scene.m_roots.back());
    auto entry = std::ranges::find(m_loaded, &scene, [](auto& each) { return each.get(); });
    // Taken out of the list but still held, so that the scene exists until another one is active.
    std::unique_ptr<Scene> left = std::move(*entry);
    m_loaded.erase(entry);
    if (m_active == &scene) SetActive(m_loaded.empty() ? nullptr : m_loaded.front().get());
    DestroyAtOnce(left.release());
}

}  // namespace engine
