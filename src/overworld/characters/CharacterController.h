#pragma once

#include <memory>
#include <optional>

#include "database/records/RPGDir.h"
#include "engine/data/Enum.h"
#include "overworld/characters/JumpMovementDecider.h"
#include "overworld/events/EventBehaviourComponent.h"

namespace Plotwright {

class MapHandler;

// Walks somebody over the map, a cell at a time. All requests to move give the seconds that it
// takes, or one of the Invalid... numbers when they are refused.
class CharacterController : public EventBehaviourComponent {
    ENGINE_CLASS(CharacterController, EventBehaviourComponent)

public:
    enum class CharacterMovementState { Idle, Walking, Jumping, CantMove };
    enum class MovementValidity {
        Valid,
        BlockedByPlayer,
        BlockedByEvent,
        BlockedByTilePassability
    };
    enum SetMovementFlags {
        None = 0,
        Instant = 1,              // the vector is a cell to be at, not a step
        LockSpriteDirection = 2,  // doesn't turn
        ValidateMovement = 4,     // refuses a step that is blocked
    };

    static constexpr float FrameRate = 1 / 60.f;     // seconds; what times in frames are counted in
    static constexpr float InvalidSetMovement = -1;  // something on the map is in the way
    static constexpr float AlreadyInMotionSetMovement = -2;
    static constexpr float InvalidSetMovementByPlayer = -3;
    static constexpr float InvalidSetMovementByEvent = -4;
    static constexpr engine::Vector2Int InvalidPosition{-1, -1};

    // --- Authored
    engine::Ref<JumpMovementDecider> jumpMovementDecider;      // none: it can't jump
    std::optional<float> overrideZPosition;                    // its depth, wherever it is
    std::optional<engine::Vector3> transformPositionOverride;  // where it starts, beside the grid
    bool ignoreOffscreenHalt = false;  // moves by itself also where nobody sees it

    // --- Asking
    CharacterMovementState movementState = CharacterMovementState::Idle;
    bool IsWalking() const { return movementState == CharacterMovementState::Walking; }
    bool IsJumping() const { return movementState == CharacterMovementState::Jumping; }
    bool IsStandingStill() const { return !IsWalking() && !IsJumping(); }
    bool HasMoved() const { return m_hasMoved; }
    float heightAboveGround() const { return IsJumping() ? m_heightAboveGround : 0; }
    virtual bool IsDashing() const { return false; }
    MapHandler* map() const;
    // The cell for drawing order and triggers: where the step began until it is all but over.
    engine::Vector2Int intPosition() const;
    engine::Vector2Int LastStationaryRPGPosition() const;  // what is saved
    bool IsCloseEnoughToEndPosition() const;
    RPGDir4 GetDirectionToPlayer() const;

    float moveSpeedMultiplier() const;
    float calculatedMoveSpeed() const;  // cells a second
    float GetTimeToMoveDistance(engine::Vector2 start, engine::Vector2 end) const;

    // --- Moving. Each part of a step counts as -1, 0 or 1; y grows downward.
    float SetMovement(engine::Vector2Int movement, int flags);
    float MoveTowardPlayer() { return MoveToPlayer(false); }
    float MoveAwayFromPlayer() { return MoveToPlayer(true); }
    // To that offset, over whatever is between.
    float Jump(engine::Vector2Int jumpVector, bool updateDirection);
    void TeleportToPosition(engine::Vector2Int newPosition);
    void SetPosition(engine::Vector2 position, bool clearTransition);  // in the world
    void SetFacingDirection(RPGDir4 direction);
    void RefreshDir();  // along the step

    // --- Whether a step is allowed
    MovementValidity IsValidMove(RPGDir8 direction) const;
    MovementValidity IsValidMoveDirection(RPGDir4 direction) const;
    bool IsEventBlockingTile(engine::Vector2Int cell) const;
    virtual bool IsBlockedByPlayer(engine::Vector2Int cell) const;
    bool CanMoveThroughTile(engine::Vector2Int worldCell, RPGDir4 direction) const;

    // --- The move route that drives it
    std::optional<int> activeMoveRouteId;
    bool HasActiveMoveRouteController() const { return activeMoveRouteId.has_value(); }
    void SetActiveMoveRouteController(int moveRouteId, bool startedFromLoad);  // ends another one
    void HaltActiveMoveRoute();
    void ClearActiveMoveRoute() { activeMoveRouteId.reset(); }

    void OnStateDataRefresh(const RefreshStateCallbackOptions&) override {}

protected:
    void FirstFrameStep() override;
    void FrameStep() override;
    virtual void AtEndPosition();
    // Each frame of a jump: where it would be without the arc.
    virtual void JumpStraightLinePositionUpdated(engine::Vector2, bool /*endOfJump*/) {}

    engine::Vector2 stageEndPosition;  // of the step or jump, in the world
    engine::Vector2Int startTile = InvalidPosition, endTile = InvalidPosition;

private:
    float MoveToPlayer(bool reverseDirection);
    float Refuse(MovementValidity validity, engine::Vector2Int step, int flags);
    void BeginStep(engine::Vector2Int step, int flags);
    void Walk();
    void GoOnJumping();

    engine::Vector2 m_stageMoveDirection;  // of the step, in the world
    engine::Ref<JumpMovement> m_jumpMovement;
    std::unique_ptr<JumpData> m_jumpData;
    float m_heightAboveGround = 0;
    bool m_hasMoved = false;
};

}  // namespace Plotwright
