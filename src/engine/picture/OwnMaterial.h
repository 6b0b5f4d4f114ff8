#pragma once

#include "engine/picture/Material.h"

namespace engine {

// For whoever shows something and lets its material be changed for itself alone.
class OwnMaterial {
public:
    // Puts a copy in the shared one's place, unless that was done before. Where there is none, as
    // when its file is missing, it is one that draws pictures as they are.
    Material* Of(Ref<Material>& material) {
        if (material && material == m_copy) return material;
        m_copy = material = material ? Copy(material.Get()) : new Material;
        m_copy->GoWithLastRef();
        return m_copy;
    }

private:
    Ref<Material> m_copy;
};

}  // namespace engine
