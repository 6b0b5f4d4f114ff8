// What is seen and heard of a battle.

#include "battle/BattleController.h"
#include "battle/boss/TentacleHead.h"
#include "battle/screen/BattlePopupHandler.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/CharacterBattleStatusElement.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "battlers/BattleWords.h"
#include "battlers/EnemyCollapse.h"
#include "core/ui_states/UIStateController.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "overworld/animations/RPGAnimator.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/flashes/ScreenFlashController.h"
#include "screens/menus/MenuButtonElement.h"
#include "screens/pictures/ScreenTintController.h"
#include "ui/CanvasGroupFader.h"

namespace BattleSystem {
namespace {

void Sound(SoundEffectKey key) { RPGAudioPool::Instance()->PlaySoundEffect(key); }

}  // namespace

// --- Over heads

engine::RectTransform* BattleUIState::RectOf(const Battler& battler) const {
    const auto index = static_cast<size_t>(battler.index);
    const BattleController& battle = *BattleController::Instance();
    const engine::SceneObject* neck = battle.dezurTentacleInGame;
    if (neck && battler.IsEnemy() && battler.index == battle.dezurBossMemberID)
        return &neck->GetComponent<Plotwright::TentacleHead>()->headImage->Rectangle();
    if (battler.IsEnemy())
        return index < troopDisplayElements.size()
                   ? &troopDisplayElements[index]->battlerImage()->Rectangle()
                   : nullptr;
    return index < characterStatusPanelElements.size()
               ? &engine::RectTransform::Of(*characterStatusPanelElements[index]->Owner())
               : nullptr;
}

void BattleUIState::ShowChange(Battler& battler, Gauge gauge, int change, Cause cause) {
    const bool isLoss = change < 0 || (change == 0 && gauge == Gauge::HP);
    const bool isCritical = cause == Cause::Hit && battler.result.ShowAsCritical();
    battlePopupHandler->SpawnPopup(HeadOf(battler), gauge, change, isCritical);
    if (gauge != Gauge::HP) return;
    if (!isLoss) return Sound(SoundEffectKey::Recovery);
    Sound(battler.IsEnemy() ? SoundEffectKey::EnemyDamage : SoundEffectKey::ActorDamage);
    if (battler.IsEnemy() && change < 0)
        troopDisplayElements[static_cast<size_t>(battler.index)]->PlayDamageFlash(
            battler.result.ShowAsCritical());
}

void BattleUIState::ShowEscape(Battler& battler, Escape how) {
    ShowWord(battler, Text(how == Escape::Miss ? BattleWord::Miss : BattleWord::Evade));
    Sound(how == Escape::Miss      ? SoundEffectKey::Miss
          : how == Escape::Evasion ? SoundEffectKey::Evasion
                                   : SoundEffectKey::MagicEvasion);
}

// --- Life and death

void BattleUIState::ShowDeath(Battler& battler) {
    if (battler.IsActor()) Sound(SoundEffectKey::ActorCollapse);
}

void BattleUIState::ShowRevival(Battler& battler) {
    if (battler.IsEnemy())
        troopDisplayElements[static_cast<size_t>(battler.index)]->collapse()->Restore();
}

void BattleUIState::ShowCollapse(Enemy& enemy) {
    const int index = enemy.index;
    const auto kind = EnemyCollapse::KindOf(enemy.CollapseType());
    BattleController::Instance()->StartedDeathAnimForBattler(index);
    Sound(kind == EnemyCollapse::Kind::Boss ? SoundEffectKey::BossCollapse1
                                            : SoundEffectKey::EnemyCollapse);
    troopDisplayElements[static_cast<size_t>(index)]->collapse()->Begin(
        kind, [index] { BattleController::Instance()->FinishedDeathAnimForBattler(index); });
}

// --- Actions

void BattleUIState::ShowActing(Battler& battler, bool isActing) {
    const auto index = static_cast<size_t>(battler.index);
    if (battler.IsEnemy() && index < troopDisplayElements.size())
        troopDisplayElements[index]->highlighted = isActing;
    else if (battler.IsActor() && index < characterStatusPanelElements.size())
        characterStatusPanelElements[index]->menuButtonElement->SetActiveAnimationHold(isActing);
    if (!isActing) ClearInfo();
}

engine::Routine BattleUIState::PlayAnimation(BattleAnimation animation) {
    using Place = BattleAnimation::Place;
    AnimationSettings settings;
    settings.posOffset = animation.offset;
    settings.speedMultiplier = animation.speedMultiplier;
    settings.returnsWhenItLands = true;
    settings.endsFlashes = animation.endsFlashes;
    if (animation.place == Place::Battler && animation.battler)
        settings.targetRect = RectOf(*animation.battler);
    if (animation.place == Place::Troop)
        settings.targetRect = &engine::RectTransform::Of(*troopDisplayUI);
    if (animation.place == Place::Party)
        settings.targetRect = &engine::RectTransform::Of(*allCharactersPosition);
    for (const Enemy* enemy : animation.flashing)
        settings.context.flashTargets.push_back(
            troopDisplayElements[static_cast<size_t>(enemy->index)]
                ->Owner()
                ->GetComponent<SpriteImageFlash>());
    if (animation.mover) {
        settings.user =
            troopDisplayElements[static_cast<size_t>(animation.mover->index)]->battlerImage();
        settings.motionAction = animation.motionAction;
    }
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

engine::Routine BattleUIState::Wipe(float from, float to, float seconds) {
    transitionImage->SetEnabled(true);
    for (float time = 0; time < seconds; time += engine::Time::UnscaledDelta()) {
        transitionImage->fillAmount = from + (to - from) * time / seconds;
        co_await engine::NextFrame();
    }
    transitionImage->fillAmount = to;
    transitionImage->SetEnabled(to > 0);
}

engine::Routine BattleUIState::Open() {
    BattleController& battle = *BattleController::Instance();
    ScreenTintController::Instance()->SyncBattleTintToMapTint();
    UIStateController::Instance()->SetUIState(this, false, true);
    Sound(SoundEffectKey::BattleStart);
    battle.PlaySystemBattleBGM();
    battle.PlaySystemBattleBGS();
    co_await Wipe(0, 1, 0.45f);
    engine::Sprite* background = battle.curTroopData->battleBackground1;
    battleBackground->sprite = background ? background : defaultBackground.Get();
    battleBackground->SetEnabled(true);
    for (TroopBattleDisplayElement* element : troopDisplayElements) element->collapse()->Restore();
    SetUIState(State::TransitionInAnimation);
    canvasGroupFader_main->SetIsVisibleInstant(true);
    ScreenTintController::ShowOverMap(false);
    battle.MakeEnemiesAppear();
    co_await Wipe(1, 0, 0.3f);
    SetUIState(State::LeftOptionSelect);
    co_await StartRoutine(LowerPanelGroupStretchInRoutine());
}

}  // namespace BattleSystem
