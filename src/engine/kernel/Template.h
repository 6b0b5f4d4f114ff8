#pragma once

#include "engine/kernel/Asset.h"
#include "engine/kernel/Scene.h"

namespace engine {

// An authored scene object with all below it, to be put into scenes any number of times. Its file
// reads like an object in a scene.
class Template : public Asset {
    ENGINE_CLASS(Template, Asset)

public:
    // Never wakes: it is there to be copied.
    SceneObject* Original() const;
    SceneObject* Create(SceneObject* parent = nullptr) const { return Copy(Original(), parent); }
    // One that hasn't awoken, for a file that is being read, which takes it at once. Of something
    // large, such as a whole screen, that is the original itself, since it is hardly used twice:
    // the template is gone, and is read anew if it is wanted again.
    SceneObject* Give();

protected:
    void ReadJson(const Json& content) override;

private:
    std::unique_ptr<Scene> m_scene;
};

}  // namespace engine
