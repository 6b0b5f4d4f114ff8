#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/kernel/Asset.h"

namespace engine {

// A volume that many sources share. 0 decibels leave them as they are, -80 silence them.
struct SoundParameter {
    ENGINE_RECORD(SoundParameter)
    std::string name;
    float decibels = 0;
};

// Sources that are louder and softer together: all parameters of their group apply to them.
class SoundGroup : public Asset {
    ENGINE_CLASS(SoundGroup, Asset)

public:
    std::vector<SoundParameter> parameters;

    float Loudness() const;  // a factor: 1 leaves its sounds as they are
};

// The game's groups, whose parameters are set and read by name.
class SoundGroups : public Asset {
    ENGINE_CLASS(SoundGroups, Asset)

public:
    std::vector<Ref<SoundGroup>> groups;

    // False when no group has that parameter.
    bool SetParameter(std::string_view name, float decibels);
    std::optional<float> GetParameter(std::string_view name) const;

private:
    SoundParameter* Find(std::string_view name) const;
};

}  // namespace engine
