/*
 * Counts ticks and cancels separately for each game and offers both counts to play scripts as
 * text.
 */
#include "services/feedback/PhoneVibrator.h"

#include "engine/kernel/PerGame.h"
#include "engine/kernel/PlayScript.h"

namespace Plotwright {
namespace {

engine::PerGame<int> tickCount, cancelCount;

// The initialiser runs for its effect, registering the states at start-up; the second only follows
// if the first returns true.
[[maybe_unused]] const bool added =
    engine::PlayScript::AddState("vibratorTicks", [] { return std::to_string(*tickCount); }) &&
    engine::PlayScript::AddState("vibratorCancels", [] { return std::to_string(*cancelCount); });

}  // namespace

void PhoneVibrator::Tick() { ++*tickCount; }
void PhoneVibrator::Cancel() { ++*cancelCount; }
int PhoneVibrator::ticks() { return *tickCount; }
int PhoneVibrator::cancels() { return *cancelCount; }

}  // namespace Plotwright
