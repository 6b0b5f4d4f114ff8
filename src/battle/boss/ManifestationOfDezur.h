#pragma once

#include <array>
#include <vector>

#include "battle/boss/DezurBossFog.h"
#include "battle/boss/DezurEnding.h"
#include "core/managers/SceneSingleton.h"
#include "database/records/RecordId.h"
#include "engine/kernel/Template.h"
#include "engine/picture/ParticleEmitter.h"
#include "engine/picture/SpriteRenderer.h"
#include "services/audio/AudioPoolElement.h"
#include "services/feedback/LightbarClip.h"

namespace BattleSystem {
class TroopBattleDisplayElement;
}

namespace Plotwright {

class CutsceneContext;

// Stages the last boss on its map and in its battles: how it looks, the music that follows its
// strength, the sky, fog, lightning and wax, the TP that it gets, and its end. It decides nothing
// of a fight: the troops' events write the phase into a variable and call it by their commands.
//
// A sky's or a clip's share of strength runs from 1, untouched, to 0.
class ManifestationOfDezur : public SceneSingleton<ManifestationOfDezur> {
    ENGINE_CLASS(ManifestationOfDezur, engine::Component)

public:
    // --- What it reads and writes
    GameVariableReference dezurStateGVRef{{GameVariableType::Int}};  // on the map, by the table
    // 1, 2: the first two troops; 3, 4: the last one, before and after the neck has grown.
    GameVariableReference dezurBattleStateGVRef{{GameVariableType::Int}};
    GameVariableReference dezurHpGVRef{{GameVariableType::Int}};
    GameVariableReference vyraRunDialogueGVRef{{GameVariableType::Bool}};  // the leader is alone
    GameVariableReference consumeWarningAvailGVRef{{GameVariableType::Bool}};
    GameVariableReference consumeWarningGVRef{{GameVariableType::Bool}};  // it is hungry, and so
    GameVariableReference dezurCanTransitionGVRef{{GameVariableType::Bool}};
    float dezurMaxHP = 100000;
    float normalizedHP() const { return Hp() / dezurMaxHP; }

    // --- What events call
    void OnPhase1Start();
    void OnPhase3Start();
    void OnTurnEnd();
    void TryShowBackgroundLightning();
    void TrySetVyraWarningDialogueToRun();
    void OnSlickTrick() { phase2TrickCurveTime = 1; }

    // --- On the map
    enum class DezurState { Hidden, HeadFadeIn, FullBodyFadeIn, Dead, Gone, FinalFlash };
    MEMBER_ENUM_NAMES(DezurState, Hidden, HeadFadeIn, FullBodyFadeIn, Dead, Gone, FinalFlash)
    SDictionary<int, DezurState> dezurStatesToIntVariableValues;
    engine::Ref<engine::SpriteRenderer> headSprite, headWithNeckSprite, headSeveredSprite,
        fullBodySprite;
    engine::Ref<engine::ParticleEmitter> particles;
    engine::Ref<engine::Sprite> hideParticlesSprite;     // while cutscenes show this picture
    float headFadeInSpeed = 1, fullBodyFadeInSpeed = 1;  // alpha a second
    engine::Color deadColor = engine::Color::Clear(), deadCameraColor = engine::Color::Clear();

    // --- Music: ManifestationOfDezurMusic.cpp. The curves give the pitch for a share of strength;
    // those of the last phase for what the form has lost.
    engine::Ref<engine::SoundClip> intermissionMusicClip, phase1MusicClip, phase2Form1MusicClip,
        phase2Form2MusicClip, phase3Form1MusicClip, phase3Form2MusicClip, phase3Form2BGSClip;
    engine::Curve intermissionMusicPitchByHp = engine::Curve::Flat(1),
                  phase1MusicPitchByHp = engine::Curve::Flat(1),
                  phase2Form2MusicPitchByHp = engine::Curve::Flat(1),
                  phase3Form1MusicPitchByHp = engine::Curve::Flat(1),
                  phase3Form2MusicPitchByHp = engine::Curve::Flat(1);
    float phase2Form2HpStart = 75000, phase3Form2HpStart = 45000;
    float pitchMoveSpeed = 1;  // of the last phase, a second
    // Once somebody was swallowed, the second phase's music staggers.
    float phase2ConsumedMinPitch = 0.6f, phase2ConsumedMaxPitch = 1.4f;
    float phase2ConsumedMinInterval = 1, phase2ConsumedMaxInterval = 3;
    float phase2ConsumedPitchMoveSpeed = 1;
    // A trick of Dereza Vuri bends it: added while this falls from 1 to 0.
    engine::Curve phase2TrickPitchOffsetCurve = engine::Curve::Flat(0);
    float phase2TrickCurveDuration = 1, phase2TrickCurveTime = 0;
    engine::Ref<LightbarClip> slickTrickLightbarClip;

    // --- The battle's looks: ManifestationOfDezurStage.cpp
    engine::Ref<engine::Template> phase3SkyBackgroundPrefab, bloodFlowVFXPrefab,
        bloodBurstVFXPrefab;
    engine::Color form1SkyBackgroundColor, form2SkyBackgroundColor, endingSkyBackgroundColor;
    float skyBackgroundBaseScrollSpeed = 1;  // pictures a second, with the music's pitch
    engine::Ref<DezurBossFog> dezurBossFog;
    engine::Ref<engine::Sprite> dezurForm2BattlerGraphic;
    int dezurEnemyElementIndex = 3;  // the boss's place in its troop
    float dezurBattlerPivot = 0.25f;
    engine::Vector2 dezurBattlerPos{272, -148};
    TentacleHead* GetDezurTentacleHead() const;  // none before it has grown
    float dezurBileHeadHp = 36750;               // below this it is too full of light
    bool ShowBileHead() const { return dezurBileHeadHp > Hp(); }
    engine::Ref<engine::Sprite> dezurNormalHeadSprite, dezurBileHeadSprite, dezurDeadHeadSprite;
    engine::Curve bileDripVFXRateByHpCurve, bloodFlowVFXRateByHpCurve, bloodBurstVFXRateByHpCurve;

    struct LightningInfo {
        ENGINE_RECORD(LightningInfo)
        float startDelay = 0;  // seconds
        bool flipXEveryFrame = false;
        std::vector<engine::Ref<engine::Sprite>> frames;  // an empty one shows nothing
    };
    engine::Curve backgroundLightningChanceByDezurHp = engine::Curve::Line({0, 0.5f}, {1, 0.2f});
    std::vector<LightningInfo> lightningVariants;
    float lightningFrameInterval = 0.15f;
    engine::Vector2 lightningMinPos, lightningMaxPos;
    engine::Gradient lightningGradient, form2LightningGradient;

    // --- Turns: ManifestationOfDezurTurns.cpp
    RecordId<Table::Enemies> sacEnemyId = 239, dezurEnemyId = 240;
    RecordId<Table::States> calcifiedStateId = 54;
    SDictionary<int, int> damageThisRoundTPGain;  // HP lost in the phase, and the TP that it adds
    float painlessModeTpDamageRate = 0, normalModeTpDamageRate = 0, painModeTpDamageRate = 0;
    int curDezurTP = 0;
    std::vector<engine::Ref<engine::Sprite>> sacNormalSprites;
    engine::Ref<engine::Sprite> sacCalcifiedSprite;
    float minSacFrameInterval = 0.2f, maxSacFrameInterval = 0.3f;
    // Kept for the command that gives damage back: who was mirrored, and how well it was.
    int lastTurnEnemyIndex = -1, lastTurnEnemyHp = 0;

    // --- Its end: ManifestationOfDezurEnding.cpp. One after the other, in this order.
    DezurEnding ending;
    bool inDezurWindDownDeath = false;  // it is dying
    engine::Routine DezurDeathCutsceneRoutine(const CutsceneContext& context);
    engine::Routine DezurFloatCutsceneRoutine(const CutsceneContext& context);
    engine::Routine DezurRopeCutCutsceneRoutine();

protected:
    void WakeStep() override;
    void FrameStep() override;
    void LateStep() override;
    void DestroyStep() override;

private:
    using FogContext = DezurBossFog::FogContext;

    float Hp() const;
    int Phase() const;
    float FogTime(float hp) const;

    void UpdateMapPresentation();
    void DarkenMap() const;
    void UpdateBattle(int phase, float hp);

    // --- Music
    static AudioPoolElement* FindPlaying(const engine::SoundClip* clip);
    static void UpdateMusicPitchByHp(const engine::SoundClip* clip, const engine::Curve& curve,
                                     float share);
    void UpdatePhase2Form1();
    void UpdatePhase2Form2();
    void UpdatePhase3(const engine::SoundClip* clip, const engine::Curve& curve, float hpMin,
                      float hpMax);

    // --- The battle's looks
    void MakeSky();
    void UpdatePhase3SkyBackground(int phase);
    void ScrollSky();
    void UpdateDezurVFX(int phase);
    void UpdateDezurBattlerGraphic(bool isForm2);
    void UpdatePhase1MaterialTint();
    engine::Routine SacSpriteAnimationRoutine();
    engine::Routine LightningFramesRoutine(engine::Ref<engine::Image> image,
                                           const LightningInfo& variant);
    engine::Routine LightningColorRoutine(engine::Ref<engine::Image> image,
                                          const LightningInfo& variant);

    static BattleSystem::TroopBattleDisplayElement* ElementOf(int memberIndex);

    engine::Ref<engine::Image> phase3SkyBackground;
    engine::Ref<DezurVFX> bloodFlowVFX, bloodBurstVFX;
    bool m_emitsParticles = false;  // as authored
    float phase2ConsumedTargetPitch = 0, phase2ConsumedIntervalTimer = 0;
    engine::Routine m_sacRoutine;

    // --- Its end
    void StartScreenShake(engine::SceneObject* object, const ScreenShakeData& data);
    engine::Routine ScreenShakeRoutine(engine::Ref<engine::RectTransform> rect,
                                       ScreenShakeData data);
    engine::Routine MoveBGYPosRoutine(float distance, float duration,
                                      engine::Ref<engine::RectTransform> background,
                                      engine::Ref<engine::RectTransform> tentacle,
                                      engine::Curve curve);
    void MoveCameraUp(float distance, float duration);
    void PinBody();
    void RunDownWax(float output, float pitch);
    engine::Routine JerkUp(engine::Ref<TentacleHead> head, const CutsceneContext& context);
    engine::Routine Pull(engine::Ref<TentacleHead> head, size_t index);
    engine::Routine PullOutFadeRoutine(engine::Ref<engine::Image> image);
    engine::Routine WhiteRoutine(float seconds, engine::Curve alpha);
    engine::Routine SphereRoutine();
    bool m_isEnding = false;  // and looks after the music, the wax, the fog and the sky's colour
    engine::Ref<engine::Image> m_newDezurBody, m_tempFadeImage;
    engine::Routine m_screenShakeRoutine;

    // --- Turns
    int dezurPhaseStartHp = 0, lastTurnHp = 0;
    float lastTurnTPFloat = 0;  // what hasn't become a whole TP yet
    bool vyraWarningDialogueHasRun = false;
};

}  // namespace Plotwright
