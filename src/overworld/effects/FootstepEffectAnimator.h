#pragma once

#include "database/assets/CharacterGraphicSpriteInfo.h"
#include "engine/kernel/Component.h"

namespace Plotwright {

// Shows once what a step throws up. The four rows of a character sheet are its frames.
class FootstepEffectAnimator : public engine::Component {
    ENGINE_CLASS(FootstepEffectAnimator, engine::Component)

public:
    static constexpr float FRAME_DELAY = 0.05f;  // seconds

    bool isPlaying() const { return static_cast<bool>(playEffectRoutine); }
    void PlayEffect(const CharacterGraphicSpriteInfo& graphic);
    void ForceStop();

private:
    engine::Routine Play();
    void Clear();

    CharacterGraphicSpriteInfo data;
    engine::Routine playEffectRoutine;
};

}  // namespace Plotwright
