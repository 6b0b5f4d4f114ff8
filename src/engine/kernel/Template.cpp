/*
 * Holds an authored tree of objects in a scene of its own and gives it out as a copy or, if it is
 * large, as the original.
 */
#include "engine/kernel/Template.h"

#include "engine/data/Fields.h"
#include "engine/kernel/SceneReader.h"

namespace engine {
namespace {

// Goes no deeper once the count is below 0, so a huge tree costs count + 1 visits at most. With a
// count of 100, a tree of 100 objects ends at 0 and gives false; one of 101 gives true.
bool HasMoreThan(int count, const SceneObject& object) {
    auto subtract = [&count](auto self, const SceneObject& each) -> void {
        --count;
        for (const SceneObject* child : each.Children())
            if (count >= 0) self(self, *child);
    };
    subtract(subtract, object);
    return count < 0;
}

}  // namespace

ENGINE_FIELDS(Template)

SceneObject* Template::Original() const {
    return m_scene && !m_scene->Roots().empty() ? m_scene->Roots().front() : nullptr;
}

SceneObject* Template::Give() {
    constexpr int mostCopied = 100;
    SceneObject* original = Original();
    if (IsReferred() || !HasMoreThan(mostCopied, *original)) return CopyUnborn(original);
    DestroyAtOnce(this);  // but for what is moved on before the frame ends
    return original;
}

void Template::ReadJson(const Json& content) {
    m_scene = std::make_unique<Scene>(name, false);
    SceneReader::Read(content, *m_scene);
}

}  // namespace engine
