/*
 * Declares a component that owns at most one remembered play of a clip. Its state is the play's
 * id: enabling may set it, disabling stops that play, and a frame step notices when it has ended.
 */
#pragma once

#include "engine/kernel/Component.h"
#include "services/feedback/LightbarManager.h"

namespace Plotwright {

// Plays a light-bar clip while it is enabled.
class LightbarSource : public engine::Component {
    ENGINE_CLASS(LightbarSource, engine::Component)

public:
    // PlayOnAwake starts the clip at each enabling, not just the first.
    enum class AutoPlayMode { PlayOnAwake, EnsureAlwaysPlaying, NoAutoPlay };
    MEMBER_ENUM_NAMES(AutoPlayMode, PlayOnAwake, EnsureAlwaysPlaying, NoAutoPlay)

    AutoPlayMode autoPlayMode = AutoPlayMode::PlayOnAwake;
    LightbarManager::DuplicateClipMode duplicateClipMode =
        LightbarManager::DuplicateClipMode::PlayAdditive;

    void Play(int playCount = 1);
    void Stop();
    // This goes by the remembered id alone, so after a clip ends it stays true until the next
    // frame step.
    bool isPlaying() const { return runtimeId != LightbarManager::notStarted; }

    LightbarClip* clip() const { return m_clip; }
    void SetClip(LightbarClip* setClip);  // plays on with that one

protected:
    void EnableStep() override;
    void DisableStep() override { Stop(); }
    void FrameStep() override;

private:
    engine::Ref<LightbarClip> m_clip;
    int runtimeId = LightbarManager::notStarted;
};

}  // namespace Plotwright
