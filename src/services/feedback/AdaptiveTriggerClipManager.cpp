/*
 * Keeps the list of playing trigger clips and decides at each fixed step what either trigger
 * feels. The step first advances the clocks and drops clips that have ended, then picks a clip for
 * the left and the right separately. The order of the list matters, because it settles ties in
 * priority.
 */
#include "services/feedback/AdaptiveTriggerClipManager.h"

#include <algorithm>

#include "core/saving/UserSettingsDataManager.h"
#include "engine/data/Fields.h"

namespace Plotwright {

using namespace AdaptiveTriggerHandler;

ENGINE_FIELDS(AdaptiveTriggerClipManager)

void AdaptiveTriggerClipManager::StartClip(AdaptiveTriggerClip* clip,
                                           DuplicateClipMode duplicateClipMode) {
    if (!clip) return;
    auto playing = std::ranges::find_if(
        activeClips, [&](const ActiveClipData& active) { return active.clip == clip; });
    // A clip is in the list at most once. A restart only resets its clock, so it keeps its place
    // among clips of equal priority.
    if (playing == activeClips.end())
        activeClips.push_back({clip, {}});
    else if (duplicateClipMode == DuplicateClipMode::RestartIfAlreadyPlaying)
        playing->clock = {};
}

void AdaptiveTriggerClipManager::StopClip(const AdaptiveTriggerClip* clip) {
    std::erase_if(activeClips, [&](const ActiveClipData& active) { return active.clip == clip; });
}

void AdaptiveTriggerClipManager::StopAllClips() {
    activeClips.clear();
    ResetAllTriggers(TriggerEffectTarget::Both);
}

bool AdaptiveTriggerClipManager::ClipIsPlaying(const AdaptiveTriggerClip* clip) const {
    return std::ranges::any_of(activeClips,
                               [&](const ActiveClipData& active) { return active.clip == clip; });
}

void AdaptiveTriggerClipManager::FixedStep() {
    // While the setting is off the clocks stand still, so clips go on from the same point once it
    // is on again.
    if (!UserSettingsDataManager::Instance()->userSettingsData().adaptiveTriggersEnabled)
        return ResetAllTriggers(TriggerEffectTarget::Both);
    // Destroyed clips have to go before SendEffect, which uses each clip unchecked.
    std::erase_if(activeClips, [](ActiveClipData& active) {
        const AdaptiveTriggerClip* clip = active.clip;
        return !clip ||
               active.clock.Advance(clip->timing(), clip->playCount, clip->useUnscaledTime);
    });
    SendEffect(TriggerEffectTarget::Left, m_leftHadEffect);
    SendEffect(TriggerEffectTarget::Right, m_rightHadEffect);
}

// A trigger whose last clip has ended is reset, whatever the other one does.
void AdaptiveTriggerClipManager::SendEffect(TriggerEffectTarget side, bool& hadEffect) const {
    const AdaptiveTriggerClip* chosen = nullptr;
    TriggerData effect;
    for (const auto& [clip, clock] : activeClips) {
        // With priorities 128, 100, 100 the second clip wins: the third is not lower.
        if (chosen && clip->priority >= chosen->priority) continue;
        TriggerData own = clip->GetTriggerData(clock.time);
        if (own.target != side && own.target != TriggerEffectTarget::Both) continue;
        chosen = clip;
        effect = std::move(own);
    }
    if (chosen) {
        // An effect for both triggers is narrowed to this side, or it would overwrite what the
        // other one has chosen.
        effect.target = side;
        ProcessAdaptiveTriggerCmd(effect);
    } else if (hadEffect) {
        // Sent once, as hadEffect turns false below.
        ResetAllTriggers(side);
    }
    hadEffect = chosen;
}

}  // namespace Plotwright
