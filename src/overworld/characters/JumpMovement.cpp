/*
 * Computes the arc of a jump from frame counts. Initialize settles how many frames the rise takes
 * and derives the duration from that, then each call of GetJumpPosition advances the timer and
 * reads the arc and the straight line from it. The data passed in must be what Initialize
 * returned, since it carries the peak.
 */
#include "overworld/characters/JumpMovement.h"

#include <cmath>

#include "core/utilities/Numbers.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/math/MoveTowards.h"

namespace Plotwright {

using engine::Vector2;

ENGINE_FIELDS(JumpMovement)
ENGINE_FIELDS(RPGJumpMovement)

namespace {

constexpr float frameTime = 1 / 60.f;

struct FrameCountBasedJumpData : JumpData {
    FrameCountBasedJumpData(const JumpData& jump, int peak) : JumpData(jump), jumpPeak(peak) {}
    int jumpPeak;  // frames up to the top; as many lead down again
};

// Positive y leads down the map. Three cells sideways at a moveSpeed of 4 give 3 + 10 - 4 = 9
// frames.
int FramesToPeak(engine::Vector2Int way, MoveSpeed moveSpeed) {
    float distance = Vector2{static_cast<float>(way.x), static_cast<float>(way.y)}.Length();
    int peak = MathExt::Round(distance) + 10 - static_cast<int>(moveSpeed);
    // Who falls far would otherwise hang in the air.
    if (way.y >= 40) return MathExt::Round(static_cast<float>(peak) * 0.66f);
    if (way.y > 16 && way.x == 0) return MathExt::Round(static_cast<float>(peak) * 0.9f);
    return peak;
}

}  // namespace

std::unique_ptr<JumpData> RPGJumpMovement::Initialize(
    const JumpData& jump, const EventBehaviourStateData& character) const {
    auto counted = std::make_unique<FrameCountBasedJumpData>(
        jump, FramesToPeak(jump.jumpVector, character.moveSpeed));
    // A peak of 9 makes 18 frames, or 0.3 seconds.
    counted->timeToEndPosition = static_cast<float>(2 * counted->jumpPeak) * frameTime;
    return counted;
}

JumpMovement::Position RPGJumpMovement::GetJumpPosition(JumpData& jump, float deltaTime) const {
    auto* counted = dynamic_cast<FrameCountBasedJumpData*>(&jump);
    // Other data has no peak to go by, so the jump ends at once at its goal.
    if (!counted) {
        engine::LogError(
            "Trying to get jump position for RPGJumpMovement when JumpData is not of type "
            "FrameCountBasedJumpData. Type sent in was: " +
            std::string(engine::TypeName<JumpData>()));
        return {jump.stageEndPosition, jump.stageEndPosition, true};
    }
    jump.jumpTimer += deltaTime;
    float progress = jump.jumpTimer / jump.timeToEndPosition;
    Vector2 straight = engine::Mix(jump.stageStartPosition, jump.stageEndPosition, progress);
    float peak = static_cast<float>(counted->jumpPeak);
    float fromPeak = peak - jump.jumpTimer / frameTime;
    // A parabola, 0 at both ends: a peak of 9 frames rises to 81 / 64, about 1.27.
    float height = (peak * peak - fromPeak * fromPeak) / 64;
    return {straight + Vector2{0, height}, straight, jump.jumpTimer >= jump.timeToEndPosition};
}

}  // namespace Plotwright
