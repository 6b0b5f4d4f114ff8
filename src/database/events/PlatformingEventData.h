#pragma once

#include "database/assets/AnimationData.h"
#include "database/records/RecordId.h"
#include "engine/math/Vector.h"

namespace Plotwright {

// The numbers that a jump, a fall, a climb or a stunt on a map has of its own.
struct PlatformEventInfo {
    ENGINE_RECORD(PlatformEventInfo)

    enum class PlatformActionType {
        None = 0,
        JumpUp = 61,
        JumpDown,
        JumpUpOrDown,
        FallNoDamage_typeA,
        FallDamage_typeA,
        FallPit,
        RopeBottom,
        RopeTop,
        RopeMiddle,
        FallNoDamage_typeB,
        FallDamage_typeB,
        JumpUp_Shirtless,
        JumpDown_Shirtless,
        JumpUpOrDown_Shirtless,
        FallNoDamage_Shirtless_typeA,
        FallNoDamage_Shirtless_typeB,
        FallNoDamage_Shirtless_typeC,
        Motorcycle_Ramp,
        FallNoDamage_Motorcycle,
        FallDamage_Motorcycle
    };
    MEMBER_ENUM_NAMES(PlatformActionType, None, JumpUp, JumpDown, JumpUpOrDown, FallNoDamage_typeA,
                      FallDamage_typeA, FallPit, RopeBottom, RopeTop, RopeMiddle,
                      FallNoDamage_typeB, FallDamage_typeB, JumpUp_Shirtless, JumpDown_Shirtless,
                      JumpUpOrDown_Shirtless, FallNoDamage_Shirtless_typeA,
                      FallNoDamage_Shirtless_typeB, FallNoDamage_Shirtless_typeC, Motorcycle_Ramp,
                      FallNoDamage_Motorcycle, FallDamage_Motorcycle)
    PlatformActionType platformActionType = PlatformActionType::None;

    int fallDistance = 0;           // in cells, here and below
    engine::Vector2Int jumpVector;  // to the right and down
    // What the fall costs in HP and looks like: in the template's first group of routes, and in its
    // second one.
    int fallDamagePage1 = 0, fallDamagePage2 = 0;
    engine::Ref<AnimationData> fallDamageAnimationPage1, fallDamageAnimationPage2;
    bool bikeDirIsLeft = false;
    engine::Vector2Int motorcycleJumpVector;
};

// As a map event has them, with the common event that they are put into.
struct PlatformingEventData : PlatformEventInfo {
    ENGINE_RECORD(PlatformingEventData, PlatformEventInfo)

    RecordId<Table::CommonEvents> commonEventId;
};

}  // namespace Plotwright
