#pragma once

#include <concepts>

#include "core/managers/GameManagementController.h"

namespace Plotwright {

// The base of every manager and UI state: a component of which the game has one, reached from
// anywhere.
//
//     class AudioManager : public GameManagementBehaviour<AudioManager> {
//         ENGINE_CLASS(AudioManager, engine::Component)
//
// A manager's object stands below the persistent root or is moved there when it is first found. A
// class derived from a manager is found through that manager's Instance. What several managers have
// in common can stand in a Base between them and the component.
template <class T, std::derived_from<engine::Component> Base = engine::Component>
class GameManagementBehaviour : public Base {
public:
    // Throws when the game has no active T. Null only while the game quits and its T is gone.
    static T* Instance() { return m_Instance ? m_Instance : FindInstance(); }
    static bool HasInstance() { return m_Instance; }  // never searches

    // What a manager does when it wakes. Only the one instance gets this call.
    virtual void OnAwake() {}

protected:
    // Takes the whole object away when the game has another T. A manager that overrides this step
    // replaces it: no check for a second one, and no OnAwake.
    void WakeStep() override {
        if (Instance() == this)
            OnAwake();
        else
            GameManagementController::RemoveSecond(*this);
    }

private:
    static T* FindInstance() {
        static_assert(std::same_as<typename T::Self, T>, "the class lacks its ENGINE_CLASS line");
        return m_Instance = static_cast<T*>(GameManagementController::FindManager(T::ClassInfo()));
    }
    void OnGone() final {
        if (m_Instance == this) m_Instance = nullptr;
    }

    inline static T* m_Instance = nullptr;  // never a destroyed one
};

// The base of a class that adds to a manager what only this game needs.
//
//     class RPGDebugManager : public DerivedManager<RPGDebugManager, DebugManager> {
//         ENGINE_CLASS(RPGDebugManager, DebugManager)
template <class T, class Manager>
class DerivedManager : public Manager {
public:
    // The manager; null when it is of another class.
    static T* Instance() { return dynamic_cast<T*>(Manager::Instance()); }
};

}  // namespace Plotwright
