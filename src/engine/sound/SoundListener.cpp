/*
 * Enabling a listener appends it to the sound's list and disabling takes it out, which keeps the
 * list in the order of enabling.
 */
#include "engine/sound/SoundListener.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/sound/Sound.h"

namespace engine {

ENGINE_FIELDS(SoundListener)

void SoundListener::EnableStep() { Game::Current().sound->listeners.push_back(this); }
void SoundListener::DisableStep() { std::erase(Game::Current().sound->listeners, this); }

}  // namespace engine
