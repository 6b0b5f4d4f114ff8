/*
 * Holds the table of 3D audio presets and checks authored keys against it.
 */
#include "overworld/rpg/RPG3DAudioPresets.h"

#include "core/containers/SDictionaryType.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(RPG3DAudioPresets, presets)

std::string RPG3DAudioPresets::ProblemOf(const std::string& key) {
    // Without an instance there is no table to compare with, so no problem is reported.
    if (key.empty() || !HasInstance() || Instance()->presets.ContainsKey(key)) return "";
    return "there is no 3D audio preset \"" + key + "\"";
}

}  // namespace Plotwright
