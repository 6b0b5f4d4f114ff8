#include "engine/kernel/StepOrder.h"

namespace Plotwright {
namespace {

const engine::StepOrder stepOrders = {
    // What begins by itself does so before the player takes another step; and whoever moves is
    // shown where he then is. What screens still want saved when the game ends is written last.
    {"CutsceneTrigger", -5},  {"MapHandler", -4},          {"CommonEventsDatabase", -3},
    {"PlayerController", -2}, {"CharacterController", -1}, {"CharacterAnimator", 1},
    {"CameraController", 2},  {"SaveActionController", 3},
};

}  // namespace
}  // namespace Plotwright
