#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Enum.h"

namespace Plotwright {

// What a text asks of its typer. Nobody sees these tags:
//     Wait<delay=0.5>... <speed=2>Run!</speed><inputWait> <platform=Switch,PS5>Press A.</platform>
enum class CustomTagType {
    None,
    Delay,
    SpeedChange,
    TypeRateChange,
    BlipIntervalChange,
    BasePitchChange,
    PitchRangeChange,
    BaseVolumeChange,
    VolumeRangeChange,
    PlatformSpecific,
    WaitForInput,
};

struct TextTag {
    CustomTagType type = CustomTagType::None;
    bool isEndTag = false;
    float floatParam1 = 0;
};

// A text that is ready to be typed: its backslashes have done their work (\< is a plain <), and
// what is meant for other platforms is gone.
struct TypedText {
    static TypedText From(std::string_view text);

    std::string text;  // for the label, whose own tags are still in it

    // A character, or a sprite, that appears at once.
    struct Step {
        char32_t character;         // 0 for a sprite
        size_t end;                 // where the text is cut while this is the last one to be seen
        std::vector<TextTag> tags;  // to do before it appears
    };
    std::vector<Step> steps;
    std::vector<TextTag> tagsAtEnd;
};

}  // namespace Plotwright
