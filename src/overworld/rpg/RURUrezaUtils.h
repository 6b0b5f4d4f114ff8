#pragma once

#include <string>
#include <string_view>

#include "core/utilities/Screen.h"
#include "database/records/RPGDir.h"
#include "overworld/rpg/RPGSoundType.h"

namespace Plotwright {

// What many parts of the role-playing game ask for.
struct RURUrezaUtils {
    static constexpr int INT_VARIABLES_GVSETID = -754699330;  // the set of numbered variables

    static std::string GetFormattedSceneName(int mapId);    // "Map007"
    static int GetMapIdFromName(std::string_view mapName);  // all its digits; -1 without any
    static bool IsMapSceneName(std::string_view mapName);
    static std::string GetAudioPath(RPGSoundType type);  // the folder
    static int RPGDir4ToDirIndexer(RPGDir4 direction);   // the row of a character sheet, or -1

    // The text with a sprite in place of each tag that the graphics database has an icon for.
    static std::string ParseStringForControlIcons(std::string input);

    // The player's choice, unless the screen is too small for it.
    static ScreenScalingMode EffectiveScalingMode();
};

}  // namespace Plotwright
