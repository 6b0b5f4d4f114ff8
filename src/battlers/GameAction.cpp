/*
 * Holds one intended use of a skill or item by its subject: what is used, on which target index,
 * and how good it looks. The setters fill it in and can be chained; Evaluate or DecideRandomTarget
 * may choose the target index, and MakeTargets turns it into battlers when they are needed. All of
 * it works through the subject, which must be set, and whose units decide who is friend and who
 * opponent. A forced action ignores both confusion and the subject's own conditions of use.
 */
#include "battlers/GameAction.h"

#include <algorithm>

#include "battle/BattleController.h"
#include "battlers/Battler.h"
#include "battlers/Unit.h"
#include "database/records/ItemsDatabase.h"
#include "database/records/SkillsDatabase.h"
#include "engine/kernel/Random.h"
#include "engine/math/Truncate.h"

namespace BattleSystem {

Unit& GameAction::FriendsUnit() const { return subject->FriendsUnit(); }
Unit& GameAction::OpponentsUnit() const { return subject->OpponentsUnit(); }

// --- What

void GameAction::Clear() {
    itemSkill = nullptr;
    // A negative index means that no target was chosen; TargetsForOpponents then draws one.
    targetIndex = -1;
    value = 0;
}

GameAction& GameAction::SetSkill(const SkillData* skill) {
    itemSkill = skill;
    return *this;
}
GameAction& GameAction::SetSkill(int skillID) {
    return SetSkill(SkillsDatabase::Instance()->GetElement(skillID));
}
GameAction& GameAction::SetAttack() { return SetSkill(AttackSkillID); }

GameAction& GameAction::SetGuard() {
    SetSkill(GuardSkillID);
    // The subject guards from the moment of choosing, not only when the action is carried out.
    subject->SetGuarding();
    return *this;
}

GameAction& GameAction::SetItem(const ItemData* item) {
    itemSkill = item;
    return *this;
}
GameAction& GameAction::SetItem(int itemID) {
    return SetItem(ItemsDatabase::Instance()->GetElement(itemID));
}

// Goes on against the target of the action now under way; without one the index stays as it was.
// The flag makes Valid allow input combos.
GameAction& GameAction::SetInputComboSkill(const SkillData* skill) {
    if (const GameAction* current = subject->CurrentAction()) targetIndex = current->targetIndex;
    inputComboSkill = true;
    return SetSkill(skill);
}

bool GameAction::Attack() const {
    // Compares records, not ids, so it holds however the attack skill was set.
    return itemSkill && itemSkill == SkillsDatabase::Instance()->GetElement(AttackSkillID);
}

// --- Whether and when

void GameAction::Prepare() {
    // A confused subject loses its own choice, unless the action is forced on it.
    if (subject->Confusion() && !forcing) SetConfusion();
}

// Input combos are enabled just for this check and are off afterwards, whatever they were before.
bool GameAction::Valid() const {
    if (!inputComboSkill) return ItemSkillValid();
    subject->EnableInputCombo(true);
    bool isValid = ItemSkillValid();
    subject->EnableInputCombo(false);
    return isValid;
}

bool GameAction::ItemSkillValid() const {
    // Forcing skips the question of use, but even a forced action needs a skill or item.
    return itemSkill && (forcing || subject->Usable(itemSkill));
}

float GameAction::Speed() const {
    auto speed = static_cast<float>(subject->agi());
    if (itemSkill) speed += static_cast<float>(itemSkill->Speed());
    // AttackSpeed counts for the ordinary attack only, on top of agility and the skill's own
    // speed.
    return Attack() ? speed + subject->AttackSpeed() : speed;
}

// --- On whom

std::vector<Battler*> GameAction::MakeTargets() const {
    std::vector<Battler*> targets;
    // Confusion goes before the scope, so the chosen target index is ignored. A scope for neither
    // side leaves the list empty.
    if (subject->Confusion() && !forcing)
        targets = {ConfusionTarget()};
    else if (itemSkill && UseScopeExt::ForOpponents(itemSkill->Scope()))
        targets = TargetsForOpponents();
    else if (itemSkill && UseScopeExt::ForFriends(itemSkill->Scope()))
        targets = TargetsForFriends();
    // The draws can find nobody and give null; callers get real battlers only, or an empty list.
    std::erase(targets, nullptr);
    return targets;
}

Battler* GameAction::ConfusionTarget() const {
    using Restriction = StateData::Restriction;
    Restriction restriction = subject->HighestStateRestriction();
    // AttackAnEnemy always means the other side, AttackAnyone is an even draw between the two, and
    // any other restriction turns on the subject's own side.
    bool isOpponent =
        restriction == Restriction::AttackAnEnemy ||
        (restriction == Restriction::AttackAnyone && engine::Random::Range(0, 2) == 0);
    return (isOpponent ? OpponentsUnit() : FriendsUnit()).RandomTarget();
}

// Needs itemSkill, which MakeTargets has checked. A battler may be in the list several times, once
// for each hit.
std::vector<Battler*> GameAction::TargetsForOpponents() const {
    const UseScope scope = itemSkill->Scope();
    Unit& opponents = OpponentsUnit();
    if (scope == UseScope::AllEnemies) return opponents.AliveMembers();
    const bool sparesLeader = BattleController::Instance()->SparesLeader(*itemSkill);
    auto anyone = [&] {
        return opponents.RandomTarget(!sparesLeader, !itemSkill->CanUseOnDeadMember());
    };
    std::vector<Battler*> targets;
    if (UseScopeExt::ForRandomTarget(scope)) {
        // Each hit draws anew, so the same opponent can be met more than once.
        for (int i = 0; i < UseScopeExt::NumberOfTargets(scope); ++i) targets.push_back(anyone());
        return targets;
    }
    // Only the ordinary attack has extra hits, and fractions are dropped: 1.5 more gives two in
    // all.
    int times = Attack() ? 1 + engine::Truncate(subject->AttackTimesAdd()) : 1;
    // Without a chosen index one opponent is drawn here, once, and takes all the hits.
    Battler* target = targetIndex < 0 ? anyone() : opponents.SmoothTarget(targetIndex);
    targets.assign(static_cast<size_t>(times), target);
    return targets;
}

std::vector<Battler*> GameAction::TargetsForFriends() const {
    Unit& friends = FriendsUnit();
    switch (itemSkill->Scope()) {
        case UseScope::TheUser:
            return {subject};
        case UseScope::OneAlly_Dead:
            return {friends.SmoothDeadTarget(targetIndex)};
        case UseScope::AllAllies_Dead:
            return friends.DeadMembers();
        case UseScope::OneAlly:
            return {friends.SmoothTarget(targetIndex)};
        // The remaining scopes for friends take all who are alive.
        default:
            return friends.AliveMembers();
    }
}

// Only the index is kept, so the side must follow the same scope that MakeTargets reads later. If
// nobody can be drawn, the whole action is cleared.
void GameAction::DecideRandomTarget() {
    UseScope scope = itemSkill ? itemSkill->Scope() : UseScope::None;
    Battler* target = scope == UseScope::OneAlly_Dead ? FriendsUnit().RandomDeadTarget()
                      : scope == UseScope::OneAlly    ? FriendsUnit().RandomTarget()
                                                      : OpponentsUnit().RandomTarget();
    if (target)
        targetIndex = target->index;
    else
        Clear();
}

// --- How good it looks

GameAction& GameAction::Evaluate() {
    // Starts from 0, which remains if the action can't be used or has no candidate.
    value = 0;
    if (!ItemSkillValid()) return *this;
    for (const Battler* candidate : TargetCandidates()) {
        if (UseScopeExt::ForAll(itemSkill->Scope())) {
            // A use on all gains a point for each candidate: three of them give 3, plus the
            // fraction below.
            value += 1;
        } else if (value < 1) {
            // A use on one is worth 1 however many candidates there are, and the first of them
            // becomes the target.
            value = 1;
            targetIndex = candidate->index;
        }
    }
    // The fraction decides between actions of equal worth, while 0 stays 0 so that a useless one
    // isn't lifted above it.
    if (value > 0) value += engine::Random::Range(0.0f, 1.0f);
    return *this;
}

// Needs itemSkill; Evaluate has made sure of it through ItemSkillValid. Dead friends must be asked
// for before the last line, which gives the living ones.
std::vector<Battler*> GameAction::TargetCandidates() const {
    UseScope scope = itemSkill->Scope();
    if (UseScopeExt::ForOpponents(scope)) return OpponentsUnit().AliveMembers();
    if (scope == UseScope::TheUser) return {subject};
    if (UseScopeExt::ForDeadFriends(scope)) return FriendsUnit().DeadMembers();
    return FriendsUnit().AliveMembers();
}

}  // namespace BattleSystem
