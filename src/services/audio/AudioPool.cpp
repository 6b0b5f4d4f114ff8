/*
 * Hands out reusable elements to play sounds and keeps track of which are busy. m_pool holds every
 * element made, and each is also in either m_activePool or m_unusedPool. Play takes one through
 * Prepare, which puts it in the active list, then starts and tags it. When its sound ends or is
 * stopped, the element itself calls AudioElementFinished, which moves it back. Stops and fade-outs
 * go through the element's own methods, so they need not touch the lists.
 */
#include "services/audio/AudioPool.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace Plotwright {
namespace {

// The result is a list of its own, so a caller may stop the elements in it although that takes
// them out of m_activePool.
AudioPool::Elements Matching(const AudioPool::Elements& elements, const auto& matches) {
    AudioPool::Elements found;
    std::ranges::copy_if(elements, std::back_inserter(found), matches);
    return found;
}

}  // namespace

ENGINE_FIELDS(AudioPool, maxPoolSize)

AudioPoolElement* AudioPool::Play(const AudioClipPreset* preset, bool loop, float startDelay,
                                  float fadeInTime, bool useUnscaledTime,
                                  std::string_view stringTag) {
    // The preset is tested before Prepare is called: an element taken for nothing would stay
    // active, as it has no routine whose end would give it back.
    AudioPoolElement* element = preset ? Prepare() : nullptr;
    if (!element) return nullptr;
    element->StartPlayRoutine(*preset, loop, startDelay, fadeInTime, useUnscaledTime);
    // The tag has to come after the start, which clears the element's tag.
    element->stringTag = stringTag;
    return element;
}

AudioPoolElement* AudioPool::Play(engine::SoundClip* clip,
                                  AudioManager::MixerGroupType mixerGroupType, float volume,
                                  float pitch, float pan, bool loop, float startDelay,
                                  float fadeInTime, bool useUnscaledTime,
                                  std::string_view stringTag, AudioSourceSpeakerMode speakerMode,
                                  float gamepadVolumeMultiplier) {
    // For None the group is null, and the sound is still played.
    return Play(clip, AudioManager::Instance()->GetAudioMixerGroup(mixerGroupType), volume, pitch,
                pan, loop, startDelay, fadeInTime, useUnscaledTime, stringTag, speakerMode,
                gamepadVolumeMultiplier);
}

AudioPoolElement* AudioPool::Play(engine::SoundClip* clip, engine::SoundGroup* audioMixerGroup,
                                  float volume, float pitch, float pan, bool loop, float startDelay,
                                  float fadeInTime, bool useUnscaledTime,
                                  std::string_view stringTag, AudioSourceSpeakerMode speakerMode,
                                  float gamepadVolumeMultiplier) {
    // As with presets, a null clip takes no element. The start may call Play again for a gamepad's
    // half, which then takes a second one.
    AudioPoolElement* element = clip ? Prepare() : nullptr;
    if (!element) return nullptr;
    element->StartPlayRoutine(clip, audioMixerGroup, volume, pitch, pan, loop, startDelay,
                              fadeInTime, useUnscaledTime, speakerMode, gamepadVolumeMultiplier);
    element->stringTag = stringTag;
    return element;
}

AudioPoolElement* AudioPool::Prepare() {
    AudioPoolElement* element = nullptr;
    // Reuse comes first and is not held to the limit, which counts only when a new element would
    // be made. With a maxPoolSize of 30 and 30 sounds active, the next one gets an error and null.
    if (!m_unusedPool.empty()) {
        element = m_unusedPool.front();
        m_unusedPool.erase(m_unusedPool.begin());
    } else if (static_cast<int>(m_pool.size()) >= maxPoolSize) {
        engine::LogError("Cannot Play() audio! AudioPool has reached its maximum pool size of " +
                             std::to_string(maxPoolSize) +
                             " concurrent AudioSources. Consider reducing the number of "
                             "simultaneous AudioSources being played, or increase the max pool "
                             "size",
                         this);
        return nullptr;
    } else {
        // The number is the element's index in m_pool, so the first is AudioPoolElement0.
        const std::string name = "AudioPoolElement" + std::to_string(m_pool.size());
        element = engine::SceneObject::Create(name, Owner())->AddComponent<AudioPoolElement>();
        m_pool.push_back(element);
    }
    m_activePool.push_back(element);
    // It counts the first use too, so an element's first sound has number 1.
    ++element->handOutNumber;
    return element;
}

void AudioPool::AudioElementFinished(AudioPoolElement& element) {
    // std::erase keeps the order of the others, so the front of the active list is still the one
    // used longest.
    if (!std::erase(m_activePool, &element))
        engine::LogError(
            "AudioLibrary internal error: element finished but is not playing in the activePool!",
            this);
    // Added at the back, while Prepare takes from the front: those freed earlier are used again
    // first.
    m_unusedPool.push_back(&element);
}

bool AudioPool::AudioClipIsPlaying(const engine::SoundClip* audioClip) const {
    // The clip itself is compared, not its name as in the searches below. A sound started from a
    // clip holds it from the start, so it counts during its delay too.
    return audioClip && std::ranges::any_of(m_activePool, [&](const AudioPoolElement* element) {
               return element->audioSource->Clip() == audioClip;
           });
}

bool AudioPool::AudioClipIsPlaying(const engine::SoundClip* audioClip, float matchVolume,
                                   float matchPitch) const {
    return audioClip && std::ranges::any_of(m_activePool, [&](const AudioPoolElement* element) {
               const engine::SoundSource& source = *element->audioSource;
               // These are the source's present values, compared exactly: a sound of volume 1 that
               // is halfway through its fade-in does not match 1.
               return source.Clip() == audioClip && source.volume == matchVolume &&
                      source.pitch == matchPitch;
           });
}

AudioPool::Elements AudioPool::GetAudioPoolElementsWithStringTag(std::string_view stringTag) const {
    return Matching(m_activePool, [&](const AudioPoolElement* element) {
        return element->stringTag == stringTag;
    });
}

AudioPool::Elements AudioPool::GetAudioPoolElementsPlayingClip(
    const engine::SoundClip* audioClip) const {
    // A null clip finds nothing, and its name is not read.
    return audioClip ? GetAudioPoolElementsPlayingClip(audioClip->Name()) : Elements();
}

AudioPool::Elements AudioPool::GetAudioPoolElementsPlayingClip(std::string_view clipName) const {
    return Matching(m_activePool, [&](const AudioPoolElement* element) {
        const engine::SoundClip* clip = element->audioSource->Clip();
        return clip && clip->Name() == clipName;
    });
}

AudioPoolElement* AudioPool::GetAudioPoolElementPlayingClip(
    const engine::SoundClip* audioClip) const {
    const Elements playing = GetAudioPoolElementsPlayingClip(audioClip);
    // Of several, this is the one that has been active longest.
    return playing.empty() ? nullptr : playing.front();
}

void AudioPool::StopAudioPoolElementsPlayingClip(const engine::SoundClip* audioClip) {
    for (AudioPoolElement* element : GetAudioPoolElementsPlayingClip(audioClip))
        element->StopPlayRoutine();
}

void AudioPool::StopAudioPoolElementsWithStringTag(const std::vector<std::string>& stringTags) {
    // Stopping takes elements out of m_activePool, which would upset a loop over it; m_pool stays
    // as it is. With no tags given, nothing is stopped.
    for (AudioPoolElement* element : m_pool)
        if (element->InPlayRoutine() && std::ranges::count(stringTags, element->stringTag))
            element->StopPlayRoutine();
}

void AudioPool::StopAllAudioPoolElements() {
    for (AudioPoolElement* element : m_pool)
        if (element->InPlayRoutine()) element->StopPlayRoutine();
}

void AudioPool::FadeOutAudioPoolElementsWithStringTag(std::string_view stringTag, float duration) {
    // A sound still in its start delay is marked as well and then ends without being heard.
    for (AudioPoolElement* element : m_pool)
        if (element->InPlayRoutine() && element->stringTag == stringTag)
            element->StartFadeOut(duration);
}

void AudioPool::FadeOutAllAudioPoolElements(float duration) {
    // The elements stay active while they fade and come back one by one as each falls silent.
    for (AudioPoolElement* element : m_pool)
        if (element->InPlayRoutine()) element->StartFadeOut(duration);
}

void AudioPool::SetCurrentlyPlayingAudioPaused(bool setPaused, std::string_view stringTag) {
    // Pausing does not move elements between the lists, so the active one can be walked directly.
    // A paused sound keeps its element and still counts towards maxPoolSize.
    for (AudioPoolElement* element : m_activePool)
        if (element->audioSource->Clip() && (stringTag.empty() || element->stringTag == stringTag))
            element->SetPaused(setPaused);
}

}  // namespace Plotwright
