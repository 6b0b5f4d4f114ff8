/*
 * Adds the phone's vibrator to the shared clip bookkeeping: whatever stops clips also cancels a
 * vibration that is under way, and a press on the screen gives a tick.
 */
#include "services/feedback/AndroidHapticsHandler.h"

#include "services/feedback/PhoneVibrator.h"

namespace Plotwright {

void AndroidHapticsHandler::StopHapticClip(HapticClip& hapticClip) {
    GenericHapticsHandler::StopHapticClip(hapticClip);
    PhoneVibrator::Cancel();
}
void AndroidHapticsHandler::StopAllLoops() {
    GenericHapticsHandler::StopAllLoops();
    PhoneVibrator::Cancel();
}
void AndroidHapticsHandler::StopAll() {
    GenericHapticsHandler::StopAll();
    PhoneVibrator::Cancel();
}
// Cancels on resuming too, as the argument is ignored.
void AndroidHapticsHandler::SetPaused(bool) { PhoneVibrator::Cancel(); }

void AndroidHapticsHandler::ButtonPressFeedback(bool pressed) {
    if (pressed) PhoneVibrator::Tick();
}

}  // namespace Plotwright
