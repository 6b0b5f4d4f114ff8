#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/kernel/Scene.h"

namespace engine {

// Carries out what was asked of Scenes.
class SceneLoader {
public:
    SceneLoader() { FindFiles(); }
    void FindFiles();  // the scenes that there are
    void RemoveAll();

    // At the beginning of a frame: as far as the requests can go by now.
    void CarryOut();

private:
    friend struct Scenes;
    struct Request {
        enum class Kind { LoadAlone, LoadAdded, Unload } kind;
        std::string name;
        std::shared_ptr<SceneOperation> operation;
        std::unique_ptr<Scene> scene;  // read, and waiting to be let in
    };

    std::shared_ptr<SceneOperation> Add(Request::Kind kind, const std::string& name);
    bool CarryOut(Request& request);
    std::unique_ptr<Scene> Read(const std::string& name) const;
    void LetIn(std::unique_ptr<Scene> scene);
    void Remove(Scene& scene);

    std::map<std::string, std::string, std::less<>> m_files;  // by scene name
    std::deque<Request> m_requests;
    std::vector<std::unique_ptr<Scene>> m_loaded;
    Scene* m_active = nullptr;
};

}  // namespace engine
