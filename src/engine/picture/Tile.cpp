/*
 * Lists the fields of both tile classes, which TileSheet fills.
 */
#include "engine/picture/Tile.h"

#include "engine/data/Fields.h"

namespace engine {

ENGINE_FIELDS(Tile, sprite)
ENGINE_FIELDS(AnimatedTile, sprites, animationSpeed)

}  // namespace engine
