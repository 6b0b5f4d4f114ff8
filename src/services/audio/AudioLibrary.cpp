#include "services/audio/AudioLibrary.h"

#include "core/containers/SDictionaryType.h"
#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(AudioLibrary, data)

std::optional<AudioClipPreset> AudioLibrary::CreateOverridePreset(
    const std::string& originalPresetKey, const AudioClipPresetOverrides& presetOverrides,
    const AudioClipPreset& customPreset) const {
    const AudioClipPreset* preset = GetPreset(originalPresetKey);
    if (!preset) return {};
    return preset->CreateCloneWithOverrides(presetOverrides, customPreset);
}

}  // namespace Plotwright
