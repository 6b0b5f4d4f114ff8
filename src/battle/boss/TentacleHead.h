#pragma once

#include <vector>

#include "battle/boss/DezurVFX.h"
#include "cutscene/variables/GameVariableReference.h"
#include "engine/math/Curve.h"

namespace Plotwright {

// How the head is pulled away: its way from where it is, over so many seconds.
struct PullData {
    ENGINE_RECORD(PullData)
    float duration = 1;
    engine::Curve xCurve, yCurve;
    float xIntensity = 1, yIntensity = 1, intensityMultiplier = 1;
};

// Dezur's last form: a head on a long neck, which grows out of the boss's picture. It wanders,
// draws figures of eight on its way, turns round now and then, and opens its mouth when an event
// asks for it. The ending takes its movements over.
class TentacleHead : public engine::Component {
    ENGINE_CLASS(TentacleHead, engine::Component)

public:
    // --- The head
    engine::Ref<engine::RectTransform> headParentRT;  // is moved
    engine::Ref<engine::Image> headImage;             // is turned, and opens its mouth
    engine::Ref<DezurVFX> bileDripVFX;  // light that runs out of it, before all enemies
    engine::Vector2 bileDripVFXAnchoredPos{0, 138};
    engine::Ref<engine::Image> bloodAnimationImage, vyraHangingImage;

    // --- Its way
    float simulationSpeed = 1;  // of all of it; follows the music
    engine::Vector2 origin;
    float radius = 100, moveSpeed = 1;  // it wanders so far around there, and so far a second
    float bpm = 36, circleMoveSpeedMultiplier = 1;
    float circleRadiusX = 30, circleRadiusY = 30;
    float circleTime = 0;  // where it is on the eight, as an angle

    bool rotate = true;  // it turns round now and then
    float minRotationDelay = 5, maxRotationDelay = 10;
    float rotateSpeed = 3;  // degrees a second

    // --- The neck, from its fixed end to the head
    engine::Ref<engine::Sprite> sectionSprite;
    engine::Vector2 sectionImageSize, sectionsStartPos;
    int numSections = 40;
    // It swings after the head: most where the curve is high, and with the head's speed.
    engine::Curve sectionSwayCurve = engine::Curve::Flat(0, 0, 1);
    float fullXSwayDist = 10, deltaPosXMax = 3;  // that speed, in units per sixtieth of a second

    // --- The mouth
    engine::Ref<engine::Sprite> mainHeadSprite;
    std::vector<engine::Ref<engine::Sprite>> sapFrames;  // opening
    float sapOpenSpriteInterval = 0.15f, sapCloseSpriteInterval = 0.15f;
    GameVariableReference pSapGVRef{{GameVariableType::Bool}};  // it is open again and again
    float holdOpenDelay = 1;
    std::vector<engine::Ref<engine::Sprite>> mouthOpenFrames;  // the first one shows only once
    float mouthOpenSpriteInterval = 0.05f;
    std::vector<AudioClipPreset> closeMouthAudio;
    engine::Vector2 animationHandlerHeadOffset;  // animations play there while it is open

    // --- The end
    std::vector<engine::Ref<engine::Sprite>> bloodSprites;
    float bloodSpriteInterval = 0.15f;
    float vyraTimeOffsetOfPi = 0;  // how far she lags behind the head on the eight
    float dezurTargetY = 175, dezurFlyDuration = 8;
    engine::Curve dezurFlyCurve = engine::Curve::Line({0, 0}, {1, 1});
    float vyraTargetY = -275, vyraFallDuration = 12;
    engine::Curve vyraFallCurve = engine::Curve::EaseInOut({0, 0}, {1, 1});

    void Die(engine::Sprite* deadHead);         // it doesn't do anything by itself then, but swing
    void SetPosHelper(engine::Vector2 newPos);  // the eight is added
    engine::Routine MoveToTargetPosRoutine(engine::Vector2 startPos, engine::Vector2 targetPos,
                                           float duration);
    engine::Routine MoveCircleOffsetRoutine(engine::Vector2 targetCircleOffset, float duration);
    engine::Routine PullRoutine(PullData data);
    engine::Routine FloatingRoutine();  // with Vyra, without an end
    engine::Routine BloodAnimationRoutine();
    void HoldUpright();          // its neck comes from below now
    void StartDezurVyraSplit();  // the neck snaps: some of it goes with her, the rest with the head

    // What it does by itself, for whoever stops it
    engine::Routine moveRoutine, figure8Routine, sectionsRoutine, rotationRoutine, sapRoutine;

protected:
    void EnableStep() override;
    void FrameStep() override;
    void DestroyStep() override;

private:
    void SpawnSections();
    static void FlashInPlaceOf(const engine::Image* body, engine::Image* flashing);
    engine::Vector2 DrawTarget(engine::Vector2 from) const;
    engine::Routine MoveRoutine();
    engine::Routine Figure8Routine();
    void MoveOnCircle();
    engine::Routine SectionsRoutine();
    engine::Routine RotationRoutine();
    engine::Routine SapRoutine();
    engine::Routine OpenAndClose();
    engine::Routine SapRPGAnimatorRoutine();
    engine::Routine RiseRoutine(engine::Ref<engine::RectTransform> rect, float distance,
                                float duration, engine::Curve curve);
    engine::Vector2 SectionPos(size_t index) const;
    float DeltaTime() const;

    engine::Ref<engine::Image> m_body;  // the boss's picture, out of which it grows; until it dies
    std::vector<engine::Ref<engine::Image>> sections;
    engine::Ref<engine::SceneObject> sectionsParent;
    engine::Vector2 lastPos, circleOffset;
    float deltaPosX = 0;
    bool headOpenPlaying = false;
    engine::Routine sapRPgAnimatorRoutine;
};

}  // namespace Plotwright
