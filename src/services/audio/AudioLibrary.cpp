/*
 * Looks up sound presets by key for others to play. On waking it goes through the presets once and
 * warns of each one without a mixer group, but keeps it usable.
 */
#include "services/audio/AudioLibrary.h"

#include "core/containers/SDictionaryType.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {

ENGINE_FIELDS(AudioLibrary, data)

void AudioLibrary::OnAwake() {
    for (auto [key, preset] : data)
        if (!preset.audioMixerGroup)
            engine::LogWarning(
                "The sound \"" + key +
                    "\" has no audioMixerGroup, so it is as loud as ever whatever the "
                    "player's volumes are",
                this);
}

std::optional<AudioClipPreset> AudioLibrary::CreateOverridePreset(
    const std::string& originalPresetKey, const AudioClipPresetOverrides& presetOverrides,
    const AudioClipPreset& customPreset) const {
    const AudioClipPreset* preset = GetPreset(originalPresetKey);
    // An unknown key gives an empty result, so callers must test it before use.
    if (!preset) return {};
    return preset->CreateCloneWithOverrides(presetOverrides, customPreset);
}

}  // namespace Plotwright
