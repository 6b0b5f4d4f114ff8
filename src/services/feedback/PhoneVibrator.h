#pragma once

namespace Plotwright {

// A phone's vibrator. There is none here, so it only counts what it is asked for; play scripts read
// that as the states `vibratorTicks` and `vibratorCancels`.
struct PhoneVibrator {
    static void Tick();    // as a key of the phone's own keyboard
    static void Cancel();  // whatever it plays

    static int ticks();
    static int cancels();
};

}  // namespace Plotwright
