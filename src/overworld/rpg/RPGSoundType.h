#pragma once

#include "engine/data/Enum.h"

namespace Plotwright {

// The channels of a map's sound: music, ambience, short pieces of music, and sounds.
enum class RPGSoundType { BGM, BGS, ME, SE };
ENUM_NAMES(RPGSoundType, BGM, BGS, ME, SE)

}  // namespace Plotwright
