/*
 * Plays animations strictly one at a time, in the order of a queue of numbers. A caller draws a
 * number, its routine waits until that number is at the front, loads the animation's data, hands
 * the stage a BattleAnimation and gives up the front once the stage is done. Skills draw their
 * number ahead in a call of its own, while animations without a skill draw theirs as they start. A
 * number that is drawn but never played holds up all behind it until the queue is cleared.
 */
#include "battle/BattleAnimationHandler.h"

#include "battlers/BattleStage.h"
#include "battlers/Enemy.h"
#include "database/records/AnimationsDatabase.h"
#include "database/records/SkillData.h"
#include "overworld/rpg/RPGAddressablesManager.h"
#include "overworld/rpg/RPGUserSettingsDataManager.h"

namespace BattleSystem {

using engine::NextFrame;
using Place = BattleAnimation::Place;

namespace {

// It stays loaded until the battle is over.
engine::Routine Load(std::string address, engine::Ref<AnimationData>& animation) {
    // Leaves the reference unset, which both callers answer with a pause of one second.
    if (address.empty()) co_return;
    auto loaded = std::make_shared<AddressableLoadResult<AnimationData>>();
    co_await RPGAddressablesManager::Instance()->LoadAsset(
        std::move(address), RPGAddressableCategory::BattleAssets, loaded);
    animation = loaded->value;
}

bool ShowsAnimations() {
    return RPGUserSettingsDataManager::Instance()->rpgUserSettingsData().showBattleAnimations;
}

BattleAnimation OverTargets(const AnimationData& data, const std::vector<Battler*>& targets) {
    BattleAnimation animation;
    animation.data = &data;
    animation.targets = targets;
    if (targets.size() == 1 && targets[0]->IsEnemy())
        animation.offset =
            static_cast<Enemy*>(targets[0])->GetEnemyData().singleTargetAnimationOffset;
    return animation;
}

// Over one enemy or all of them, or over the panels of the party.
Place PlaceFor(const BattleAnimation& animation, UseScope scope) {
    // The scope decides, not the count: a skill for all enemies plays over the troop even if one
    // is left. The last line reads the first target, so there must be one.
    if (animation.data->position == AnimationData::Position::Screen) return Place::Own;
    if (UseScopeExt::ForOneTarget(scope)) return Place::Battler;
    return animation.targets[0]->IsEnemy() ? Place::Troop : Place::Party;
}

}  // namespace

int BattleAnimationHandler::TakePlace() {
    // Numbers count up from 0 and go on after Clear, so one from an earlier battle can't match a
    // later one, nor can NoPlace.
    animationQueue.push_back(newQueueID);
    return newQueueID++;
}

int BattleAnimationHandler::GetNewSkillAnimationQueueID(const BaseItemSkillData& itemSkill) {
    // These show even if the player has turned animations off.
    bool mustShow = itemSkill.UsesTimedHits() ||
                    AnimationsDatabase::Instance()->ForceShowAnimation(itemSkill.AnimationIndex());
    return ShowsAnimations() || mustShow ? TakePlace() : NoPlace;
}

// The number must still be in the queue, since front() needs one that isn't empty.
engine::Routine BattleAnimationHandler::WaitUntilAnimationIsReadyInQueue(int queueID) {
    while (queueID != NoPlace && animationQueue.front() != queueID) co_await NextFrame();
}

// The targets are the routine's own copy, but `user` and `itemSkill` are references and must
// outlive it, the wait in the queue included.
engine::Routine BattleAnimationHandler::AnimateSkill(Battler& user, std::vector<Battler*> targets,
                                                     const BaseItemSkillData& itemSkill,
                                                     int queueID,
                                                     std::function<void(engine::Vector3)> onStart) {
    // Nothing was queued, so nothing may be popped either. `onStart` isn't called then.
    if (queueID == NoPlace) co_return;
    co_await WaitUntilAnimationIsReadyInQueue(queueID);
    // Without targets nothing plays, but the place is still given back below.
    if (!targets.empty()) {
        engine::Ref<AnimationData> data;
        co_await Load(itemSkill.GetAnimationAddress(), data);
        if (data) {
            BattleAnimation animation = OverTargets(*data, targets);
            animation.place = PlaceFor(animation, itemSkill.Scope());
            auto* skill = dynamic_cast<const SkillData*>(&itemSkill);
            if (skill && skill->motionActionSet && user.IsEnemy()) {
                animation.mover = static_cast<Enemy*>(&user);
                animation.motionAction = skill->motionAction;
            }
            animation.onStart = std::move(onStart);
            co_await BattleStage::Current().PlayAnimation(std::move(animation));
        } else {
            co_await engine::WaitSeconds(1);  // the battle keeps its rhythm
        }
        co_await NextFrame();
    }
    animationQueue.pop_front();
    co_await NextFrame();
}

engine::Routine BattleAnimationHandler::AnimateAnimationOnly(std::vector<Battler*> targets,
                                                             int animationIndex,
                                                             engine::Ref<AnimationData> preloaded,
                                                             float speedMultiplier,
                                                             bool forceShow) {
    // This has to come before TakePlace, or the number would stay in the queue for good.
    if (!forceShow && !ShowsAnimations() &&
        !AnimationsDatabase::Instance()->ForceShowAnimation(animationIndex))
        co_return;
    co_await WaitUntilAnimationIsReadyInQueue(TakePlace());
    engine::Ref<AnimationData> data = preloaded;
    if (!data) co_await Load(AnimationsDatabase::GetAnimationAddress(animationIndex), data);
    if (data) {
        BattleAnimation animation = OverTargets(*data, targets);
        if (targets.size() == 1 && targets[0]->IsEnemy()) animation.place = Place::Battler;
        animation.endsFlashes = true;
        animation.speedMultiplier = speedMultiplier;
        co_await BattleStage::Current().PlayAnimation(std::move(animation));
    } else {
        co_await engine::WaitSeconds(1);
    }
    co_await NextFrame();
    // The front is still this routine's own number, as the others wait for theirs.
    animationQueue.pop_front();
}

}  // namespace BattleSystem
