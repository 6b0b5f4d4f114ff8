// How enemies come, stand and fall. All of it leaves them where they rest.

#include <cmath>

#include "battle/BattleController.h"
#include "battle/screen/BattleUIState.h"
#include "battle/screen/TroopBattleDisplayElement.h"
#include "battlers/EnemyCollapse.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Random.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/Time.h"
#include "engine/ui/Image.h"
#include "overworld/animations/RPGAnimator.h"

namespace BattleSystem {

using engine::NextFrame;
using engine::Routine;
using engine::Time;
using engine::Vector2;
using engine::Vector3;

namespace {

void ReportUnexpected(const char* motion, int value) {
    engine::LogError("Attempted to execute " + std::string(motion) +
                     " motion on enemy, but value " + std::to_string(value) + " is not expected");
}

Vector3 Whole(Vector2 offset) { return {std::round(offset.x), std::round(offset.y), 0}; }

}  // namespace

// --- Coming

void TroopBattleDisplayElement::AppearMotion(int appearType) {
    const Vector2 size = battlerImage()->Rectangle().Size();
    // Drawn once for each arrival, so that enemies coming together don't move alike. It lengthens
    // the way of types 0 and 1 and adds up to about 0.1 to the first size of types 3 and 4.
    const auto extra = static_cast<float>(engine::RandomForLooks::Range(0, 100));
    // A longer way is also travelled faster, so the time hardly grows: 100 units take 100 / (6 *
    // 15), about 1.1 seconds, 380 take about 1.27, and no distance takes longer than 20 / 15.
    auto secondsFor = [](float way) { return way / ((way / 20 + 1) * 15); };
    const float left = size.x + extra, above = size.y + extra;
    constexpr float shortly = 0.5f;
    switch (appearType) {
        case 0:
            m_coming = Come({-left, 0}, 1, 0, secondsFor(left));
            break;
        case 1:
            m_coming = Come({0, above}, 1, 0, secondsFor(above));
            break;
        case 2:
            m_coming = Come({-size.x, 0}, 1, 1, shortly);
            break;
        case 3:
            m_coming = Come({}, 1.5f + extra / 1000, 0, shortly);
            break;
        case 4:
            m_coming = Come({}, 0.2f + extra / 1000, 0, shortly);
            break;
        case 5:
            m_coming = Come({0, -size.y}, 1, 0, secondsFor(size.y));
            break;
        default:
            return ReportUnexpected("appear", appearType);
    }
    // Kept in m_coming as well as started, because Sway looks there and leaves the position alone
    // until the arrival is over.
    StartRoutine(m_coming);
}

Routine TroopBattleDisplayElement::Come(Vector2 from, float size, float turns, float seconds) {
    engine::Placement& place = Owner()->local;
    for (float time = 0; time < seconds; co_await NextFrame()) {
        time += Time::Delta();
        // Runs from 1 down to 0 and governs place, size and turn together: with a size of 1.5,
        // half-way through it is 0.5 and the picture 1.25 times as large as at rest.
        const float left = 1 - std::min(time / seconds, 1.0f), grown = 1 + (size - 1) * left;
        place = m_origin;
        place.position = m_origin.position + Whole(from * left);
        place.scale = m_origin.scale * Vector3(grown, grown, 1);
        place.rotation = engine::Quaternion::Euler({0, 0, 360 * turns * left});
    }
    place = m_origin;
}

// --- Standing

void TroopBattleDisplayElement::StanbyMotion(int standbyType) {
    // 0 passes and starts nothing: standing still needs no routine.
    if (standbyType < 0 || standbyType > 2) return ReportUnexpected("stanby", standbyType);
    if (standbyType == 1) StartRoutine(Sway({0, 1}));
    if (standbyType == 2) StartRoutine(Sway({1, 0}));
}

// Each begins elsewhere, so that no two of them keep time.
Routine TroopBattleDisplayElement::Sway(Vector2 along) {
    // At 15 a second, the 6 units from one end to the other take 0.4 seconds.
    constexpr float farthest = 3, speed = 15;
    const BattleController& battle = *BattleController::Instance();
    const RPGAnimator& animator = *BattleUIState::Instance()->battleAnimator;
    float away = engine::RandomForLooks::Range(-farthest, farthest), direction = 1;
    while (Shown() && battle.InBattleSequence()) {
        away += direction * speed * Time::Delta();
        // The direction follows the side it is on instead of being flipped; a flip would send it
        // outward again if the next frame were still past the end.
        if (std::abs(away) > farthest) direction = away > 0 ? -1 : 1;
        const bool isBusy = (m_coming && !m_coming.IsOver()) || animator.IsMoving(*battlerImage());
        const bool stands = Shown()->hp > 0;  // somebody may raise it later
        // While it arrives or the animator moves it, the sway is counted on but not applied, so
        // that two motions don't fight over the position.
        if (!isBusy)
            Owner()->local.position = m_origin.position + Whole(along * (stands ? away : 0));
        co_await NextFrame();
    }
    Owner()->local = m_origin;
}

// --- Falling

void TroopBattleDisplayElement::ModifyCollapse(int collapseType) {
    // How much wider and higher each second.
    constexpr Vector2 growths[] = {
        {-0.3f, 1.5f}, {1.5f, -0.3f}, {0.3f, 0.3f}, {-0.15f, -0.15f}, {}, {}, {}};
    if (collapseType < 0 || collapseType >= static_cast<int>(std::size(growths)))
        return ReportUnexpected("collapse", collapseType);
    m_falling = Deform(growths[collapseType]);
    StartRoutine(m_falling);
}

// The growth is added, not multiplied: type 0 takes a scale of 1 by 1 to about 0.1 by 5.5 in its 3
// seconds. Types 4 to 6 keep their shape but run as long.
Routine TroopBattleDisplayElement::Deform(Vector2 growth) {
    for (float left = 3; left > 0; left -= Time::Delta()) {
        Owner()->local.scale += Vector3(growth.x, growth.y, 0) * Time::Delta();
        co_await NextFrame();
    }
    Owner()->local = m_origin;
}

void TroopBattleDisplayElement::GetUp() {
    // Stopped first, or Deform would go on adding to the scale that is put back here.
    m_falling.Stop();
    Owner()->local = m_origin;
    collapse()->Restore();
}

}  // namespace BattleSystem
