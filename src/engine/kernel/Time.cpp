/*
 * Passes each call on to the clock of the current game.
 */
#include "engine/kernel/Time.h"

#include "engine/kernel/Game.h"

namespace engine {
namespace {
// Looked up anew at every call, so no clock of an earlier game is kept; there has to be a current
// game.
Clock& clock() { return Game::Current().clock; }
}  // namespace

float Time::Delta() { return clock().delta; }
float Time::UnscaledDelta() { return clock().unscaledDelta; }
double Time::Now() { return clock().now; }
double Time::UnscaledNow() { return clock().unscaledNow; }
int64_t Time::FrameCount() { return clock().frameCount; }
float Time::Scale() { return clock().scale; }
void Time::SetScale(float scale) { clock().scale = scale; }
double Time::RealNow() { return clock().RealNow(); }

}  // namespace engine
