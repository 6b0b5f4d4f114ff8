#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/kernel/BackgroundLoad.h"
#include "engine/kernel/Scene.h"

namespace engine {

struct SceneFile;

// Carries out what was asked of Scenes.
class SceneLoader {
public:
    SceneLoader();
    ~SceneLoader();
    void FindFiles();  // the scenes that there are
    void RemoveAll();

    // Carries the requests as far as they can go by now. Called at the beginning of a frame.
    void CarryOut();

    // A large scene is read over several frames, so that the one before it goes on meanwhile. A
    // headless run reads it in one, so that it always takes as many.
    double secondsPerFrame = 0.004;

private:
    friend struct Scenes;
    struct Request {
        enum class Kind { LoadAlone, LoadAdded, Unload } kind;
        std::string name;
        std::shared_ptr<SceneOperation> operation;
        std::unique_ptr<Scene> scene;  // being read, or waiting to be let in
        std::unique_ptr<SceneFile> file;
        BackgroundLoad content;  // its pictures and sounds
    };

    std::shared_ptr<SceneOperation> Add(Request::Kind kind, const std::string& name);
    bool CarryOut(Request& request);
    void BeginToRead(Request& request) const;
    void ReadOn(Request& request) const;
    void SetActive(Scene* scene);
    void LetIn(std::unique_ptr<Scene> scene);
    void Remove(Scene& scene);

    std::map<std::string, std::string, std::less<>> m_files;  // by scene name
    std::deque<Request> m_requests;
    std::vector<std::unique_ptr<Scene>> m_loaded;
    Scene* m_active = nullptr;
};

}  // namespace engine
