/*
 * Emits and moves pooled images, as falling drops or as frame animations. EnableStep makes the
 * images, and from then on elements pass between inactivePool and activePool, which hold plain
 * pointers into pool. FrameStep runs down the output timer, spawns at most one element, and
 * advances the active ones through Animate or Fall, where a result of false sends the element
 * back. Last it measures how far the followed rectangle has moved, which Fall uses in the next
 * frame. Outside the battle sequence everything stands still.
 */
#include "battle/boss/DezurVFX.h"

#include <cmath>

#include "battle/BattleController.h"
#include "battle/boss/BattleImages.h"
#include "battle/boss/ManifestationOfDezur.h"
#include "core/utilities/Numbers.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Random.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "services/audio/AudioPool.h"
#include "services/feedback/HapticsWrapper.h"
#include "ui/ScreenFade.h"

namespace Plotwright {

using engine::RandomForLooks;
using engine::Vector2;

ENGINE_FIELDS(DezurVFX::AnimData, frameInterval, minSpeedMultiplier, maxSpeedMultiplier, frames,
              audio, audioPan, hapticClip, hapticModifiers)
ENGINE_FIELDS(DezurVFX, movementType, poolSize, outputEnabled, outputRate, minOutputInterval,
              maxOutputInterval, normalizedOutput, minLifetime, maxLifetime, scaleMultiplier,
              randomStartPositions, startPosVariance, updateWithOverlayActive,
              inheritPosRectTransform, inheritForPortionOfLifetime, randomSprites, minStartVelocity,
              maxStartVelocity, startVelocityMultiplier, gravity, terminalVelocity, randomXFlip,
              randomYFlip, pixelPerfect, pixelPerfectOffset, colorOverLifetime, animData,
              hapticsPanMinX, hapticsPanMaxX)

namespace {

// The list must not be empty. Callers test theirs first or put in a value themselves.
template <class T>
const T& OneOf(const std::vector<T>& values) {
    return values[static_cast<size_t>(RandomForLooks::Range(0, static_cast<int>(values.size())))];
}
Vector2 Between(Vector2 least, Vector2 most) {
    return {RandomForLooks::Range(least.x, most.x), RandomForLooks::Range(least.y, most.y)};
}

}  // namespace

void DezurVFX::EnableStep() {
    for (int i = 0; i < poolSize; ++i) {
        engine::Image& image = MakeImage(std::to_string(i), Owner());
        image.SetEnabled(false);
        pool.push_back(std::make_unique<Element>());
        pool.back()->image = &image;
        inactivePool.push_back(pool.back().get());
    }
    ResetOutputTimer();
    // Starts from where the rectangle is now, so the first measured movement isn't a jump from an
    // old place.
    if (inheritPosRectTransform)
        inheritPosRectTransformLastPos = inheritPosRectTransform->AnchoredPosition();
    deltaInheritPosRectTransform = {};
}

// The two lists of plain pointers are emptied before pool, which owns the elements they point to.
void DezurVFX::DisableStep() {
    for (const auto& element : pool)
        if (element->image) engine::Destroy(element->image->Owner());
    activePool.clear();
    inactivePool.clear();
    pool.clear();
}

// Adds to the timer instead of setting it, so an overshoot isn't lost: at -0.02 with an interval
// of 0.5 the next wait is 0.48. A negative interval counts as 0.
void DezurVFX::ResetOutputTimer() {
    outputTimer += std::max(RandomForLooks::Range(minOutputInterval, maxOutputInterval), 0.0f);
}

void DezurVFX::FrameStep() {
    using Fade = ScreenFade::ScreenFadeState;
    if (!BattleSystem::BattleController::Instance()->InBattleSequence()) return;
    if (!updateWithOverlayActive && ScreenFade::screenFadeState() == Fade::OverlayActive) return;
    if (outputEnabled) {
        // Both factors scale the pace of the timer, so at a normalizedOutput of 0.5 drops come
        // half as often, and at 0 the timer stands still.
        outputTimer -= engine::Time::Delta() * outputRate * normalizedOutput;
        if (outputTimer <= 0) {
            ResetOutputTimer();
            Spawn();
        }
    }
    // Goes backward because finished elements are erased on the way: only those already visited
    // move down, so none is skipped.
    for (size_t i = activePool.size(); i-- > 0;) {
        Element& element = *activePool[i];
        if (element.anim ? Animate(element) : Fall(element)) continue;
        Show(element, nullptr);
        inactivePool.push_back(&element);
        activePool.erase(activePool.begin() + static_cast<std::ptrdiff_t>(i));
    }
    if (!inheritPosRectTransform) return;
    const Vector2 place = inheritPosRectTransform->AnchoredPosition();
    deltaInheritPosRectTransform = place - inheritPosRectTransformLastPos;
    inheritPosRectTransformLastPos = place;
}

void DezurVFX::Spawn() {
    const bool isAnimation = movementType == MovementType::Animation;
    // With no free element or nothing to show, this turn is dropped. The timer has already been
    // reset, so it isn't made up for later.
    if (inactivePool.empty() || (isAnimation ? animData.empty() : randomSprites.empty())) return;
    Element& element = *inactivePool.back();
    inactivePool.pop_back();
    activePool.push_back(&element);
    element.curPos = Between(-startPosVariance, startPosVariance);
    if (!randomStartPositions.empty()) element.curPos += OneOf(randomStartPositions);
    // The followed rectangle's position counts once here. Later movement is added in Fall, and
    // only for drops.
    if (inheritPosRectTransform) element.curPos += inheritPosRectTransform->AnchoredPosition();
    element.image->Rectangle().SetAnchoredPosition(element.curPos);
    isAnimation ? StartAnimation(element) : StartDrop(element);
}

void DezurVFX::StartDrop(Element& element) const {
    // A reused element may still point to an animation. FrameStep picks between Animate and Fall
    // by this pointer, so it has to be cleared.
    element.anim = nullptr;
    element.lifetime = element.lifetimeTimer = RandomForLooks::Range(minLifetime, maxLifetime);
    element.velocity = Between(minStartVelocity, maxStartVelocity) * startVelocityMultiplier;
    element.image->color = colorOverLifetime.At(0);
    Show(element, OneOf(randomSprites));
}

void DezurVFX::StartAnimation(Element& element) const {
    const AnimData& anim = OneOf(animData);
    // Points into animData, so that list must not be changed while an animation runs.
    element.anim = &anim;
    element.speedMultiplier =
        RandomForLooks::Range(anim.minSpeedMultiplier, anim.maxSpeedMultiplier);
    element.frameIndex = 0;
    element.frameTimer = anim.frameInterval;
    Show(element, anim.frames.empty() ? nullptr : anim.frames[0].Get());
    PlaySounds(element);
    const ManifestationOfDezur* boss = ManifestationOfDezur::Instance();
    // Animations are felt only during the boss's wind-down death. At other times they are just
    // seen and heard.
    if (!boss || !boss->inDezurWindDownDeath || !anim.hapticClip) return;
    HapticClip::SharedModifiers modifiers = anim.hapticModifiers;
    modifiers.overridePan = true;
    // Places the rumble from left to right by where the element is. A range without width would
    // have nothing to divide by, so it gets the middle, 0.
    modifiers.pan = hapticsPanMaxX == hapticsPanMinX
                        ? 0
                        : UtilityFunctions::Remap(element.curPos.x, hapticsPanMinX, hapticsPanMaxX,
                                                  -1, 1, false);
    HapticsWrapper::Instance()->PlayHapticClip(anim.hapticClip, false, modifiers);
}

void DezurVFX::PlaySounds(const Element& element) const {
    for (const AudioClipPreset& preset : element.anim->audio) {
        AudioPoolElement* sound = AudioPool::Instance()->Play(&preset);
        // With a variance of 50, an x of 25 pans to 0.5. The clamp is needed because start
        // positions and the followed rectangle can carry x beyond the variance.
        if (sound && element.anim->audioPan && startPosVariance.x > 0)
            sound->audioSource->pan =
                std::clamp(element.curPos.x / startPosVariance.x, -1.0f, 1.0f);
    }
}

// Turned by quarters, as far as that is allowed.
void DezurVFX::Show(Element& element, engine::Sprite* sprite) const {
    ShowSprite(*element.image, sprite, scaleMultiplier);
    if (!sprite) return;
    // No turn is always among the choices. With both flips allowed, each of the four quarters is
    // equally listed.
    std::vector<float> turns{0};
    if (randomXFlip) turns.push_back(180);
    if (randomYFlip) turns.insert(turns.end(), {90, 270});
    element.image->Owner()->local.rotation = engine::Quaternion::Euler({0, 0, OneOf(turns)});
}

bool DezurVFX::Animate(Element& element) const {
    element.frameTimer -= engine::Time::Delta() * element.speedMultiplier;
    if (element.frameTimer > 0) return true;
    // Ends after the last frame has had its full time. An empty list ends here too, after one
    // interval.
    if (++element.frameIndex >= element.anim->frames.size()) return false;
    // Goes to ShowSprite directly, not through Show, which would draw a new random turn for each
    // frame.
    ShowSprite(*element.image, element.anim->frames[element.frameIndex], scaleMultiplier);
    element.frameTimer += element.anim->frameInterval;
    return true;
}

bool DezurVFX::Fall(Element& element) const {
    const float delta = engine::Time::Delta();
    // Runs from 0 to 1 and is taken before the timer is lowered, so a new drop begins with the
    // first colour of the gradient.
    const float age = 1 - element.lifetimeTimer / element.lifetime;
    element.lifetimeTimer -= delta;
    if (element.lifetimeTimer <= 0) return false;
    // The limit is a lowest value, so falling speeds are negative: with a limit of -12, a step
    // from -5 to -15 is held at -12.
    element.velocity.y = std::max(element.velocity.y - gravity * delta, terminalVelocity);
    element.curPos += element.velocity * delta;
    if (age < inheritForPortionOfLifetime) element.curPos += deltaInheritPosRectTransform;
    element.image->color = colorOverLifetime.At(age);
    Vector2 shown = element.curPos;
    // Only the shown place is snapped to the grid, while curPos keeps its fractions so slow drops
    // still advance. At a scale of 2, 7.5 is shown at 6, plus the offset. The scale must not be 0.
    if (pixelPerfect)
        shown = pixelPerfectOffset + Vector2{std::trunc(shown.x / scaleMultiplier),
                                             std::trunc(shown.y / scaleMultiplier)} *
                                         scaleMultiplier;
    element.image->Rectangle().SetAnchoredPosition(shown);
    return true;
}

}  // namespace Plotwright
