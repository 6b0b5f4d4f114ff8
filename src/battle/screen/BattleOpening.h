#pragma once

#include "engine/kernel/Component.h"
#include "engine/math/Color.h"
#include "engine/math/Curve.h"

namespace engine {
class Image;
}

namespace Plotwright {
class CanvasGroupFader;
}

namespace BattleSystem {

using namespace Plotwright;

class BattleBackground;

// How the battle screen beside it comes over the map: something runs down over that, the ground
// shakes, the map lights up once more, and out of it opens the place of the battle.
class BattleOpening : public engine::Component {
    ENGINE_CLASS(BattleOpening, engine::Component)

public:
    engine::Ref<BattleBackground> background;
    engine::Ref<CanvasGroupFader> canvasGroupFader_TroopGroup;
    // Its material knows _Min, from 0 to 1 how far it has come, _Step, how soft its edge is, and
    // _Opacity.
    engine::Ref<engine::Image> transitionImage;

    // --- All times in seconds. First it runs down ...
    float battleTransitionFlashLength = 0.2f, battleTransitionDurationUntilFullOpacity = 0.2f;
    float battleTransitionFlashStartingOpacity = 0.6f, battleTransitionFlashEndingOpacity = 0.8f;
    // ... and from `impactTime` on, in it, the map lights up. Full white after the dark would hurt
    // the eyes of whoever plays at night.
    float impactTime = 0.2f;
    engine::Color impactColor = engine::Color::White();
    engine::Curve transitionCurve = engine::Curve::Line({0, 0}, {1, 1});
    float battleTransitionSpeedFlashFadeIn = 0.1f, battleTransitionSpeedFlashWaitDuration = 0.1f,
          battleTransitionSpeedFlashFadeOut = 0.1f;
    int impactShakePower = 3, impactShakeSpeed = 3;
    float impactShakeDuration = 0.2f;
    // Then what runs down stands still, if the place opens slowly; and nothing happens for a
    // moment.
    float battleTransitionIdleLength = 0.2f, battleTransitionDelayBeforeRadial = 0.2f;

    engine::Routine TransitionIn();
    void BreakOff();  // something else comes in its place
    bool runningTransitionIn() const { return m_runningTransitionIn; }

protected:
    void WakeStep() override;

private:
    engine::Routine RunDown(float seconds, float slowness);
    void LightUp(float slowness);

    bool m_runningTransitionIn = false;
};

}  // namespace BattleSystem
