/*
 * Plays the swallowing of one actor as a chain of coroutines. RunCutscene prepares the picture
 * through Begin, then awaits the stages in turn: member, head, vines, descent, petals. The
 * member's appearing, the head's turning and the shakes are started without being awaited, so they
 * overlap what follows, and a changed delay shifts what coincides. Sounds sent through the local
 * Play helpers carry AUDIO_TAG, which lets StopAll silence them together, both at the cut to black
 * and when the component is destroyed.
 */
#include "battle/boss/DezurConsumeCutsceneUI.h"

#include <cmath>

#include "battle/boss/BattleImages.h"
#include "battle/boss/ManifestationOfDezur.h"
#include "battle/screen/BattleUIState.h"
#include "battlers/ActorManager.h"
#include "core/utilities/OverSeconds.h"
#include "cutscene/commands/Command.h"
#include "database/assets/GraphicsDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/math/MoveTowards.h"
#include "engine/ui/CanvasGroup.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "services/feedback/HapticsWrapper.h"
#include "services/feedback/LightbarManager.h"
#include "ui/CanvasGroupFader.h"

namespace Plotwright {

using engine::Color;
using engine::NextFrame;
using engine::WaitSeconds;

ENGINE_FIELDS(DezurConsumeCutsceneUI::ShakeInfo, rectTransform, shakeCurve, shakeSpeed,
              shakeIntensity)
ENGINE_FIELDS(DezurConsumeCutsceneUI, canvasGroupFader, view, partyMemberImage, tentacleVinesImage,
              dezurHeadImage, partyMemberParent, musicAudio, thunderClip, smileSprite,
              smileBileSprite, mouthOpenSprite, mouthOpenBileSprite, tentacleVineFrames,
              bileDripVFX, startAudio, startDelay, minCanvasGroupAlpha, visiblePartyMemberColor,
              partyMemberAppearDuration, partyMemberAppearCurve, postPartyMemberAppearDelay,
              dezurAppearBGS, dezurAppearSE, headFadeInDuration, visibleDezurHeadColor,
              headAppearCurve, postHeadAppearDelay, dezurWindupCurve, dezurReleaseCurve,
              dezurPreWindupWaitDuration, dezurWindupDuration, dezurWindupWaitDuration,
              dezurReleaseDuration, dezurWindupAudio, dezurReleaseAudio, vineAudio,
              vineAnimationSpeed, vineFrameIntervals, postVineDelay, descendAudio, descendDuration,
              descendDist, descendCurve, postDescendDelay, descendColorToBlackLerpMultiplier,
              cutAwayAudio, postCutAwayDelay, headAppearShake, descendScreenShake, descendShake,
              headAppearShakeAudio, descendShakeAudio, bileMinNormalizedOutput,
              bileRestartDripRotProgress, blackLightbarClip, vinesAppearLightbarClip,
              vinesPullDownLightbarClip, preVineShakeHapticClip, preVineShakeSharedModifiers,
              vinesAppearHapticClip, vinesAppearSharedModifiers, vinesPullDownHapticClip,
              vinesPullDownSharedModifiers, flowerPetalImage, petalAnimationSpeed, petalSprites,
              petalAppearAudio, petalFadeOutAudio, petalAnimationFadeOutDuration,
              petalAnimationFadeOutCurve, petalFadeOutHapticClip, petalFadeOutSharedModifiers)

namespace {

// The tag is what StopAll looks for, so a looping sound of this scene has to start here to be
// stopped with the rest.
void Play(const AudioClipPreset& preset, bool loops = false, float startDelay = 0,
          float fadeInTime = 0) {
    AudioPool::Instance()->Play(&preset, loops, startDelay, fadeInTime, false,
                                DezurConsumeCutsceneUI::AUDIO_TAG);
}
void Play(const std::vector<AudioClipPreset>& presets) {
    for (const AudioClipPreset& preset : presets) Play(preset);
}

// Loops unless told otherwise, so a caller that keeps the default needs a matching StopRumble. A
// clip that isn't set is skipped.
void Rumble(HapticClip* clip, const HapticClip::SharedModifiers& modifiers, bool loops = true) {
    if (clip) HapticsWrapper::Instance()->PlayHapticClip(clip, loops, modifiers);
}
void StopRumble(HapticClip* clip) {
    if (clip) HapticsWrapper::Instance()->StopHapticClip(clip);
}

void StartClip(LightbarClip* clip) {
    LightbarManager::Instance()->StartClip(
        clip, LightbarManager::DuplicateClipMode::DontPlayIfAlreadyPlaying);
}
void StopClip(const LightbarClip* clip) { LightbarManager::Instance()->StopClip(clip); }

void PauseMusic(bool isPaused) {
    for (RPGSoundType type : {RPGSoundType::BGM, RPGSoundType::BGS})
        RPGAudioPool::Instance()->SetCurrentlyPlayingAudioPaused(type, isPaused);
}

// Keeps a curve that overshoots within 0 to 1, so 1.2 counts as 1 and colours and distances stay
// between their two ends.
float Share(const engine::Curve& curve, float time) {
    return std::clamp(curve.At(time), 0.0f, 1.0f);
}

}  // namespace

// Swings around the x found at the start and puts it back once StopShaking has cleared the flag,
// which the loop notices on its next frame. Start it while the rectangle is at rest, or a
// displaced x becomes the new centre.
engine::Routine DezurConsumeCutsceneUI::ShakeInfo::Shake() {
    const engine::Vector2 origin = rectTransform->AnchoredPosition();
    shake = true;
    for (float time = 0; shake; co_await NextFrame()) {
        // The y is read afresh each time, so something else may move the rectangle up or down
        // during the shake.
        rectTransform->SetAnchoredPosition(
            {origin.x + shakeCurve.At(time) * shakeIntensity, rectTransform->AnchoredPosition().y});
        time += engine::Time::Delta() * shakeSpeed;
        // Keeps the place within one swing, in both directions: 1.2 becomes 0.2, and with a
        // negative speed -0.2 becomes 0.8, because floor gives -1.
        time -= std::floor(time);
    }
    rectTransform->SetAnchoredPosition({origin.x, rectTransform->AnchoredPosition().y});
}

// --- Its life

void DezurConsumeCutsceneUI::FrameStep() {
    if (!BattleSystem::BattleUIState::Instance()->IsInFront()) engine::Destroy(Owner());
}

void DezurConsumeCutsceneUI::DestroyStep() { StopAll(); }

// Has two callers: PullDown, for the sudden silence at the cut, and DestroyStep, so that looping
// sounds, rumble and lights don't outlive the scene.
void DezurConsumeCutsceneUI::StopAll() const {
    AudioPool::Instance()->StopAudioPoolElementsWithStringTag({AUDIO_TAG});
    for (HapticClip* clip :
         {preVineShakeHapticClip.Get(), vinesAppearHapticClip.Get(), vinesPullDownHapticClip.Get()})
        StopRumble(clip);
    for (LightbarClip* clip :
         {blackLightbarClip.Get(), vinesAppearLightbarClip.Get(), vinesPullDownLightbarClip.Get()})
        StopClip(clip);
}

// --- The scene

engine::Routine DezurConsumeCutsceneUI::RunCutscene(CutsceneContext& context, int actorId) {
    const ActorData* actor = ActorManager::Instance()->GetActor(actorId);
    // Leaves before Begin, so an unknown actor changes neither the music nor the lights.
    if (!actor) {
        Command::TryAddRuntimeError(
            &context,
            "DezurConsumeCutsceneUI: null ActorBaseData for actorId " + std::to_string(actorId));
        co_return;
    }
    Begin(*actor);
    co_await WaitSeconds(startDelay);
    co_await ShowMember();
    co_await ShowHead();
    co_await GrowVines();
    co_await PullDown();
    co_await PlayFlowerPetalAnimation();
    // The audio groups are set at once and then faded, and only a frame later does the music
    // paused in Begin go on, so it resumes with the fade already under way.
    AudioManager::Instance()->SetMasterAudioGroupsInstant(false, true, false, true);
    AudioManager::Instance()->FadeMasterAudioGroups(true, true, false, true, 4);
    co_await NextFrame();
    PauseMusic(false);
}

// Sets the starting state that the later stages build on: the battle's music paused, the view
// hidden, the member black, the head clear, and vines, petals and drips off.
void DezurConsumeCutsceneUI::Begin(const ActorData& actor) {
    const ManifestationOfDezur* boss = ManifestationOfDezur::Instance();
    const GameVariable* isChanging = boss ? boss->dezurCanTransitionGVRef.gameVariable() : nullptr;
    // While the variable is true, both the head's picture and m_openMouth are left as they are.
    // Without a boss or a variable, the pictures are still chosen, and a missing boss counts as
    // not full.
    if (!isChanging || !isChanging->boolValue()) {
        const bool isFull = boss && boss->ShowBileHead();
        dezurHeadImage->sprite = isFull ? smileBileSprite : smileSprite;
        m_openMouth = isFull ? mouthOpenBileSprite : mouthOpenSprite;
    }
    StartClip(blackLightbarClip);
    if (thunderClip) RPGAudioPool::Instance()->StopAudioPoolElementsPlayingClip(thunderClip);
    PauseMusic(true);

    const engine::Placement battle =
        BattleSystem::BattleUIState::Instance()->Owner()->WorldPlacement();
    // Position and scale are copied from the battle screen, so the scene covers it at the same
    // size wherever it stands.
    view->Owner()->SetPosition(battle.position);
    view->Owner()->local.scale = battle.scale;
    canvasGroupFader->SetIsVisibleInstant(false);
    const CharacterGraphicData* look =
        GraphicsDatabase::Instance()->GetCharacterGraphicData(actor.GetCharacterGraphicKey());
    if (look) ShowSprite(*partyMemberImage, look->At(0, 1), 1);
    partyMemberImage->color = Color::Black();
    dezurHeadImage->color = Color::Clear();
    tentacleVinesImage->SetEnabled(false);
    flowerPetalImage->SetEnabled(false);
    bileDripVFX->outputEnabled = false;
}

engine::Routine DezurConsumeCutsceneUI::ShowMember() {
    Play(startAudio);
    Play(musicAudio, true, 0, 1);
    Play(dezurAppearBGS, true, 0, 8);
    canvasGroupFader->SetIsVisible(true);
    while (canvasGroupFader->canvasGroup()->alpha < minCanvasGroupAlpha) co_await NextFrame();
    // Not awaited: with the defaults the member takes 2 seconds to appear but the delay is 1, so
    // the head's stage begins when the member is half way there.
    StartRoutine(PartyMemberAppearRoutine());
    co_await WaitSeconds(postPartyMemberAppearDelay);
}

engine::Routine DezurConsumeCutsceneUI::PartyMemberAppearRoutine() {
    auto appear = [&](float time) {
        partyMemberImage->color = engine::Mix(Color::Black(), visiblePartyMemberColor,
                                              Share(partyMemberAppearCurve, time));
    };
    co_await OverSeconds(partyMemberAppearDuration, appear);
}

// It drips as much as it does in the battle.
engine::Routine DezurConsumeCutsceneUI::ShowHead() {
    bileDripVFX->outputEnabled = true;
    if (const ManifestationOfDezur* boss = ManifestationOfDezur::Instance()) {
        const TentacleHead* head = boss->GetDezurTentacleHead();
        const float drips = head ? head->bileDripVFX->normalizedOutput : 0;
        // A faint drip is raised to the minimum, while none stays none: with 0.3 as the minimum,
        // 0.1 becomes 0.3, 0.6 stays, and 0 stays 0. Without a boss the effect keeps its own
        // setting.
        bileDripVFX->normalizedOutput = drips > 0 ? std::max(drips, bileMinNormalizedOutput) : 0;
    }
    Play(dezurAppearSE, false, 2);
    auto appear = [&](float time) {
        dezurHeadImage->color = visibleDezurHeadColor * Share(headAppearCurve, time);
    };
    if (headFadeInDuration > 0) co_await OverSeconds(headFadeInDuration, appear);
    // The shake goes on into GrowVines, which stops it, and its looping sound lasts until StopAll.
    // Only the rumble ends with this stage.
    StartRoutine(headAppearShake.Shake());
    Play(headAppearShakeAudio, true);
    Rumble(preVineShakeHapticClip, preVineShakeSharedModifiers);
    co_await WaitSeconds(postHeadAppearDelay);
    StopRumble(preVineShakeHapticClip);
}

// Steps through the vine pictures, each after its own wait, then sets the head turning and lets
// the shake end.
engine::Routine DezurConsumeCutsceneUI::GrowVines() {
    Play(vineAudio);
    StopClip(blackLightbarClip);
    StartClip(vinesAppearLightbarClip);
    Rumble(vinesAppearHapticClip, vinesAppearSharedModifiers);
    // A speed of 0 or less counts as 1, which avoids dividing by zero and negative waits.
    const float speed = vineAnimationSpeed > 0 ? vineAnimationSpeed : 1;
    for (size_t i = 0; i < tentacleVineFrames.size(); ++i) {
        // The last interval serves all further frames. Intervals of 0.5 and 0.2 at speed 2 give
        // waits of 0.25, 0.1, 0.1 and so on. With no intervals the frames follow without a wait,
        // and the last one is what remains.
        const float interval =
            vineFrameIntervals.empty()
                ? 0
                : vineFrameIntervals[std::min(i, vineFrameIntervals.size() - 1)] / speed;
        if (interval > 0) co_await WaitSeconds(interval);
        ShowSprite(*tentacleVinesImage, tentacleVineFrames[i], 2);
    }
    StopRumble(vinesAppearHapticClip);
    // Runs alongside PullDown. With the defaults the mouth opens after 0.5 + 3 + 3 = 6.5 seconds,
    // which is 4.5 seconds into the descent, since that begins after 2.
    StartRoutine(DezurRotateRoutine(m_openMouth));
    headAppearShake.StopShaking();
    co_await WaitSeconds(postVineDelay);
}

// Takes whole turns, so 0.25 is 90 degrees and a curve may go past 1 to turn more than once.
void DezurConsumeCutsceneUI::Turn(float turns) const {
    dezurHeadImage->Owner()->local.rotation = engine::Quaternion::Euler({0, 0, turns * 360});
}

engine::Routine DezurConsumeCutsceneUI::DezurRotateRoutine(
    engine::Ref<engine::Sprite> headChangeSprite) {
    co_await WaitSeconds(dezurPreWindupWaitDuration);
    Play(dezurWindupAudio);
    // The drips pause for the wind-up and come back part of the way through the release. This
    // switch alone makes no drops where normalizedOutput is 0.
    bileDripVFX->outputEnabled = false;
    auto windUp = [&](float time) { Turn(dezurWindupCurve.At(time)); };
    co_await OverSeconds(dezurWindupDuration, windUp);
    co_await WaitSeconds(dezurWindupWaitDuration);
    Play(dezurReleaseAudio);
    if (headChangeSprite) dezurHeadImage->sprite = headChangeSprite;
    auto release = [&](float time) {
        Turn(dezurReleaseCurve.At(time));
        if (time > bileRestartDripRotProgress) bileDripVFX->outputEnabled = true;
    };
    co_await OverSeconds(dezurReleaseDuration, release);
}

// Lowers the member while everything darkens, then cuts to black. The starting height and the
// vines' colour are kept in locals, so each step is worked out from the start and no error adds
// up.
engine::Routine DezurConsumeCutsceneUI::PullDown() {
    StartRoutine(descendShake.Shake());
    StartRoutine(descendScreenShake.Shake());
    Play(descendShakeAudio, true);
    Play(descendAudio);
    StopClip(vinesAppearLightbarClip);
    StartClip(vinesPullDownLightbarClip);
    Rumble(vinesPullDownHapticClip, vinesPullDownSharedModifiers);
    const float before = partyMemberParent->AnchoredPosition().y;
    const Color vines = tentacleVinesImage->color;
    auto descend = [&](float time) {
        // The counterpart of Shake: it sets y and keeps the current x, so both can move the same
        // rectangle.
        partyMemberParent->SetAnchoredPosition({partyMemberParent->AnchoredPosition().x,
                                                before - descendDist * Share(descendCurve, time)});
        // The multiplier brings black on early: at 1.3 the member is fully black at about 0.77,
        // and min holds it there for the rest.
        partyMemberImage->color =
            engine::Mix(visiblePartyMemberColor, Color::Black(),
                        std::min(time * descendColorToBlackLerpMultiplier, 1.0f));
        tentacleVinesImage->color = engine::Mix(vines, Color::Black(), time);
    };
    co_await OverSeconds(descendDuration, descend);
    co_await WaitSeconds(postDescendDelay);

    descendShake.StopShaking();
    descendScreenShake.StopShaking();
    // Has to come before the cut-away sounds and the hiding, so that the loops break off together
    // with the picture.
    StopAll();
    // These go through the other pool, as SE, so they don't carry the scene's tag, and Begin's
    // pause was for BGM and BGS.
    for (const AudioClipPreset& preset : cutAwayAudio)
        RPGAudioPool::Instance()->Play(&preset, RPGSoundType::SE);
    canvasGroupFader->SetIsVisibleInstant(false);
    co_await WaitSeconds(postCutAwayDelay);
}

// It lies outside of what was faded.
engine::Routine DezurConsumeCutsceneUI::PlayFlowerPetalAnimation() {
    Play(petalAppearAudio);
    // An earlier fade leaves the image with its last alpha, so it is made opaque again before the
    // first picture.
    flowerPetalImage->color = Color::White();
    for (engine::Sprite* petals : petalSprites) {
        ShowSprite(*flowerPetalImage, petals, 4);
        // The floor of 0.1 keeps the wait finite: a speed of 4 gives 0.25 seconds a picture, and 0
        // gives 10.
        co_await WaitSeconds(1 / std::max(petalAnimationSpeed, 0.1f));
    }
    Play(petalFadeOutAudio);
    // Played once, not looped, so no StopRumble follows.
    Rumble(petalFadeOutHapticClip, petalFadeOutSharedModifiers, false);
    auto fade = [&](float time) {
        flowerPetalImage->color = Color::White().WithAlpha(petalAnimationFadeOutCurve.At(time));
    };
    co_await OverSeconds(petalAnimationFadeOutDuration, fade);
    flowerPetalImage->SetEnabled(false);
}

}  // namespace Plotwright
