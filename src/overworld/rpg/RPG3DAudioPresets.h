#pragma once

#include "core/containers/SDictionary.h"
#include "core/managers/GameManagementBehaviour.h"
#include "services/audio/AudioExt.h"

namespace Plotwright {

// How far sounds of a place on the map are heard, by names for commands and animations.
class RPG3DAudioPresets : public GameManagementBehaviour<RPG3DAudioPresets> {
    ENGINE_CLASS(RPG3DAudioPresets, engine::Component)

public:
    SDictionary<std::string, AudioSource3DSettings> presets;

    // What is wrong with a key that authored content gives; empty: nothing.
    static std::string ProblemOf(const std::string& key);
};

}  // namespace Plotwright
