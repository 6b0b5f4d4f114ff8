/*
 * Plays one short effect by showing the rows of a character graphic in turn on the sprite renderer
 * beside it. The stored routine marks the animator as busy until Clear empties it, at the natural
 * end or through ForceStop.
 */
#include "overworld/effects/FootstepEffectAnimator.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Need.h"
#include "engine/picture/SpriteRenderer.h"

namespace Plotwright {

ENGINE_FIELDS(FootstepEffectAnimator)

namespace {

// Undefined after Up is what ends the loop in Play.
RPGDir4 NextDirection(RPGDir4 direction) {
    switch (direction) {
        case RPGDir4::Down:
            return RPGDir4::Left;
        case RPGDir4::Left:
            return RPGDir4::Right;
        case RPGDir4::Right:
            return RPGDir4::Up;
        default:
            return RPGDir4::Undefined;
    }
}

}  // namespace

void FootstepEffectAnimator::PlayEffect(const CharacterGraphicSpriteInfo& graphic) {
    if (isPlaying())
        return engine::LogWarning("PlayEffect; FootstepEffectAnimator already playing", this);
    data = graphic;
    playEffectRoutine = Play();
    StartRoutine(playEffectRoutine);
}

engine::Routine FootstepEffectAnimator::Play() {
    auto& renderer = engine::Need<engine::SpriteRenderer>(*Owner());
    // Starts at the direction that the graphic came with: from Down it shows four frames, 0.2
    // seconds in all, from Right only two.
    for (; data.rpgDir4() != RPGDir4::Undefined; data.SetRPGDir4(NextDirection(data.rpgDir4()))) {
        renderer.sprite = data.GetSprite(false);
        co_await engine::WaitSeconds(FRAME_DELAY);
    }
    Clear();
}

void FootstepEffectAnimator::ForceStop() {
    playEffectRoutine.Stop();
    Clear();
}

void FootstepEffectAnimator::Clear() {
    engine::Need<engine::SpriteRenderer>(*Owner()).sprite = nullptr;
    playEffectRoutine = nullptr;
}

}  // namespace Plotwright
