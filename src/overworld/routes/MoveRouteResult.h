#pragma once

#include <memory>

namespace Plotwright {

// What the route does next, once a command was carried out.
enum class MoveRouteStatus {
    Blocked,                   // something is in the way
    SuccessNeedWait,           // the next command comes after the wait
    SuccessSingleFrameWait,    // in the next frame
    SuccessNoWait,             // at once
    ExecuteCustomAction,       // when the action is over
    CommandIgnored,            // the same one again in the next frame: the character still moves
    BlockedByPlayer,
    SuccessAutonomousWaitOnly  // at once, but who moves by themselves pauses before
};

// Something that a command does over several frames.
class CustomMoveRouteAction {
public:
    virtual ~CustomMoveRouteAction() = default;
    virtual void Update() = 0;  // once a frame
    virtual bool IsFinished() const = 0;
};

struct MoveRouteResult {
    MoveRouteResult(MoveRouteStatus status, float waitTime = -1)
        : moveRouteStatus(status), executionWaitTime(waitTime) {}
    MoveRouteResult(std::unique_ptr<CustomMoveRouteAction> action)
        : moveRouteStatus(MoveRouteStatus::ExecuteCustomAction), customAction(std::move(action)) {}

    MoveRouteStatus moveRouteStatus;
    float executionWaitTime = -1;  // seconds, for who needs a wait
    std::unique_ptr<CustomMoveRouteAction> customAction;
};

}  // namespace Plotwright
