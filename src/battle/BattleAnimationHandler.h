#pragma once

#include <deque>
#include <functional>
#include <vector>

#include "database/assets/AnimationData.h"
#include "engine/kernel/Routine.h"
#include "engine/math/Vector.h"

namespace Plotwright {
class BaseItemSkillData;
}

namespace BattleSystem {

using namespace Plotwright;

class Battler;

// Plays the battle's animations one after the other. Whoever wants one takes a place in the queue
// first; AnimateSkill gives it back. The routines run on the battle controller.
class BattleAnimationHandler {
public:
    static constexpr int NoPlace = -1;  // the player has turned animations off

    int GetNewSkillAnimationQueueID(const BaseItemSkillData& itemSkill);
    engine::Routine WaitUntilAnimationIsReadyInQueue(int queueID);
    // `onStart` gets the place where it plays, as soon as it does.
    engine::Routine AnimateSkill(Battler& user, std::vector<Battler*> targets,
                                 const BaseItemSkillData& itemSkill, int queueID,
                                 std::function<void(engine::Vector3)> onStart = {});
    // An animation that has no skill. It takes a place of its own.
    engine::Routine AnimateAnimationOnly(std::vector<Battler*> targets, int animationIndex,
                                         engine::Ref<AnimationData> preloaded,
                                         float speedMultiplier, bool forceShow);
    bool IsEmpty() const { return animationQueue.empty(); }
    void Clear() { animationQueue.clear(); }

private:
    int TakePlace();

    std::deque<int> animationQueue;
    int newQueueID = 0;
};

}  // namespace BattleSystem
