/*
 * Moves settings between sound sources by way of plain records: the getters fill a record from a
 * source, the setters write one to a source, and copying 3D settings is one after the other. The
 * curves are part of the 3D settings and travel with them. CopySettings adds the clip, its
 * position and the playback fields, but not whether the source is playing.
 */
#include "services/audio/AudioExt.h"

#include <stdexcept>

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(AudioSourceCurves, customRolloff, reverbZoneMix, spatialBlend, spread)
ENGINE_FIELDS(AudioSource3DSettings, dopplerLevel, minDistance, maxDistance, rolloffMode,
              spatialBlend, spatialize, spatializePostEffects, spread, curves)

void AudioExt::CopySettings(const engine::SoundSource& source, engine::SoundSource& destination,
                            bool ignoreTime) {
    Copy3DSettings(source, destination);
    destination.SetClip(source.Clip());
    destination.loop = source.loop;
    destination.mute = source.mute;
    destination.group = source.group;
    destination.pan = source.pan;
    destination.pitch = source.pitch;
    destination.playOnAwake = source.playOnAwake;
    destination.priority = source.priority;
    // The position counts samples of the clip, so it is set after the clip.
    if (!ignoreTime) destination.SetPositionInSamples(source.PositionInSamples());
    destination.volume = source.volume;
}

void AudioExt::Copy3DSettings(const engine::SoundSource& source, engine::SoundSource& destination) {
    // The record is complete before anything is written, so a source can even be copied to itself.
    Set3DSettings(destination, Get3DSettings(source));
}

void AudioExt::CopyCurves(const engine::SoundSource* source, engine::SoundSource* destination) {
    // Both pointers are checked before anything is copied, so a throw leaves the destination
    // unchanged.
    if (!source) throw std::invalid_argument("this AudioSource is null");
    if (!destination) throw std::invalid_argument("destination AudioSource is null");
    SetCurves(*destination, GetCurves(*source));
}

void AudioExt::Reset3DSettings(engine::SoundSource& source) {
    // The defaults are the initial values in the record, such as distances from 1 to 500, so
    // changing those changes what a reset does. The curves are reset as well.
    static const AudioSource3DSettings defaults;
    Set3DSettings(source, defaults);
}

AudioSource3DSettings AudioExt::Get3DSettings(const engine::SoundSource& source) {
    // The Doppler and spatialize fields aren't taken from the source and keep their defaults.
    AudioSource3DSettings settings;
    settings.minDistance = source.minDistance;
    settings.maxDistance = source.maxDistance;
    settings.rolloffMode = source.rolloff;
    settings.spatialBlend = source.spatialBlend;
    settings.spread = source.spread;
    settings.curves = GetCurves(source);
    return settings;
}

AudioSourceCurves AudioExt::GetCurves(const engine::SoundSource& source) {
    // reverbZoneMix stays flat at 1, as no field of the source is read for it.
    AudioSourceCurves curves;
    curves.customRolloff = source.customRolloff;
    curves.spatialBlend = source.spatialBlendCurve;
    curves.spread = source.spreadCurve;
    return curves;
}

void AudioExt::Set3DSettings(engine::SoundSource& source, const AudioSource3DSettings& settings) {
    source.minDistance = settings.minDistance;
    source.maxDistance = settings.maxDistance;
    source.rolloff = settings.rolloffMode;
    source.spatialBlend = settings.spatialBlend;
    source.spread = settings.spread;
    // The source's own curves are replaced even if the settings hold only default ones.
    SetCurves(source, settings.curves);
}

void AudioExt::SetCurves(engine::SoundSource& source, const AudioSourceCurves& curves) {
    // A curve added to the record must be handled both here and in GetCurves, or copies would lose
    // it.
    source.customRolloff = curves.customRolloff;
    source.spatialBlendCurve = curves.spatialBlend;
    source.spreadCurve = curves.spread;
}

}  // namespace Plotwright
