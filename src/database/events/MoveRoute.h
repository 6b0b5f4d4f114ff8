#pragma once

#include <string>
#include <vector>

#include "database/assets/RetrievableCachedAssetObject.h"
#include "database/events/MovementKinds.h"
#include "database/records/BlendType.h"
#include "engine/math/Vector.h"
#include "services/feedback/HapticClip.h"

namespace Plotwright {

enum class MoveRouteCommandType {
    None,
    MoveDown,
    MoveLeft,
    MoveRight,
    MoveUp,
    MoveLowerLeft,
    MoveLowerRight,
    MoveUpperLeft,
    MoveUpperRight,
    MoveAtRandom,
    MoveTowardPlayer,
    MoveAwayFromPlayer,
    OneStepForward,
    OneStepBackward,
    Jump,
    Wait,
    TurnDown,
    TurnLeft,
    TurnRight,
    TurnUp,
    Turn90Right,
    Turn90Left,
    Turn180,
    Turn90RightOrLeft,
    TurnAtRandom,
    TurnTowardPlayer,
    TurnAwayFromPlayer,
    SwitchOn,
    SwitchOff,
    ChangeSpeed,
    ChangeFrequency,
    WalkingAnimationOn,
    WalkingAnimationOff,
    SteppingAnimationOn,
    SteppingAnimationOff,
    DirectionFixOn,
    DirectionFixOff,
    ThroughOn,
    ThroughOff,
    TransparentOn,
    TransparentOff,
    ChangeGraphic,
    ChangeOpacity,
    ChangeBlending,
    PlaySE,
    Script
};
ENUM_NAMES(MoveRouteCommandType, None, MoveDown, MoveLeft, MoveRight, MoveUp, MoveLowerLeft,
           MoveLowerRight, MoveUpperLeft, MoveUpperRight, MoveAtRandom, MoveTowardPlayer,
           MoveAwayFromPlayer, OneStepForward, OneStepBackward, Jump, Wait, TurnDown, TurnLeft,
           TurnRight, TurnUp, Turn90Right, Turn90Left, Turn180, Turn90RightOrLeft, TurnAtRandom,
           TurnTowardPlayer, TurnAwayFromPlayer, SwitchOn, SwitchOff, ChangeSpeed, ChangeFrequency,
           WalkingAnimationOn, WalkingAnimationOff, SteppingAnimationOn, SteppingAnimationOff,
           DirectionFixOn, DirectionFixOff, ThroughOn, ThroughOff, TransparentOn, TransparentOff,
           ChangeGraphic, ChangeOpacity, ChangeBlending, PlaySE, Script)

// A command of a move route. A file writes its name, and behind it what it needs:
//     "TurnLeft", ["Wait", 0.5], ["Jump", [0, -2]], ["ChangeSpeed", "x2Faster"], ["SwitchOn", 3],
//     ["ChangeGraphic", "Rush", 0], ["ChangeOpacity", 0.5], ["ChangeBlending", "Add"],
//     ["PlaySE", "Door"], ["PlaySE", "Door", 80, 120] (volume and pitch in percent),
//     ["Script", "fadeout", 17]
// database/CachedAssets.json has the keys of sounds, such as "Door". The scripts are listed in
// MoveRouteCustomScriptRunner.cpp.
class MoveRouteData {
    ENGINE_RECORD(MoveRouteData)

    MoveRouteCommandType commandType = MoveRouteCommandType::None;
    engine::Vector2Int vector2IntValue;  // in cells
    float floatValue = 0;
    MoveSpeed speedValue = MoveSpeed::Undefined;
    MoveFrequency frequencyValue = MoveFrequency::Undefined;
    int intValue = 0;
    std::string stringValue;
    std::vector<std::string> parameters;
    std::vector<int> intParameters;
    BlendType blendValue = BlendType::Normal;
    RetrievableCachedAssetObject cachedAsset;
    bool overrideHaptics = false;
    HapticClip::SharedModifiers overrideHapticModifiers;

    void ReadFrom(const engine::Json& from, engine::References& references);

private:
    void ReadArguments(const engine::Json& from, engine::References& references);
};

// What somebody does one after the other. A file writes just the moves, for the event itself, or
//
//     {"who": "Player", "moves": ["MoveUp", "MoveUp", ["Wait", 1], "TurnDown"]}
//
// with "Player", "Self" or the name of another event of the map. Also "repeatAction": true, and
// "skipIfCannotMove": true, without which a blocked move is tried again until it succeeds.
class MoveRoute {
    ENGINE_RECORD(MoveRoute)

    enum class MoveRouteType { Autonomous, Standard };  // a page's own, or a command's
    MEMBER_ENUM_NAMES(MoveRouteType, Autonomous, Standard)
    enum class TargetEventType { Player = -1, Self, Other };
    MEMBER_ENUM_NAMES(TargetEventType, Player, Self, Other)

    std::vector<MoveRouteData> moveRouteData;
    bool skipIfCannotMove = false;  // else it tries again
    bool repeatAction = false;
    MoveRouteType moveRouteType = MoveRouteType::Autonomous;
    TargetEventType targetEventType = TargetEventType::Self;
    int targetEvent = 0;  // a map event's id, for Other

    void ReadFrom(const engine::Json& from, engine::References& references);
};

// A running route, as it is saved.
struct MoveRouteManagerStateData {
    ENGINE_RECORD(MoveRouteManagerStateData)
    MoveRoute moveRoute;
    int moveRouteId = 0;
    int currentCommandIndex = 0;
    int activatedPage = 0;
    int startedEventId = 0;  // -1: none
};
struct MoveRouteStateData {
    ENGINE_RECORD(MoveRouteStateData)
    int nextMoveRouteId = 0;
    std::vector<MoveRouteManagerStateData> moveRouteControllerStateData;
};

}  // namespace Plotwright
