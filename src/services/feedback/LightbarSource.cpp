/*
 * Starts a clip through LightbarManager and remembers the id of that play. FrameStep checks
 * whether the id still runs, forgets it if not, and starts anew where the clip should always play.
 */
#include "services/feedback/LightbarSource.h"

#include "engine/data/Fields.h"

namespace Plotwright {

ENGINE_FIELDS(LightbarSource, m_clip, autoPlayMode, duplicateClipMode)

void LightbarSource::Play(int playCount) {
    if (m_clip)
        runtimeId = LightbarManager::Instance()->StartClip(m_clip, duplicateClipMode, playCount);
}

void LightbarSource::Stop() {
    // On teardown the manager may be gone already; the id is forgotten either way.
    if (isPlaying() && LightbarManager::HasInstance())
        LightbarManager::Instance()->StopClip(runtimeId);
    runtimeId = LightbarManager::notStarted;
}

void LightbarSource::SetClip(LightbarClip* setClip) {
    // This has to be read before Stop, which resets the id it depends on.
    const bool wasPlaying = isPlaying();
    Stop();
    m_clip = setClip;
    if (wasPlaying) Play();
}

void LightbarSource::EnableStep() {
    if (autoPlayMode != AutoPlayMode::NoAutoPlay) Play();
}

void LightbarSource::FrameStep() {
    if (isPlaying() && !LightbarManager::Instance()->ClipIsPlaying(runtimeId))
        runtimeId = LightbarManager::notStarted;
    if (!isPlaying() && autoPlayMode == AutoPlayMode::EnsureAlwaysPlaying) Play();
}

}  // namespace Plotwright
