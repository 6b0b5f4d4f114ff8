#pragma once

#include <vector>

#include "core/colour/ColorSourceData.h"
#include "engine/kernel/Asset.h"
#include "services/feedback/ClipClock.h"

namespace Plotwright {

// An authored animation of a light bar's colour: layers of colour, each with a time of its own,
// over whatever shines below the clip.
class LightbarClip : public engine::Asset {
    ENGINE_CLASS(LightbarClip, engine::Asset)

public:
    int priority = 128;            // the lowest one lies on top
    bool useUnscaledTime = false;  // runs on while the game is slowed down
    int playCount = 1;
    float repeatInterval = 0;  // seconds between two plays

    struct ColorSourceGroupData {
        ENGINE_RECORD(ColorSourceGroupData)
        struct PlaybackData : ClipTiming {
            ENGINE_RECORD(PlaybackData)
            int repeatCount = 0;  // the ends after which it is over
        };
        PlaybackData playbackData;
        ColorHelpers::ColorSourceData colorSourceData;
    };
    std::vector<ColorSourceGroupData> colorSourceGroups;

    // A clip while it plays.
    struct StateData {
        int playCounter = 0;    // plays left, with this one
        float repeatTimer = 0;  // seconds until the next one
        std::vector<ClipClock> groupData;
    };
    // A fixed step. True when this play is over.
    bool RunFixedUpdate(StateData& state) const;
    engine::Color GetColor(engine::Color startColor, const StateData& state) const;
};

}  // namespace Plotwright
