#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/SceneObject.h"
#include "engine/ui/Label.h"

namespace Plotwright {

// Shows one text after the other in the label beside it.
class SimpleTextAnimator : public engine::Component {
    ENGINE_CLASS(SimpleTextAnimator, engine::Component)

public:
    std::vector<std::string> strings;
    int curFrame = 0;        // goes on from there when it is enabled again
    float timeDelay = 0.1f;  // seconds for each
    bool loop = true;
    float loopDelay = 0;  // seconds more behind the last one
    bool useUnscaledTime = false;

protected:
    void EnableStep() override {
        m_animation = Animate();
        StartRoutine(m_animation);
    }
    void DisableStep() override { m_animation.Stop(); }

private:
    engine::Routine Animate() {
        const int last = static_cast<int>(strings.size()) - 1;
        auto* label = Owner()->GetComponent<engine::Label>();
        while (label && last >= 0) {
            label->text = strings[static_cast<size_t>(std::clamp(curFrame, 0, last))];
            if (curFrame > last || (last == 0 && loop)) co_return;
            co_await Wait(timeDelay);
            if (++curFrame <= last) continue;
            if (!loop) co_return;
            curFrame = 0;
            if (loopDelay > 0) co_await Wait(loopDelay);
        }
    }
    engine::Routine Wait(float seconds) const {
        if (useUnscaledTime)
            co_await engine::WaitRealSeconds(seconds);
        else
            co_await engine::WaitSeconds(seconds);
    }

    engine::Routine m_animation;
};
ENGINE_FIELDS(SimpleTextAnimator, strings, curFrame, timeDelay, loop, loopDelay, useUnscaledTime)

}  // namespace Plotwright
