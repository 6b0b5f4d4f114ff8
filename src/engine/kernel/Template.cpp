#include "engine/kernel/Template.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneReader.h"

namespace engine {

ENGINE_FIELDS(Template)

SceneObject* Template::Original() const {
    return m_scene && !m_scene->Roots().empty() ? m_scene->Roots().front() : nullptr;
}

void Template::ReadJson(const Json& content) {
    m_scene = std::make_unique<Scene>(name, false);
    SceneReader::Read(content, *m_scene);
}

}  // namespace engine
