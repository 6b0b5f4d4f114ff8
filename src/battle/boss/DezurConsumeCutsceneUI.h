#pragma once

#include <string>
#include <vector>

#include "battle/boss/DezurVFX.h"
#include "engine/math/Curve.h"
#include "services/feedback/LightbarClip.h"

namespace Plotwright {

class ActorData;
class CanvasGroupFader;
class CutsceneContext;

// How Dezur swallows somebody: a scene of its own, in the dark over the whole battle. Its canvas
// lies above the screen's curtain. It goes when another screen takes the battle's place.
class DezurConsumeCutsceneUI : public engine::Component {
    ENGINE_CLASS(DezurConsumeCutsceneUI, engine::Component)

public:
    static constexpr const char* AUDIO_TAG = "DezurConsumeCutscene";  // of all its sounds

    engine::Routine RunCutscene(CutsceneContext& context, int actorId);

    // --- What is seen
    engine::Ref<CanvasGroupFader> canvasGroupFader;  // of all of it
    engine::Ref<engine::RectTransform> view;         // is put where the battle is
    engine::Ref<engine::Image> partyMemberImage, tentacleVinesImage, dezurHeadImage;
    engine::Ref<engine::RectTransform> partyMemberParent;
    engine::Ref<engine::Sprite> smileSprite, smileBileSprite, mouthOpenSprite, mouthOpenBileSprite;
    engine::Ref<DezurVFX> bileDripVFX;

    // --- In the dark
    using Sounds = std::vector<AudioClipPreset>;
    AudioClipPreset musicAudio;                  // goes round
    engine::Ref<engine::SoundClip> thunderClip;  // falls silent
    Sounds startAudio;
    float startDelay = 1, minCanvasGroupAlpha = 0.5f;  // seconds; before the member shows

    // --- The member, then the head
    engine::Color visiblePartyMemberColor = engine::Color::White();
    float partyMemberAppearDuration = 2, postPartyMemberAppearDelay = 1;
    engine::Curve partyMemberAppearCurve = engine::Curve::Line({0, 0}, {1, 1});
    AudioClipPreset dezurAppearBGS, dezurAppearSE;
    float headFadeInDuration = 0, postHeadAppearDelay = 1;
    engine::Color visibleDezurHeadColor = engine::Color::White();
    engine::Curve headAppearCurve = engine::Curve::Line({0, 0}, {1, 1});
    float bileMinNormalizedOutput = 0.3f;  // where the boss drips at all

    // --- Vines grow, and the head turns round: by curves, in whole turns
    std::vector<engine::Ref<engine::Sprite>> tentacleVineFrames;
    std::vector<float> vineFrameIntervals;  // seconds before each frame; the last one goes on
    float vineAnimationSpeed = 1, postVineDelay = 2;
    engine::Curve dezurWindupCurve, dezurReleaseCurve;
    float dezurPreWindupWaitDuration = 0.5f, dezurWindupDuration = 3, dezurWindupWaitDuration = 3,
          dezurReleaseDuration = 3;
    float bileRestartDripRotProgress = 0.5f;
    Sounds dezurWindupAudio, dezurReleaseAudio, vineAudio;

    // --- Down
    Sounds descendAudio, cutAwayAudio;
    float descendDuration = 5, descendDist = 100, postDescendDelay = 1, postCutAwayDelay = 3;
    engine::Curve descendCurve = engine::Curve::Line({0, 0}, {1, 1});
    float descendColorToBlackLerpMultiplier = 1.3f;

    // Moves something to and fro while it is on.
    struct ShakeInfo {
        ENGINE_RECORD(ShakeInfo)
        engine::Ref<engine::RectTransform> rectTransform;
        engine::Curve shakeCurve;                  // over a swing
        float shakeSpeed = 1, shakeIntensity = 1;  // swings a second; below 0 backward
        bool shake = false;
        engine::Routine Shake();
        void StopShaking() { shake = false; }
    };
    ShakeInfo headAppearShake, descendScreenShake, descendShake;
    AudioClipPreset headAppearShakeAudio, descendShakeAudio;  // go round with it

    // --- What is felt
    engine::Ref<LightbarClip> blackLightbarClip, vinesAppearLightbarClip, vinesPullDownLightbarClip;
    engine::Ref<HapticClip> preVineShakeHapticClip, vinesAppearHapticClip, vinesPullDownHapticClip,
        petalFadeOutHapticClip;
    HapticClip::SharedModifiers preVineShakeSharedModifiers, vinesAppearSharedModifiers,
        vinesPullDownSharedModifiers, petalFadeOutSharedModifiers;

    // --- A flower closes
    engine::Ref<engine::Image> flowerPetalImage;
    std::vector<engine::Ref<engine::Sprite>> petalSprites;
    float petalAnimationSpeed = 1;  // pictures a second
    AudioClipPreset petalAppearAudio, petalFadeOutAudio;
    float petalAnimationFadeOutDuration = 2;
    engine::Curve petalAnimationFadeOutCurve = engine::Curve::EaseInOut({0, 1}, {1, 0});

protected:
    void FrameStep() override;
    void DestroyStep() override;

private:
    void Begin(const ActorData& actor);
    void StopAll() const;
    engine::Routine ShowMember();
    engine::Routine ShowHead();
    engine::Routine GrowVines();
    engine::Routine PullDown();
    engine::Routine PartyMemberAppearRoutine();
    engine::Routine DezurRotateRoutine(engine::Ref<engine::Sprite> headChangeSprite);
    engine::Routine PlayFlowerPetalAnimation();
    void Turn(float turns) const;

    engine::Ref<engine::Sprite> m_openMouth;  // none: the head keeps its picture
};

}  // namespace Plotwright
