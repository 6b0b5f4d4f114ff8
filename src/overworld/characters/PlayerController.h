#pragma once

#include "database/events/TransferPlayerData.h"
#include "engine/kernel/Event.h"
#include "engine/kernel/PerGame.h"
#include "overworld/characters/CharacterController.h"
#include "services/input/InputWrapperAction.h"

namespace Plotwright {

// Walks the player by what is pressed, and starts the events that they reach.
class PlayerController : public CharacterController {
    ENGINE_CLASS(PlayerController, CharacterController)

public:
    static PlayerController* Instance() { return *m_instance; }
    static void SetInstance(PlayerController* player) { *m_instance = player; }

    engine::Event<> OnPlayerStep;  // a step or jump has ended

    // --- What the player may do
    struct Acceptance {
        bool canAccept;             // now
        bool canQueueActionButton;  // the action button counts once the step has ended
    };
    Acceptance CanAcceptInput() const;
    bool lockDownInput = false, lockLeftInput = false, lockRightInput = false, lockUpInput = false;
    bool DashingAllowed() const;
    bool IsDashing() const override;
    std::optional<InputWrapperAction> overrideAcceptInputWrapperAction;  // another action button

    // --- Starting events. Each says whether it found any.
    bool CheckForActionButtonTriggerEvents(engine::Vector2Int cell, bool isAdjacentTile);
    bool CheckForBlockingTouchTriggerEvents(engine::Vector2Int cell, RPGDir4 moveDirection,
                                            bool blockedByEvent);
    bool CheckForOverlappingTouchTriggerEvents();

    // --- Entering a map
    void TransferPlayerOnLoad(const TransferPlayerData& transfer);
    void SetTransferFaceDirection(TransferPlayerData::DirectionType direction);

    // Where the camera looks. It doesn't follow the arc of a jump.
    engine::Vector2 CameraFollowPosition() const;

    bool IsBlockedByPlayer(engine::Vector2Int) const override { return false; }

protected:
    void EnableStep() override;
    void DisableStep() override;
    void FrameStep() override;
    void AtEndPosition() override;
    void JumpStraightLinePositionUpdated(engine::Vector2 position, bool endOfJump) override;

private:
    enum TriggerTypes { ActionButton = 1, Touch = 2 };
    bool TriggerCutscenesForMapPosition(engine::Vector2Int cell, bool isAdjacentTile, int allowed);
    bool Answers(const TileEventBehaviour& event, bool isAdjacentTile, int allowed) const;
    bool HasAcceptInput() const;
    bool PressActionButton();
    void MoveByDebugControls();
    void MoveByInput();
    bool IsLocked(RPGDir4 direction) const;
    void OnFinishedCutsceneChangedGameVars(const std::vector<GameVariableReference>& changed);

    inline static engine::PerGame<engine::Ref<PlayerController>> m_instance;

    std::optional<engine::Vector2> m_cameraFollowPositionOverride;
    float m_walkEndPositionOverstep = 0;  // how far the last step went past its end, to the right
    bool m_mapChangedThisFrame = false;
    bool m_possibleAutorunTriggerActivationThisFrame = false;
    bool m_pendingActionButtonTriggerCheck = false;  // it was pressed in mid-step
};

}  // namespace Plotwright
