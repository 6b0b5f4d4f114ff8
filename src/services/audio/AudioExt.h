#pragma once

#include "engine/sound/SoundSource.h"

namespace Plotwright {

// How some numbers of a source change with the distance to the listener.
struct AudioSourceCurves {
    ENGINE_RECORD(AudioSourceCurves)
    engine::Curve customRolloff = engine::Curve::EaseInOut({0, 1}, {1, 0});
    engine::Curve reverbZoneMix = engine::Curve::Flat(1);  // the mixer has no reverb yet
    engine::Curve spatialBlend, spread;                    // in place of the numbers below
};

// Where a source is heard from, as it is authored for many of them.
struct AudioSource3DSettings {
    ENGINE_RECORD(AudioSource3DSettings)
    float minDistance = 1, maxDistance = 500;
    engine::Rolloff rolloffMode = engine::Rolloff::Logarithmic;
    float spatialBlend = 0;  // 0: the same from everywhere
    float spread = 0;
    AudioSourceCurves curves;
    // The mixer has neither yet.
    float dopplerLevel = 1;
    bool spatialize = false, spatializePostEffects = false;
};

// Copies the settings of sound sources.
namespace AudioExt {

// With ignoreTime, the destination keeps its position in the clip.
void CopySettings(const engine::SoundSource& source, engine::SoundSource& destination,
                  bool ignoreTime);
void Copy3DSettings(const engine::SoundSource& source, engine::SoundSource& destination);
// Throws when one of them is none.
void CopyCurves(const engine::SoundSource* source, engine::SoundSource* destination);

void Reset3DSettings(engine::SoundSource& source);
AudioSource3DSettings Get3DSettings(const engine::SoundSource& source);
AudioSourceCurves GetCurves(const engine::SoundSource& source);
void Set3DSettings(engine::SoundSource& source, const AudioSource3DSettings& settings);
void SetCurves(engine::SoundSource& source, const AudioSourceCurves& curves);

}  // namespace AudioExt
}  // namespace Plotwright
