#pragma once

#include "engine/kernel/Scene.h"

namespace Plotwright {

// The base of a component that is reached from anywhere like a manager, but stays where it stands
// and goes with its scene.
//
//     class SavingIconDisplay : public SceneSingleton<SavingIconDisplay> {
//         ENGINE_CLASS(SavingIconDisplay, engine::Component)
template <class T>
class SceneSingleton : public engine::Component {
public:
    // The first active one in the game, until that is gone; none when there isn't any.
    static T* Instance() {
        if (!m_Instance) m_Instance = engine::Scenes::FindComponent<T>();
        return m_Instance;
    }

private:
    inline static engine::Ref<T> m_Instance;
};

}  // namespace Plotwright
