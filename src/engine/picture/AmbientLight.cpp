/*
 * Enabling the component copies its colour into the game's one picture, so the latest wins.
 */
#include "engine/picture/AmbientLight.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Game.h"
#include "engine/picture/Picture.h"

namespace engine {

ENGINE_FIELDS(AmbientLight, color)

void AmbientLight::EnableStep() { Game::Current().picture->ambientLight = color; }

}  // namespace engine
