/*
 * Passes a component's requests on to the running game: the world is told when the enabled flag is
 * set, and the scheduler starts and stops the routines.
 */
#include "engine/kernel/Component.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/World.h"

namespace engine {

ENGINE_FIELDS(Component, enabled)

Component::~Component() = default;

const std::string& Component::Name() const { return m_owner->name; }

bool Component::IsA(const Class& componentClass) const { return GetClass().IsA(componentClass); }

void Component::SetEnabled(bool enable) {
    enabled = enable;
    Game::Current().world->Refresh(*this);
}

void Component::StopAllRoutines() { Game::Current().scheduler.StopAll(*this); }

const Routine& Component::StartRoutine(const Routine& routine) {
    // Only the object's activity and the component's life count here, so a disabled component can
    // start a routine.
    if (m_owner->IsActive() && !IsDestroyed()) {
        Game::Current().scheduler.Start(routine, *this);
    } else {
        LogError("A routine can't start on what is inactive or destroyed", this);
        Routine(routine).Stop();
    }
    return routine;
}

}  // namespace engine
