/*
 * Lists the parallax record's stored members for the engine's field system, without the derived
 * autoScroll().
 */
#include "database/events/ParallaxBackgroundData.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(ParallaxBackgroundData, parallaxGraphicName, loopHorizontal, autoScrollHorizontal,
              loopVertical, autoScrollVertical, manualPositionOverride)

}  // namespace Plotwright
