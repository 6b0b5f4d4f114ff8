/*
 * Ties an object to its Life record, which the references share and whoever lets go last deletes.
 * Destruction itself is handed to the world, and destroying none does nothing.
 */
#include "engine/kernel/Object.h"

#include <stdexcept>

#include "engine/kernel/Game.h"
#include "engine/kernel/World.h"

namespace engine {

Object::Object() : m_life(new Life{this}) {
    World& world = *Game::Current().world;
    m_instanceId = world.NextId(world.isAuthoring);
}

Object::~Object() {
    m_life->object = nullptr;
    if (--m_life->references == 0) delete m_life;
}

void Object::ReadAsNone() {
    // Keeps OnGone from running a second time.
    if (!m_life->object) return;
    m_life->object = nullptr;
    OnGone();
}

void ThrowEmptyRef(std::string_view targetName) {
    throw std::logic_error("A reference to a " + std::string(targetName) + " is empty");
}

void Destroy(Object* object) {
    if (object) Game::Current().world->DestroyLater(*object);
}

void DestroyAtOnce(Object* object) {
    if (object) Game::Current().world->DestroyAtOnce(*object);
}

}  // namespace engine
