/*
 * Shows a character from its event's state: sprite, drawing order, opacity and whether it is seen
 * at all. Turning and advancing a frame write into that state, and RefreshSpriteRenderer carries
 * it to the renderer, in each active frame and when OnStateDataRefresh reports a change.
 * RefreshSpriteAnimation chooses between walking, stepping and coming to rest; FrameStep then acts
 * on the chosen animation state, through RunFrames at the usual pace or through FindIdleFrame at
 * once.
 */
#include "overworld/characters/CharacterAnimator.h"

#include "battlers/InBattle.h"
#include "core/utilities/ReportOnce.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "overworld/characters/CharacterController.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapHandler.h"

namespace Plotwright {

ENGINE_FIELDS(CharacterAnimator)

void CharacterAnimator::PlaceStep() {
    EventBehaviourComponent::PlaceStep();
    m_spriteRenderer = Owner()->GetComponent<engine::SpriteRenderer>();
}

// --- Facing

float CharacterAnimator::SetDirection(RPGDir4 direction) {
    if (eventStateData().directionFix) return -1;
    SetEventPropertyValue(EventVariableType::RPGDir4, direction, false);
    return 0;
}

float CharacterAnimator::TurnRight() {
    switch (GetDirection()) {
        case RPGDir4::Down:
            return SetDirection(RPGDir4::Left);
        case RPGDir4::Left:
            return SetDirection(RPGDir4::Up);
        case RPGDir4::Up:
            return SetDirection(RPGDir4::Right);
        case RPGDir4::Right:
            return SetDirection(RPGDir4::Down);
        default:
            return -1;
    }
}

float CharacterAnimator::TurnLeft() {
    switch (GetDirection()) {
        case RPGDir4::Down:
            return SetDirection(RPGDir4::Right);
        case RPGDir4::Right:
            return SetDirection(RPGDir4::Up);
        case RPGDir4::Up:
            return SetDirection(RPGDir4::Left);
        case RPGDir4::Left:
            return SetDirection(RPGDir4::Down);
        default:
            return -1;
    }
}

// --- Frames

float CharacterAnimator::GetInverseFrameRate(MoveSpeed moveSpeed, bool isDashing,
                                             AnimationState state) {
    // Gives the seconds that one frame is shown. At a speed value of 4 a stepping character has 18
    // - 8 + 1 = 11 times FrameRate, a walking one 10 / 1.5 + 1, about 7.7 times; dashing counts as
    // one speed more. From 10 on the result is negative, which RunFrames refuses.
    int speed = static_cast<int>(moveSpeed) + isDashing;
    float haste = state == AnimationState::Walking ? 1.5f : 1;
    return (static_cast<float>(18 - 2 * speed) / haste + 1) * CharacterController::FrameRate;
}

void CharacterAnimator::SetFrame(int frame) {
    SetEventPropertyValue(EventVariableType::CharacterGraphicFrame, frame, false);
}

void CharacterAnimator::AdvanceFrame() {
    SetFrame((eventStateData().spriteInfo.frame() + 1) % framesInWalkCycle);
}

bool CharacterAnimator::IsDashing() const {
    const CharacterController* controller = eventBehaviour()->characterController;
    return controller && controller->IsDashing();
}

bool CharacterAnimator::IsDisplayingIdleFrame() const {
    // An overriding sprite has no steps to finish, so it counts as idle.
    if (eventStateData().overridingCharacterGraphicSprite) return true;
    auto column = [](int frame) {
        return CharacterGraphicSpriteInfo::frameOrdering[static_cast<size_t>(frame)];
    };
    // Columns are compared, not frame numbers, so that frames sharing a column count as the same.
    // The player has no tile event and is idle in column 1; an event is idle in the column its
    // page names, or in any when it has no page.
    const int shown = column(eventStateData().spriteInfo.frame());
    const TileEventBehaviour* event = tileEventBehaviour();
    if (!event) return shown == 1;
    const EventPageData* page = event->curPageData();
    return !page || shown == column(page->spriteInfo.frame());
}

bool CharacterAnimator::CanShowAnimation() const {
    return eventStateData().stepAnimation || eventStateData().walkAnimation;
}

void CharacterAnimator::StartMovementAnimation(AnimationState state) {
    // Wakes the animator even if no animation may be shown, because the drawing order of somebody
    // who moves has to follow in FrameStep.
    SetRests(false);
    if (!eventStateData().overridingCharacterGraphicSprite && CanShowAnimation())
        m_animationState = state;
}

void CharacterAnimator::StopMovementAnimation(bool forceImmediateIdleFrameUpdate) {
    // Who stops on an idle frame is done at once. Otherwise ToIdle lets the cycle go on at its
    // pace until such a frame comes, and ToIdleImmediate skips to it in the next FrameStep. When
    // forced from IdleFrame, the search runs again, as the graphic may have changed meanwhile.
    const bool isIdle = IsDisplayingIdleFrame();
    if (m_animationState == AnimationState::IdleFrame) {
        if (forceImmediateIdleFrameUpdate)
            m_animationState = AnimationState::ToIdleImmediate;
        else if (!isIdle)
            m_animationState = AnimationState::ToIdle;
    } else if (isIdle) {
        m_animationState = AnimationState::IdleFrame;
    } else {
        m_animationState = forceImmediateIdleFrameUpdate ? AnimationState::ToIdleImmediate
                                                         : AnimationState::ToIdle;
    }
}

void CharacterAnimator::RefreshSpriteAnimation(bool forceImmediateIdleFrameUpdate) {
    // Needs a character controller. During a jump it neither walks nor stands still, so the
    // animation stops.
    const CharacterController& controller = *eventBehaviour()->characterController;
    if (eventStateData().walkAnimation && controller.IsWalking())
        StartWalkingAnimation();
    else if (eventStateData().stepAnimation && controller.IsStandingStill())
        StartSteppingAnimation();
    else
        StopMovementAnimation(forceImmediateIdleFrameUpdate);
}

void CharacterAnimator::FrameStep() {
    if (!m_spriteRenderer || BattleSystem::InBattle()) return;
    // Set before the return below, so that a character with an overriding sprite is still sorted
    // among the others.
    m_spriteRenderer->sortingOrder = DrawingOrder();
    if (eventStateData().overridingCharacterGraphicSprite) return;
    if (m_animationState == AnimationState::ToIdleImmediate)
        FindIdleFrame();
    else if (m_animationState != AnimationState::IdleFrame)
        RunFrames();
    RefreshSpriteRenderer(true);
}

bool CharacterAnimator::SetRests(bool rests) {
    // Once disabled it gets no more turns, so a cycle that still runs has to reach IdleFrame
    // first.
    if (rests && m_animationState != AnimationState::IdleFrame) return false;
    if (rests) FrameStep();  // it may never have had a turn
    SetEnabled(!rests);
    return true;
}

int CharacterAnimator::DrawingOrder() const {
    const MapHandler* map = eventBehaviour()->mapTransform->map();
    if (!map) return 0;
    if (const TileEventBehaviour* event = tileEventBehaviour()) {
        engine::Vector2 position(Owner()->Position());
        // An event in row 3 with order 12 gets 30012, the player in that row 39999. Event orders
        // must stay below 9999, or they reach the player or the next row.
        return map->TranslateStageToRURUrezaPosition(position).y * ordersInRow + event->eventOrder;
    }
    return (eventBehaviour()->characterController->intPosition().y + 1) * ordersInRow - 1;
}

void CharacterAnimator::FindIdleFrame() {
    // Tests each of the four frames once. If none is idle, the last advance is back at the first
    // frame, the state stays, and the search is repeated in the next FrameStep.
    for (int i = 0; i < framesInWalkCycle; ++i) {
        if (IsDisplayingIdleFrame()) {
            m_animationState = AnimationState::IdleFrame;
            m_moveTimer = 0;
            return;
        }
        AdvanceFrame();
    }
    engine::LogError(
        "CharacterAnimator: 'ToIdleImmediate' animation state - failed to find the idle frame.",
        this);
}

void CharacterAnimator::RunFrames() {
    m_moveTimer += engine::Time::Delta();
    const float time =
        GetInverseFrameRate(eventStateData().moveSpeed, IsDashing(), m_animationState);
    // The loop below would never end with such a time, since taking it off doesn't bring the timer
    // under it.
    if (time <= 0)
        return engine::LogError("Inverse frame rate for CharacterAnimator was negative or zero!",
                                this);
    // Makes up for long frames: 0.25 seconds at 0.1 a frame advance twice and leave 0.05. The idle
    // test comes before the advance, so that a character on its idle frame stays there and doesn't
    // begin another round.
    while (m_moveTimer >= time) {
        if (m_animationState == AnimationState::ToIdle && IsDisplayingIdleFrame()) {
            m_animationState = AnimationState::IdleFrame;
            m_moveTimer = 0;
            return;
        }
        AdvanceFrame();
        m_moveTimer -= time;
    }
}

void CharacterAnimator::RefreshSpriteRenderer(bool refreshCharacterGraphicSpriteInfo) {
    if (!m_spriteRenderer) return;
    const EventBehaviourStateData& state = eventStateData();
    if (refreshCharacterGraphicSpriteInfo)
        m_spriteRenderer->sprite = state.spriteInfo.GetSprite(IsDashing());
    // Others hide it for a moment, too.
    if (std::exchange(m_isTransparent, state.transparent) != state.transparent)
        m_spriteRenderer->SetEnabled(!state.transparent);
    m_spriteRenderer->color.a = state.opacity;
    if (state.blendType != BlendType::Normal)
        ReportOnce("CharacterAnimator: asked to handle unexpected blend type " +
                   engine::EnumName(state.blendType) + " for event " + Name());
}

void CharacterAnimator::OnStateDataRefresh(const RefreshStateCallbackOptions& options) {
    if (!options.refreshAny()) return;
    RefreshSpriteRenderer(options.refreshCharacterGraphicSpriteInfo);
    // Not every event has a controller, and RefreshSpriteAnimation relies on one. A new graphic
    // asks for its idle frame at once.
    if (eventBehaviour()->characterController)
        RefreshSpriteAnimation(options.refreshCharacterGraphicSpriteInfo);
}

}  // namespace Plotwright
