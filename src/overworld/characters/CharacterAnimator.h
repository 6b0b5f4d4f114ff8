#pragma once

#include "engine/picture/SpriteRenderer.h"
#include "overworld/events/EventBehaviourComponent.h"

namespace Plotwright {

// Shows somebody on the map: whom they face, the frames of their steps, and before or behind whom
// they stand. All of that is in the event's state.
class CharacterAnimator : public EventBehaviourComponent {
    ENGINE_CLASS(CharacterAnimator, EventBehaviourComponent)

public:
    enum class AnimationState {
        IdleFrame,
        ToIdle,           // goes on until an idle frame comes
        ToIdleImmediate,  // shows one in the next frame
        Stepping,
        Walking
    };

    engine::SpriteRenderer* spriteRenderer() const { return m_spriteRenderer; }
    AnimationState animationState() const { return m_animationState; }

    // --- Facing. All give -1 when the character doesn't turn.
    RPGDir4 GetDirection() const { return eventStateData().spriteInfo.rpgDir4(); }
    float SetDirection(RPGDir4 direction);
    float TurnRight();  // clockwise, as seen from above
    float TurnLeft();

    // --- Frames
    static constexpr int framesInWalkCycle = 4;
    static float GetInverseFrameRate(MoveSpeed moveSpeed, bool isDashing, AnimationState state);
    void SetFrame(int frame);
    bool IsDisplayingIdleFrame() const;
    bool CanShowAnimation() const;
    void StartWalkingAnimation() { StartMovementAnimation(AnimationState::Walking); }
    void StartSteppingAnimation() { StartMovementAnimation(AnimationState::Stepping); }
    void StopMovementAnimation(bool forceImmediateIdleFrameUpdate);
    // Walks, steps or stands, whichever it should do now.
    void RefreshSpriteAnimation(bool forceImmediateIdleFrameUpdate);
    void RefreshSpriteRenderer(bool refreshCharacterGraphicSpriteInfo);

    // Whoever stands in a row of the map has one of so many drawing orders.
    static constexpr int ordersInRow = 10'000;

    // Who rests looks as before until something changes. False: they still move.
    bool SetRests(bool rests);

    void OnStateDataRefresh(const RefreshStateCallbackOptions& options) override;

protected:
    void PlaceStep() override;
    void FrameStep() override;

private:
    void StartMovementAnimation(AnimationState state);
    // Who stands further down the map comes before the others. In one row it goes by the events'
    // orders, and the player is before them all.
    int DrawingOrder() const;
    bool IsDashing() const;
    void AdvanceFrame();
    void RunFrames();
    void FindIdleFrame();

    engine::Ref<engine::SpriteRenderer> m_spriteRenderer;
    AnimationState m_animationState = AnimationState::IdleFrame;
    float m_moveTimer = 0;  // seconds that the frame has been shown
    bool m_isTransparent = false;
};

}  // namespace Plotwright
