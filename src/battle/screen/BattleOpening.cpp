/*
 * Leads from the map into a battle. TransitionIn prepares the ground while the map is still in
 * view, starts the music, lets a dark image run down over the screen with a flash on the way, and
 * then opens the ground and fades in the enemies. The lower panels come last, unless an event is
 * about to speak. A flag tells that all this is running; it is cleared at the end or by BreakOff,
 * which can stop the sequence at any of its waits.
 */
#include "battle/screen/BattleOpening.h"

#include <algorithm>

#include "battle/BattleController.h"
#include "battle/screen/BattleBackground.h"
#include "battle/screen/BattleLightbar.h"
#include "battle/screen/BattleUIState.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Image.h"
#include "overworld/camera/CameraController.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "overworld/rpg/RURUrezaSaveHelper.h"
#include "screens/flashes/ScreenFlashController.h"
#include "screens/pictures/ScreenTintController.h"
#include "ui/CanvasGroupFader.h"

namespace BattleSystem {

using engine::NextFrame;
using engine::WaitSeconds;

namespace {

// True if the condition of at least one event page holds at this moment, so it is asked only when
// the opening is nearly over.
bool EventsComeFirst(const TroopData& troop) {
    return std::ranges::any_of(troop.battleEventPageData,
                               [](const auto& page) { return page.EvaluateCondition(); });
}

}  // namespace

ENGINE_FIELDS(BattleOpening, background, canvasGroupFader_TroopGroup, transitionImage,
              battleTransitionFlashLength, battleTransitionDurationUntilFullOpacity,
              battleTransitionFlashStartingOpacity, battleTransitionFlashEndingOpacity, impactTime,
              impactColor, transitionCurve, battleTransitionSpeedFlashFadeIn,
              battleTransitionSpeedFlashWaitDuration, battleTransitionSpeedFlashFadeOut,
              impactShakePower, impactShakeSpeed, impactShakeDuration, battleTransitionIdleLength,
              battleTransitionDelayBeforeRadial)

void BattleOpening::WakeStep() { transitionImage->SetEnabled(false); }

engine::Routine BattleOpening::TransitionIn() {
    BattleUIState& screen = engine::Need<BattleUIState>(*Owner());
    BattleController& battle = *BattleController::Instance();
    m_runningTransitionIn = true;
    canvasGroupFader_TroopGroup->SetIsVisibleInstant(false);
    // This has to come before the preset is read below, since it chooses it. It also takes the
    // map's picture before the camera starts to shake.
    background->SetupBattleBackTextures(*battle.curTroopData);
    const TroopBGMode::TroopRadialPreset* preset = background->curTroopRadialPreset();
    // A factor for the times below: 2 makes the run down and the wait before the ground opens
    // twice as long. Troops without a preset use 1.
    const float slowness = preset ? preset->battleTransitionFlashLengthMultiplier : 1;
    screen.SetUIState(BattleUIState::State::TransitionInAnimation);
    while (RURUrezaSaveHelper::Instance()->battleBGMClipIsLoading()) co_await NextFrame();
    // Music is silent while a jingle plays, such as the fanfare of a fight just won.
    RPGAudioPool::Instance()->StopRPGSoundType(RPGSoundType::ME);
    battle.PlaySystemBattleBGM();
    battle.PlaySystemBattleBGS();

    RPGAudioPool::Instance()->PlaySoundEffect(SoundEffectKey::BattleStart);
    if (auto* camera = CameraController::Instance())
        camera->StartShaking(static_cast<float>(impactShakePower),
                             static_cast<float>(impactShakeSpeed), impactShakeDuration, false);
    BattleLightbar::Start(BattleLightbar::Instance()->battleStartLightbarClip);
    co_await RunDown(battleTransitionFlashLength * slowness, slowness);
    if (preset && preset->openWithUnfold) co_await WaitSeconds(battleTransitionIdleLength);
    co_await WaitSeconds(battleTransitionDelayBeforeRadial * slowness);
    // Not before: the map would light up between two darks.
    transitionImage->SetEnabled(false);

    // Runs on the background and isn't waited for, so the ground opens while the enemies fade in,
    // and ReverseBattleback can stop it there.
    background->StartRoutine(background->CreateBattleBack());
    screen.canvasGroupFader_main->SetIsVisibleInstant(true);
    ScreenTintController::ShowOverMap(false);
    canvasGroupFader_TroopGroup->fadeInSpeed = background->battleBackTransitionSpeed * slowness;
    canvasGroupFader_TroopGroup->SetIsVisible(true);
    battle.MakeEnemiesAppear();
    while (canvasGroupFader_TroopGroup->IsFading()) co_await NextFrame();
    if (preset) co_await WaitSeconds(preset->lowerPanelGroupAppearDelay);
    screen.SetUIState(BattleUIState::State::LeftOptionSelect);
    BattleLightbar::Start(BattleLightbar::Instance()->blackFadeOutLightbarClip);
    // The first words would only push the panels away again.
    if (EventsComeFirst(*battle.curTroopData) &&
        screen.hideState() == BattleUIState::HideState::None)
        screen.SetHideState(BattleUIState::HideState::Text, false);
    else
        co_await screen.StartRoutine(screen.LowerPanelGroupStretchInRoutine());
    co_await NextFrame();
    m_runningTransitionIn = false;
}

// Does the clearing up that TransitionIn can no longer reach once it is stopped; otherwise the
// image would stay on the screen and the flag would stay set.
void BattleOpening::BreakOff() {
    StopAllRoutines();
    transitionImage->SetEnabled(false);
    m_runningTransitionIn = false;
}

// Takes the given seconds and leaves the image on, so that the caller decides when it goes. With
// zero seconds the loop is skipped, and no flash comes either.
engine::Routine BattleOpening::RunDown(float seconds, float slowness) {
    engine::Material& material = *transitionImage->OwnMaterial();
    transitionImage->SetEnabled(true);
    material.SetFloat("_Step", 0.182f);
    bool hasLitUp = false;
    for (float time = 0; time < seconds; co_await NextFrame()) {
        time += engine::Time::Delta();
        // The exchange is reached only from impactTime on and lets the flash through once, in the
        // first frame at or after that time.
        if (time >= impactTime && !std::exchange(hasLitUp, true)) LightUp(slowness);
        // The opacity has its own duration and stops at its end value: from 0.2 to 1, half of that
        // duration gives 0.6.
        const float share = std::min(time / battleTransitionDurationUntilFullOpacity, 1.0f);
        material.SetFloat("_Min", time / seconds);
        material.SetFloat("_Opacity", battleTransitionFlashStartingOpacity +
                                          share * (battleTransitionFlashEndingOpacity -
                                                   battleTransitionFlashStartingOpacity));
    }
}

void BattleOpening::LightUp(float slowness) {
    SpriteImageFlash& flash = *ScreenFlashController::Instance()->mapFlash;
    // An earlier flash is stopped first, so that two don't colour the same image at once.
    flash.StopColorFlash();
    // Started on the flash itself and not waited for, so the run down goes on meanwhile.
    flash.StartRoutine(flash.ColorFlashFadeinFadeoutRoutine(
        transitionCurve, battleTransitionSpeedFlashFadeIn * slowness,
        battleTransitionSpeedFlashWaitDuration * slowness,
        battleTransitionSpeedFlashFadeOut * slowness, impactColor, true));
}

}  // namespace BattleSystem
