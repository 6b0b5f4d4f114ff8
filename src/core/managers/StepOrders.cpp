#include "engine/kernel/StepOrder.h"

namespace Plotwright {
namespace {

const engine::StepOrder stepOrders = {
    // A map's autoruns begin before the player, who is older than the map, takes a step on it.
    {"CutsceneTrigger", -1},
};

}  // namespace
}  // namespace Plotwright
