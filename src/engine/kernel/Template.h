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

protected:
    void ReadJson(const Json& content) override;

private:
    std::unique_ptr<Scene> m_scene;
};

}  // namespace engine
