/*
 * Moves a character over the map by steps, jumps or at once. SetMovement tests a step if asked to,
 * BeginStep notes where it leads, and Walk carries it on frame by frame until AtEndPosition puts
 * the character exactly on its goal; Jump and GoOnJumping do the same along an arc. Both ways
 * share movementState, the start and end tiles and stageEndPosition, so SetMovement refuses a step
 * while a motion is under way. Map tiles count rows downwards but stage positions count upwards,
 * and the code goes back and forth between the two. SetMovement and Jump return the seconds needed
 * or one of the special values for a refusal.
 */
#include "overworld/characters/CharacterController.h"

#include <algorithm>
#include <cmath>

#include "battlers/InBattle.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "overworld/characters/CharacterAnimator.h"
#include "overworld/characters/MapTransform.h"
#include "overworld/characters/PlayerController.h"
#include "overworld/events/PlayerEventBehaviour.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/routes/MoveRouteManager.h"
#include "overworld/rpg/RURUrezaUtils.h"

namespace Plotwright {

using engine::Vector2;
using engine::Vector2Int;

ENGINE_FIELDS(CharacterController, jumpMovementDecider, overrideZPosition,
              transformPositionOverride, ignoreOffscreenHalt)

namespace {

// A fortieth of a cell. A walk this near its goal counts as arrived, so the next step can follow
// without waiting for Walk to go past the end.
constexpr float closeToEndPositionThreshold = 0.025f;

Vector2 Normalized(Vector2 way) {
    // A way of next to no length gives zero instead of a division by almost nothing; Walk relies
    // on that when it lands right on the goal.
    float length = way.Length();
    return length <= 1e-5f ? Vector2() : way / length;
}

Vector2Int operator+(Vector2Int a, Vector2Int b) { return {a.x + b.x, a.y + b.y}; }
Vector2Int operator-(Vector2Int a, Vector2Int b) { return {a.x - b.x, a.y - b.y}; }
Vector2 ToVector2(Vector2Int v) { return {static_cast<float>(v.x), static_cast<float>(v.y)}; }

int Sign(int number) { return (number > 0) - (number < 0); }

}  // namespace

// --- Asking

MapHandler* CharacterController::map() const { return eventBehaviour()->mapTransform->map(); }

Vector2Int CharacterController::intPosition() const {
    // Somebody on the way still belongs to the tile they left, until a walk is all but over or a
    // jump has landed.
    if (IsWalking()) return IsCloseEnoughToEndPosition() ? endTile : startTile;
    return IsJumping() ? startTile : eventBehaviour()->mapTransform->mapPosition();
}

Vector2Int CharacterController::LastStationaryRPGPosition() const {
    // Before the first motion there is no start tile, and the map transform's position stands in
    // for it.
    return startTile == InvalidPosition ? eventBehaviour()->mapTransform->mapPosition() : startTile;
}

bool CharacterController::IsCloseEnoughToEndPosition() const {
    return IsWalking() &&
           (stageEndPosition - Vector2(Owner()->Position())).Length() < closeToEndPositionThreshold;
}

RPGDir4 CharacterController::GetDirectionToPlayer() const {
    Vector2Int player = PlayerEventBehaviour::Instance()->mapTransform->mapPosition();
    return RURUrezaUtils::VectorToRPGDir4(
        ToVector2(player - eventBehaviour()->mapTransform->mapPosition()));
}

float CharacterController::moveSpeedMultiplier() const {
    return RURUrezaUtils::GetMoveSpeedEnumMultiplier(eventStateData().moveSpeed, IsDashing());
}

float CharacterController::calculatedMoveSpeed() const {
    float speed = moveSpeedMultiplier() * RURUrezaUtils::BASE_MOVE_SPEED;
    // Without a route a cell takes 1 / speed seconds, with one 1 / speed + FrameRate. At 4 cells a
    // second that is 0.25 seconds plus one FrameRate.
    if (!activeMoveRouteId) return speed;
    return speed / (1 + speed * FrameRate);  // a frame more for each cell
}

float CharacterController::GetTimeToMoveDistance(Vector2 start, Vector2 end) const {
    // A diagonal step is about 1.41 cells long and takes that much longer. Walk keeps to the same
    // speed, so the time given here fits the movement.
    return (end - start).Length() / calculatedMoveSpeed();
}

// --- Whether a step is allowed

CharacterController::MovementValidity CharacterController::IsValidMove(RPGDir8 direction) const {
    // This passes everything, the edge of the map included.
    if (eventStateData().through) return MovementValidity::Valid;
    auto firstHindrance = [this](const RPGDir8ToRPGDir4Data& way) {
        for (RPGDir4 step : way.directions)
            if (MovementValidity validity = IsValidMoveDirection(step);
                validity != MovementValidity::Valid)
                return validity;
        return MovementValidity::Valid;
    };
    MovementValidity result = MovementValidity::Valid;
    // A direction may be made up of straight steps in more than one way, and one way without a
    // hindrance is enough. If none is free, the answer is the hindrance of the first way, since
    // later ones don't replace it.
    for (const RPGDir8ToRPGDir4Data& way : RPGDirExtensions::ToRPGDir4(direction)) {
        MovementValidity validity = firstHindrance(way);
        if (validity == MovementValidity::Valid) return validity;
        if (result == MovementValidity::Valid) result = validity;
    }
    return result;
}

CharacterController::MovementValidity CharacterController::IsValidMoveDirection(
    RPGDir4 direction) const {
    using enum MovementValidity;
    // The stage cell serves for the edges and the passability, the map position further down for
    // events and the player. The two count rows in opposite directions and must not be mixed.
    engine::Vector3 position = Owner()->Position();
    Vector2Int here{static_cast<int>(std::floor(position.x)),
                    static_cast<int>(std::floor(position.y))};
    Vector2Int there = here + RPGDirExtensions::ToStageVector2Int(direction);
    // The edges are tested first, so passability is never asked for a neighbour outside the map.
    if (there.x < 0 || there.y < 0 || there.x >= map()->width() || there.y >= map()->height() ||
        !CanMoveThroughTile(here, direction))
        return BlockedByTilePassability;
    Vector2Int target =
        RPGDirExtensions::Translate(direction, eventBehaviour()->mapTransform->mapPosition(), true);
    if (!IsEventBlockingTile(target)) return Valid;
    return IsBlockedByPlayer(target) ? BlockedByPlayer : BlockedByEvent;
}

bool CharacterController::CanMoveThroughTile(Vector2Int worldCell, RPGDir4 direction) const {
    auto isOpen = [this](Vector2Int cell, RPGDir4 side) {
        return map()->CanMoveInOutOfTile(ToVector2(cell), TileLayer::Background,
                                         TileLayer::Foreground, side);
    };
    // Both sides of the border have to be open: going right needs the right side of this cell and
    // the left side of the next.
    return isOpen(worldCell, direction) &&
           isOpen(worldCell + RPGDirExtensions::ToStageVector2Int(direction),
                  RPGDirExtensions::ReverseDirection(direction));
}

bool CharacterController::IsEventBlockingTile(Vector2Int cell) const {
    if (eventStateData().through) return false;
    // Whoever has no tile event is the player.
    const bool isPlayer = !tileEventBehaviour();
    return map()->IsEventBlocking(isPlayer, cell) || IsBlockedByPlayer(cell);
}

bool CharacterController::IsBlockedByPlayer(Vector2Int cell) const {
    const TileEventBehaviour* event = tileEventBehaviour();
    const PlayerEventBehaviour* player = PlayerEventBehaviour::Instance();
    // Only events can be blocked by the player, and only those on the level of the characters. The
    // player is therefore never in their own way.
    return event && player && event->displayPriority == DisplayPriority::SameAsCharacters &&
           player->mapTransform->mapPosition() == cell;
}

// --- Moving

float CharacterController::SetMovement(Vector2Int movement, int flags) {
    if (movementState == CharacterMovementState::CantMove) return InvalidSetMovement;
    // Here the vector is the tile to go to, not a way. Nothing is tested, and a walk or jump under
    // way is broken off.
    if (flags & Instant) {
        m_hasMoved = true;
        TeleportToPosition(movement);
        endTile = startTile;
        return 0;
    }
    if (IsJumping()) return AlreadyInMotionSetMovement;
    if (IsWalking()) {
        // A walk that is almost over is ended first, so that the new step starts from the tile it
        // led to and not from the one before.
        if (!IsCloseEnoughToEndPosition()) return AlreadyInMotionSetMovement;
        AtEndPosition();
    }
    // At most one cell along each axis: (3, -2) becomes (1, -1).
    Vector2Int step{Sign(movement.x), Sign(movement.y)};
    if (flags & ValidateMovement) {
        MovementValidity validity = IsValidMove(RPGDirExtensions::Vector2IntToRPGDir8(step));
        if (validity != MovementValidity::Valid) return Refuse(validity, step, flags);
    }
    BeginStep(step, flags);
    float time = GetTimeToMoveDistance(ToVector2(startTile), ToVector2(endTile));
    if (time > 0) eventBehaviour()->mapTransform->TransitioningToPosition(endTile);
    return time;
}

float CharacterController::Refuse(MovementValidity validity, Vector2Int step, int flags) {
    // Even a refused step turns the character towards what is in the way, unless its facing is
    // locked or fixed.
    if (!(flags & LockSpriteDirection) && !eventStateData().directionFix)
        SetFacingDirection(RURUrezaUtils::VectorToRPGDir4(ToVector2(step)));
    switch (validity) {
        case MovementValidity::BlockedByPlayer:
            return InvalidSetMovementByPlayer;
        case MovementValidity::BlockedByEvent:
            return InvalidSetMovementByEvent;
        default:
            return InvalidSetMovement;
    }
}

void CharacterController::BeginStep(Vector2Int step, int flags) {
    m_hasMoved = true;
    movementState = CharacterMovementState::Walking;
    startTile = eventBehaviour()->mapTransform->mapPosition();
    endTile = startTile + step;
    // Down the map is a step of (0, 1) but (0, -1) on the stage. A diagonal such as (1, 1) becomes
    // about (0.71, -0.71), so it isn't faster than a straight step.
    m_stageMoveDirection = Normalized(ToVector2({step.x, -step.y}));
    stageEndPosition = map()->TranslateRURUrezaToStagePosition(endTile);
    if (CharacterAnimator* animator = eventBehaviour()->characterAnimator)
        animator->StartWalkingAnimation();
    // RefreshDir reads m_stageMoveDirection, so it has to come after that is set.
    if (!(flags & LockSpriteDirection) && !eventStateData().directionFix) RefreshDir();
}

float CharacterController::MoveToPlayer(bool reverseDirection) {
    // A step that is all but over ends first, so that the next one is tested from where it leads.
    if (IsCloseEnoughToEndPosition()) AtEndPosition();
    Vector2Int own = eventBehaviour()->mapTransform->mapPosition();
    Vector2Int player = PlayerEventBehaviour::Instance()->mapTransform->mapPosition();
    Vector2Int way = reverseDirection ? own - player : player - own;
    Vector2Int across{Sign(way.x), 0}, along{0, Sign(way.y)};
    // The longer axis is tried first: with a way of (3, -1) that is (1, 0), then (0, -1). When
    // both are equally long, the vertical one goes first.
    if (std::abs(way.x) <= std::abs(way.y)) std::swap(across, along);
    for (Vector2Int step : {across, along})
        if (step != Vector2Int() &&
            IsValidMove(RPGDirExtensions::Vector2IntToRPGDir8(step)) == MovementValidity::Valid)
            return SetMovement(step, None);
    // With no free step, or none left to take, nothing moves and the answer is 0, not a refusal.
    return 0;
}

void CharacterController::TeleportToPosition(Vector2Int newPosition) {
    if (movementState == CharacterMovementState::CantMove) return;
    const Vector2 place = map()->TranslateRURUrezaToStagePosition(newPosition);
    // Has to come before the state turns to Idle, as IsJumping would no longer tell that a jump
    // was broken off. The true reports the jump as over.
    if (IsJumping()) JumpStraightLinePositionUpdated(place, true);
    movementState = CharacterMovementState::Idle;
    SetPosition(place, true);
    startTile = newPosition;
}

void CharacterController::SetPosition(Vector2 position, bool clearTransition) {
    Owner()->SetPosition(
        engine::Vector3(position, overrideZPosition.value_or(Owner()->Position().z)));
    // Within a step the transition stays, as the goal still holds; arriving or teleporting clears
    // it.
    if (clearTransition) eventBehaviour()->mapTransform->ClearToTransition();
}

void CharacterController::SetFacingDirection(RPGDir4 direction) {
    // Leaves the state alone when the character faces that way already.
    if (direction != eventStateData().spriteInfo.rpgDir4())
        SetEventPropertyValue(EventVariableType::RPGDir4, direction, true);
}

void CharacterController::RefreshDir() {
    // The casts keep the 1 or -1 of a straight step but cut the 0.71 of a diagonal to 0. A
    // diagonal thus hands over (0, 0), along with the present facing.
    SetFacingDirection(RURUrezaUtils::CardinalDirectionVectorToRPGDir4(
        {static_cast<int>(m_stageMoveDirection.x), static_cast<int>(m_stageMoveDirection.y)},
        eventStateData().spriteInfo.rpgDir4()));
}

float CharacterController::Jump(Vector2Int jumpVector, bool updateDirection) {
    // A jump needs a decider to choose its movement. Its way isn't tested for hindrances here.
    if (movementState == CharacterMovementState::CantMove || !jumpMovementDecider)
        return InvalidSetMovement;
    JumpData jump;
    startTile = jump.startTile = eventBehaviour()->mapTransform->mapPosition();
    endTile = jump.endTile = startTile + jumpVector;
    jump.jumpVector = jumpVector;
    jump.stageStartPosition = map()->TranslateRURUrezaToStagePosition(startTile);
    stageEndPosition = jump.stageEndPosition = map()->TranslateRURUrezaToStagePosition(endTile);
    jump.isPlayer = !tileEventBehaviour();
    // The decider picks the kind of jump and Initialize works out its data, which GoOnJumping then
    // carries on with in each frame. Both have to be there before the state says Jumping.
    m_jumpMovement = jumpMovementDecider->GetJumpMovement(jump);
    m_jumpData = m_jumpMovement->Initialize(jump, eventStateData());

    movementState = CharacterMovementState::Jumping;
    m_hasMoved = true;
    if (CharacterAnimator* animator = eventBehaviour()->characterAnimator;
        animator && updateDirection)
        animator->SetDirection(RURUrezaUtils::VectorToRPGDir4(ToVector2(jumpVector)));
    if (m_jumpData->timeToEndPosition > 0)
        eventBehaviour()->mapTransform->TransitioningToPosition(endTile);
    return m_jumpData->timeToEndPosition;
}

// --- The move route that drives it

void CharacterController::SetActiveMoveRouteController(int moveRouteId, bool startedFromLoad) {
    // Another route stops the one before it; the same route set again goes on undisturbed.
    if (activeMoveRouteId != moveRouteId) HaltActiveMoveRoute();
    activeMoveRouteId = moveRouteId;
    if (TileEventBehaviour* event = tileEventBehaviour(); event && startedFromLoad)
        event->OnAutonomousMovementStarted();
}

void CharacterController::HaltActiveMoveRoute() {
    if (!activeMoveRouteId) return;
    // The id is needed for this call, so it is cleared only afterwards.
    MoveRouteManager::Instance()->ForceStopRunning(*activeMoveRouteId);
    ClearActiveMoveRoute();
}

// --- Frame by frame

void CharacterController::FirstFrameStep() {
    // A given place wins over everything else and isn't rounded to a cell.
    if (transformPositionOverride) return Owner()->SetPosition(*transformPositionOverride);
    if (!IsStandingStill()) return;  // a cutscene moves it already
    engine::Vector3 position = Owner()->Position();
    // Puts the character on the corner of its cell: (3.4, 5.9) becomes (3, 5).
    SetPosition({std::floor(position.x), std::floor(position.y)}, true);
}

void CharacterController::FrameStep() {
    // A battle leaves the motion as it is, and it goes on from there afterwards.
    if (IsStandingStill() || BattleSystem::InBattle()) return;
    IsWalking() ? Walk() : GoOnJumping();
}

void CharacterController::Walk() {
    Vector2 position = Vector2(Owner()->Position()) +
                       m_stageMoveDirection * (engine::Time::Delta() * calculatedMoveSpeed());
    SetPosition(position, false);
    // Multiplied part by part and added up, this is below zero once the way left points against
    // the movement: going right, (-1, 0) times (1, 0) gives -1. Right on the goal it is 0, and the
    // step ends a frame later.
    Vector2 left = Normalized(stageEndPosition - position) * m_stageMoveDirection;
    if (left.x + left.y < 0) AtEndPosition();  // it went past
}

void CharacterController::GoOnJumping() {
    JumpMovement::Position position =
        m_jumpMovement->GetJumpPosition(*m_jumpData, engine::Time::Delta());
    SetPosition(position.onArc, false);
    // The character is drawn on the arc, while the straight line is its place on the ground; the
    // difference is its height.
    m_heightAboveGround = position.onArc.y - position.onStraightLine.y;
    JumpStraightLinePositionUpdated(position.onStraightLine, position.isOver);
    if (position.isOver) AtEndPosition();
}

void CharacterController::AtEndPosition() {
    // The state comes first, since RefreshSpriteAnimation asks whether the character still walks
    // and would otherwise keep the walking frames going.
    movementState = CharacterMovementState::Idle;
    m_stageMoveDirection = {};
    if (CharacterAnimator* animator = eventBehaviour()->characterAnimator)
        animator->RefreshSpriteAnimation(false);
    // Takes back what the last frame went too far, so that errors don't add up over many steps.
    SetPosition(stageEndPosition, true);
    startTile = endTile;
}

}  // namespace Plotwright
