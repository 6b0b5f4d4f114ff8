/*
 * Lists the fields of the camera's savegame records and turns a scroll instruction into an offset,
 * its direction's vector times its cells.
 */
#include "overworld/camera/CameraSaveData.h"

#include "engine/data/Fields.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

ENGINE_FIELDS(ScrollInstruction, direction, distance, moveSpeed)
ENGINE_FIELDS(CameraSaveData, scrollOffset, isScrolling, targetScrollOffset, scrollInstruction)

engine::Vector2 ScrollInstruction::GetOffset() const {
    return RURUrezaUtils::RPGDir4ToNormalizedVector(direction) * static_cast<float>(distance);
}

}  // namespace Plotwright
