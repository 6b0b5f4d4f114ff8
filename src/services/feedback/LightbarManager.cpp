/*
 * Keeps the playing light-bar clips sorted by priority and blends them into one colour. Each
 * update starts from the base colour, goes through the list from the lowest clip to the uppermost,
 * drops those that are over and sends the result to HapticsWrapper. Fixed steps drive this; at
 * time scale 0 FrameStep takes over in the way the mode asks for.
 */
#include "services/feedback/LightbarManager.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"
#include "services/feedback/HapticsWrapper.h"

namespace Plotwright {

ENGINE_FIELDS(LightbarManager, m_baseColor, zeroTimeScaleUpdateMode, zeroTimeScaleOverrideColor)

int LightbarManager::StartClip(LightbarClip* clip, DuplicateClipMode duplicateClipMode,
                               int playCount) {
    if (!clip || clip->playCount <= 0) return notStarted;
    auto playing = std::ranges::find_if(
        activeClips, [&](const ActiveClipData& active) { return active.clip == clip; });
    if (playing != activeClips.end()) {
        if (duplicateClipMode == DuplicateClipMode::DontPlayIfAlreadyPlaying) return notStarted;
        if (duplicateClipMode == DuplicateClipMode::RestartIfAlreadyPlaying) {
            // The play keeps its id and its place in the list, so whoever holds the id can go on
            // using it.
            playing->state = {};  // one more play, and then it is over
            return playing->runtimeId;
        }
    }
    constexpr int lastId = 2147483646;
    // Ids go back to 0 after the last one, since the insertion below counts up first. That avoids
    // an overflow and never hands out -1, which means not started.
    if (runtimeIdIterator == lastId) runtimeIdIterator = -1;
    // Among equals the older ones stay on top. A clip that was destroyed is still in the list.
    auto below = std::ranges::find_if(activeClips, [&](const ActiveClipData& active) {
        // The new clip goes before the first one with a larger number: among 100, 128 and 200 a
        // new 128 lands just before the 200.
        return active.clip && active.clip->priority > clip->priority;
    });
    // Both counts multiply: a clip authored with 3 plays and started with 2 runs 6 times.
    activeClips.insert(below, {clip, ++runtimeIdIterator, {playCount * clip->playCount, 0, {}}});
    return runtimeIdIterator;
}

void LightbarManager::StopClip(const LightbarClip* clip) {
    std::erase_if(activeClips, [&](const ActiveClipData& active) { return active.clip == clip; });
}
void LightbarManager::StopClip(int runtimeId) {
    std::erase_if(activeClips,
                  [&](const ActiveClipData& active) { return active.runtimeId == runtimeId; });
}

int LightbarManager::GetPlayingClipCount(const LightbarClip* clip) const {
    return static_cast<int>(std::ranges::count_if(
        activeClips, [&](const ActiveClipData& active) { return active.clip == clip; }));
}
bool LightbarManager::ClipIsPlaying(int runtimeId) const {
    return std::ranges::count(activeClips, runtimeId, &ActiveClipData::runtimeId) > 0;
}

void LightbarManager::UpdateClips() {
    engine::Color color = baseColor();
    // Going backwards blends from the bottom up, and erasing an entry moves only those already
    // visited.
    for (size_t i = activeClips.size(); i-- > 0;)
        if (!ContinueClip(activeClips[i], color))
            activeClips.erase(activeClips.begin() + static_cast<ptrdiff_t>(i));
    HapticsWrapper::Instance()->SetLightBarColor(color);
}

// Lays it over the colour below. False when it is over.
bool LightbarManager::ContinueClip(ActiveClipData& active, engine::Color& color) {
    // The clip was destroyed while it played, so its entry goes.
    if (!active.clip) return false;
    const LightbarClip& clip = *active.clip;
    LightbarClip::StateData& state = active.state;
    if (state.repeatTimer > 0) {
        state.repeatTimer -= ClipClock::StepSeconds(clip.useUnscaledTime);
        // Between two plays the clip adds nothing and the colour below shows through.
        return true;
    }
    if (clip.RunFixedUpdate(state)) {
        if (--state.playCounter <= 0) return false;
        state.repeatTimer = clip.repeatInterval;
        // The old clocks stand at their end. Dropping them makes the next play begin with new
        // ones.
        state.groupData.clear();
        // Without an interval the code goes on to paint the beginning of the next play in this
        // same step, so no gap flashes between plays.
        if (state.repeatTimer > 0) return true;
    }
    color = clip.GetColor(color, state);
    return true;
}

// There are no fixed steps at time scale 0.
void LightbarManager::FrameStep() {
    if (engine::Time::Scale() != 0) return;
    if (zeroTimeScaleUpdateMode == ZeroTimeScaleUpdateMode::UseOverrideColor)
        HapticsWrapper::Instance()->SetLightBarColor(zeroTimeScaleOverrideColor);
    if (zeroTimeScaleUpdateMode == ZeroTimeScaleUpdateMode::CallFixedUpdateFromUpdate)
        UpdateClips();
}

}  // namespace Plotwright
