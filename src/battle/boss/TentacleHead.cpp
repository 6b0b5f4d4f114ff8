/*
 * Moves and animates a head on a neck of separate ring images, from its wandering in battle to the
 * scenes after its death. EnableStep starts endless routines that work through shared fields: one
 * walks the head between random targets, another turns circleOffset along a figure eight, and
 * SetPosHelper joins the two and derives deltaPosX, from which the neck gets its sway.
 * headOpenPlaying keeps new turns of the head from starting while the mouth is at work. Die stops
 * the wandering, turning and mouth, after which the scene routines can place the head through the
 * same helper. Only one routine should drive the position at a time.
 */
#include "battle/boss/TentacleHead.h"

#include <cmath>
#include <numbers>

#include "battle/BattleController.h"
#include "battle/boss/BattleImages.h"
#include "battle/screen/BattleUIState.h"
#include "core/utilities/OverSeconds.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Random.h"
#include "engine/kernel/SceneObject.h"
#include "engine/math/MoveTowards.h"
#include "overworld/animations/RPGAnimator.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/flashes/SpriteImageFlash.h"
#include "ui/ScreenFade.h"

namespace Plotwright {

using engine::NextFrame;
using engine::RandomForLooks;
using engine::Vector2;

constexpr float pi = std::numbers::pi_v<float>;

ENGINE_FIELDS(PullData, duration, xCurve, yCurve, xIntensity, yIntensity, intensityMultiplier)
ENGINE_FIELDS(TentacleHead, headParentRT, headImage, sectionSprite, sectionImageSize, bileDripVFX,
              bileDripVFXAnchoredPos, simulationSpeed, radius, moveSpeed, bpm,
              circleMoveSpeedMultiplier, circleRadiusX, circleRadiusY, origin, rotate,
              minRotationDelay, maxRotationDelay, rotateSpeed, numSections, sectionsStartPos,
              deltaPosXMax, sectionSwayCurve, fullXSwayDist, mainHeadSprite, sapFrames,
              sapOpenSpriteInterval, sapCloseSpriteInterval, pSapGVRef, holdOpenDelay,
              mouthOpenFrames, mouthOpenSpriteInterval, closeMouthAudio, animationHandlerHeadOffset,
              bloodAnimationImage, bloodSprites, bloodSpriteInterval, vyraHangingImage,
              vyraTimeOffsetOfPi, dezurTargetY, dezurFlyDuration, dezurFlyCurve, vyraTargetY,
              vyraFallDuration, vyraFallCurve)

float TentacleHead::DeltaTime() const { return engine::Time::Delta() * simulationSpeed; }

void TentacleHead::EnableStep() {
    // The body comes first: SpawnSections takes its material, and FlashInPlaceOf needs it to find
    // the flash.
    m_body = Owner()->Parent()->GetComponent<engine::Image>();
    SpawnSections();
    FlashInPlaceOf(m_body, headImage);
    vyraHangingImage->SetEnabled(false);
    bloodAnimationImage->SetEnabled(false);
    // Each handle is kept in its field before it starts, so that Die and StartDezurVyraSplit can
    // stop that routine later.
    auto start = [this](engine::Routine& kept, const engine::Routine& begun) {
        kept = begun;
        StartRoutine(kept);
    };
    start(moveRoutine, MoveRoutine());
    start(figure8Routine, Figure8Routine());
    start(sectionsRoutine, SectionsRoutine());
    start(rotationRoutine, RotationRoutine());
    start(sapRoutine, SapRoutine());

    // The drops leave the head and become a neighbor of the enemies' display, one place after it.
    // They then no longer turn with the head, nor do they go away with it, so DestroyStep destroys
    // them itself.
    engine::SceneObject& drops = *bileDripVFX->Owner();
    const engine::SceneObject& foes = *BattleSystem::BattleUIState::Instance()->troopDisplayUI;
    drops.SetParent(foes.Parent(), false);
    drops.SetSiblingIndex(foes.SiblingIndex() + 1);  // behind the panels
    engine::RectTransform::Of(drops).SetAnchoredPosition(bileDripVFXAnchoredPos);
}

void TentacleHead::DestroyStep() {
    if (bileDripVFX) engine::Destroy(bileDripVFX->Owner());
    // This gives the flash back to the body. After Die there is no m_body any more and the call
    // does nothing, as Die has done it already.
    FlashInPlaceOf(m_body, m_body);
}

// --- Its light

// Blows make the head flash, not the body, which fills the whole screen.
void TentacleHead::FlashInPlaceOf(const engine::Image* body, engine::Image* flashing) {
    auto* flash = body ? body->Owner()->GetComponent<SpriteImageFlash>() : nullptr;
    if (flash) flash->spriteImage = SpriteImageReference(flashing);
}

void TentacleHead::FrameStep() {
    // Die clears m_body, which ends this copying and lets the head keep the full alpha set there.
    if (!m_body || !m_body->material || !headImage->material) return;
    headImage->OwnMaterial()->SetFloat("_Highlight", m_body->material->GetFloat("_Highlight"));
    headImage->tint.a = m_body->tint.a;
}

// --- The head's way

void TentacleHead::SetPosHelper(Vector2 newPos) {
    // The old position includes the old circleOffset and the new one the new offset, so the speed
    // below covers both the walk and the figure eight.
    lastPos = headParentRT->AnchoredPosition();
    const Vector2 place = newPos + circleOffset;
    headParentRT->SetAnchoredPosition(place);
    // The neck swings alike on slow and on fast screens, and never jerks.
    const float sixtieths = std::max(engine::Time::Delta() * 60, 0.01f);
    // The speed is in units per sixtieth of a second: 6 units in a frame at 30 fps and 3 units at
    // 60 fps both give 3. The lower bound on sixtieths avoids dividing by zero when time stands
    // still.
    const float speed = std::clamp((place.x - lastPos.x) / sixtieths, -deltaPosXMax, deltaPosXMax);
    // At 60 fps the value closes 12% of the gap in each frame. The cap of 1 keeps a very long
    // frame from overshooting.
    deltaPosX += (speed - deltaPosX) * std::min(sixtieths * 0.12f, 1.0f);
}

// Not right where it is already.
Vector2 TentacleHead::DrawTarget(Vector2 from) const {
    Vector2 target;
    for (int draws = 0; draws <= 1000; ++draws) {
        const float angle = RandomForLooks::Range(0.0f, 2 * pi);
        // The square root spreads targets evenly over the disc. A draw of 0.25 lands at half the
        // radius, within which lies a quarter of the area; without the root they would crowd at
        // the center.
        const float far = std::sqrt(RandomForLooks::Range(0.0f, 1.0f)) * radius;
        target = origin + Vector2{std::cos(angle), std::sin(angle)} * far;
        // A target must lie more than 0.4 of the radius away. If no draw manages that, as with a
        // radius of 0, the loop gives up and the last draw is used.
        if ((target - from).Length() > radius * 0.4f) break;
    }
    return target;
}

engine::Routine TentacleHead::MoveRoutine() {
    Vector2 place = origin;
    lastPos = origin;
    // The walk keeps its own place without circleOffset. Reading it back from the head would add
    // the offset again in each frame.
    for (Vector2 target = DrawTarget(place);; co_await NextFrame()) {
        place = engine::MoveTowards(place, target, moveSpeed * DeltaTime());
        SetPosHelper(place);
        if ((target - place).Length() <= 1) target = DrawTarget(place);
    }
}

void TentacleHead::MoveOnCircle() {
    const float beatLength = 60 / bpm;
    circleTime += circleMoveSpeedMultiplier * beatLength * pi * DeltaTime();
    // Taking off one full round, instead of going back to 0, keeps the motion smooth across the
    // seam.
    if (circleTime >= 2 * pi) circleTime -= 2 * pi;
    // Sine times cosine swings twice while the sine swings once, which draws the eight. At a
    // quarter of the round x is at its full radius and y at 0; y never gets beyond half of
    // circleRadiusY.
    circleOffset = {circleRadiusX * std::sin(circleTime),
                    circleRadiusY * std::sin(circleTime) * std::cos(circleTime)};
}

engine::Routine TentacleHead::Figure8Routine() {
    for (circleTime = 0;; co_await NextFrame()) MoveOnCircle();
}

engine::Routine TentacleHead::RotationRoutine() {
    using Fade = ScreenFade::ScreenFadeState;
    for (;; co_await NextFrame()) {
        // No turn begins during a screen fade.
        if (!rotate || ScreenFade::screenFadeState() != Fade::OverlayInactive) continue;
        co_await engine::WaitSeconds(RandomForLooks::Range(minRotationDelay, maxRotationDelay));
        // The wait may have been long, so the mouth may have opened or rotate been cleared in the
        // meantime.
        if (headOpenPlaying || !rotate) continue;
        const float direction = RandomForLooks::Range(0, 2) == 0 ? 1.0f : -1.0f;
        bileDripVFX->outputEnabled = false;
        for (float angle = 0; angle < 360; co_await NextFrame()) {
            // Cutting the angle at 360 leaves the head exactly upright. At a rotateSpeed of 180
            // and a simulationSpeed of 1, a turn takes 2 s.
            angle = std::min(angle + rotateSpeed * DeltaTime(), 360.0f);
            headImage->Owner()->local.rotation =
                engine::Quaternion::Euler({0, 0, direction * angle});
        }
        // If the mouth opened during the turn, the drops stay off, and OpenAndClose turns them on
        // when it is done.
        if (!headOpenPlaying) bileDripVFX->outputEnabled = true;
    }
}

// --- The neck

void TentacleHead::SpawnSections() {
    // Enabling again replaces the old neck, and the list is cleared as well because it points into
    // what is destroyed here.
    if (sectionsParent) engine::Destroy(sectionsParent);
    sectionsParent = engine::SceneObject::Create("SectionsParent", Owner());
    sectionsParent->AddComponent<engine::RectTransform>();
    // As the first child, the neck is drawn behind its siblings.
    sectionsParent->SetSiblingIndex(0);
    sections.clear();
    for (int i = 0; i < numSections; ++i) {
        engine::Image& section = MakeImage(std::to_string(i), sectionsParent, sectionSprite);
        section.Rectangle().SetSize(sectionImageSize);
        if (m_body) section.material = m_body->OwnMaterial();
        sections.push_back(&section);
    }
}

Vector2 TentacleHead::SectionPos(size_t index) const {
    // The share never reaches 1: of 10 rings, ring 5 sits halfway and ring 9 at 0.9, just short of
    // the head.
    const float share = static_cast<float>(index) / static_cast<float>(sections.size());
    return engine::Mix(sectionsStartPos, headParentRT->AnchoredPosition(), share);
}

engine::Routine TentacleHead::SectionsRoutine() {
    for (;; co_await NextFrame()) {
        // This guards the division below, and SetPosHelper then clamps with the same 1.
        if (deltaPosXMax == 0) deltaPosXMax = 1;
        const float sway = fullXSwayDist * deltaPosX / deltaPosXMax;
        for (size_t i = 0; i < sections.size(); ++i) {
            if (!sections[i]) continue;
            const float share = static_cast<float>(i) / static_cast<float>(sections.size());
            // The straight line from start to head is bent sideways. The curve decides how much of
            // the sway each height gets, and at top speed the sway is fullXSwayDist.
            sections[i]->Rectangle().SetAnchoredPosition(
                SectionPos(i) + Vector2{sectionSwayCurve.At(share) * sway, 0});
        }
    }
}

// --- The mouth

engine::Routine TentacleHead::SapRoutine() {
    for (;; co_await NextFrame()) {
        const GameVariable* isOpen = pSapGVRef.gameVariable();
        // Waiting for the whole opening means that two never overlap. If the variable is still
        // true afterwards, the mouth opens again in the next frame.
        if (isOpen && isOpen->boolValue()) co_await OpenAndClose();
    }
}

engine::Routine TentacleHead::OpenAndClose() {
    headOpenPlaying = true;
    bileDripVFX->outputEnabled = false;
    // A follower left from an earlier opening is stopped first, so only one moves the battle
    // animator.
    sapRPgAnimatorRoutine.Stop();
    sapRPgAnimatorRoutine = SapRPGAnimatorRoutine();
    StartRoutine(sapRPgAnimatorRoutine);
    for (engine::Sprite* frame : sapFrames) {
        headImage->sprite = frame;
        co_await engine::WaitSeconds(sapOpenSpriteInterval);
    }
    float left = holdOpenDelay;
    for (size_t frame = 0; left > 0 && !mouthOpenFrames.empty();) {
        headImage->sprite = mouthOpenFrames[frame];
        co_await engine::WaitSeconds(mouthOpenSpriteInterval);
        // Counting at least 0.01 per frame lets the loop end even with an interval of 0. With a
        // delay of 0.35 and an interval of 0.1, four frames are shown.
        left -= std::max(mouthOpenSpriteInterval, 0.01f);
        // The first frame only leads in, and the loop goes back to the second: three frames run 0,
        // 1, 2, 1, 2. With a single frame the index stays 0.
        if (++frame == mouthOpenFrames.size()) frame = std::min<size_t>(1, frame - 1);
    }
    for (const AudioClipPreset& preset : closeMouthAudio)
        RPGAudioPool::Instance()->Play(&preset, RPGSoundType::SE);
    // The last opening frame is skipped on the way back: four frames close as 2, 1, 0. With one
    // frame or none the loop doesn't run.
    for (size_t i = sapFrames.size(); i-- > 1;) {
        headImage->sprite = sapFrames[i - 1];
        co_await engine::WaitSeconds(sapCloseSpriteInterval);
    }
    headImage->sprite = mainHeadSprite;
    headOpenPlaying = false;
    bileDripVFX->outputEnabled = true;
    sapRPgAnimatorRoutine.Stop();
}

// What the mouth spits comes out of it.
engine::Routine TentacleHead::SapRPGAnimatorRoutine() {
    const BattleSystem::BattleController& battle = *BattleSystem::BattleController::Instance();
    engine::SceneObject& animator =
        *BattleSystem::BattleUIState::Instance()->battleAnimator->Owner();
    for (;; co_await NextFrame()) {
        const BattleSystem::Battler* acting = battle.subject;
        // The animator is moved only while the boss acts, so the animations of other battlers keep
        // their own place. Doing it in each frame makes it follow the moving head.
        if (acting && acting->IsEnemy() && acting->index == battle.dezurBossMemberID)
            animator.SetPosition(headParentRT->Owner()->WorldPlacement().ToOuter(
                engine::Vector3(animationHandlerHeadOffset)));
    }
}

// --- The end

void TentacleHead::Die(engine::Sprite* deadHead) {
    // The flash goes back to the body before m_body is cleared, as it is found through that
    // pointer.
    FlashInPlaceOf(m_body, m_body);
    m_body = nullptr;
    headImage->tint.a = 1;
    rotate = false;
    // figure8Routine and sectionsRoutine go on, so the neck still follows the dead head wherever
    // the later scenes take it.
    for (engine::Routine* own : {&moveRoutine, &rotationRoutine, &sapRoutine}) own->Stop();
    // The turn may have been stopped halfway, so the head is set upright here.
    headImage->Owner()->local.rotation = engine::Quaternion();
    headImage->sprite = deadHead;
}

engine::Routine TentacleHead::MoveToTargetPosRoutine(Vector2 startPos, Vector2 targetPos,
                                                     float duration) {
    // SetPosHelper adds circleOffset, so the head ends exactly on targetPos only when that offset
    // is zero by then.
    auto move = [&](float share) { SetPosHelper(engine::Mix(startPos, targetPos, share)); };
    co_await OverSeconds(duration, move);
}

engine::Routine TentacleHead::MoveCircleOffsetRoutine(Vector2 targetCircleOffset, float duration) {
    const Vector2 before = circleOffset;
    // This changes only the offset; the head moves when another routine calls SetPosHelper.
    // Figure8Routine writes the same field in each frame, so it has to be stopped first.
    auto move = [&](float share) { circleOffset = engine::Mix(before, targetCircleOffset, share); };
    co_await OverSeconds(duration, move);
}

engine::Routine TentacleHead::PullRoutine(PullData data) {
    // This position already includes circleOffset, and SetPosHelper adds it once more, so the
    // offset should be zero when a pull begins.
    const Vector2 before = headParentRT->AnchoredPosition();
    auto pull = [&](float share) {
        // A curve value of 0.5 with an intensity of 40 and a multiplier of 2 moves the head 40
        // units from where it began. A curve that ends at 0 brings it back.
        const Vector2 way{data.xCurve.At(share) * data.xIntensity,
                          data.yCurve.At(share) * data.yIntensity};
        SetPosHelper(before + way * data.intensityMultiplier);
    };
    co_await OverSeconds(data.duration, pull);
}

engine::Routine TentacleHead::FloatingRoutine() {
    engine::RectTransform& vyra = vyraHangingImage->Rectangle();
    const Vector2 before = vyra.AnchoredPosition();
    for (circleTime = 0;; co_await NextFrame()) {
        // This advances the same circleTime as Figure8Routine, so with both running the motion
        // would go at double speed.
        MoveOnCircle();
        SetPosHelper({});
        // The hanging figure draws the same eight around its own starting place, shifted in time:
        // an offset of 0.5 puts it a quarter of a round from the head.
        const float late = circleTime + vyraTimeOffsetOfPi * pi;
        vyra.SetAnchoredPosition(before + Vector2{std::sin(late) * circleRadiusX,
                                                  std::cos(late) * std::sin(late) * circleRadiusY});
    }
}

engine::Routine TentacleHead::BloodAnimationRoutine() {
    for (engine::Sprite* sprite : bloodSprites) {
        ShowSprite(*bloodAnimationImage, sprite, 2);
        co_await engine::WaitSeconds(bloodSpriteInterval);
    }
    bloodAnimationImage->SetEnabled(false);
}

// So short a neck shows only some of its rings, the lower ones before the upper ones.
void TentacleHead::HoldUpright() {
    constexpr size_t ring = 3;
    for (size_t i = 0; i < sections.size(); ++i) {
        if (!sections[i]) continue;
        sections[i]->SetEnabled(i % ring == 0);
        // Each ring goes to the front of the list and pushes the earlier ones back, so the order
        // ends up reversed, with ring 0 last.
        sections[i]->Owner()->SetSiblingIndex(0);
    }
}

void TentacleHead::StartDezurVyraSplit() {
    constexpr float vyrasShare = 0.4f;
    // Left running, the routine would go on placing the rings as if they all still hung on the old
    // neck.
    sectionsRoutine.Stop();
    for (size_t i = sections.size(); i-- > 0;) {
        if (!sections[i]) continue;
        // The sway is taken out and the ring placed on the straight line while it still has its
        // old parent, which is what SectionPos measures against.
        sections[i]->Rectangle().SetAnchoredPosition(SectionPos(i));
        const float share = static_cast<float>(i) / static_cast<float>(sections.size());
        // The neck is torn in two: of 10 rings, 0 to 3 go with vyraHangingImage, and 4 to 9 stay
        // with the head.
        sections[i]->Owner()->SetParent(share < vyrasShare ? vyraHangingImage->Owner()
                                                           : headParentRT->Owner());
    }
    engine::SceneObject& head = *headImage->Owner();
    // Being last among its siblings puts the head on top of them again, after the rings have
    // joined.
    head.SetSiblingIndex(static_cast<int>(head.Parent()->Children().size()) - 1);
    StartRoutine(RiseRoutine(headParentRT, dezurTargetY, dezurFlyDuration, dezurFlyCurve));
    StartRoutine(
        RiseRoutine(&vyraHangingImage->Rectangle(), vyraTargetY, vyraFallDuration, vyraFallCurve));
}

// A negative distance makes this a fall. The curve is taken by value so that it lives as long as
// the routine does.
engine::Routine TentacleHead::RiseRoutine(engine::Ref<engine::RectTransform> rect, float distance,
                                          float duration, engine::Curve curve) {
    const Vector2 before = rect->AnchoredPosition();
    auto rise = [&](float share) {
        // The clamp keeps a curve that swings outside 0 to 1 from carrying the part past its
        // target or back behind its start.
        const float risen = std::clamp(curve.At(share), 0.0f, 1.0f) * distance;
        rect->SetAnchoredPosition(before + Vector2{0, risen});
    };
    co_await OverSeconds(duration, rise);
}

}  // namespace Plotwright
