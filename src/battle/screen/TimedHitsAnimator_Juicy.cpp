/*
 * Shows a timed press from its start to its echo, in pictures, sound and haptics. StartAnimating
 * brings up the three images, UpdateProgress sets the size of the ring, and UpdateHitResult starts
 * the routines that colour, pulse and fade, and returns how long they take. Reset ends the round
 * but lets a running farewell finish. The routines share the scale and colour of the images, so
 * Clear stops them all before it puts the values back.
 */
#include <array>

#include "battle/TimedHitsAnimator.h"
#include "battle/screen/BattleBackground.h"
#include "battle/screen/BattleUIState.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Image.h"
#include "overworld/rpg/RPGAudioPool.h"
#include "screens/flashes/ScreenFlashController.h"
#include "services/feedback/HapticsWrapper.h"

namespace BattleSystem {

using namespace Plotwright;
using engine::Color;
using engine::Curve;
using engine::Image;
using engine::Routine;

namespace {

// What each result looks and sounds like.
struct Looks {
    Color color;
    float pulse = 0;  // how large it becomes
    // Volume and pitch also steer the haptic clip; shake goes to the background of the battle.
    float volume = 0, pitch = 0, shake = 0;
    // An alpha of 0 means no flash at all.
    Color flash = Color::Clear();
};
const Color good{1, 0.75f, 0.375f};

// Fields left out of a list keep their defaults: Poor has no flash, and the last case has only a
// grey, whose pulse of 0 makes the images fade at once.
Looks LooksOf(HitResult result) {
    switch (result) {
        case HitResult::Poor:
            return {{1, 1, 0.5f}, 1.25f, 0.5f, 1.33f, 0.33f};
        case HitResult::Good:
            // The flash is `good` multiplied by its own alpha of 0.34: 0.75 * 0.34 = 0.255 and
            // 0.375 * 0.34 = 0.1275.
            return {good, 1.5f, 0.7f, 1, 0.66f, {0.34f, 0.255f, 0.1275f, 0.34f}};
        case HitResult::Excellent:
            return {{1, 0.4f, 0.7f}, 2, 1.25f, 0.75f, 1, Color::White()};
        default:
            return {{0.5f, 0.5f, 0.5f}};
    }
}

void Scale(const Image& image, float size) {
    image.Owner()->local.scale = engine::Vector3(size, size, size);
}

}  // namespace

// A ring that shrinks onto a mark, beside the button to press: now, when both are one.
class TimedHitsAnimator_Juicy : public TimedHitsAnimator {
    ENGINE_CLASS(TimedHitsAnimator_Juicy, TimedHitsAnimator)

public:
    engine::Ref<engine::SoundClip> hitSuccessSE, perfectHitSE, hitMissSE;
    engine::Ref<HapticClip> hitSuccessHapticClip;
    float indicatorStartSizeMult = 3, indicatorHitSizeMult = 0.5f;
    engine::Ref<Image> hitControlIconImage, hitIndicatorImage, hitBullseyeImage;

    void StartAnimating() override {
        // Stops what is left of the round before; its ClearAfter would otherwise switch the images
        // off in the middle of this one.
        Clear();
        isAnimating = true;
        UpdateProgress(0);
        for (Image* image : All()) image->SetEnabled(true);
        // The icon grows from nothing to 1.6875 after 0.15 seconds, then settles at 1.5. Pulse
        // multiplies by the scale it finds, which Clear has just set to 1.
        StartRoutine(Pulse(*hitControlIconImage, 0.2f,
                           {{{0, 0, 0, 2.25f}, {0.75f, 1.6875f, 0, 0}, {1, 1.5f, 0, 0}}}));
    }

    // Runs in a straight line between the two sizes. With 3 and 0.5 a progress of 0.8 gives 3 -
    // 2.5 * 0.8 = 1, the scale of the bullseye; at 1 the ring has shrunk to 0.5.
    void UpdateProgress(float progress) override {
        Scale(*hitIndicatorImage,
              indicatorStartSizeMult + (indicatorHitSizeMult - indicatorStartSizeMult) * progress);
    }

    float UpdateHitResult(HitResult hitResult) override {
        // Without a running round there is nothing to show, and the caller gets no time to wait.
        if (!isAnimating) return 0;
        constexpr float seconds = 0.5f;
        const Looks looks = LooksOf(hitResult);
        // Kept so that Reset can tell whether the images are still needed.
        m_farewell = StartRoutine(ClearAfter(seconds));
        StartRoutine(FadeOut(*hitControlIconImage, seconds));
        for (Image* image : {hitIndicatorImage.Get(), hitBullseyeImage.Get()}) {
            // Half the time is for the colour; TurnTo then fades for as long again, which makes up
            // the whole 0.5 seconds.
            StartRoutine(TurnTo(*image, looks.color, seconds / 2));
            // A pulse peaks after a third of the time and falls half of the way back: for
            // Excellent 1, 2, then 1.5. It starts from the present scale, so the ring swells from
            // where the press caught it.
            if (looks.pulse > 0)
                StartRoutine(
                    Pulse(*image, seconds,
                          Curve{{{0, 1}, {0.33f, looks.pulse}, {1, (looks.pulse + 1) / 2}}}));
            else
                StartRoutine(FadeOut(*image, seconds));
        }
        if (hitResult == HitResult::Miss)
            RPGAudioPool::Instance()->Play(hitMissSE, RPGSoundType::SE);
        else
            Celebrate(hitResult, looks);
        return seconds;
    }

    // The blow comes at once; what is seen of the press may play on over it.
    void Reset() override {
        isAnimating = false;
        // While a farewell runs, ClearAfter does the clearing. If nobody pressed there is none,
        // and the images go at once.
        if (!m_farewell || m_farewell.IsOver()) Clear();
    }

private:
    void Clear() {
        // Has to come first, or a routine still running would overwrite the values on its next
        // frame.
        StopAllRoutines();
        for (Image* image : All()) {
            image->SetEnabled(false);
            image->color = Color::White();
            Scale(*image, 1);
        }
        // The loop has set the ring to 1 like the others; this gives it back its starting size.
        UpdateProgress(0);
    }
    Routine ClearAfter(float seconds) {
        co_await engine::WaitSeconds(seconds);
        Clear();
    }

    std::array<Image*, 3> All() const {
        return {hitControlIconImage, hitIndicatorImage, hitBullseyeImage};
    }

    void Celebrate(HitResult hitResult, const Looks& looks) const {
        RPGAudioPool& sounds = *RPGAudioPool::Instance();
        sounds.Play(hitSuccessSE, RPGSoundType::SE, looks.volume, looks.pitch);
        if (hitResult == HitResult::Excellent) sounds.Play(perfectHitSE, RPGSoundType::SE);
        HapticsWrapper::Instance()->PlayHapticClip(hitSuccessHapticClip, false,
                                                   {looks.volume, looks.pitch});
        if (BattleUIState::HasInstance())
            BattleUIState::Instance()
                ->battleBackground->Owner()
                ->GetComponent<BattleBackground>()
                ->ShakeBattleback(looks.shake);
        SpriteImageFlash* flash = ScreenFlashController::Instance()->GetCurrentFlashElement();
        // No flash element, or a result without a flash: the rest has been done by then.
        if (!flash || looks.flash.a == 0) return;
        // Two flashes at once would both set the colour. The new one runs on the flash element, so
        // Clear doesn't cut it short.
        flash->StopColorFlash();
        flash->StartRoutine(flash->ColorFlashRoutine(0.25f, looks.flash, false, true, false));
    }

    Routine TurnTo(Image& image, Color color, float seconds) {
        const Color from = image.color;
        for (float time = 0; time < seconds; co_await engine::NextFrame()) {
            time += engine::Time::Delta();
            // Read anew on each frame, since FadeOut may be changing the alpha of the same image;
            // only the other channels belong to this loop.
            const float alpha = image.color.a;
            image.color = (from + (color - from) * std::min(time / seconds, 1.0f)).WithAlpha(alpha);
        }
        co_await FadeOut(image, seconds);
    }

    Routine FadeOut(Image& image, float seconds) {
        const float from = image.color.a;
        // The first step comes at once and the wait after each step. The last one may overshoot
        // the time, so the share is capped at 1 and the alpha ends at exactly 0.
        for (float time = 0; time < seconds; co_await engine::NextFrame()) {
            time += engine::Time::Delta();
            image.color.a = from * (1 - std::min(time / seconds, 1.0f));
        }
    }

    Routine Pulse(Image& image, float seconds, Curve curve) {
        const float from = image.Owner()->local.scale.x;
        for (float time = 0; time < seconds; co_await engine::NextFrame()) {
            time += engine::Time::Delta();
            Scale(image, from * curve.At(std::min(time / seconds, 1.0f)));
        }
    }

    bool isAnimating = false;
    Routine m_farewell;
};
ENGINE_FIELDS(TimedHitsAnimator_Juicy, hitSuccessSE, perfectHitSE, hitMissSE, hitSuccessHapticClip,
              indicatorStartSizeMult, indicatorHitSizeMult, hitControlIconImage, hitIndicatorImage,
              hitBullseyeImage)

}  // namespace BattleSystem
