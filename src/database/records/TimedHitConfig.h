#pragma once

#include <vector>

#include "database/records/RecordId.h"
#include "engine/data/Describe.h"

namespace Plotwright {

// What a button pressed in the right moment does for a skill. Times are frames of 1/60 s.
class TimedHitConfig {
    ENGINE_RECORD(TimedHitConfig)

    RecordId<Table::Animations> successAnimId = -1;  // -1: none
    float successEffectMultiplier = 2.7f;
    std::vector<RecordId<Table::States>> successAddStateIds;  // on the target
    int startFrameTiming = 0;                                 // the indicator appears
    int hitFrameTiming = 31;                                  // the best moment to press
    int hitTimingWindowBuffer = 0;  // how much earlier or later than usual is good enough
};

}  // namespace Plotwright
