#pragma once

#include <string_view>

#include "engine/data/Enum.h"

namespace Plotwright {

// What can be changed of somebody on the map. The first four are an event's own switches.
enum class EventVariableType {
    Undefined,
    SelfSwitchA,
    SelfSwitchB,
    SelfSwitchC,
    SelfSwitchD,
    Speed,
    Frequency,
    WalkingAnimation,
    SteppingAnimation,
    DirectionFix,
    Through,
    Transparent,
    Graphic,
    Opacity,
    Blending,
    MapPosition,
    RPGDir4,
    ParsingMode,
    ParsingCommandIndex,
    CharacterGraphicIndexedStringKey,
    CharacterGraphicFrame,
    IsOverridingCharacterGraphicSprite
};
ENUM_NAMES(EventVariableType, Undefined, SelfSwitchA, SelfSwitchB, SelfSwitchC, SelfSwitchD, Speed,
           Frequency, WalkingAnimation, SteppingAnimation, DirectionFix, Through, Transparent,
           Graphic, Opacity, Blending, MapPosition, RPGDir4, ParsingMode, ParsingCommandIndex,
           CharacterGraphicIndexedStringKey, CharacterGraphicFrame,
           IsOverridingCharacterGraphicSprite)

struct EventVariableTypeExtensions {
    static EventVariableType FromString(std::string_view letter);  // "A" to "D", in any letter case
};

}  // namespace Plotwright
