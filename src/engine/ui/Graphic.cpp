/*
 * Fades a graphic's tint with a routine that takes one step a frame.
 */
#include "engine/ui/Graphic.h"

#include <algorithm>

#include "engine/data/Fields.h"
#include "engine/kernel/Time.h"
#include "engine/math/MoveTowards.h"

namespace engine {

ENGINE_FIELDS(Graphic, color, material, takesPointers, isMasked)

void Graphic::FadeAlpha(float alpha, float seconds) {
    m_fade.Stop();
    m_fade = Fade(alpha, seconds);
    StartRoutine(m_fade);
}

Routine Graphic::Fade(float alpha, float seconds) {
    const float before = tint.a;
    for (float passed = 0; passed < seconds; passed += Time::Delta()) {
        tint.a = Mix(before, alpha, passed / seconds);
        co_await NextFrame();
    }
    // The loop ends short of the goal, and doesn't run at all for 0 seconds.
    tint.a = alpha;
}

}  // namespace engine
