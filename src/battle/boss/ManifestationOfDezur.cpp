/*
 * Reads the fight's phase and the boss's strength from game variables anew in every frame and
 * hands them on to the music, wax, fog and sky, while a third variable decides how its sprites
 * look on the map. FrameStep paints the map first, then takes either UpdateBattle or the
 * intermission's music, and the sky last. LateStep then touches up the enemies' pictures for the
 * same phase. The phase isn't kept in a member, so a changed variable takes effect at the next
 * step. Once m_isEnding is set, the fog drops out of this path, because the death routine drives
 * it.
 */
#include "battle/boss/ManifestationOfDezur.h"

#include "battle/BattleController.h"
#include "battle/screen/BattleUIState.h"
#include "core/containers/SDictionaryType.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"
#include "engine/math/Truncate.h"
#include "engine/picture/Camera.h"
#include "overworld/camera/CameraController.h"
#include "screens/pictures/PictureUI.h"

namespace Plotwright {

using BattleSystem::BattleController;
using engine::Color;

ENGINE_FIELDS(ManifestationOfDezur::LightningInfo, startDelay, flipXEveryFrame, frames)
ENGINE_FIELDS(ManifestationOfDezur, dezurStateGVRef, dezurBattleStateGVRef, vyraRunDialogueGVRef,
              consumeWarningAvailGVRef, consumeWarningGVRef, dezurHpGVRef, dezurCanTransitionGVRef,
              headSprite, headWithNeckSprite, headSeveredSprite, fullBodySprite, particles,
              hideParticlesSprite, dezurStatesToIntVariableValues, headFadeInSpeed,
              fullBodyFadeInSpeed, deadColor, deadCameraColor, intermissionMusicClip,
              phase1MusicClip, phase2Form1MusicClip, phase2Form2MusicClip, phase3Form1MusicClip,
              phase3Form2MusicClip, phase3Form2BGSClip, intermissionMusicPitchByHp,
              phase1MusicPitchByHp, phase2Form2MusicPitchByHp, phase3Form1MusicPitchByHp,
              phase3Form2MusicPitchByHp, phase2Form2HpStart, phase3Form2HpStart, dezurMaxHP,
              phase2ConsumedMinPitch, phase2ConsumedMaxPitch, phase2ConsumedMinInterval,
              phase2ConsumedMaxInterval, phase2ConsumedPitchMoveSpeed, phase2TrickPitchOffsetCurve,
              phase2TrickCurveDuration, pitchMoveSpeed, phase3SkyBackgroundPrefab, dezurBossFog,
              bloodFlowVFXPrefab, bloodBurstVFXPrefab, dezurForm2BattlerGraphic,
              dezurEnemyElementIndex, dezurBattlerPivot, dezurBattlerPos, form1SkyBackgroundColor,
              form2SkyBackgroundColor, endingSkyBackgroundColor, skyBackgroundBaseScrollSpeed,
              dezurBileHeadHp, dezurNormalHeadSprite, dezurBileHeadSprite, dezurDeadHeadSprite,
              bileDripVFXRateByHpCurve, bloodFlowVFXRateByHpCurve, bloodBurstVFXRateByHpCurve,
              slickTrickLightbarClip, backgroundLightningChanceByDezurHp, lightningVariants,
              lightningFrameInterval, lightningMinPos, lightningMaxPos, lightningGradient,
              form2LightningGradient, sacEnemyId, dezurEnemyId, calcifiedStateId,
              damageThisRoundTPGain, painlessModeTpDamageRate, normalModeTpDamageRate,
              painModeTpDamageRate, sacNormalSprites, minSacFrameInterval, maxSacFrameInterval,
              sacCalcifiedSprite, ending)

// --- What it reads

float ManifestationOfDezur::Hp() const {
    const GameVariable* hp = dezurHpGVRef.gameVariable();
    return hp ? hp->numValue() : 0;
}

int ManifestationOfDezur::Phase() const {
    // A missing variable gives phase 0, for which UpdateBattle and LateStep do nothing.
    const GameVariable* phase = dezurBattleStateGVRef.gameVariable();
    return phase ? engine::Truncate(phase->numValue()) : 0;
}

// Each form's fog goes from 1 to 0 over its own part of the strength.
float ManifestationOfDezur::FogTime(float hp) const {
    // With the border at 45000 and a maximum of 100000, 72500 gives 27500 / 55000 = 0.5, and 22500
    // gives 0.5 as well. The border itself belongs to the weaker form and gives 1. isWeak in
    // UpdateBattle compares in the same way; if the two differed, the fog would show the wrong end
    // of a form there.
    const float border = phase3Form2HpStart;
    return hp <= border ? hp / border : (hp - border) / (dezurMaxHP - border);
}

// --- Its life

void ManifestationOfDezur::WakeStep() {
    if (!particles) return;
    // The authored setting is kept because emits is switched off here and written again by
    // UpdateMapPresentation, which must not start an emitter that was meant to be off.
    m_emitsParticles = particles->emits;
    particles->emits = false;
}

void ManifestationOfDezur::DestroyStep() {
    // The objects that carry the components go, not just the components. Whatever wasn't made is
    // empty and is skipped.
    if (phase3SkyBackground) engine::Destroy(phase3SkyBackground->Owner());
    for (DezurVFX* effects : {bloodFlowVFX.Get(), bloodBurstVFX.Get()})
        if (effects) engine::Destroy(effects->Owner());
}

void ManifestationOfDezur::FrameStep() {
    UpdateMapPresentation();
    const int phase = Phase();
    const float hp = Hp();
    if (BattleController::Instance()->InBattleSequence())
        UpdateBattle(phase, hp);
    else
        UpdateMusicPitchByHp(intermissionMusicClip, intermissionMusicPitchByHp, hp / dezurMaxHP);
    UpdatePhase3SkyBackground(phase);
}

void ManifestationOfDezur::UpdateBattle(int phase, float hp) {
    using enum DezurBossFog::FogContext;
    const bool isWeak = hp <= phase3Form2HpStart;
    FogContext fog;
    switch (phase) {
        case 1:
            UpdateMusicPitchByHp(phase1MusicClip, phase1MusicPitchByHp, hp / dezurMaxHP);
            fog = isWeak ? Phase1Form2 : Phase1Form1;
            break;
        case 2:
            // Music and fog change at different strengths. With 75000 and 45000 set, 60000 gives
            // the second form's music together with the first form's fog.
            hp > phase2Form2HpStart ? UpdatePhase2Form1() : UpdatePhase2Form2();
            fog = isWeak ? Phase2Form2 : Phase2Form1;
            break;
        case 3:
            UpdatePhase3(phase3Form1MusicClip, phase3Form1MusicPitchByHp, phase3Form2HpStart,
                         dezurMaxHP);
            fog = Phase3Form1;
            break;
        case 4:
            UpdatePhase3(phase3Form2MusicClip, phase3Form2MusicPitchByHp, 0, phase3Form2HpStart);
            fog = Phase3Form2;
            break;
        default:
            // Leaves before the wax and the fog, since no fog has been chosen for such a phase.
            return;
    }
    UpdateDezurVFX(phase);
    // During the end RunDownWax sets the fog, and a call from here would write over it.
    if (dezurBossFog && !m_isEnding) dezurBossFog->UpdateFog(fog, FogTime(hp));
}

// After whoever drew the enemies anew.
void ManifestationOfDezur::LateStep() {
    const int phase = Phase();
    if (phase == 3 || phase == 4) UpdateDezurBattlerGraphic(phase == 4);
    if (phase == 1) UpdatePhase1MaterialTint();
}

// --- On the map

namespace {

void Paint(engine::SpriteRenderer* sprite, Color color) {
    if (sprite) sprite->color = color;
}

void FadeIn(engine::SpriteRenderer* sprite, float speed) {
    if (!sprite) return;
    // Speed is alpha a second: 0.5 takes two seconds from 0 to 1. The fade goes on from the
    // sprite's present alpha, so it is seen whole only if an earlier state has cleared the sprite.
    const float step = speed * engine::Time::Delta();
    sprite->color = Color::White().WithAlpha(engine::MoveTowards(sprite->color.a, 1.0f, step));
}

}  // namespace

void ManifestationOfDezur::UpdateMapPresentation() {
    const GameVariable* value = dezurStateGVRef.gameVariable();
    const DezurState* state =
        value ? dezurStatesToIntVariableValues.TryGetValue(engine::Truncate(value->numValue()))
              : nullptr;
    // Without the variable, or with a value that the table doesn't hold, sprites and particles
    // stay as they were.
    if (!state) return;
    const Color clear = Color::White().WithAlpha(0);
    const bool isDead = *state == DezurState::Dead, isFlash = *state == DezurState::FinalFlash;
    if (*state == DezurState::HeadFadeIn) {
        FadeIn(headSprite, headFadeInSpeed);
        Paint(headWithNeckSprite, clear);
    } else if (*state == DezurState::FullBodyFadeIn) {
        FadeIn(fullBodySprite, fullBodyFadeInSpeed);
        // Copied after the body's own step, so that both have the same alpha. headSprite isn't
        // touched in this state and keeps what the one before left.
        if (fullBodySprite) Paint(headWithNeckSprite, fullBodySprite->color);
    } else {
        // Dead shows the body and the severed head, FinalFlash the body and the head with its
        // neck. Hidden and Gone clear all four sprites.
        Paint(headSprite, clear);
        Paint(headWithNeckSprite, isFlash ? deadColor : clear);
        Paint(fullBodySprite, isDead || isFlash ? deadColor : clear);
    }
    Paint(headSeveredSprite, isDead ? deadColor : clear);
    if (isDead || isFlash) DarkenMap();
    // Written at each step, so the particles stop as soon as the picture is shown and start again
    // after it.
    if (particles)
        particles->emits = *state == DezurState::FullBodyFadeIn && m_emitsParticles &&
                           !PictureUI::Instance()->IsShowingSprite(hideParticlesSprite);
}

void ManifestationOfDezur::DarkenMap() const {
    CameraController* camera = CameraController::Instance();
    if (!camera) return;
    // Comes again with each step of Dead and FinalFlash, and sets the same values each time.
    camera->parallaxRenderer->SetEnabled(false);
    engine::Need<engine::Camera>(*camera->Owner()).background = deadCameraColor;
}

}  // namespace Plotwright
