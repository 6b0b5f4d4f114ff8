#pragma once

#include "engine/kernel/Component.h"

namespace Plotwright {

// The first active component of that class in the game, or none.
engine::Component* FindInScenes(const engine::Class& componentClass);

// The base of a component that is reached from anywhere like a manager, but stays where it stands
// and goes with its scene.
//
//     class SavingIconDisplay : public SceneSingleton<SavingIconDisplay> {
//         ENGINE_CLASS(SavingIconDisplay, engine::Component)
template <class T>
class SceneSingleton : public engine::Component {
public:
    // The first active T in the game, until that is gone; null when there isn't any.
    static T* Instance() {
        if (!m_Instance) m_Instance = static_cast<T*>(FindInScenes(T::ClassInfo()));
        return m_Instance;
    }

private:
    inline static engine::Ref<T> m_Instance;
};

}  // namespace Plotwright
