#pragma once

#include <string>

#include "database/records/RPGDir.h"

namespace Plotwright {

// What many parts of the role-playing game ask for.
struct RURUrezaUtils {
    static constexpr int INT_VARIABLES_GVSETID = -754699330;  // the set of numbered variables

    static std::string GetFormattedSceneName(int mapId);  // "Map007"
    static int RPGDir4ToDirIndexer(RPGDir4 direction);    // the row of a character sheet, or -1
};

}  // namespace Plotwright
