/*
 * Adds up the decibels of a group into one factor, and finds a parameter by name across the
 * groups. The search goes in order and skips empty entries, so of two parameters with one name the
 * first is set and read.
 */
#include "engine/sound/SoundGroup.h"

#include <cmath>

#include "engine/data/Fields.h"

namespace engine {

ENGINE_FIELDS(SoundParameter, name, decibels)
ENGINE_FIELDS(SoundGroup, parameters)
ENGINE_FIELDS(SoundGroups, groups)

float SoundGroup::Loudness() const {
    float sum = 0;
    for (const SoundParameter& parameter : parameters) {
        if (parameter.decibels <= -80) return 0;
        sum += parameter.decibels;
    }
    // Decibels add where factors multiply: -6 and -14 give -20, which is 10^-1 = 0.1.
    return std::pow(10.0f, sum / 20);
}

bool SoundGroups::SetParameter(std::string_view name, float decibels) {
    SoundParameter* parameter = Find(name);
    if (parameter) parameter->decibels = decibels;
    return parameter;
}

std::optional<float> SoundGroups::GetParameter(std::string_view name) const {
    if (SoundParameter* parameter = Find(name)) return parameter->decibels;
    return {};
}

SoundParameter* SoundGroups::Find(std::string_view name) const {
    for (SoundGroup* group : groups)
        if (group)
            for (SoundParameter& parameter : group->parameters)
                if (parameter.name == name) return &parameter;
    return nullptr;
}

}  // namespace engine
