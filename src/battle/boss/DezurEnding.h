#pragma once

#include <vector>

#include "battle/boss/TentacleHead.h"
#include "database/records/TintInfo.h"
#include "engine/picture/Sprite.h"
#include "services/audio/AudioClipPreset.h"
#include "services/feedback/HapticClip.h"
#include "services/feedback/LightbarClip.h"

namespace Plotwright {

// Moves something to and fro: a swing of the curve, again and again, as strong as the other curve
// says over all of it.
struct ScreenShakeData {
    ENGINE_RECORD(ScreenShakeData)
    engine::Curve shakeCurve, intensityLifetimeCurve;
    float intensityMultiplier = 1;
    float duration = 1, repeats = 5;  // seconds of all swings together
};

// How Dezur's end is staged; ManifestationOfDezurEnding.cpp plays it. All times are seconds, and
// all curves go from 0 to 1 unless they say otherwise.
struct DezurEnding {
    ENGINE_RECORD(DezurEnding)
    using Audio = std::vector<AudioClipPreset>;
    using Haptics = std::vector<engine::Ref<HapticClip>>;
    using Modifiers = std::vector<HapticClip::SharedModifiers>;  // one for each clip
    using Light = engine::Ref<LightbarClip>;
    static engine::Curve Rising() { return engine::Curve::Line({0, 0}, {1, 1}); }

    // --- It dies in the dark. Then it is seen, and its music, its wax and its neck run down.
    float startWait = 3;
    Audio cutInFromBlackAudio;
    float cutInFromBlackMusicAndBGSVolume = 0.3f;
    float cutInFromBlackMusicTime = 0, cutInFromBlackBGSTime = 0;  // from where they go on
    TintInfo postCutStartTintInfo, postCutEndTintInfo;
    float postCutTintPercSpeed = 0.8f;  // the share of the time that the tint takes
    engine::Vector2 skyBackgroundWindDownStartOffset;
    float pitchWindDownDuration = 10, pitchWindDownCircleStartTime = 0;
    engine::Vector2 headWindStartPos, headWindTargetPos;
    engine::Curve volumeWindDownCurve, pitchWindDownCurve, pitchWindDownXSwayCurve,
        vfxWindDownCurve;
    Light windDownLightbarClip;
    float postWindDownEndDelay = 2;

    // --- The head is pulled off its body, until all is red.
    Audio headJerkUpAudio;
    Haptics headJerkUpHaptics;
    Modifiers headJerkUpSharedModifiers;
    engine::Vector2 headJerkUpTargetPos;
    float headJerkUpDuration = 0.3f, headJerkUpPostWait = 1;
    TintInfo headJerkUpTintInfo;
    engine::Color headJerkUpScreenFlashColor = engine::Color::Clear();
    float headJerkUpScreenFlashDuration = 0.5f;
    engine::Curve jerkBackgroundCurve = engine::Curve::EaseInOut({0, 0}, {1, 1});
    ScreenShakeData jerkScreenShake;
    std::vector<PullData> pullData;
    std::vector<ScreenShakeData> pullScreenShakes;  // one for each; later ones don't shake
    engine::Color pullScreenFlashColor{1, 0, 0, 1};
    float pullScreenFlashDuration = 1;
    float pullScreenUpDist = -20, pullScreenUpDuration = 0.7f;
    // The first four pulls' own; later ones have the first one's.
    Audio pullAudio1, pullAudio2, pullAudio3, pullAudio4;
    Haptics pullHaptics1, pullHaptics2, pullHaptics3, pullHaptics4;
    Modifiers pullHapticModifiers1, pullHapticModifiers2, pullHapticModifiers3,
        pullHapticModifiers4;
    Light pullOutLightbarClip, redFadeInLightbarClip, redFadeOutLightbarClip;

    // --- The red clears: Vyra hangs from its neck, and her theme begins.
    float pullOutColorFadeHoldDuration = 3, pullOutColorFadeMusicPrestartDuration = 2,
          pullOutColorFadeInDuration = 3;
    AudioClipPreset vyraAppearMusic;
    float postPullOutTentacleHeadYPos = 25, postPullOutSectionStartPosY = -100;
    engine::Vector2 postPullOutCircleRadius{5, 4};
    float postPullOutSimulationSpeed = 0.25f;
    float pstPullOutFloatDelay = 10;

    // --- The neck snaps, and it gets light.
    Audio beforeWhiteSnapAudio, whiteSnapAudio;
    Haptics beforeWhiteSnapHapticClips, whiteSnapHapticClips;
    Modifiers beforeWhiteSnapHapticModifiers, whiteSnapHapticModifiers;
    float beforeSnapFadeInDuration = 2, beforeSnapDelay = 3;
    engine::Curve beforeSnapFadeInCurve = Rising();
    ScreenShakeData whiteSnapShakeData;
    engine::Ref<engine::Sprite> radialSphereSprite;
    float radialSphereAlpha = 0.5f, radialSphereTargetScale = 3;
    float whiteSnapGrowDuration = 10;
    engine::Curve whiteSnapRadialSphereAppearCurve = Rising(), whiteSnapFadeAppearCurve = Rising();
    float postWhiteSnapDelay = 2;
    float whiteFadeOutToResultsDuration = 5;
    engine::Curve whiteFadeOutToResultsCurve = engine::Curve::Line({0, 1}, {1, 0});
    float afterWhiteFadeDelay = 3;
    Light snapWhiteFadeLightbarClip, snapRadialLightbarClip;
};

}  // namespace Plotwright
