#pragma once

namespace Plotwright {

// How the time of a clip of light or resistance runs.
struct ClipTiming {
    float lifetime = 1;  // in seconds; 0 or less ends it at once
    float speedMultiplier = 1;
    bool loop = false;      // it never ends by itself
    bool pingPong = false;  // each play runs the other way
    float loopTime = 0;     // where a further play begins, unless it runs the other way
};

// Where a playing clip is in its time.
struct ClipClock {
    float time = 0;
    bool reverse = false;
    int repeatCount = 0;  // the ends that it has come to

    // A fixed step. True when that was the clip's last end, the endCount-th.
    bool Advance(const ClipTiming& timing, int endCount, bool useUnscaledTime);
    static float StepSeconds(bool useUnscaledTime);
};

}  // namespace Plotwright
