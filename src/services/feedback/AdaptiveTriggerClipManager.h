#pragma once

#include <vector>

#include "core/managers/GameManagementBehaviour.h"
#include "services/feedback/AdaptiveTriggerClip.h"

namespace Plotwright {

// Plays effects on the gamepad's triggers. Of several clips for a trigger it has the one with the
// lowest priority, and among equals the one that was started first.
class AdaptiveTriggerClipManager : public GameManagementBehaviour<AdaptiveTriggerClipManager> {
    ENGINE_CLASS(AdaptiveTriggerClipManager, engine::Component)

public:
    enum class DuplicateClipMode { DontPlayIfAlreadyPlaying, RestartIfAlreadyPlaying };
    MEMBER_ENUM_NAMES(DuplicateClipMode, DontPlayIfAlreadyPlaying, RestartIfAlreadyPlaying)

    void StartClip(AdaptiveTriggerClip* clip, DuplicateClipMode duplicateClipMode);
    void StopClip(const AdaptiveTriggerClip* clip);
    void StopAllClips();
    bool ClipIsPlaying(const AdaptiveTriggerClip* clip) const;

protected:
    void FixedStep() override;

private:
    struct ActiveClipData {
        engine::Ref<AdaptiveTriggerClip> clip;
        ClipClock clock;
    };
    void SendEffect(AdaptiveTriggerHandler::TriggerEffectTarget side, bool& hadEffect) const;

    std::vector<ActiveClipData> activeClips;  // as they were started
    bool m_leftHadEffect = false, m_rightHadEffect = false;
};

}  // namespace Plotwright
