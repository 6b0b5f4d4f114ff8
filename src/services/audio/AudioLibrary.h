#pragma once

#include <optional>
#include <string>

#include "core/containers/SDictionary.h"
#include "core/managers/GameManagementBehaviour.h"
#include "services/audio/AudioClipPreset.h"

namespace Plotwright {

// The game's sounds by name. They are authored in templates/AudioLibrary.json.
class AudioLibrary : public GameManagementBehaviour<AudioLibrary> {
    ENGINE_CLASS(AudioLibrary, engine::Component)

public:
    SDictionary<std::string, AudioClipPreset> data;

    const AudioClipPreset* GetPreset(const std::string& key) const { return data.TryGetValue(key); }
    // The preset of that name, with some of its fields replaced by those of the custom one.
    std::optional<AudioClipPreset> CreateOverridePreset(
        const std::string& originalPresetKey, const AudioClipPresetOverrides& presetOverrides,
        const AudioClipPreset& customPreset) const;

    void OnAwake() override;
};

}  // namespace Plotwright
