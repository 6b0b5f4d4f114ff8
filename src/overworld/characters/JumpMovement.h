#pragma once

#include <memory>

#include "database/events/EventPageData.h"
#include "engine/kernel/Asset.h"
#include "engine/math/Vector.h"

namespace Plotwright {

// One jump from cell to cell.
struct JumpData {
    virtual ~JumpData() = default;

    engine::Vector2 stageStartPosition, stageEndPosition;  // in the world
    engine::Vector2Int startTile, endTile;
    engine::Vector2Int jumpVector;
    float timeToEndPosition = 0;
    float jumpTimer = 0;  // seconds since it began
    bool isPlayer = false;
};

// A way to jump.
class JumpMovement : public engine::Asset {
    ENGINE_CLASS(JumpMovement, engine::Asset)

public:
    struct Position {
        engine::Vector2 onArc, onStraightLine;
        bool isOver;
    };

    virtual bool CanUseJumpMovement(const JumpData& jump) const = 0;
    // What the jump goes by from then on.
    virtual std::unique_ptr<JumpData> Initialize(
        const JumpData& jump, const EventBehaviourStateData& character) const = 0;
    virtual Position GetJumpPosition(JumpData& jump, float deltaTime) const = 0;
};

// The arc whose height and time are counted in frames: the further, the higher and longer.
class RPGJumpMovement : public JumpMovement {
    ENGINE_CLASS(RPGJumpMovement, JumpMovement)

public:
    bool CanUseJumpMovement(const JumpData&) const override { return true; }
    std::unique_ptr<JumpData> Initialize(const JumpData& jump,
                                         const EventBehaviourStateData& character) const override;
    Position GetJumpPosition(JumpData& jump, float deltaTime) const override;
};

}  // namespace Plotwright
