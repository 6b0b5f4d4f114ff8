// The part of the RPGAnimator that moves whoever acts.

#include <map>

#include "engine/kernel/Random.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "overworld/animations/RPGAnimator.h"

namespace Plotwright {
namespace {

// Up to a moment in seconds: how far the picture moves in a sixtieth of a second, in shares of its
// size, how much it grows in that time, and whether it turns its other side first.
struct Stretch {
    float until;
    engine::Vector2 move;
    float growth = 0;
    bool flips = false;
};
struct Motion {
    std::vector<Stretch> stretches;
    float degreesPerSecond = 0;
};

constexpr int shake = 4;
const std::map<int, Motion> motions = {
    {1,
     {{{0.25f, {-0.02f, 0.2f}, 0, true}, {0.4f, {0.05f, 0}, 0, true}, {0.65f, {-0.03f, -0.225f}}},
      360 * 360 / 234.0f}},
    {2,
     {{{0.25f, {0.065f, -0.065f}, 0, true},
       {0.5f, {-0.13f, 0}, 0, true},
       {0.75f, {0.065f, 0.065f}, 0, true}}}},
    {5, {{{0.25f, {0, -0.0475f}, 0.0375f}, {0.5f, {0, 0.0475f}, -0.0375f}}}},
};

}  // namespace

engine::Routine RPGAnimator::MotionRoutine(engine::Ref<engine::Image> user, int motionAction) {
    m_user = user;
    m_userPlace = user->Owner()->local;
    const engine::Vector2 size = user->Rectangle().Size();
    float time = 0;
    if (motionAction == shake)
        for (; time < 1; time += engine::Time::Delta()) {
            const float aside = engine::RandomForLooks::Range(-0.12f, 0.25f) * size.x * time;
            user->Owner()->local.position = m_userPlace.position + engine::Vector3{aside, 0, 0};
            co_await engine::NextFrame();
        }
    auto motion = motions.find(motionAction);
    if (motion == motions.end()) co_return;
    for (const Stretch& stretch : motion->second.stretches) {
        if (stretch.flips) user->Owner()->local.scale.x *= -1;
        for (; time < stretch.until; time += engine::Time::Delta()) {
            engine::Placement& place = user->Owner()->local;
            const float share = engine::Time::Delta() * 60;
            const engine::Vector2 way = stretch.move * size * share;
            place.position = place.position + engine::Vector3{way.x, way.y, 0};
            place.scale.x += stretch.growth * share;
            place.scale.y += stretch.growth * share;
            place.rotation =
                place.rotation *
                engine::Quaternion::Euler({0, 0, motion->second.degreesPerSecond * share / 60});
            co_await engine::NextFrame();
        }
    }
}

void RPGAnimator::EndMotion() {
    if (m_user) m_user->Owner()->local = m_userPlace;
    m_user = nullptr;
}

}  // namespace Plotwright
