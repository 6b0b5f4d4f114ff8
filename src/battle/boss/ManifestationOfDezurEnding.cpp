// Dezur's end, in three parts that events start one after the other. What is authored about it, and
// what happens in it, stands in DezurEnding.h.

#include <array>
#include <cmath>

#include "battle/BattleController.h"
#include "battle/boss/BattleImages.h"
#include "battle/boss/ManifestationOfDezur.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "core/utilities/OverSeconds.h"
#include "cutscene/parsing/CutsceneParser.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/math/MoveTowards.h"
#include "overworld/events/TileEventBehaviour.h"
#include "overworld/maps/MapHandler.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/flashes/ScreenFlashController.h"
#include "screens/pictures/ScreenTintController.h"
#include "services/feedback/HapticsWrapper.h"
#include "services/feedback/LightbarManager.h"
#include "ui/CanvasGroupFader.h"
#include "ui/ScreenFade.h"

namespace Plotwright {

using BattleSystem::BattleController;
using BattleSystem::BattleUIState;
using BattleSystem::TroopBattleDisplayElement;
using engine::Color;
using engine::NextFrame;
using engine::RectTransform;
using engine::Vector2;
using engine::WaitSeconds;

ENGINE_FIELDS(ScreenShakeData, shakeCurve, intensityLifetimeCurve, intensityMultiplier, duration,
              repeats)
ENGINE_FIELDS(DezurEnding, startWait, cutInFromBlackAudio, cutInFromBlackMusicAndBGSVolume,
              cutInFromBlackMusicTime, cutInFromBlackBGSTime, postCutStartTintInfo,
              postCutEndTintInfo, postCutTintPercSpeed, skyBackgroundWindDownStartOffset,
              pitchWindDownDuration, pitchWindDownCircleStartTime, headWindStartPos,
              headWindTargetPos, volumeWindDownCurve, pitchWindDownCurve, pitchWindDownXSwayCurve,
              vfxWindDownCurve, windDownLightbarClip, postWindDownEndDelay, headJerkUpAudio,
              headJerkUpHaptics, headJerkUpSharedModifiers, headJerkUpTargetPos, headJerkUpDuration,
              headJerkUpPostWait, headJerkUpTintInfo, headJerkUpScreenFlashColor,
              headJerkUpScreenFlashDuration, jerkBackgroundCurve, jerkScreenShake, pullData,
              pullScreenShakes, pullScreenFlashColor, pullScreenFlashDuration, pullScreenUpDist,
              pullScreenUpDuration, pullAudio1, pullAudio2, pullAudio3, pullAudio4, pullHaptics1,
              pullHaptics2, pullHaptics3, pullHaptics4, pullHapticModifiers1, pullHapticModifiers2,
              pullHapticModifiers3, pullHapticModifiers4, pullOutLightbarClip,
              redFadeInLightbarClip, redFadeOutLightbarClip, pullOutColorFadeHoldDuration,
              pullOutColorFadeMusicPrestartDuration, pullOutColorFadeInDuration, vyraAppearMusic,
              postPullOutTentacleHeadYPos, postPullOutSectionStartPosY, postPullOutCircleRadius,
              postPullOutSimulationSpeed, pstPullOutFloatDelay, beforeWhiteSnapAudio,
              whiteSnapAudio, beforeWhiteSnapHapticClips, whiteSnapHapticClips,
              beforeWhiteSnapHapticModifiers, whiteSnapHapticModifiers, beforeSnapFadeInDuration,
              beforeSnapDelay, beforeSnapFadeInCurve, whiteSnapShakeData, radialSphereSprite,
              radialSphereAlpha, radialSphereTargetScale, whiteSnapGrowDuration,
              whiteSnapRadialSphereAppearCurve, whiteSnapFadeAppearCurve, postWhiteSnapDelay,
              whiteFadeOutToResultsDuration, whiteFadeOutToResultsCurve, afterWhiteFadeDelay,
              snapWhiteFadeLightbarClip, snapRadialLightbarClip)

namespace {

// --- What is heard and felt

void Play(const DezurEnding::Audio& presets) {
    for (const AudioClipPreset& preset : presets) AudioPool::Instance()->Play(&preset);
}

void Rumble(const DezurEnding::Haptics& clips, const DezurEnding::Modifiers& modifiers) {
    // Clips and modifiers are paired by their index. With three clips and two modifiers, the third
    // clip gets default ones.
    for (size_t i = 0; i < clips.size(); ++i)
        HapticsWrapper::Instance()->PlayHapticClip(
            clips[i], false, i < modifiers.size() ? modifiers[i] : HapticClip::SharedModifiers());
}

void StartLight(LightbarClip* clip) {
    LightbarManager::Instance()->StartClip(
        clip, LightbarManager::DuplicateClipMode::RestartIfAlreadyPlaying);
}
void StopLight(const LightbarClip* clip) { LightbarManager::Instance()->StopClip(clip); }

void Flash(float seconds, Color color) {
    SpriteImageFlash* flash = ScreenFlashController::Instance()->GetCurrentFlashElement();
    if (!flash) return;
    // A flash that still runs is ended first, or two routines would write the same colour.
    flash->StopColorFlash();
    flash->StartRoutine(flash->ColorFlashRoutine(seconds, color, false, true, false));
}

void Tint(const TintInfo& tint, float seconds, const CutsceneContext& context) {
    // The result is dropped: the caller goes on at once and has to wait by itself if it needs the
    // tint to be done.
    static_cast<void>(ScreenTintController::Instance()->StartTinting(tint, seconds, context));
}

// What sounds when Dezur dies, and how, for as long as it is the same sound.
class Sound {
public:
    // Pool elements are handed out again for other sounds, so the reference alone doesn't tell
    // whether this is still the same sound. The number taken here does.
    explicit Sound(AudioPoolElement* element)
        : m_element(element), m_handOutNumber(element ? element->handOutNumber : 0) {}

    AudioPoolElement* Get() const {
        // Empty as soon as the element is gone or has been handed out anew. The methods below go
        // through here, so that they can't mute or bend a sound that isn't theirs.
        return m_element && m_element->handOutNumber == m_handOutNumber ? m_element.Get() : nullptr;
    }
    void Mute() const {
        if (AudioPoolElement* element = Get()) element->audioSource->mute = true;
    }
    void CutIn(float newVolume, float position) {
        AudioPoolElement* element = Get();
        if (!element) return;
        element->ScaleNativeVolume(newVolume);
        element->audioSource->SetPosition(position);
        element->audioSource->mute = false;
        // Volume and pitch at this moment become the base of RunDown's shares, so CutIn has to
        // come before it. For a sound that has ended both stay 1.
        m_volume = newVolume;
        m_pitch = element->audioSource->pitch;
    }
    float RunDown(float volumeShare, float pitchShare) const {
        // The shares apply to the stored base and not to the present values, so repeated calls
        // don't add up: a base of 0.8 with a share of 0.5 gives 0.4 however often it is called.
        // The pitch is returned even if the sound has ended, because the head and the fog slow
        // down by it.
        const float pitch = pitchShare * m_pitch;
        if (AudioPoolElement* element = Get()) {
            element->SetAllVolumeValues(volumeShare * m_volume);
            element->audioSource->pitch = pitch;
        }
        return pitch;
    }

private:
    engine::Ref<AudioPoolElement> m_element;
    int m_handOutNumber;
    float m_volume = 1, m_pitch = 1;
};

// --- What is seen

engine::SceneObject* Canvas() { return BattleUIState::Instance()->canvasGroupFader_main->Owner(); }

// On the tower's top 1 is the candles, and 10 is free for an event that goes on beside the fight.
void StopMapEvents() {
    // Without a map, or without an event of that number, there is nothing to stop.
    const MapHandler* map = MapHandler::Instance();
    for (int id : {1, 10}) {
        const TileEventBehaviour* event = map ? map->GetTileEventById(id) : nullptr;
        if (event && event->cutsceneParser) event->cutsceneParser->ForceStopParsing();
    }
}

}  // namespace

// --- What moves the screen

void ManifestationOfDezur::StartScreenShake(engine::SceneObject* object,
                                            const ScreenShakeData& data) {
    // One shake at a time: two would both set the canvas's x. The new one sets x outright and adds
    // nothing to where the old one left it.
    m_screenShakeRoutine.Stop();
    m_screenShakeRoutine = ScreenShakeRoutine(&RectTransform::Of(*object), data);
    StartRoutine(m_screenShakeRoutine);
}

// The sky is too far away to shake with the rest.
engine::Routine ManifestationOfDezur::ScreenShakeRoutine(engine::Ref<RectTransform> rect,
                                                         ScreenShakeData data) {
    // The data is taken by value, because this routine runs on after StartScreenShake has returned
    // and a reference could outlive what it refers to.
    RectTransform& sky = BattleUIState::Instance()->battleBlackBackground->Rectangle();
    float phase = 0;
    // A duration of 0 skips the loop, and with it the division below.
    for (float count = 0; count < data.repeats && data.duration > 0; co_await NextFrame()) {
        // phase runs from 0 to 1 within one repeat. With 3 repeats in 1.5 seconds a frame of 0.1
        // seconds adds 0.2, so a repeat takes half a second.
        phase += engine::Time::Delta() * data.repeats / data.duration;
        // What goes beyond 1 is carried into the next repeat, so 1.1 becomes 0.1 and the rhythm
        // holds at uneven frame rates. After the last repeat phase is set to exactly 1, and the
        // shake curve ends on its last value.
        if (phase >= 1) phase = ++count >= data.repeats ? 1 : phase - std::floor(phase);
        const float strength = data.intensityLifetimeCurve.At((phase + count) / data.repeats);
        const float x = data.shakeCurve.At(phase) * strength * data.intensityMultiplier;
        // y is left alone, so that a shake doesn't undo a vertical move. The black background gets
        // the opposite x, which cancels the canvas's movement for it.
        rect->SetAnchoredPosition({x, rect->AnchoredPosition().y});
        sky.SetAnchoredPosition({-x, 0});
    }
}

engine::Routine ManifestationOfDezur::MoveBGYPosRoutine(float distance, float duration,
                                                        engine::Ref<RectTransform> background,
                                                        engine::Ref<RectTransform> tentacle,
                                                        engine::Curve curve) {
    // Start and goal are fixed when the move begins. The reference turns empty if its object is
    // destroyed on the way, and that entry is then passed over.
    struct Move {
        engine::Ref<RectTransform> rect;
        float from, to;
    };
    std::vector<Move> moves;
    // Either may be null and is then left out: a call without a head moves just the ground and the
    // sky.
    for (RectTransform* rect : {background.Get(), tentacle.Get()})
        if (rect)
            moves.push_back(
                {rect, rect->AnchoredPosition().y, rect->AnchoredPosition().y + distance});
    if (phase3SkyBackground) {
        RectTransform& sky = phase3SkyBackground->Rectangle();
        // The sky doesn't follow the distance but goes to 0 from wherever it is. With a distance
        // of -110, a ground at 20 ends at -90, while a sky at -40 ends at 0.
        moves.push_back({&sky, sky.AnchoredPosition().y, 0});
    }
    // x is read again at every step, so sideways movement by others is kept. The curve is clamped
    // to 0 to 1, so nothing overshoots its goal.
    auto move = [&](float share) {
        for (const Move& each : moves)
            if (each.rect)
                each.rect->SetAnchoredPosition(
                    {each.rect->AnchoredPosition().x,
                     engine::Mix(each.from, each.to, std::clamp(curve.At(share), 0.0f, 1.0f))});
    };
    co_await OverSeconds(duration, move);
}

// --- It dies

engine::Routine ManifestationOfDezur::DezurDeathCutsceneRoutine(const CutsceneContext& context) {
    // inDezurWindDownDeath ends with this part. m_isEnding isn't cleared in any of the three, so
    // the ordinary updates stay off through the later ones.
    inDezurWindDownDeath = m_isEnding = true;
    PinBody();
    // Both are looked up while they still play. If one doesn't, its Sound is empty and the calls
    // on it do nothing, so the scene runs without it.
    Sound music(FindPlaying(phase3Form2MusicClip)), ambience(FindPlaying(phase3Form2BGSClip));
    StopMapEvents();
    co_await NextFrame();
    music.Mute();
    ambience.Mute();
    Tint(ending.postCutStartTintInfo, 0.1f, context);
    co_await WaitSeconds(ending.startWait);

    // The tint takes a share of the wind-down's time: 0.5 of 8 seconds gives 4. It runs beside the
    // loop below.
    Tint(ending.postCutEndTintInfo, ending.postCutTintPercSpeed * ending.pitchWindDownDuration,
         context);
    // The sounds jump to their set positions and are heard again in the same frame in which the
    // overlay goes, so that picture and sound cut in together.
    music.CutIn(ending.cutInFromBlackMusicAndBGSVolume, ending.cutInFromBlackMusicTime);
    ambience.CutIn(ending.cutInFromBlackMusicAndBGSVolume, ending.cutInFromBlackBGSTime);
    ScreenFade::SetOverlayInactive();
    Play(ending.cutInFromBlackAudio);
    StartLight(ending.windDownLightbarClip);

    engine::Ref<TentacleHead> head = GetDezurTentacleHead();
    Vector2 radius;
    float sway = 0;
    if (head) {
        // The head may be missing; sound, wax and waiting times go on without it.
        head->Die(dezurDeadHeadSprite);
        head->circleTime = ending.pitchWindDownCircleStartTime;
        // Not awaited: the head travels while runDown is at work, and both take
        // pitchWindDownDuration.
        head->StartRoutine(head->MoveToTargetPosRoutine(
            ending.headWindStartPos, ending.headWindTargetPos, ending.pitchWindDownDuration));
        // The full sizes are kept because runDown writes the shrunken ones back into the head.
        // Scaling those again at each step would multiply the shares, 0.5 and 0.5 giving 0.25.
        radius = {head->circleRadiusX, head->circleRadiusY};
        sway = head->fullXSwayDist;
    }
    // The music's pitch sets the pace for the rest: fog and head run at the speed at which the
    // music is heard. If the music started at 0.8 and the curve gives 0.5, they go at 0.4.
    auto runDown = [&](float share) {
        const float volume = ending.volumeWindDownCurve.At(share);
        const float pitch = music.RunDown(volume, ending.pitchWindDownCurve.At(share));
        ambience.RunDown(volume, ending.pitchWindDownCurve.At(share));
        RunDownWax(ending.vfxWindDownCurve.At(share), pitch);
        if (!head) return;
        const float swing = ending.pitchWindDownXSwayCurve.At(share);
        head->fullXSwayDist = swing * sway;
        head->circleRadiusX = swing * radius.x;
        head->circleRadiusY = swing * radius.y;
        head->simulationSpeed = pitch;
    };
    co_await OverSeconds(ending.pitchWindDownDuration, runDown);
    co_await WaitSeconds(ending.postWindDownEndDelay);
    // The circling is stopped after the last wait, so it goes on at the final speed and size until
    // then.
    if (head) head->figure8Routine.Stop();
    inDezurWindDownDeath = false;
}

// Its body stays behind where it was; the head comes before everything.
void ManifestationOfDezur::PinBody() {
    BattleUIState& screen = *BattleUIState::Instance();
    screen.SetHideState(BattleUIState::HideState::ForceHidden, false);
    // Made on the ground picture's object, so it moves along when MoveBGYPosRoutine shifts the
    // ground.
    m_newDezurBody = &MakeImage("DezurBodyBG", screen.battleBackground->Owner());
    ShowSprite(*m_newDezurBody, dezurForm2BattlerGraphic, 2);
    RectTransform& body = m_newDezurBody->Rectangle();
    if (const TroopBattleDisplayElement* element = ElementOf(dezurEnemyElementIndex)) {
        const RectTransform& boss = element->battlerImage()->Rectangle();
        // The pivot comes before the position: a position says where the pivot lies, so the image
        // matches the battler only if both have the same one.
        body.SetPivot(boss.Pivot());
        body.Owner()->SetPosition(boss.Owner()->WorldPlacement().position);
    }
    if (TentacleHead* head = GetDezurTentacleHead()) {
        // The head leaves the battler for the main canvas, so that it stays in view although the
        // battle's own screen has just been hidden. Its place among the canvas's children decides
        // what it covers.
        head->Owner()->SetParent(Canvas());
        head->Owner()->SetSiblingIndex(3);
    }
    if (phase3SkyBackground)
        phase3SkyBackground->OwnMaterial()->textureOffset = ending.skyBackgroundWindDownStartOffset;
    // The sign is dropped, so a sky that ran backwards at -1 goes on at 1.
    skyBackgroundBaseScrollSpeed = std::abs(skyBackgroundBaseScrollSpeed);
}

// Called at each step of the wind-down. output thins the wax and pales the fog; pitch slows the
// fog down.
void ManifestationOfDezur::RunDownWax(float output, float pitch) {
    if (TentacleHead* head = GetDezurTentacleHead(); head && head->bileDripVFX) {
        // Switched on at each step, so that the drip runs out by the falling output, whatever
        // state it was in before.
        head->bileDripVFX->outputEnabled = true;
        head->bileDripVFX->normalizedOutput = output;
        head->bileDripVFX->startVelocityMultiplier = {output, output};
    }
    for (DezurVFX* wax : {bloodFlowVFX.Get(), bloodBurstVFX.Get()})
        if (wax) wax->normalizedOutput = output;
    if (!dezurBossFog) return;
    // Time 0 is the fog of this form at no strength left, the same value that FogTime gives for 0.
    // UpdateBattle no longer sets it by now.
    dezurBossFog->UpdateFog(FogContext::Phase3Form2, 0);
    dezurBossFog->globalSpeedMultiplier = pitch;
    dezurBossFog->globalAlphaMultiplier = output;
}

// --- Its head is pulled off

engine::Routine ManifestationOfDezur::DezurFloatCutsceneRoutine(const CutsceneContext& context) {
    // Made here, but used on into DezurRopeCutCutsceneRoutine, which destroys it. It stays
    // disabled until the last pull spreads its colour.
    m_tempFadeImage = &MakeImage("DezurFadeImage", Canvas());
    m_tempFadeImage->SetEnabled(false);
    m_tempFadeImage->Rectangle().SetAnchors({0, 0}, {1, 1});
    // Reaches 100 beyond the canvas on either side, so a shake of up to 100 bares no edge.
    m_tempFadeImage->Rectangle().SetOffsets({-100, 0}, {100, 0});  // the screen shakes below it
    engine::Ref<TentacleHead> head = GetDezurTentacleHead();
    co_await JerkUp(head, context);
    // Awaited one by one, so a pull begins after the head has finished the one before.
    for (size_t i = 0; i < ending.pullData.size(); ++i) co_await Pull(head, i);

    engine::Image& ground = *BattleUIState::Instance()->battleBackground;
    // Not awaited: the ground drifts down by 200 within 20 seconds while the scene goes on. The
    // tentacle is left out, because it gets its place directly below.
    StartRoutine(MoveBGYPosRoutine(-200, 20, &ground.Rectangle(), nullptr, DezurEnding::Rising()));
    if (head) {
        RectTransform& tentacle = RectTransform::Of(*head->Owner());
        tentacle.SetAnchoredPosition(
            {tentacle.AnchoredPosition().x, ending.postPullOutTentacleHeadYPos});
        // The head's own offset from jerk and pulls is cleared, as the floating starts from a new
        // place.
        head->headParentRT->SetAnchoredPosition({});
        head->HoldUpright();
        head->circleRadiusX = ending.postPullOutCircleRadius.x;
        head->circleRadiusY = ending.postPullOutCircleRadius.y;
        head->sectionsStartPos.y = ending.postPullOutSectionStartPosY;
        head->simulationSpeed = ending.postPullOutSimulationSpeed;
        // Stored in the same member as the circling before it, which lets
        // DezurRopeCutCutsceneRoutine stop it there.
        head->figure8Routine = head->FloatingRoutine();
        head->StartRoutine(head->figure8Routine);
    }
    co_await WaitSeconds(ending.pullOutColorFadeHoldDuration);

    RPGAudioPool::Instance()->Play(&ending.vyraAppearMusic, RPGSoundType::BGM);
    // The music leads: it has been playing for this long when the colour begins to fade.
    co_await WaitSeconds(ending.pullOutColorFadeMusicPrestartDuration);
    // Switched on before the fade starts, so that the picture doesn't pop up in plain sight.
    if (head) head->vyraHangingImage->SetEnabled(true);
    StopLight(ending.redFadeInLightbarClip);
    StartLight(ending.redFadeOutLightbarClip);
    auto clear = [&](float share) {
        if (m_tempFadeImage) m_tempFadeImage->color.a = 1 - share;
    };
    co_await OverSeconds(ending.pullOutColorFadeInDuration, clear);
    co_await WaitSeconds(ending.pstPullOutFloatDelay);
}

engine::Routine ManifestationOfDezur::JerkUp(engine::Ref<TentacleHead> head,
                                             const CutsceneContext& context) {
    Play(ending.headJerkUpAudio);
    Rumble(ending.headJerkUpHaptics, ending.headJerkUpSharedModifiers);
    StopLight(ending.windDownLightbarClip);
    StartLight(ending.pullOutLightbarClip);
    Tint(ending.headJerkUpTintInfo, ending.headJerkUpDuration, context);
    if (phase3SkyBackground)
        phase3SkyBackground->OwnMaterial()->SetColor("_TintColor", endingSkyBackgroundColor);
    Flash(ending.headJerkUpScreenFlashDuration, ending.headJerkUpScreenFlashColor);
    // One second, whatever the head's own duration is. Nothing waits for it.
    MoveCameraUp(-110, 1);
    StartScreenShake(Canvas(), ending.jerkScreenShake);
    if (head) head->StartRoutine(head->MoveCircleOffsetRoutine({}, ending.headJerkUpDuration));
    co_await NextFrame();
    // Checked again, as the head may have gone during the frame. Its start position is read now
    // and not before the wait. Without a head just the wait below is left.
    if (head)
        co_await head->StartRoutine(
            head->MoveToTargetPosRoutine(head->headParentRT->AnchoredPosition(),
                                         ending.headJerkUpTargetPos, ending.headJerkUpDuration));
    co_await WaitSeconds(ending.headJerkUpPostWait);
}

// The pictures move, not a camera: a negative distance lowers ground and tentacle, and the view
// seems to rise.
void ManifestationOfDezur::MoveCameraUp(float distance, float duration) {
    const TentacleHead* head = GetDezurTentacleHead();
    StartRoutine(MoveBGYPosRoutine(
        distance, duration, &BattleUIState::Instance()->battleBackground->Rectangle(),
        head ? &RectTransform::Of(*head->Owner()) : nullptr, ending.jerkBackgroundCurve));
}

engine::Routine ManifestationOfDezur::Pull(engine::Ref<TentacleHead> head, size_t index) {
    // If no shake is set for this pull, the one before runs on to its end.
    if (index < ending.pullScreenShakes.size())
        StartScreenShake(Canvas(), ending.pullScreenShakes[index]);
    // Of four pulls, 0 to 2 flash and 3 floods the screen for good, since 3 + 1 isn't less than 4.
    if (index + 1 < ending.pullData.size())
        Flash(ending.pullScreenFlashDuration, ending.pullScreenFlashColor);
    else
        StartRoutine(PullOutFadeRoutine(m_tempFadeImage));
    const std::array audio{&ending.pullAudio1, &ending.pullAudio2, &ending.pullAudio3,
                           &ending.pullAudio4};
    const std::array haptics{&ending.pullHaptics1, &ending.pullHaptics2, &ending.pullHaptics3,
                             &ending.pullHaptics4};
    const std::array modifiers{&ending.pullHapticModifiers1, &ending.pullHapticModifiers2,
                               &ending.pullHapticModifiers3, &ending.pullHapticModifiers4};
    // Four sets exist; a fifth pull, index 4, takes the first one again instead of reading past
    // the arrays.
    const size_t own = index < audio.size() ? index : 0;
    Play(*audio[own]);
    Rumble(*haptics[own], *modifiers[own]);
    // Counted from where the pictures are now, so the distances of successive pulls add up.
    MoveCameraUp(ending.pullScreenUpDist, ending.pullScreenUpDuration);
    // Without a head there is no pull to wait for, and the next one starts right away.
    if (!head) co_return;
    head->StartRoutine(head->BloodAnimationRoutine());
    co_await head->StartRoutine(head->PullRoutine(ending.pullData[index]));
}

engine::Routine ManifestationOfDezur::PullOutFadeRoutine(engine::Ref<engine::Image> image) {
    if (!image) co_return;
    // Alpha goes to 0 before the image is enabled, or its old colour could be seen for a moment.
    image->color = ending.pullScreenFlashColor.WithAlpha(0);
    image->SetEnabled(true);
    StartLight(ending.redFadeInLightbarClip);
    auto flood = [&](float share) {
        if (image) image->color.a = share;
    };
    // The flood takes half of a flash's time: with 0.4 seconds the screen is full after 0.2. Alpha
    // ends at 1 even if the flash colour is authored with less, and stays there until
    // DezurFloatCutsceneRoutine clears it.
    co_await OverSeconds(ending.pullScreenFlashDuration / 2, flood);
    StopLight(ending.pullOutLightbarClip);
}

// --- The neck snaps

engine::Routine ManifestationOfDezur::WhiteRoutine(float seconds, engine::Curve alpha) {
    // The image keeps the curve's last alpha, and the waits between two calls show it. The next
    // curve should begin where this one ended, or the white will jump.
    auto paint = [&](float share) {
        if (m_tempFadeImage) m_tempFadeImage->color = Color::White().WithAlpha(alpha.At(share));
    };
    co_await OverSeconds(seconds, paint);
}

engine::Routine ManifestationOfDezur::DezurRopeCutCutsceneRoutine() {
    // The same image as in the part before, now white instead of the pull's colour. If it was
    // never made, WhiteRoutine just lets its time pass.
    if (m_tempFadeImage) {
        m_tempFadeImage->color = Color::White().WithAlpha(0);
        m_tempFadeImage->SetEnabled(true);
    }
    // Ends the music that DezurFloatCutsceneRoutine began, before the snap's own sounds start.
    RPGAudioPool::Instance()->StopAllAudioPoolElements();
    Play(ending.beforeWhiteSnapAudio);
    Rumble(ending.beforeWhiteSnapHapticClips, ending.beforeWhiteSnapHapticModifiers);
    StartLight(ending.snapWhiteFadeLightbarClip);
    co_await WhiteRoutine(ending.beforeSnapFadeInDuration, ending.beforeSnapFadeInCurve);
    co_await WaitSeconds(ending.beforeSnapDelay);

    Play(ending.whiteSnapAudio);
    Rumble(ending.whiteSnapHapticClips, ending.whiteSnapHapticModifiers);
    StopLight(ending.snapWhiteFadeLightbarClip);
    if (TentacleHead* head = GetDezurTentacleHead()) {
        // The floating has to stop first, or it would go on moving the head while the split is set
        // up.
        head->figure8Routine.Stop();
        head->headParentRT->SetAnchoredPosition({});
        // The hanging picture goes to where the neck's sections start, before the split begins.
        head->vyraHangingImage->Rectangle().SetAnchoredPosition(head->sectionsStartPos);
        head->StartDezurVyraSplit();
    }
    co_await NextFrame();
    StartScreenShake(Canvas(), ending.whiteSnapShakeData);
    StartLight(ending.snapRadialLightbarClip);
    // Runs beside the white. Both take whiteSnapGrowDuration and then postWhiteSnapDelay, so the
    // sphere is removed at about the time when the clearing up below begins.
    StartRoutine(SphereRoutine());
    co_await WhiteRoutine(ending.whiteSnapGrowDuration, ending.whiteSnapFadeAppearCurve);
    co_await WaitSeconds(ending.postWhiteSnapDelay);

    // Tentacle, body and the sky's colour go before the last WhiteRoutine, whose curve then
    // uncovers what is left. Done after it, their going would be seen.
    BattleController::Instance()->DestroyTentacle();
    if (m_newDezurBody) engine::Destroy(m_newDezurBody->Owner());
    if (phase3SkyBackground)
        phase3SkyBackground->OwnMaterial()->SetColor("_TintColor", Color::Black());
    co_await WhiteRoutine(ending.whiteFadeOutToResultsDuration, ending.whiteFadeOutToResultsCurve);

    StopLight(ending.snapRadialLightbarClip);
    engine::Image& ground = *BattleUIState::Instance()->battleBackground;
    ground.SetEnabled(false);  // until the next battle
    // Takes back what the camera moves and the long drift added, so that the ground starts from
    // its usual place when it is enabled again.
    ground.Rectangle().SetAnchoredPosition({});
    // Not before the last fade is over, as WhiteRoutine paints on this image.
    if (m_tempFadeImage) engine::Destroy(m_tempFadeImage->Owner());
    RPGAudioPool::Instance()->StopAllAudioPoolElements();
    BattleController::Instance()->ClearMapResumeAudio();
    co_await WaitSeconds(ending.afterWhiteFadeDelay);
}

engine::Routine ManifestationOfDezur::SphereRoutine() {
    engine::Ref<engine::Image> sphere = &MakeImage("RadialSphereImage", Canvas());
    ShowSprite(*sphere, ending.radialSphereSprite, 2);
    sphere->color = Color::White().WithAlpha(ending.radialSphereAlpha);
    if (m_tempFadeImage)  // which then covers it
        sphere->Owner()->SetSiblingIndex(m_tempFadeImage->Owner()->SiblingIndex());
    auto grow = [&](float share) {
        const float scale =
            ending.whiteSnapRadialSphereAppearCurve.At(share) * ending.radialSphereTargetScale;
        // The curve's value is a share of the target: 0.5 with a target of 12 gives 6. The sphere
        // grows in width and height alike, and its depth stays 1.
        if (sphere) sphere->Owner()->local.scale = {scale, scale, 1};
    };
    co_await OverSeconds(ending.whiteSnapGrowDuration, grow);
    // The same wait as in DezurRopeCutCutsceneRoutine; if one is changed alone, the sphere goes
    // too early or hangs on into the last fade.
    co_await WaitSeconds(ending.postWhiteSnapDelay);
    if (sphere) engine::Destroy(sphere->Owner());
}

}  // namespace Plotwright
