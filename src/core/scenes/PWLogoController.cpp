/*
 * Plays the logo by following the Animator's states, in place of the base class's fades and
 * sign-in. The boot goes on to the disclaimers when this routine ends.
 */
#include "core/scenes/PWLogoController.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"
#include "engine/picture/Animator.h"

namespace Plotwright {

ENGINE_FIELDS(PWLogoController)

engine::Routine PWLogoController::TimedAnimationRoutine() {
    engine::Ref<engine::Animator> animator = Owner()->GetComponentInChildren<engine::Animator>();
    if (!animator) {
        // Ending here, the routine lets the boot continue instead of waiting for a state that
        // can't come.
        engine::LogError("PWLogoController: there is no Animator to play the logo", this);
        co_return;
    }
    while (animator->CurrentState() != "PWLogoHold") co_await engine::NextFrame();
    // Counted from the hold state on, so the intro's length is added to it.
    co_await engine::WaitSeconds(stayTime);
    while (continueStayWhileLoading && stillLoading()) co_await engine::NextFrame();
    animator->SetTrigger("StartOutro");
    while (animator->CurrentState() != "PWLogoOutroHold") co_await engine::NextFrame();
}

}  // namespace Plotwright
