// One use of a skill or an item: its price, its animation, and what it does to each target.

#include "battle/BattleController.h"
#include "battle/TimedHitsHandler.h"
#include "battlers/BattleStage.h"
#include "database/records/SkillData.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Random.h"

namespace BattleSystem {

using engine::NextFrame;
using engine::WaitSeconds;

// Carries one skill or item from its price to its effect. UseSkillOrItem pays, Present waits for a
// place in the animation queue, picks the targets and plays the animation, and ApplyToTargets
// calls InvokeItemSkill for each hit. A Use holds what these steps share; it lives in the frame of
// UseSkillOrItem, which awaits the routines that borrow it. A skill that begins a combo skips
// Present, takes effect first and then opens the combo, whose skills come back through
// UseSkillOrItem with isFromCombo set.
struct BattleController::Use {
    // The user must have a current action with an itemSkill. The reference is taken now, so this
    // use keeps its skill even when a combo puts another into the action.
    explicit Use(Battler& user) : user(user), itemSkill(*user.CurrentAction()->itemSkill) {}

    Battler& user;
    const BaseItemSkillData& itemSkill;
    std::vector<Battler*> targets;  // someone may be there more than once
    int queueID = BattleAnimationHandler::NoPlace;
    // Stays empty for a miss and for skills without a timed hit.
    std::optional<float> timedHit;  // the press's factor
    bool hasWaited = false;         // the last hit has had its time

    // Combos have changed the action meanwhile.
    void FindTargets() {
        // Reads the action again and puts this use's skill back before asking for targets. Without
        // an action the list stays empty and ApplyToTargets does nothing.
        GameAction* action = user.CurrentAction();
        if (!action) return;
        action->itemSkill = &itemSkill;
        targets = action->MakeTargets();
    }
};

namespace {

// What has been missed fades for a moment, while its numbers already show.
engine::Routine EndTimedHit() {
    TimedHitsHandler& hits = *TimedHitsHandler::Instance();
    while (!hits.IsDormant() && !hits.IsResolved()) co_await NextFrame();
    hits.TerminateTimedHitSequence();
}

}  // namespace

engine::Routine BattleController::UseSkillOrItem(bool isFromCombo) {
    BattleStage& stage = BattleStage::Current();
    Use use(*subject);
    // Null for an item, so an item can't begin a combo.
    auto* skill = dynamic_cast<const SkillData*>(&use.itemSkill);
    const bool beginsCombo = skill && skill->hasCombos;
    if (!isFromCombo) stage.ShowActing(use.user, true);
    use.user.EnableInputCombo(true);
    use.user.UseItemSkill(use.itemSkill);
    if (beginsCombo)
        use.FindTargets();
    else
        co_await Present(use);
    // Applied once to the user directly, apart from the list of targets.
    if (use.itemSkill.Scope() == UseScope::None) InvokeItemSkill(use, use.user);
    co_await ApplyToTargets(use);
    if (use.itemSkill.UsesTimedHits()) co_await EndTimedHit();
    // OpenCombo changes state, so it is asked last. A skill used within a combo can't open
    // another.
    if (beginsCombo && !isFromCombo && OpenCombo(*skill)) {
        co_await RunCombo();
        // RunCombo has awaited the uses it started, so the closing half second is left out.
        use.hasWaited = true;
    }
    use.user.EnableInputCombo(false);
    while (!animationHandler.IsEmpty()) co_await NextFrame();
    // Only the outer use cleans up: CloseCombo empties m_comboUses, which RunCombo is still going
    // through while a combo's skill runs.
    if (!isFromCombo) {
        CloseCombo();
        stage.ShowActing(use.user, false);
    }
    if (!use.hasWaited && !use.itemSkill.SkipPostSkillDelay()) co_await WaitSeconds(0.5f);
}

// --- What is seen before it hits

engine::Routine BattleController::Present(Use& use) {
    use.queueID = animationHandler.GetNewSkillAnimationQueueID(use.itemSkill);
    co_await animationHandler.WaitUntilAnimationIsReadyInQueue(use.queueID);
    co_await NextFrame();
    // Chosen after the wait, so the targets fit the battle as it is when this animation's turn
    // comes.
    use.FindTargets();
    use.user.ShowUseMessage(use.itemSkill, SkillMessageMode::ShowMessageOnSkillStart);
    if (use.itemSkill.UsesTimedHits())
        co_await PresentTimedHit(use);
    else
        co_await animationHandler.AnimateSkill(use.user, use.targets, use.itemSkill, use.queueID);
}

// The press is measured from the moment at which the animation starts. One that never does counts
// as a miss.
engine::Routine BattleController::PresentTimedHit(Use& use) {
    TimedHitsHandler& hits = *TimedHitsHandler::Instance();
    const TimedHitConfig& config = use.itemSkill.TimedHitConfig();
    // Otherwise the result of an earlier press would be read below if onStart is never called.
    hits.LastHitResult = HitResult::Miss;
    std::function<void(engine::Vector3)> onStart = [&hits, config](engine::Vector3 place) {
        hits.InitiateTimedHitSequence(config, place);
    };
    engine::Routine animation =
        animationHandler.AnimateSkill(use.user, use.targets, use.itemSkill, use.queueID, onStart);
    // Started rather than awaited, so that the loop below can watch the press while the animation
    // runs.
    StartRoutine(animation);
    // While the handler is dormant, this waits for the sequence to begin or the animation to end.
    // After that it waits until the press is no longer pending.
    while (hits.IsDormant() ? !animation.IsOver() : hits.LastHitResult == HitResult::Pending)
        co_await NextFrame();
    if (hits.HitWasSuccessful()) {
        use.timedHit = hits.HitResultBasedDmgMult();
        if (config.successAnimId > 0)
            co_await animationHandler.AnimateAnimationOnly(use.targets, config.successAnimId,
                                                           nullptr, 1, true);
    }
    co_await animation;
}

// --- What it does

engine::Routine BattleController::ApplyToTargets(Use& use) {
    BattleStage& stage = BattleStage::Current();
    const int repeats = use.itemSkill.Repeats();
    use.queueID = BattleAnimationHandler::NoPlace;
    // A target listed twice is gone through twice: two entries with three repeats make six hits.
    for (Battler* target : use.targets) {
        for (int i = 0; i < repeats; ++i) {
            // Present has shown the first hit already; each repeat takes a new place in the queue
            // and animates this target alone.
            if (i > 0) {
                co_await WaitSeconds(0.25f);
                use.queueID = animationHandler.GetNewSkillAnimationQueueID(use.itemSkill);
                std::vector only(1, target);
                co_await animationHandler.AnimateSkill(use.user, only, use.itemSkill, use.queueID);
            }
            InvokeItemSkill(use, *target);
            // Set anew for each hit, so the last one decides whether UseSkillOrItem still adds its
            // half second.
            use.hasWaited = stage.IsShowingInfo() && !use.itemSkill.SkipPostSkillDelay();
            if (!use.hasWaited) co_await WaitSeconds(1 / 60.0f);
            while (use.hasWaited && stage.IsShowingInfo()) co_await NextFrame();
        }
    }
}

namespace {

// Someone may step in for a battler who is nearly down.
Battler& ApplySubstitute(Battler& target, const BaseItemSkillData& itemSkill) {
    // With 400 mhp, a target at 100 hp takes the hit itself, while at 99 a living substitute takes
    // it. A certain hit is not passed on.
    if (target.hp >= target.mhp() / 4 || itemSkill.HitType() == HitType::CertainHit) return target;
    Battler* substitute = target.FriendsUnit().SubstituteBattler();
    return substitute && substitute->Alive() ? *substitute : target;
}

bool Happens(float chance) { return engine::Random::Range(0.0f, 1.0f) < chance; }

}  // namespace

void BattleController::InvokeItemSkill(Use& use, Battler& target) {
    // Both fields are set before anything is applied. The battler is the one aimed at, even if a
    // substitute takes the hit, and an empty factor replaces that of the use before.
    curSkillEffectsBattler = &target;
    timedHitMultiplier = use.timedHit;
    if (use.itemSkill.Scope() == UseScope::None) {
        use.user.ItemSkillApply(use.user, use.itemSkill);
    } else if (Happens(target.ItemSkillCNT(use.user, use.itemSkill))) {
        engine::LogError("Counter not yet implemented");
    } else if (Happens(target.ItemSkillMRF(use.itemSkill))) {
        engine::LogError("Magic Reflection not yet implemented");
    } else {
        ApplySubstitute(target, use.itemSkill).ItemSkillApply(use.user, use.itemSkill);
    }
    if (use.itemSkill.Scope() != UseScope::None) use.user.lastTargetIndex = target.index;
    BattleStage::Current().ShowUsed(use.user, use.itemSkill);
    BattleStage::Current().Refresh();
}

// --- Animations that have no skill

engine::Routine BattleController::AnimateSkillRoutine(int enemyIndex, int animationIndex,
                                                      engine::Ref<AnimationData> preloaded,
                                                      float speedMultiplier, bool forceShow) {
    std::vector<Battler*> targets;
    // -1 means the whole troop. An index that no enemy has leaves the list empty.
    if (enemyIndex == -1)
        targets = troop.Members();
    else if (Enemy* enemy = troop.FindEnemy(enemyIndex))
        targets = {enemy};
    co_await animationHandler.AnimateAnimationOnly(targets, animationIndex, preloaded,
                                                   speedMultiplier, forceShow);
}

engine::Routine BattleController::AnimateBattler(Battler& battler, int animationIndex) {
    std::vector only(1, &battler);
    co_await animationHandler.AnimateAnimationOnly(only, animationIndex, nullptr, 1, true);
}

}  // namespace BattleSystem
