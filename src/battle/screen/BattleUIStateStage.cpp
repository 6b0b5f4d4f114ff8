// What is seen and heard of a battle.

#include <algorithm>

#include "battle/BattleController.h"
#include "battle/boss/TentacleHead.h"
#include "battle/screen/BattleBackground.h"
#include "battle/screen/BattleLightbar.h"
#include "battle/screen/BattleOpening.h"
#include "battle/screen/BattlePopupHandler.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/CharacterBattleStatusElement.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "battlers/EnemyCollapse.h"
#include "core/ui_states/UIStateController.h"
#include "engine/kernel/Need.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "overworld/animations/RPGAnimator.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/flashes/ScreenFlashController.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/pictures/ScreenTintController.h"

namespace BattleSystem {
namespace {

void Sound(SoundEffectKey key) { RPGAudioPool::Instance()->PlaySoundEffect(key, false); }

// Any gauge other than HP and MP gets the TP light.
LightbarClip* LightOfRecovery(Gauge gauge) {
    const BattleLightbar& lights = *BattleLightbar::Instance();
    return gauge == Gauge::HP   ? lights.actorRecoverHPLightbarClip
           : gauge == Gauge::MP ? lights.actorRecoverMPLightbarClip
                                : lights.actorRecoverTPLightbarClip;
}

}  // namespace

// --- Over heads

engine::RectTransform* BattleUIState::RectOf(const Battler& battler) const {
    // A negative index turns into a huge number here and fails the range checks below, so callers
    // get null for a battler without a place on the screen.
    const auto index = static_cast<size_t>(battler.index);
    const BattleController& battle = *BattleController::Instance();
    const engine::SceneObject* neck = battle.dezurTentacleInGame;
    // While this object is in the game, the boss with that member index is shown by its head. The
    // test comes first, or the ordinary troop element would answer for it.
    if (neck && battler.IsEnemy() && battler.index == battle.dezurBossMemberID)
        return &engine::Need<Plotwright::TentacleHead>(*neck).headImage->Rectangle();
    if (battler.IsEnemy())
        return index < troopDisplayElements.size()
                   ? &troopDisplayElements[index]->battlerImage()->Rectangle()
                   : nullptr;
    return index < characterStatusPanelElements.size()
               ? &engine::RectTransform::Of(*characterStatusPanelElements[index]->Owner())
               : nullptr;
}

BattlePopupHandler::Head BattleUIState::HeadOf(const Battler& battler) const {
    // A state counts only if it has data and an icon, and the data is tested first. The rectangle
    // beside it may be null.
    const bool hasIcons = std::ranges::any_of(battler.activeStates(), [](const auto& active) {
        return active.stateData() && active.stateData()->icon;
    });
    return {RectOf(battler), battler.IsEnemy(), hasIcons};
}

TroopBattleDisplayElement& BattleUIState::ElementOf(const Battler& enemy) const {
    // Unlike RectOf, this checks nothing. It must be given an enemy whose index has a display
    // element; a party member's index would pick some enemy's picture.
    return *troopDisplayElements[static_cast<size_t>(enemy.index)];
}

// The popup appears for any change, even 0; the rest depends on cause and sign. A hit for -30 HP
// goes on to ShowHit with 30, while -30 at the turn's end shows the number alone. A hit that heals
// an enemy adds a sound, and one that heals a member adds the gamepad and the light as well.
void BattleUIState::ShowChange(Battler& battler, Gauge gauge, int change, Cause cause) {
    const bool isHit = cause == Cause::Hit;
    const bool isCritical = isHit && battler.result.ShowAsCritical();
    battlePopupHandler->SpawnPopup(HeadOf(battler), gauge, change, isCritical);
    if (change < 0 && gauge == Gauge::HP && isHit) return ShowHit(battler, -change);
    if (change <= 0 || cause == Cause::TurnEnd) return;
    if (isHit) Sound(SoundEffectKey::Recovery);
    if (!battler.IsActor()) return;
    if (isHit) RPGAudioPool::Instance()->PlaySoundEffectGamepadExclusive(SoundEffectKey::Recovery);
    BattleLightbar::Start(LightOfRecovery(gauge));
}

// Whoever loses much of what they have shakes the ground.
void BattleUIState::ShowHit(Battler& battler, int lostHp) {
    const BattleLightbar& lights = *BattleLightbar::Instance();
    if (battler.IsActor()) {
        RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::ActorDamage);
        BattleLightbar::Start(lights.actorHitLightbarClip);
        // The strength is the share of full HP that was lost: 50 of 200 gives 0.25. Both numbers
        // become floats first, as whole-number division would give 0 for anything below the
        // maximum.
        engine::Need<BattleBackground>(*battleBackground->Owner())
            .ShakeBattleback(static_cast<float>(lostHp) / static_cast<float>(battler.mhp()));
        return;
    }
    // Only enemies get this far. A critical hit on them adds the gamepad sound, takes another
    // light and changes the flash.
    const bool isCritical = battler.result.ShowAsCritical();
    Sound(SoundEffectKey::EnemyDamage);
    if (isCritical)
        RPGAudioPool::Instance()->PlaySoundEffectGamepadExclusive(SoundEffectKey::EnemyDamage);
    BattleLightbar::Start(isCritical ? lights.enemyCriticalHitLightbarClip
                                     : lights.enemyHitLightbarClip);
    ElementOf(battler).PlayDamageFlash(isCritical);
}

// The word for it comes with what is said of the hit.
void BattleUIState::ShowMiss(Battler&, MissType how) {
    // Whatever is neither a miss nor an evasion sounds as a magic evasion. The light is the same
    // for all three.
    Sound(how == MissType::Miss      ? SoundEffectKey::Miss
          : how == MissType::Evasion ? SoundEffectKey::Evasion
                                     : SoundEffectKey::MagicEvasion);
    BattleLightbar::Start(BattleLightbar::Instance()->missLightbarClip);
}

// --- Life and death

void BattleUIState::ShowDeath(Battler& battler) {
    // Who is loaded lying on the ground makes no noise.
    if (!battler.IsActor() || !BattleController::Instance()->InBattleSequence()) return;
    // Enemies have been turned away above; their sound and light come from ShowCollapse.
    Sound(SoundEffectKey::ActorCollapse);
    BattleLightbar::Start(BattleLightbar::Instance()->actorKOLightbarClip);
}

void BattleUIState::ShowRevival(Battler& battler) {
    // A party member needs nothing here; an enemy's picture has to be raised again after its
    // collapse.
    if (battler.IsEnemy()) ElementOf(battler).GetUp();
}

void BattleUIState::ShowSecondWind(Battler& battler) {
    // The running routine is passed in before the field is overwritten, so a chain forms: with
    // three in a row, the third waits for the second and the second for the first. The battler is
    // held by reference and must outlive the wait.
    m_secondWind = RunSecondWind(battler, m_secondWind);
    BattleController::Instance()->StartRoutine(m_secondWind);
}

// The panels make room for it, for one after the other.
engine::Routine BattleUIState::RunSecondWind(Battler& battler, engine::Routine previous) {
    constexpr int animationIndex = 755;
    while (previous && !previous.IsOver()) co_await engine::NextFrame();
    // Read only after the wait. Read earlier, it would see the panels hidden by the routine
    // before, and this one would then leave them hidden for good.
    const bool wasHidden = m_hideState == HideState::ForceHidden;
    SetHideState(HideState::ForceHidden, false);
    co_await BattleController::Instance()->AnimateBattler(battler, animationIndex);
    // Somebody may have begun or stopped speaking meanwhile.
    SetHideState(wasHidden           ? HideState::ForceHidden
                 : m_isBehindMessage ? HideState::Text
                                     : HideState::None,
                 true);
}

void BattleUIState::ShowMotion(Enemy& enemy, Motion motion, int motionId) {
    TroopBattleDisplayElement& element = ElementOf(enemy);
    // Values other than these three do nothing. For a collapse this only adjusts it; ShowCollapse
    // is what sets it going.
    if (motion == Motion::Appear) element.AppearMotion(motionId);
    if (motion == Motion::Standby) element.StanbyMotion(motionId);
    if (motion == Motion::Collapse) element.ModifyCollapse(motionId);
}

void BattleUIState::ShowCollapse(Enemy& enemy) {
    // The callback keeps this copy rather than the enemy, since it runs when the collapse is over.
    const int index = enemy.index;
    const auto kind = EnemyCollapse::KindOf(enemy.CollapseType());
    BattleController& battle = *BattleController::Instance();
    const BattleLightbar& lights = *BattleLightbar::Instance();
    BattleLightbar::Start(lights.enemyDeathLightbarClip);
    // The last enemy's fall starts this light after the death light.
    if (battle.troop.AllDead()) BattleLightbar::Start(lights.blackLightbarClip);
    // The start is reported before Begin, so the controller cannot hear of the end first, even if
    // a collapse is over at once. Each start is matched by the callback's finish.
    battle.StartedDeathAnimForBattler(index);
    // An instant collapse is silent, a boss has a sound of its own, and the other kinds share one.
    if (kind != EnemyCollapse::Kind::Instant)
        Sound(kind == EnemyCollapse::Kind::Boss ? SoundEffectKey::BossCollapse1
                                                : SoundEffectKey::EnemyCollapse);
    ElementOf(enemy).collapse()->Begin(
        kind, [index] { BattleController::Instance()->FinishedDeathAnimForBattler(index); });
}

// --- Actions

void BattleUIState::ShowActing(Battler& battler, bool isActing) {
    // An enemy lights up when it begins and needs nothing at the end. A member's panel is held
    // while acting and released by the same call with false. The info is cleared at the end for
    // both sides.
    const auto index = static_cast<size_t>(battler.index);
    if (isActing && battler.IsEnemy() && index < troopDisplayElements.size())
        troopDisplayElements[index]->LightUp();
    else if (battler.IsActor() && index < characterStatusPanelElements.size())
        characterStatusPanelElements[index]->menuButtonElement->SetActiveAnimationHold(isActing);
    if (!isActing) ClearInfo();
}

engine::Routine BattleUIState::PlayAnimation(BattleAnimation animation) {
    using Place = BattleAnimation::Place;
    // An animation that plays at its own place does not wait. Others with a party member among the
    // targets hold back until the panels have stopped moving, since their rectangles are what it
    // is placed over.
    const bool isOverParty =
        animation.place != Place::Own && std::ranges::any_of(animation.targets, &Battler::IsActor);
    while (isOverParty && IsInFront() && PartyIsOnItsWay()) co_await engine::NextFrame();
    AnimationSettings settings;
    settings.posOffset = animation.offset;
    settings.speedMultiplier = animation.speedMultiplier;
    settings.returnsWhenItLands = true;
    settings.endsFlashes = animation.endsFlashes;
    // This place needs at least one target, and the first one decides the position.
    if (animation.place == Place::Battler) settings.targetRect = RectOf(*animation.targets[0]);
    if (animation.place == Place::Troop)
        settings.targetRect = &engine::RectTransform::Of(*troopDisplayUI);
    if (animation.place == Place::Party)
        settings.targetRect = &engine::RectTransform::Of(*allCharactersPosition);
    for (const Battler* target : animation.targets) {
        // Targets without a rectangle are passed over. Enemies are also entered for flashes, which
        // needs a display element for each.
        if (engine::RectTransform* over = RectOf(*target)) settings.repeatsOver.push_back(over);
        if (target->IsEnemy())
            settings.context.flashTargets.push_back(
                ElementOf(*target).Owner()->GetComponent<SpriteImageFlash>());
    }
    if (animation.mover) {
        // The mover must be an enemy, since its picture comes from the troop elements.
        settings.user = ElementOf(*animation.mover).battlerImage();
        settings.motionAction = animation.motionAction;
    }
    // Removed even when this animation has no handler, so one left from an animation that did not
    // start cannot answer now. The new handler removes itself after its first call.
    battleAnimator->OnAnimationStart.Unsubscribe(this);
    if (animation.onStart)
        battleAnimator->OnAnimationStart.Subscribe(
            this, [this, start = animation.onStart](engine::Vector3 place) {
                start(place);
                battleAnimator->OnAnimationStart.Unsubscribe(this);
            });
    // The animator only reads the record.
    co_await battleAnimator->StartRoutine(battleAnimator->PlayAnimationRoutine(
        const_cast<AnimationData*>(animation.data), std::move(settings)));
}

// --- Opening

engine::Routine BattleUIState::Open() {
    ScreenTintController::Instance()->SyncBattleTintToMapTint();
    UIStateController::Instance()->SetUIState(this, false, true);
    // The elements are emptied and put in order before the transition, so that it opens on a
    // finished scene.
    for (TroopBattleDisplayElement* element : troopDisplayElements) element->Clear();
    const BattleController& battle = *BattleController::Instance();
    int layer = 0;
    // The order by height on the screen becomes the sibling order. Members that are not found use
    // up no layer: with the order 2, 0, 1 and 0 missing, 2 gets layer 0 and 1 gets layer 1.
    for (int member : battle.curTroopData->posYSortedMemberIndexes())
        if (const Enemy* enemy = battle.FindEnemyWithMemberIndex(member))
            ElementOf(*enemy).Owner()->SetSiblingIndex(layer++);
    auto* opening = Owner()->GetComponent<BattleOpening>();
    co_await opening->StartRoutine(opening->TransitionIn());
}

}  // namespace BattleSystem
