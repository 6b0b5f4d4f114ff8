// What surrounds the boss on the battle screen.

#include <cmath>

#include "battle/BattleController.h"
#include "battle/boss/BattleImages.h"
#include "battle/boss/ManifestationOfDezur.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "battlers/Enemy.h"
#include "core/utilities/OverSeconds.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/Random.h"
#include "screens/flashes/SpriteImageFlash.h"

namespace Plotwright {

using BattleSystem::BattleController;
using BattleSystem::BattleUIState;
using BattleSystem::TroopBattleDisplayElement;
using engine::RandomForLooks;

// A negative index turns into a huge size_t, so the single comparison below rejects it along with
// indexes past the end.
TroopBattleDisplayElement* ManifestationOfDezur::ElementOf(int memberIndex) {
    const auto& elements = BattleUIState::Instance()->troopDisplayElements;
    const auto place = static_cast<size_t>(memberIndex);
    return place < elements.size() ? elements[place].Get() : nullptr;
}

TentacleHead* ManifestationOfDezur::GetDezurTentacleHead() const {
    const engine::SceneObject* head = BattleController::Instance()->dezurTentacleInGame;
    return head ? head->GetComponent<TentacleHead>() : nullptr;
}

// --- The sky

void ManifestationOfDezur::MakeSky() {
    // Both phase starts call this, so a sky that exists already is kept and no second one is laid
    // over it.
    if (phase3SkyBackground || !phase3SkyBackgroundPrefab) return;
    phase3SkyBackground =
        phase3SkyBackgroundPrefab->Create(BattleUIState::Instance()->battleBlackBackground->Owner())
            ->GetComponent<engine::Image>();
    phase3SkyBackground->OwnMaterial()->SetInt("_TintBlend", 1);
    // It stays hidden until UpdatePhase3SkyBackground finds the battle in phase 3 or later.
    phase3SkyBackground->SetEnabled(false);
}

void ManifestationOfDezur::UpdatePhase3SkyBackground(int phase) {
    if (!phase3SkyBackground) return;
    const bool isShown = BattleController::Instance()->InBattleSequence() && phase >= 3;
    phase3SkyBackground->SetEnabled(isShown);
    if (!isShown) return;
    // During the ending the tint is left as it is, so something else may color the sky, while the
    // scrolling goes on.
    if (!m_isEnding)
        phase3SkyBackground->OwnMaterial()->SetColor(
            "_TintColor", phase == 4 ? form2SkyBackgroundColor : form1SkyBackgroundColor);
    ScrollSky();
}

// It goes with the last form's music.
void ManifestationOfDezur::ScrollSky() {
    // Without this clip playing the sky stands still. Otherwise the pitch scales its speed, so
    // music that slows down slows the sky as well.
    const AudioPoolElement* music = FindPlaying(phase3Form2MusicClip);
    if (!music) return;
    float& offset = phase3SkyBackground->OwnMaterial()->textureOffset.x;
    offset += skyBackgroundBaseScrollSpeed * music->audioSource->pitch * engine::Time::Delta();
    // Taking off a whole texture width keeps the offset small, so it doesn't lose precision in a
    // long battle: 1.02 becomes 0.02. Both directions are handled, as the speed may be negative.
    if (offset > 1) offset -= 1;
    if (offset < -1) offset += 1;
}

// --- Lightning

void ManifestationOfDezur::TryShowBackgroundLightning() {
    // The tests run from left to right, and the random one comes last. A curve value of 0.25 lets
    // about one call in four through. The check for an empty list must come before the draw of an
    // index below.
    if (!BattleController::Instance()->inDezurPhase3 || !phase3SkyBackground ||
        lightningVariants.empty() ||
        RandomForLooks::Range(0.0f, 1.0f) > backgroundLightningChanceByDezurHp.At(normalizedHP()))
        return;
    const LightningInfo& variant = lightningVariants[static_cast<size_t>(
        RandomForLooks::Range(0, static_cast<int>(lightningVariants.size())))];
    engine::Image& image = MakeImage("BackgroundLightning", phase3SkyBackground->Owner());
    // Nothing may show during the variant's startDelay, which both routines wait out first.
    image.SetEnabled(false);
    // With the pivot in the middle of the width, the negative x scale used for flipping mirrors
    // the bolt in place instead of throwing it to the other side.
    image.Rectangle().SetPivot({0.5f, 1});
    image.Rectangle().SetAnchoredPosition(
        {RandomForLooks::Range(lightningMinPos.x, lightningMaxPos.x),
         RandomForLooks::Range(lightningMinPos.y, lightningMaxPos.y)});
    // Both routines hold a reference to the variant, not a copy, so lightningVariants must not
    // change while a bolt is on screen.
    StartRoutine(LightningFramesRoutine(&image, variant));
    StartRoutine(LightningColorRoutine(&image, variant));
}

engine::Routine ManifestationOfDezur::LightningFramesRoutine(engine::Ref<engine::Image> image,
                                                             const LightningInfo& variant) {
    auto side = [] { return RandomForLooks::Range(0, 2) == 0 ? -1.0f : 1.0f; };
    co_await engine::WaitSeconds(variant.startDelay);
    // One side is drawn for the whole bolt, and it holds unless flipXEveryFrame asks for a new
    // draw before each frame.
    float flip = side();
    for (engine::Sprite* frame : variant.frames) {
        if (variant.flipXEveryFrame) flip = side();
        ShowSprite(*image, frame, 2);
        image->Owner()->local.scale = {flip, 1, 1};
        co_await engine::WaitSeconds(lightningFrameInterval);
    }
    co_await engine::NextFrame();
    // The frames routine owns the end of the image. The color routine runs equally long, which is
    // why it checks that the image still exists before painting.
    engine::Destroy(image->Owner());
}

engine::Routine ManifestationOfDezur::LightningColorRoutine(engine::Ref<engine::Image> image,
                                                            const LightningInfo& variant) {
    co_await engine::WaitSeconds(variant.startDelay);
    // This matches the time the frames take: 5 frames at 0.05 s make 0.25 s, so the gradient ends
    // with the last frame.
    const float duration = lightningFrameInterval * static_cast<float>(variant.frames.size());
    // The phase is read anew at each step, so a bolt that is in the air when phase 4 begins
    // changes to the other gradient midway.
    auto paint = [&](float share) {
        if (image)
            image->color = (Phase() == 4 ? form2LightningGradient : lightningGradient).At(share);
    };
    co_await OverSeconds(duration, paint);
}

// --- The boss and its wax

void ManifestationOfDezur::UpdateDezurVFX(int phase) {
    // Output is switched in every call, even before phase 3, so effects left over from an earlier
    // attempt are turned off again.
    for (DezurVFX* effects : {bloodFlowVFX.Get(), bloodBurstVFX.Get()})
        if (effects) effects->outputEnabled = phase >= 3;
    // In the ending the rates keep their last values instead of following the health.
    if (phase < 3 || m_isEnding) return;
    const float share = normalizedHP();
    if (bloodFlowVFX) bloodFlowVFX->normalizedOutput = bloodFlowVFXRateByHpCurve.At(share);
    if (bloodBurstVFX) bloodBurstVFX->normalizedOutput = bloodBurstVFXRateByHpCurve.At(share);
    TentacleHead* head = GetDezurTentacleHead();
    if (head && phase == 4 && head->bileDripVFX)
        head->bileDripVFX->normalizedOutput = bileDripVFXRateByHpCurve.At(share);
}

void ManifestationOfDezur::UpdateDezurBattlerGraphic(bool isForm2) {
    TroopBattleDisplayElement* element = ElementOf(dezurEnemyElementIndex);
    if (!element || !BattleController::Instance()->inDezurPhase3) return;
    engine::Image& image = *element->battlerImage();
    if (isForm2) image.sprite = dezurForm2BattlerGraphic;
    engine::RectTransform& rect = image.Rectangle();
    if (image.sprite) {
        const float height = image.sprite->Size().y;
        // The pivot is rounded down to a whole step of the sprite's height: 0.33 of 250 is 82.5,
        // which becomes 82 / 250 = 0.328. The sprite must be set before this, as its height
        // decides the result, and the position after it, as it is measured at the pivot.
        rect.SetPivot({rect.Pivot().x, std::floor(dezurBattlerPivot * height) / height});
    }
    rect.SetAnchoredPosition(dezurBattlerPos);
    TentacleHead* head = GetDezurTentacleHead();
    // Only the normal head is swapped. Any other sprite, such as a mouth frame set by the head's
    // own routine, is left alone.
    if (isForm2 && head && ShowBileHead() && head->headImage->sprite == dezurNormalHeadSprite)
        head->headImage->sprite = dezurBileHeadSprite;
}

// The first form's enemies stay as dark as they are, whatever flashes over them.
void ManifestationOfDezur::UpdatePhase1MaterialTint() {
    const BattleController& battle = *BattleController::Instance();
    // With the spider battle and phase 3 ruled out, only the first form is left.
    if (!battle.inDezurBattle || battle.inDezurSpiderBattle || battle.inDezurPhase3) return;
    for (TroopBattleDisplayElement* element : BattleUIState::Instance()->troopDisplayElements)
        if (element && element->battlerImage()->IsEnabled() && element->battlerImage()->sprite)
            engine::Need<SpriteImageFlash>(*element->Owner()).SetColorAlpha(1);
}

// Each sac has a pace of its own. Those behind one that falls take over its place.
engine::Routine ManifestationOfDezur::SacSpriteAnimationRoutine() {
    struct Slot {
        float timer = 0;
        size_t frame = 0;
    };
    // An empty list would make the size() - 1 below wrap around and the modulo divide by zero.
    if (sacNormalSprites.empty()) co_return;
    std::array<Slot, 6> slots;
    // Starting on the last frame with a timer of 0 makes the first pass step on to frame 0: with 4
    // sprites, (3 + 1) % 4 = 0.
    slots.fill({0, sacNormalSprites.size() - 1});
    const BattleController& battle = *BattleController::Instance();
    for (; battle.InBattleSequence(); co_await engine::NextFrame()) {
        size_t next = 0;
        for (BattleSystem::Enemy* enemy : battle.troop.Enemies()) {
            // Slots are handed out in troop order to living sacs only, counted afresh in each
            // frame. Sacs beyond the sixth get no slot and keep the picture they have.
            if (!enemy->Alive() || enemy->enemyID() != sacEnemyId || next >= slots.size()) continue;
            Slot& slot = slots[next++];
            engine::Sprite* picture = sacCalcifiedSprite;
            if (enemy->HasState(calcifiedStateId)) {
                // A calcified sac still uses up its slot, so the pace of those behind it doesn't
                // shift. Once the state ends, the zero timer makes it move on at once.
                slot = {};
            } else {
                if (slot.timer <= 0) {
                    // The interval is added to what is left of the timer, so a late frame shortens
                    // the next wait and the pace holds on average.
                    slot.timer += RandomForLooks::Range(minSacFrameInterval, maxSacFrameInterval);
                    slot.frame = (slot.frame + 1) % sacNormalSprites.size();
                }
                slot.timer -= engine::Time::Delta();
                picture = sacNormalSprites[slot.frame];
            }
            if (TroopBattleDisplayElement* element = ElementOf(enemy->index))
                element->battlerImage()->sprite = picture;
        }
    }
}

}  // namespace Plotwright
