#include "battle/TimedHitsAnimator.h"
#include "database/records/SystemDatabase.h"
#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Image.h"
#include "overworld/rpg/RPGAudioPool.h"

namespace BattleSystem {

using namespace Plotwright;

// A ring that shrinks onto a mark: press when it gets there.
class TimedHitsAnimator_Juicy : public TimedHitsAnimator {
    ENGINE_CLASS(TimedHitsAnimator_Juicy, TimedHitsAnimator)

public:
    float indicatorStartSizeMult = 3, indicatorHitSizeMult = 0.5f;
    engine::Ref<engine::Image> hitControlIconImage, hitIndicatorImage, hitBullseyeImage;

    void StartAnimating() override {
        isAnimating = true;
        Show(true);
        UpdateProgress(0);
    }

    void UpdateProgress(float progress) override {
        const float size =
            indicatorStartSizeMult + (indicatorHitSizeMult - indicatorStartSizeMult) * progress;
        hitIndicatorImage->Owner()->local.scale = {size, size, size};
    }

    float UpdateHitResult(HitResult hitResult) override {
        if (!isAnimating) return 0;
        hitControlIconImage->SetEnabled(false);
        const bool isHit = hitResult >= HitResult::Poor;
        RPGAudioPool::Instance()->PlaySoundEffect(isHit ? SoundEffectKey::OK
                                                        : SoundEffectKey::Miss);
        StartRoutine(FadeOut(hitResult));
        return 0.5f;
    }

    void Reset() override {
        isAnimating = false;
        Show(false);
        for (engine::Image* image : {hitIndicatorImage.Get(), hitBullseyeImage.Get()}) {
            image->color = engine::Color::White();
            image->Owner()->local.scale = {1, 1, 1};
        }
    }

private:
    void Show(bool isShown) {
        for (engine::Image* image :
             {hitControlIconImage.Get(), hitIndicatorImage.Get(), hitBullseyeImage.Get()})
            image->SetEnabled(isShown);
    }

    static engine::Color ColorOf(HitResult hitResult) {
        if (hitResult == HitResult::Excellent) return {1, 0.4f, 0.7f};
        if (hitResult == HitResult::Good) return {1, 0.75f, 0.375f};
        if (hitResult == HitResult::Poor) return {1, 1, 0.5f};
        return {0.5f, 0.5f, 0.5f};
    }

    // What was hit grows, what wasn't only pales.
    engine::Routine FadeOut(HitResult hitResult) {
        const engine::Color target = ColorOf(hitResult);
        const float growth = hitResult >= HitResult::Poor ? 1 : 0;
        for (float time = 0; isAnimating && time < 0.5f; time += engine::Time::Delta()) {
            const float part = time / 0.5f, size = 1 + growth * part;
            hitBullseyeImage->Owner()->local.scale = {size, size, size};
            for (engine::Image* image : {hitIndicatorImage.Get(), hitBullseyeImage.Get()})
                image->color = target.WithAlpha(1 - part);
            co_await engine::NextFrame();
        }
        if (isAnimating) Show(false);
    }

    bool isAnimating = false;
};
ENGINE_FIELDS(TimedHitsAnimator_Juicy, indicatorStartSizeMult, indicatorHitSizeMult,
              hitControlIconImage, hitIndicatorImage, hitBullseyeImage)

}  // namespace BattleSystem
